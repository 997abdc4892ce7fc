/*
 * Checks the driver's way from the seat to lying still. EnableRagdoll(false) throws him out in one
 * piece and he tumbles at his first touch, while EnableRagdoll(true) lets him tumble at once. The
 * flags ragdollEnabled, animatedRagdollEnabled and physicRagdollEnabled tell how far he has come,
 * and most tests wait for one of them before they measure. The last two tests look at the guard
 * against flying through walls and at the collisions he shares with his vehicle.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Driver;

public class RagdollControllerTests : DriverTest
{
    [Fact]
    public void Thrown_out_he_flies_in_one_piece_tumbles_at_his_first_touch_and_comes_to_lie_still()
    {
        Ground();
        var vehicle = Vehicle(new(0, 4, 0), Ahead);
        var driver = Driver(vehicle);
        int jumps = 0, hits = 0;
        RagdollController.OnStartJumpEvent += () => jumps++;
        driver.onHitAction += () => hits++;
        driver.StartDriving();
        driver.HandleJump();
        Assert.Equal(vehicle.Velocity, driver.velocity);

        driver.EnableRagdoll(false);
        // Once he is being thrown out, a call to tumble at once is ignored; otherwise he would
        // skip the flight.
        driver.EnableRagdoll(true);   // he is on his way already
        // He counts as thrown at once, but neither flies nor tumbles until he has left the seat.
        Assert.True(driver is { ragdollEnabled: true, animatedRagdollEnabled: false, physicRagdollEnabled: false });
        WaitFor(() => driver.animatedRagdollEnabled, "him to leave his seat", 0.5f);
        Assert.Null(driver.Object.Parent);
        // The difference to the vehicle is taken, as both fall meanwhile.
        Assert.Equal(driver.ejectionSpeed + 2.5f, driver.velocity.Y - vehicle.Velocity.Y, 0.1f);

        WaitFor(() => driver.physicRagdollEnabled, "his first touch", 3);
        // The jump and the first hit are each told once, though he was asked twice and touches the
        // ground with many limbs.
        Assert.Equal((1, 1, true), (jumps, hits, RagdollController.firstHitDone));
        Assert.False(driver.anim!.Object.ActiveInTree);
        Assert.True(driver.velocity is { Z: > 1, Y: > 1 }, $"He bounces on, not with {driver.velocity}");

        // Time to bounce and roll out. Afterwards the limbs must rest above the ground and the
        // joints must have held.
        Seconds(12);
        var limbs = Limbs(driver);
        Assert.All(limbs.Limbs, limb => Assert.True(limb.Velocity.Length() < 0.1f && limb.Transform.Position.Y > 0));
        Assert.True(limbs.WorstGap < 0.03f && limbs.WorstBend < 8, $"{limbs.WorstGap} m open, {limbs.WorstBend} degrees too far");
    }

    [Fact]
    public void Thrown_out_he_moves_in_every_picture_also_between_two_steps_of_physics()
    {
        var driver = Driver(Vehicle(new(0, 50, 0), Ahead));
        driver.Get<Body>()!.Interpolation = Interpolation.None;   // a vehicle has it so for all that turns with it
        driver.EnableRagdoll(false);
        WaitFor(() => driver.animatedRagdollEnabled, "him to leave his seat", 0.5f);
        // Six frames in a row, so some fall between two steps of physics. Without interpolation of
        // his own he would stand still in those.
        for (int picture = 0; picture < 6; picture++)
        {
            var before = driver.position;
            Frames(1);
            Assert.NotEqual(before, driver.position);
        }
    }

    [Fact]
    public void Whom_a_hit_lets_tumble_at_once_keeps_his_pose_and_the_speed_and_spin_of_the_vehicle()
    {
        var vehicle = Vehicle(new(0, 10, 0), Ahead);
        var driver = Driver(vehicle);
        // The spin moves his arm on a curve, so the arm has a speed of its own that the limb must
        // take over.
        vehicle.AngularVelocity = new(4, 0, 0);
        Seconds(0.5f);
        // The same path leads to the arm in the animated figure and in the ragdoll, which makes
        // the two comparable.
        var arm = driver.anim!.Object.Below("Pelvis/Chest/LeftUpperArm/LeftForeArm")!.Transform;
        var before = arm.Position;
        Seconds(0.05f);
        // Read right before the switch with no frame between, so any difference below comes from
        // the switch itself.
        var (place, turn) = (arm.Position, arm.Rotation);

        driver.EnableRagdoll(true);

        var limb = driver.ragdollObject!.Below("Pelvis/Chest/LeftUpperArm/LeftForeArm")!;
        Assert.True(driver.physicRagdollEnabled);
        // The sign of the dot product is dropped because a quaternion and its negative are the
        // same turn.
        Assert.True(Vector3.Distance(place, limb.Transform.Position) < 0.01f && MathF.Abs(Quaternion.Dot(turn, limb.Transform.Rotation)) > 0.999f);
        // The way over the last 0.05 seconds gives the arm's mean speed; the limb may differ from
        // it by 1, as the arm was turning.
        Assert.InRange(Vector3.Distance((place - before) / 0.05f, limb.Get<Body>()!.Velocity), 0, 1);
        Assert.Equal(driver.ragdollMainRigid!.Transform, driver.Target);
    }

    [Fact]
    public void Who_is_below_the_ground_before_anything_can_touch_him_comes_back_to_it()
    {
        Ground();
        // From 12 up at 50 he reaches the ground in about 0.24 seconds, so he can be below it
        // before he is ready to touch anything.
        var driver = Driver(Vehicle(new(0, 12, 0), new(0, -50, 5)));
        driver.EnableRagdoll(false);
        WaitFor(() => driver.physicRagdollEnabled, "his first touch", 3);
        Seconds(1);
        Assert.All(Limbs(driver).Limbs, limb => Assert.InRange(limb.Transform.Position.Y, 0, 10));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Trampolines_throw_him_as_a_whole_and_water_slows_him(bool tumbles)
    {
        var driver = Driver(Vehicle(new(0, 50, 0), Ahead));
        driver.SetWholeRagdollVelocity(new(0, 18, 12));
        Assert.Equal(Ahead.Z, driver.velocity.Z, 0.1f);   // nothing moves him in his seat

        driver.EnableRagdoll(tumbles);
        Seconds(0.5f);
        driver.SetWholeRagdollVelocity(new(0, 18, 12));
        Assert.Equal(new(0, 18, 12), driver.velocity);
        // The limbs are compared just when he tumbles; in one piece the speed of the whole is what
        // counts.
        Assert.True(!tumbles || Limbs(driver).Limbs.All(limb => limb.Velocity == new Vector3(0, 18, 12)));

        driver.EnableWaterVelocity();
        // Water leaves a quarter: 18 becomes 4.5 and 12 becomes 3.
        Assert.Equal(new(0, 4.5f, 3), driver.velocity);
    }

    [Fact]
    public void The_guard_stops_what_flew_through_a_wall_but_lets_it_out_of_the_vehicle()
    {
        var vehicle = Vehicle(default, default);
        vehicle.IsKinematic = true;
        NewBox("Wall", new(0, 0, 10), new(20, 20, 0.2f));
        var ball = new SceneObject("Ball");
        (ball.Add<Body>().UseGravity, ball.Add<SphereCollider>().Radius) = (false, 0.3f);
        ball.Add<DontGoThroughThings>().passesThrough = vehicle;
        // The ball starts inside the vehicle, and these frames let the guard see it there first.
        Frames(3);

        // The way from 0 to 5 leads out through the side of the vehicle, which the guard must
        // allow.
        ball.Transform.Position = new(0, 0, 5);
        Frames(3);
        Assert.Equal(5, ball.Transform.Position.Z, 0.1f);

        ball.Transform.Position = new(0, 0, 15);
        Frames(3);
        // The near side of the wall is at 9.9, and the ball's radius of 0.3 puts its centre at
        // 9.6.
        Assert.Equal(9.6f, ball.Transform.Position.Z, 0.1f);
    }

    [Fact]
    public void What_lets_his_vehicle_pass_lets_him_pass_too_once_he_is_out()
    {
        LoadMain();
        var parcel = NewBox("Parcel", default, Vector3.One).Get<Collider>()!;
        RearWheelDrive.SetCollisionsIgnore(true, [parcel]);
        // Inactive colliders are asked for too, as his ragdoll is not in use while he sits.
        var limbs = RagdollController.Ins!.ragdollObject!.AllInChildren<Collider>(inactiveToo: true);
        // Assert.All passes on an empty list, so this makes sure that there are limbs to check.
        Assert.NotEmpty(limbs);
        Assert.All(limbs, limb => Assert.True(PhysicsWorld.IgnoresCollision(limb, parcel)));
    }
}
