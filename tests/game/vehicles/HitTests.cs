/*
 * Checks what counts as a hit and what follows from one: events, dents, points, braking and the
 * end of the run. The constructor listens to the static collision events, and told keeps their
 * order for the tests that need it. Most vehicles are flown into a wall or a crate or dropped on
 * the ground, and the flags are read after a set time, because a hit shortly after the jump is
 * treated differently.
 */
using System.Numerics;
using MultiProject;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Vehicles;

public class HitTests : VehicleTest
{
    readonly List<string> told = [];

    public HitTests()
    {
        RearWheelDrive.AdditionalEvents.OnFirstCollisionEvent += () => told.Add("first");
        RearWheelDrive.AdditionalEvents.OnCollisionEvent += () => told.Add("hit");
    }

    /// <summary>
    /// The plain hit is told in all three cases, but it has no consequences while the vehicle is
    /// still protected. At 0.8 s that time is over for Brasmoor and not for Ulmbrae. When it
    /// counts, "first" comes before "hit".
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, 0.3f, false)]
    [InlineData(MultiProjectTypeEnum.Brasmoor, 0.8f, true)]
    [InlineData(MultiProjectTypeEnum.Ulmbrae, 0.8f, false)]
    public void What_it_touches_right_after_the_jump_is_no_hit(MultiProjectTypeEnum build, float after, bool counts)
    {
        var vehicle = Flying(new(0, 100, 0), new(0, 0, 20), build: build);
        Seconds(after);
        var wall = new SceneObject("Wall").Add<BoxCollider>();
        wall.Size = new(10, 20, 1);
        // Placed just ahead of the moving vehicle, so that the moment of contact is set by the
        // wait and not by the distance.
        wall.Transform.Position = vehicle.trans.Position + new Vector3(0, 0, 3.2f);
        Seconds(0.1f);
        Assert.Equal(counts, vehicle.afterFirstHit);
        Assert.Equal(counts, vehicle.ragdollController!.ragdollEnabled);
        Assert.Equal(counts ? ["first", "hit"] : ["hit"], told);
    }

    [Fact]
    public void A_crash_dents_the_side_that_was_hit_and_the_run_ends_once_the_driver_lies_still()
    {
        Ground();
        var vehicle = Flying(new(0, 6, 0), new(0, 0, 40));
        var wall = new SceneObject("Wall").Add<BoxCollider>();
        (wall.Size, wall.Transform.Position) = (new(30, 20, 2), new(0, 10, 34));
        WaitFor(() => vehicle.afterFirstHit, "the hit", 2);
        Clock.Scale = 0.2f;
        Assert.True(vehicle.braking && !RearWheelDrive.carStopped);
        Seconds(0.55f);
        Assert.True(RearWheelDrive.carStopped);   // half a second of real time, whatever slow motion does
        Clock.Scale = 1;

        var hull = vehicle.carDamageController!.blendedMesh[0];
        Assert.True(hull.GetWeight(0) > 0.8f && hull.GetWeight(2) == 0, $"front {hull.GetWeight(0)}, rear {hull.GetWeight(2)}");
        WaitFor(() => vehicle.isEnded, "the end of the run", 20);
        Assert.True(vehicle.ragdollController!.velocity.Length() < 0.5f);
        // The wall's middle is at 34: the wreck may neither pass through it nor sink into the
        // ground.
        Assert.True(vehicle.trans.Position.Y > -0.5f && vehicle.trans.Position.Z < 34);
    }

    [Fact]
    public void Each_thing_pays_once_however_often_it_is_hit()
    {
        var points = New<PointsManager>(static p => (p.enabledPointsType, p.pointsToCoinsFactor) = ([.. Enumerable.Repeat(true, 9)], [.. Enumerable.Repeat(100f, 9)]));
        var vehicle = Flying(new(0, 100, 0), new(0, 0, 20));
        // So heavy, and without gravity, that it is still there for the second hit.
        var crate = Crate(new(0, 100, 7), mass: 100_000);
        crate.UseGravity = false;
        Seconds(0.5f);
        int paid = points.currentPoints[(int)PointsManager.PointsType.hit];
        Assert.InRange(paid, 100, 105);

        (vehicle.trans.Position, vehicle.rigid!.Velocity) = (new(0, 100, 0), new(0, 0, 20));
        int before = told.Count;
        Seconds(0.5f);
        // Proves that the crate was really hit again; otherwise unchanged points would prove
        // nothing.
        Assert.True(told.Count > before);
        Assert.Equal(paid, points.currentPoints[(int)PointsManager.PointsType.hit]);
    }

    [Fact]
    public void It_folds_its_wings_once_however_often_it_is_hit()
    {
        var wings = new SceneObject("Wings").Add<AnimatedObject>();
        var vehicle = Flying(new(0, 100, 0), new(0, 0, 20), change: v => v.flyingAnimation = wings);
        for (int hits = 0; hits < 200; hits++)
            vehicle.SetFlyingAnimation(false);
        // Repeated calls must not add up: the speed is the same after 200 as it should be after
        // one.
        Assert.Equal(2, wings.speed);
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(12, false)]
    public void Protected_it_takes_no_hit_and_brakes_only_if_it_is_slow(float speed, bool brakes)
    {
        Ground();
        var vehicle = Flying(new(0, 2, 0), new(0, 0, speed), change: v => v.undestroyableSemafor = 1);
        // Lands on its roof, so the touch would be a hit if it weren't protected. Braking then
        // depends on speed, with the limit between 3 and 12.
        vehicle.trans.Euler = new(0, 0, 180);
        Seconds(0.9f);
        Assert.Equal(brakes, vehicle.braking);
        Assert.False(vehicle.afterFirstHit || vehicle.ragdollController!.ragdollEnabled);
    }

    [Fact]
    public void Who_rolls_on_for_ever_has_his_run_ended_too()
    {
        var vehicle = Flying(new(0, 100, 0), new(0, 0, 20));
        // There is no ground and no wall, so no hit or rest can end this run; it must be over
        // within 19 s all the same.
        Seconds(19);
        Assert.True(vehicle.isEnded);
    }
}
