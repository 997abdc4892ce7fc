/*
 * Checks abilities that are switched on by fields of the vehicle: blowing up, climbing, shifting
 * weight, end scenes and the like. The change callback sets those fields as the vehicle is made,
 * and the test then starts the run, holds the input or calls the vehicle's method directly. Flying
 * gives a vehicle that is already on its way, Vehicle one that still awaits its start. Results are
 * read from the body, the wheels and the objects involved.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>What only some vehicles of the sibling games do.</summary>
public class SpecialVehicleTests : VehicleTest
{
    /// <summary>
    /// A height of 100 keeps the ground out of the test, and Ahead is a speed of 30 along z.
    /// </summary>
    static readonly Vector3 High = new(0, 100, 0), Ahead = new(0, 0, 30);

    [Fact]
    public void An_empty_tank_blows_some_up_into_a_black_wreck()
    {
        var wreck = new SceneObject("Wreck");
        wreck.SetActive(false);
        var vehicle = Flying(High, Ahead, change: v =>
            (v.destroyOnBoostEnd, v.blackOnDestroy, v.destroyObjects, v.destroyCarParts) = (true, true, [wreck], [.. v.Object.AllInChildren<CarPart>()]));
        Hold(true);
        // Holding for 1.2 s has to use up the tank, since nothing else here sets off the
        // explosion.
        Seconds(1.2f);
        // The body isn't kinematic, so the wreck goes on falling instead of stopping in the air.
        Assert.Equal((true, true, true, false), (vehicle.hasReseted, wreck.ActiveSelf, vehicle.braking, vehicle.rigid!.IsKinematic));
        var hull = vehicle.carDamageController!.blendedMesh[0];
        Assert.All(hull.SharedMaterials, m => Assert.Equal(vehicle.blackDestroyColor, m!.paint));
        // A part goes in one of two ways: it is switched off if it has disableOnFallOff, and
        // otherwise its own body is set free.
        Assert.All(vehicle.destroyCarParts, part => Assert.True(part.disableOnFallOff ? !part.Object.ActiveSelf : !part.Rigid!.IsKinematic, part.Name));
    }

    [Fact]
    public void A_slingshot_sends_it_off_and_holds_the_screen_for_the_player()
    {
        var vehicle = Vehicle(High);
        GameManager.inGameplay = true;
        vehicle.SlingshotShoot(200);
        // The 200 passed in is not the speed; what comes out is 30 along z.
        Assert.Equal(30, vehicle.rigid!.Velocity.Z, 0.001f);
        Assert.Equal((true, true), (vehicle.forceInput, vehicle.Enabled));
    }

    [Fact]
    public void Weight_moves_at_the_jump_and_back_at_the_first_hit()
    {
        var vehicle = Vehicle(High, change: v =>
            (v.useCustomCenterOfMass, v.useOriginCenterOfMassAfterCrash, v.myCenterOfMassBeforeJump) = (true, true, new(0, 0.2f, 0.3f)));
        // Read before the start, because starting the run already puts the custom centre in its
        // place.
        var own = vehicle.rigid!.CentreOfMass;
        Start(vehicle);
        Assert.Equal(new(0, 0.2f, 0.3f), vehicle.rigid.CentreOfMass);
        vehicle.takeOff.Jump();
        // This centre is not set by the test: the vehicle brings its own value for the time after
        // the jump.
        Assert.Equal(new(0, 0.5f, -0.5f), vehicle.rigid.CentreOfMass);
        vehicle.TryRevertCenterOfMass();
        Assert.Equal(own, vehicle.rigid.CentreOfMass);
    }

    /// <summary>
    /// The ground's top is at 0 in both cases and only its size differs: 400 m square has room for
    /// the scene, 1.5 m square has not.
    /// </summary>
    [Theory]
    [InlineData(400, true)]
    [InlineData(1.5f, false)]   // the top of a rock
    public void A_scene_of_its_own_waits_where_it_ends_if_there_is_room(float ground, bool isShown)
    {
        NewBox("Ground", new(0, -2, 0), new(ground, 4, ground));
        var vehicle = Flying(new(0, 5, 0), Ahead, change: v =>
        {
            var party = new SceneObject("Party");
            party.SetParent(v.Object);
            v.happyEndingObject = party;
        });
        var party = vehicle.happyEndingObject!;
        // The scene has already left the vehicle and is hidden, so it doesn't fly along until the
        // end.
        Assert.Equal((null, false), (party.Parent, party.ActiveSelf));
        vehicle.DoEndGame(true);
        Assert.Equal(isShown, party.ActiveSelf);
        // It is set down on the ground even when it isn't shown.
        Assert.Equal(0, party.Transform.Position.Y, 0.01f);
    }

    [Fact]
    public void A_scene_takes_the_place_of_riders_who_were_thrown_off_with_their_wreck_in_it()
    {
        Ground();
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        var party = new SceneObject("Party");
        var wreck = new SceneObject("Wreck");
        wreck.SetParent(party);
        wreck.Transform.LocalPosition = new(0, 1, 3);
        var rider = new SceneObject("Rider");
        var vehicle = Flying(new(0, 5, 0), Ahead, change: v =>
        {
            party.SetParent(v.Object);
            rider.SetParent(v.Object, keepWorld: false);
            var thrown = rider.Add<RagdollSimpleController>();
            (thrown.mainRigid, thrown.canTriggerWin) = (rider.Add<Body>(), true);
            v.happyEndingObject = party;
            party.Add<Ending>().wreckPlace = wreck.Transform;
        });
        rig.Follow(vehicle);
        // Set free and put elsewhere by hand, the rider counts as thrown off, far from the
        // vehicle.
        rider.SetParent(null);
        rider.Transform.Position = new(20, 0.5f, 40);

        vehicle.DoEndGame(false);
        Assert.Equal((true, false), (party.ActiveSelf, rider.ActiveSelf));
        // The scene goes to the rider, not to the vehicle, and down to the ground below him: from
        // (20, 0.5, 40) to (20, 0, 40).
        Assert.Equal(new Vector3(20, 0, 40), party.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.1f);
        // The vehicle is fetched to wreckPlace, which moves with the scene, so the two are
        // compared only after the scene has been placed.
        Assert.Equal(wreck.Transform.Position, vehicle.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.1f);
        // The rig followed the vehicle until now; it has to turn to the scene, as the rider is
        // switched off.
        Assert.Same(party.Transform, rig.target);
    }

    [Fact]
    public void A_shredder_takes_it_with_all_its_parts()
    {
        var vehicle = Flying(High, Ahead);
        Frames(1);
        vehicle.PrepareForShredd(new(0, 100, 10), Quaternion.Identity);
        // The parts are gone from below the vehicle only after some frames, so they are looked for
        // afterwards.
        Frames(2);
        Assert.True(vehicle.rigid!.IsKinematic);
        Assert.Empty(vehicle.Object.AllInChildren<CarPart>());
        Assert.All(vehicle.Object.AllInChildren<Collider>(), c => Assert.False(c.Enabled));
    }

    [Fact]
    public void Some_steer_by_themselves_until_a_hit()
    {
        var vehicle = Flying(High, Ahead);
        vehicle.SetInputConstantForceState(true, 0.5f);
        vehicle.TryDisableInputConstantForce();
        // A request to stop right after the beginning is ignored, while the same call after 1.1 s
        // in all succeeds.
        Assert.True(vehicle.IsUsingInputConstantForce);   // it has only just begun
        Hold(true);
        Seconds(0.5f);
        // The vehicle turns by its own input here, and half a second brings it between 10 and 20.
        Assert.InRange(vehicle.targetInputRotation, 10, 20);
        Seconds(0.6f);
        vehicle.TryDisableInputConstantForce();
        Assert.False(vehicle.IsUsingInputConstantForce);
    }

    [Fact]
    public void A_climber_pulls_with_all_wheels_and_tires()
    {
        Ground();
        var vehicle = Vehicle(new(0, 0.1f, 0), change: v => v.climbingGame = true);
        Start(vehicle);
        // A climber has no constant force to push it, so the wheels must do all the work.
        Assert.Null(vehicle.ConstForce);
        Hold(true);
        Assert.All(vehicle.Wheels, w => Assert.Equal(vehicle.maxTorque, w.MotorTorque));
        Seconds(0.2f);
        // The pull fades while one holds on: about 130 less after 0.2 s, with 15 to spare for the
        // length of a frame.
        Assert.All(vehicle.Wheels, w => Assert.Equal(vehicle.maxTorque - 130, w.MotorTorque, 15f));
        Hold(false);
        // Letting go cuts the torque at once, without waiting for a frame.
        Assert.All(vehicle.Wheels, w => Assert.Equal(0, w.MotorTorque));
    }

    [Fact]
    public void On_the_longest_ramps_it_drives_on_by_its_boost()
    {
        Ground();
        // Made as if in flight but with no speed and at the ground, so it stands there with the
        // jump behind it.
        var vehicle = Flying(new(0, 0.1f, 0), default, change: v => v.itsDunmarra = true);
        Seconds(0.1f);
        Assert.All(vehicle.Wheels, w => Assert.Equal(0, w.MotorTorque));
        Hold(true);
        Frames(1);
        // Under boost each wheel gets a quarter of maxTorque, where a climber's wheel begins with
        // the whole.
        Assert.All(vehicle.Wheels, w => Assert.Equal(vehicle.maxTorque / 4, w.MotorTorque));
    }

    [Fact]
    public void Springs_stiffen_on_the_slope_and_are_as_before_in_the_air()
    {
        Ground();
        EasySuspension springs = null!;
        var vehicle = Vehicle(new(0, 0.1f, 0), change: v => v.easySuspension = springs = v.Object.Add<EasySuspension>());
        Start(vehicle);
        // Taken after the start but before boost is allowed, so it is the spring without
        // stiffening.
        float before = vehicle.Wheels[0].Spring;
        vehicle.allowBoost = true;
        Seconds(1);
        Assert.Equal(4, springs.naturalFrequency, 0.01f);
        Assert.True(vehicle.Wheels[0].Spring > before);
        vehicle.takeOff.Jump();
        // The jump resets frequency and damping at once, from 4 back to 3 and to 0.8.
        Assert.Equal((3, 0.8f), (springs.naturalFrequency, springs.dampingRatio));
    }
}
