/*
 * Checks the off-road vehicle from its driving, fuel and grip to its crashes, the ends of its run,
 * its upgrades and the things around it. Most tests call Drive with a fuel or speed limit, press
 * or release the throttle with Hold, let game time pass with Seconds and then read Car, Wheels,
 * Place or the vehicle. Many times are reckoned from the fuel, which burns at one unit for each
 * second of throttle, so changing a fuel value means changing the seconds after it as well.
 */
using System.Numerics;
using Hurtle.Levels;
using Hurtle.Modes.OffRoad;
using MultiProject;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Modes.OffRoad;

public class VehicleTests : OffRoadTest
{
    [Fact]
    public void A_rear_wheel_that_comes_off_rolls_on_and_stops_nobody()
    {
        var car = Drive();
        Hold(true);
        Seconds(4);
        // Taken while the wheel is still on. From 10 m/s the car may have between 8 and 12 half a
        // second later, so a wheel that blocks or kicks it would fail.
        float speed = car.rigid!.Velocity.Z;
        car.Get<VehicleDestructionController>()!.TryDestroyVehicle(1, tryDetachRearWheel: true);
        Seconds(0.5f);
        Assert.InRange(car.rigid!.Velocity.Z, speed * 0.8f, speed * 1.2f);
    }

    [Fact]
    public void It_drives_as_fast_as_it_may_and_keeps_to_its_road()
    {
        Drive(limit: 40);
        // Starts 3 m beside the middle, so the check of X shows that it steers back and not just
        // that it goes straight.
        Car.Transform.Position += new Vector3(3, 0, 0);
        Hold(true);
        Seconds(8);
        // The factor 3.6 turns m/s into km/h; the limit of 40 is about 11.1 m/s.
        Assert.Equal(40, Wheels.Speed * 3.6f, 2f);
        Assert.Equal(0, Place.X, 0.6f);
        Assert.True(Place.Z > 60, $"{Place}");
    }

    [Fact]
    public void Letting_go_saves_fuel_and_costs_little_speed()
    {
        Drive(fuel: 20);
        Hold(true);
        Seconds(4);
        // Four seconds of throttle burn 4 of the 20 units; the two seconds without it must leave
        // the 16 as they are.
        Assert.Equal(16, Car.currentFuel, 0.1f);
        float speed = Wheels.Speed;
        Hold(false);
        Seconds(2);
        Assert.Equal(16, Car.currentFuel, 0.1f);
        Assert.True(Wheels.Speed > 0.8f * speed, $"{speed} to {Wheels.Speed} m/s");
    }

    [Fact]
    public void With_its_last_drop_the_engine_throws_him_his_face_to_whoever_looks_on()
    {
        Drive(fuel: 3);
        var falls = Car.Get<Falls>()!;
        Hold(true);
        Seconds(2);
        // No throw yet, with one unit left. The fuel ends at 3 s, so at 3.5 s the throw is about
        // half a second old.
        Assert.True(falls.Since > 2);
        Seconds(1.5f);
        Assert.True(Car.Get<Battered>()!.HasBanged);
        Assert.InRange(falls.Since, 0, 1);

        var eye = new SceneObject("Eye").Transform;
        eye.Position = Place + new Vector3(9, 1, -3);
        // Turned and rolled on purpose: a driver who merely kept the stance of his car would fail
        // both checks.
        Car.Transform.Rotation = Angles.ToTurn(0, 130, 60);
        falls.Face(eye.Position);
        var face = falls.driver!.Transform;
        // The height is dropped from the direction, as only his heading counts. A dot product
        // above 0.99 means within about 8 degrees.
        Assert.True(Vector3.Dot(face.Forward, Vectors.Unit((eye.Position - face.Position).WithY(0))) > 0.99f && face.Up.Y > 0.99f);
    }

    [Fact]
    public void It_throws_him_too_if_he_is_only_just_back_from_a_hit()
    {
        Drive(fuel: 8);
        var (battered, falls) = (Car.Get<Battered>()!, Car.Get<Falls>()!);
        // Longer than the whole run, so the fuel runs out within the pause, however late the crate
        // is hit.
        battered.pause = 60;
        NewBox("Crate", Place + new Vector3(0, 1, 30), new(3, 2, 1), mass: 40);
        Hold(true);
        for (int i = 0; i < 80 && !falls.IsThrown; i++)
            Seconds(0.1f);
        // The fall from the crate has to be over before the fuel is. With the throttle held, the
        // fuel left is also the seconds left, so the wait below ends just after the last drop.
        Assert.True(Car.currentFuel > falls.lasts);
        Seconds(Car.currentFuel + 0.1f);
        Assert.True(battered.HasBanged);
    }

    [Theory, InlineData(15, false), InlineData(60, true)]
    public void Nobody_looks_on_from_behind_the_goal(float goal, bool fromAhead)
    {
        Drive();
        New<SceneTarget>().Transform.Position = Place + new Vector3(0, 0, goal);
        var falls = Car.Get<Falls>()!;
        // Both ways answer a log, but only the first has its clip play 7 m ahead, so RunsAfter
        // tells which was taken.
        falls.ways = [new Fall { name = "Ahead", by = ["Log"], clip = "RunsAfter", at = new(0, 0, 7), side = 174 }, new Fall { name = "Behind", by = ["Log"], clip = "Swims" }];
        // Gathered over both throws, so that it doesn't matter which way comes first.
        bool runsAhead = false;
        for (int i = 0; i < 2; i++)   // each has its turn
        {
            falls.Throw("Log", null);
            runsAhead |= falls.driver!.IsPlayingClip("RunsAfter");
        }
        Assert.Equal(fromAhead, runsAhead);
    }

    /// <summary>
    /// The bus is reported 0.1 s after the crate's hitFirst has passed. At 0.2 s the crate's clip
    /// must still play and at 0.5 s the one of the bus, so the second throw is put off but not
    /// lost.
    /// </summary>
    [Theory, InlineData(0), InlineData(0.4f)]
    public void A_bus_right_after_a_crate_waits_until_one_has_seen_what_that_did(float hitFirst)
    {
        Drive();
        var (falls, eye) = (Car.Get<Falls>()!, New<OrbitCamera>());
        falls.ways = [new Fall { name = "Crate", by = ["Crate"], clip = "RunsAfter", hitFirst = hitFirst }, new Fall { name = "Bus", by = ["Bus"], clip = "Swims" }];
        falls.Throw("Crate", null);
        Seconds(hitFirst + 0.1f);
        falls.Film(eye);
        falls.ThrowOn("Bus", default);
        Seconds(0.1f);
        Assert.True(falls.driver!.IsPlayingClip("RunsAfter"));
        Seconds(0.3f);
        Assert.True(falls.driver.IsPlayingClip("Swims"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_hits_him_throws_him_in_its_own_way_and_leaves_a_dent_unless_it_is_soft(bool soft)
    {
        Drive();
        Templates.Instantiate("figures/voice");
        var battered = Car.Get<Battered>()!;
        var snow = NewBox("Snow", Place + new Vector3(0, 1, 30), new(3, 2, 1), mass: 40);
        New<LeavesOnCar>(leaves => (leaves.what, leaves.soft) = ("Snow", soft), snow);
        var falls = Car.Get<Falls>()!;
        // Leaves the ways that answer snow and nothing else, so that the clip of the first one can
        // stand for the snow's own.
        falls.ways.RemoveAll(static way => !way.by.Contains("Snow") || way.by.Count > 1);
        Hold(true);
        // Since is large until a throw sets it back, so this ends soon after one. Without a throw
        // it gives up after 8 s.
        for (int i = 0; i < 80 && falls.Since > 1; i++)
            Seconds(0.1f);
        Frames(2);
        Assert.True(Car.Transform.Position.Z > snow.Transform.Position.Z - 5 && falls.driver!.IsPlayingClip(falls.ways[0].clip) != soft);
        // The comparison with the dent comes first, then the one with soft: a hard thing must
        // reach the full dent and a soft one must stay below it.
        Assert.True(battered.hull!.blendedMesh[0].GetWeight(0) >= battered.dent != soft);
        // Looping sounds are left out, since they play on whether or not he was hit.
        Assert.Equal(soft ? 0 : 1, Find.All<AudioSource>().Count(static s => s.IsPlaying && !s.Loop));   // one cry
    }

    [Fact]
    public void Out_of_fuel_it_slides_on_locked_wheels_and_the_run_ends()
    {
        var vehicle = Drive(fuel: 5);
        var brakeLight = vehicle.Get<RearLights>()!.lights[0];
        Hold(true);
        Seconds(4);
        // One of the 5 units is left, so it isn't braking yet; 1.1 s later the tank is empty and
        // the light must be on.
        Assert.False(brakeLight.ActiveSelf);
        Seconds(1.1f);
        Assert.Equal(0, Car.currentFuel);
        Assert.True(brakeLight.ActiveSelf);
        // Measured about 0.1 s after the last drop, so the slide of 4 to 16 m is what the car
        // covers without its engine.
        float dry = Place.Z;
        // An empty tank alone doesn't end the run at once; that takes between about 0.1 and 1.7 s
        // more.
        Assert.False(vehicle.isEnded);
        Seconds(1.6f);
        Assert.True(vehicle.isEnded);
        Seconds(2);
        Assert.InRange(Place.Z - dry, 4, 16);
        Assert.Equal(0, Wheels.Speed, 0.1f);
        Assert.True(Skidmarks.Instance!.numMarks > 20);
    }

    [Fact]
    public void Who_stands_still_at_the_start_has_all_the_time_in_the_world_and_later_four_seconds()
    {
        var vehicle = Drive(fuel: 10);
        // Twice as long as the fuel would last under throttle, yet nothing ends before the first
        // touch.
        Seconds(20);
        Assert.False(vehicle.isEnded);
        Hold(true);
        Seconds(2);
        Hold(false);
        Wheels.Body.Velocity = default;
        // Keeps it from rolling on, so that the wait counts from here. The run lives after 3 s and
        // is over after 4.5.
        Wheels.Body.Drag = 20;
        Seconds(3);
        Assert.False(vehicle.isEnded);
        Seconds(1.5f);
        Assert.True(vehicle.isEnded);
    }

    /// <summary>
    /// Holds the brake down fully for as long as it exists; from a standstill that drives the car
    /// backwards. Destroy it to let go.
    /// </summary>
    sealed class Reverse : VehicleInputProvider
    {
        public override float Brakes() => 1;
    }

    [Fact]
    public void Who_ran_into_a_wall_backs_out_and_who_pushes_on_is_stuck_after_four_seconds()
    {
        var vehicle = Drive(fuel: 30);
        NewBox("Wall", new(0, 3, 40), new(20, 6, 1));
        Hold(true);
        // Long enough to reach the wall, but not to have pushed against it for the time that
        // counts as stuck.
        Seconds(7);
        Assert.False(vehicle.isEnded);
        float wall = Place.Z;
        Hold(false);
        var back = New<Reverse>();
        Seconds(4);
        // Otherwise the brake would still be held while the throttle is pressed again below.
        EngineObject.Destroy(back);
        Assert.True(Place.Z < wall - 5 && !vehicle.isEnded, $"{wall} to {Place.Z}");

        Hold(true);
        // Covers the way back to the wall as well as the four seconds of pushing.
        Seconds(10);
        Assert.True(vehicle.isEnded);
    }

    [Fact]
    public void Who_reverses_out_of_the_world_burns_fuel_and_ends_his_run_without_a_record()
    {
        var vehicle = Drive(fuel: 20);
        vehicle.afterJump = true;
        New<Reverse>();
        Seconds(4);
        // Driving backwards costs as much as driving forwards: 4 units in 4 s.
        Assert.InRange(Car.currentFuel, 15.5f, 16.5f);
        Assert.True(Place.Z < -5);
        // Below the ground and far behind the start. The run lasts another half second at least,
        // and 1.5 s at most.
        Car.Transform.Position = new(0, -10, -600);
        Seconds(0.5f);
        Assert.False(vehicle.isEnded);
        Seconds(1);
        Assert.True(vehicle.isEnded);
        // Although it is 600 m away, nothing behind the start counts as distance.
        Assert.InRange(vehicle.currentDistance, 0, 1);
    }

    [Fact]
    public void Whom_a_bus_has_carried_far_off_gets_up_and_drives_back()
    {
        var vehicle = Drive(fuel: 30);
        // 40 m beside the road, which it must cover by itself within the 14 s below.
        Car.Transform.Position = new(40, 0.2f, 40);
        var bus = NewBox("Bus", Place + new Vector3(0, 3.5f, 0), new(2), 200);
        bus.Add<TrafficVehicle>();
        Seconds(2);
        bus.Transform.Position += new Vector3(20, 0, 0);
        // Half a turn about its length lays it on its roof; the 1.5 m keep it from starting inside
        // the ground.
        Car.Transform.Place(Place + new Vector3(0, 1.5f, 0), Angles.ToTurn(0, 0, 180));
        Hold(true);
        Seconds(14);
        Assert.False(vehicle.isEnded);
        Assert.Equal(0, Place.X, 1f);
    }

    [Fact]
    public void Behind_its_goal_it_rides_on_for_three_seconds()
    {
        Drive();
        Hold(true);
        Seconds(3);
        // Win is called by hand with the goal still 8 m ahead, so the time behind the goal starts
        // here. It must still be fast 2.5 s later with the throttle released, and stand after 6.5
        // s.
        New<SceneTarget>(on: NewBox("Goal", Place + new Vector3(0, 1, 8), new(8, 4, 1), isTrigger: true)).Win(Car.Object);
        Hold(false);
        Seconds(2.5f);
        Assert.True(Wheels.Speed > 8);
        Seconds(4);
        Assert.Equal(0, Wheels.Speed, 0.1f);
    }

    /// <summary>
    /// 3 is cut to the upper bound of 2, 0.2 is raised to minGrip, and 1.2 lies between them and
    /// stays.
    /// </summary>
    [Theory]
    [InlineData(3, 2), InlineData(0.2f, 0.5f), InlineData(1.2f, 1.2f)]
    public void Grip_has_bounds(float wanted, float has)
    {
        Drive();
        Car.minGrip = 0.5f;
        Car.SetWheelForwardGripParameters(wanted);
        Car.SetWheelSidewaysGripParameters(wanted);
        Assert.All(Wheels.Wheels, w => Assert.Equal((has, has), (w.ForwardGrip, w.SidewaysGrip)));
    }

    [Fact]
    public void A_later_pass_only_raises_speed_and_power()
    {
        Drive(limit: 25);
        // With checkMax the higher limit wins, so 20 leaves the 25 alone; without it even a lower
        // one is set.
        Car.SetMaxSpeed(20, checkMax: true);
        Assert.Equal(25, Car.Speed!.velocityLimit);
        Car.SetMaxSpeed(20, checkMax: false);
        Assert.Equal(20, Car.Speed.velocityLimit);
    }

    [Fact]
    public void On_the_bonus_level_who_lies_on_his_roof_is_put_back_upright()
    {
        GameManager.liveOps = true;
        Drive(build: MultiProjectTypeEnum.Pallaway);
        var start = Place;
        Car.Transform.Place(new(0, 2.2f, 30), Angles.ToTurn(0, 0, 180));
        // Else the car could be righted by this controller, and the test would say nothing about
        // the rescue.
        Car.Object.Get<VehicleRotationController>()!.keepUpRotation = false;
        // It is still near 30 after 1.5 s; after 4.5 s it must be back where it started, on its
        // wheels.
        Seconds(1.5f);
        Assert.Equal(30, Place.Z, 3f);
        Seconds(3);
        Assert.Equal(start.Z, Place.Z, 1f);
        Assert.True(Car.Transform.Up.Y > 0.9f);
    }

    [Fact]
    public void Long_throttle_lets_it_rear_up_until_it_is_let_go()
    {
        Drive();
        var centre = Car.Object.Add<VariableCenterOfMass>();
        New<VehicleDynamicCenterMass>(on: Car.Object);
        Frames(1);
        // Read after a frame, so that the new parts have started and a later change can only come
        // from the throttle.
        var usual = centre.Center;
        Hold(true);
        // The centre must not move yet at 2.5 s; by 4 s it lies 0.5 to 1.5 m further back, and a
        // single frame without throttle restores it.
        Seconds(2.5f);
        Assert.Equal(usual, centre.Center);
        Seconds(1.5f);
        Assert.InRange(usual.Z - centre.Center.Z, 0.5f, 1.5f);
        Hold(false);
        Frames(1);
        Assert.Equal(usual, centre.Center);
    }

    /// <summary>
    /// Level 5 is half the way from 1 to 2, and level 20 shows that the value stops at maxValue
    /// instead of rising on.
    /// </summary>
    [Theory]
    [InlineData(0, 1), InlineData(5, 1.5f), InlineData(20, 2)]
    public void Upgrades_lead_from_one_value_to_the_other(float level, float value) =>
        Assert.Equal(value, new LevelUpgradesParameters.UpgradeParameters { minValue = 1, maxValue = 2 }.GetUpgradeValue(level));

    [Fact]
    public void No_upgrade_makes_a_vehicle_worse_in_any_round_and_each_makes_it_faster()
    {
        var rounds = Templates.Instantiate("offroad/level")!.AllInChildren<LevelUpgradesParameters>(inactiveToo: true);
        // Without this, a level that has lost its rounds would pass, as the loop would have
        // nothing to check.
        Assert.Equal(5, rounds.Count);
        foreach (var upgrade in rounds.SelectMany(static r => r.upgrades.Concat(r.nextLoopOverriddenUpgrades)))
            for (int level = 0; level < 199; level++)
            {
                // Compares each level with the next, up to 199. MaxSpeed has to rise at each step,
                // while the others may also stay level.
                float more = upgrade.GetUpgradeValue(level + 1) - upgrade.GetUpgradeValue(level);
                Assert.True(upgrade.nameParameter == "MaxSpeed" ? more > 0 : more >= 0, $"{upgrade.nameParameter} at {level}: {more}");
            }
    }

    [Fact]
    public void A_prop_wakes_its_relatives_once()
    {
        var crates = Enumerable.Range(0, 3).Select(i => NewBox($"Crate{i}", new(0, 10 + i * 3, 0), new(1), mass: 5)).ToArray();
        foreach (var crate in crates)
            crate.Get<Body>()!.IsKinematic = true;
        var props = crates.Select(c => New<KinematicRigidbodyController>(on: c)).ToArray();
        // Closes a ring, 0 to 1 to 2 and back to 0. A wake that didn't stop at props already awake
        // would go round without end.
        for (int i = 0; i < 3; i++)
            props[i].relatedKinematics.Add(props[(i + 1) % 3]);
        props[0].ActivateRigidBody();
        Assert.All(crates, c => Assert.False(c.Get<Body>()!.IsKinematic));
    }

    [Fact]
    public void A_house_before_its_bonnet_stays_in_the_picture_and_one_that_hides_it_goes()
    {
        LoadMain();
        GameManager.Instance!.StartGameplay();
        Seconds(2);
        SeeThroughObjects House(float ahead) => New<SeeThroughObjects>(on: NewBox("House", Place + new Vector3(0, 2, ahead), new(6, 6, 1)));
        // One stands 3 m ahead and must stay whole; the other, 5 m behind, comes between the
        // camera and the car and must have begun to fade within half a second.
        var (before, behind) = (House(3), House(-5));
        Seconds(0.5f);
        Assert.Equal(1, before.alpha);
        Assert.True(behind.alpha < 1);
    }
}
