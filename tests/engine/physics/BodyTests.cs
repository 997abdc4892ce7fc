/*
 * Checks bodies and colliders by letting the world run and comparing places and speeds with values
 * worked out by hand. Steps last 0.02 s and frames 1/60 s, so six frames hold five steps, and much
 * here is about the two not matching. Pushes wait for the next step, and a transform may show a
 * pose between two steps. So the tests count in Steps where a single solve matters and in Frames
 * where the picture does, and use Solved where the shown pose would blur the result.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

public class BodyTests : PhysicsTest
{
    /// <summary>
    /// Without gravity and angular drag a body changes its motion only by what the test does to it.
    /// </summary>
    static Body Floating(Vector3 at = default, float mass = 10)
    {
        var body = Crate(at, mass: mass);
        body.UseGravity = false;
        body.AngularDrag = 0;
        return body;
    }

    [Fact]
    public void A_crate_falls_from_its_first_step_on_and_comes_to_rest_on_the_ground()
    {
        Ground();
        var crate = Crate(new(0, 5, 0));
        Steps(1);
        // One step gives -9.81 * 0.02 = -0.196 m/s. After 25 steps it is -4.9 m/s, with the crate
        // still in the air: it has fallen about 1.3 m of its 4.5 m.
        Near(-9.81f * 0.02f, crate.Velocity.Y, 0.001f);
        Steps(24);
        Near(-9.81f * 0.5f, crate.Velocity.Y, 0.001f);
        Seconds(4);
        Near(new Vector3(0, 0.5f, 0), crate.Transform.Position);
        Assert.True(crate.IsAsleep);
    }

    [Fact]
    public void What_moves_a_bit_each_frame_has_an_even_speed_though_two_frames_may_fall_into_one_step()
    {
        var runner = Crate(default);
        runner.IsKinematic = true;
        Frames(5);
        for (int i = 0; i < 30; i++)
        {
            // A step usually sees one move, 0.2 / 0.02 = 10 m/s. Once in six frames it sees two,
            // which would give 20 m/s if they weren't spread out. The first few frames are left
            // out, until the speed has settled.
            runner.Transform.Position += new Vector3(0, 0, 0.2f);   // 12 m/s at 60 frames a second
            Frames(1);
            if (i > 2)
                Assert.InRange(runner.Velocity.Z, 9.9f, 12.1f);
        }
    }

    [Theory]
    [InlineData(ForceMode.Force, 500, 1)]             // 500 N for 0.02 s on 10 kg
    [InlineData(ForceMode.Impulse, 10, 1)]
    [InlineData(ForceMode.VelocityChange, 1, 1)]
    [InlineData(ForceMode.Acceleration, 50, 1)]
    public void A_push_comes_with_the_next_step_on_top_of_a_velocity_set_after_it_and_then_is_forgotten(ForceMode mode, float push, float change)
    {
        var body = Floating();
        Steps(1);
        // Each of the two pushes is worth 1 m/s in every mode, for instance 50 * 0.02 for an
        // acceleration. They wait for the step, so the velocity set after them reads back
        // unchanged and is then added to, not overwritten.
        body.AddForce(new(push, 0, 0), mode);
        body.AddForce(new(push, 0, 0), mode);
        body.Velocity = new(0, 3, 0);
        Assert.Equal(new Vector3(0, 3, 0), body.Velocity);
        Steps(1);
        Near(new Vector3(2 * change, 3, 0), body.Velocity, 0.001f);
        // Pushes that weren't cleared after their step would make X grow here.
        Steps(5);
        Near(new Vector3(2 * change, 3, 0), body.Velocity, 0.001f);
    }

    [Fact]
    public void A_push_off_centre_turns_the_body_and_a_blast_fades_with_distance()
    {
        var turned = Floating();
        // The push acts 1 m to the right of the centre: 10 / 10 kg gives 1 m/s forward, and (1, 0,
        // 0) x (0, 0, 10) = (0, -10, 0) gives the turn to the left.
        turned.AddForceAt(new(0, 0, 10), new(1, 0, 0), ForceMode.Impulse);
        var near = Floating(new(20, 0, 0));
        var far = Floating(new(25, 0, 0));
        var outside = Floating(new(31, 0, 0));
        foreach (var body in new[] { near, far, outside })
            body.AddExplosionForce(3000, new(18, 0, 0), 10);
        Steps(1);
        Near(1, turned.Velocity.Z, 0.001f);
        Assert.True(turned.AngularVelocity.Y < -1, "the push ahead on the right turns it left");
        // At full strength the blast gives 3000 * 0.02 / 10 = 6 m/s. It fades evenly to nothing at
        // 10 m: 2 m away 0.8 of it is left, 7 m away 0.3, and the last body at 13 m gets none.
        Near(3000 * 0.02f / 10 * 0.8f, near.Velocity.X, 0.01f);
        Near(3000 * 0.02f / 10 * 0.3f, far.Velocity.X, 0.01f);
        Assert.Equal(default, outside.Velocity);
    }

    [Fact]
    public void A_frozen_axis_stops_at_once_and_holds_against_hits()
    {
        var body = Floating();
        body.Velocity = new(5, 0, 5);
        Steps(1);
        float x = Solved(body).X;
        // The body still has 5 m/s along X when the axis is frozen, and that has to go at once
        // too. Only the turn about X stays free.
        body.Freeze = Freeze.PositionX | Freeze.RotationY | Freeze.RotationZ;
        // Ten times as heavy and aimed beside the centre, so that it tries both to shift and to
        // turn the body.
        var hammer = Floating(new(-5, 0.3f, 1), mass: 100);
        hammer.Velocity = new(20, 0, 5);
        Seconds(1);
        Assert.Equal(x, body.Transform.Position.X, 1e-4f);
        // A turn about X keeps the forward direction in the YZ plane, so any X in it would come
        // from a frozen axis.
        Near(0, MathF.Abs(body.Transform.Forward.X), 1e-3f);
    }

    [Fact]
    public void A_kinematic_body_pushes_what_is_in_its_way_whether_it_is_sent_or_its_transform_is_moved()
    {
        foreach (bool isSent in new[] { true, false })
        {
            var ram = Crate(new(0, 0, -3));
            ram.IsKinematic = true;
            ram.Object.Add<Ram>().isSent = isSent;
            var crate = Floating();
            Frames(40);
            Assert.True(crate.Velocity.Z is > 7 and < 11, $"sent {isSent}: crate moves with {crate.Velocity}");
            // The centres of two touching crates are 1 m apart; 0.8 leaves room for a little
            // overlap but not for passing through.
            Assert.True(Solved(crate).Z > Solved(ram).Z + 0.8f);
            EngineObject.Destroy(ram.Object);
            EngineObject.Destroy(crate.Object);
            // The destroyed pair has to be out of the world before the second round puts new
            // crates in the same places.
            Frames(1);
        }
    }

    sealed class Ram : Component
    {
        const float Speed = 10;
        public bool isSent;

        protected internal override void OnStep()
        {
            if (isSent)
                Get<Body>()!.MovePosition(Transform.Position + new Vector3(0, 0, Speed * Clock.Delta));
        }

        protected internal override void OnFrame()
        {
            if (!isSent)
                Transform.Position += new Vector3(0, 0, Speed * Clock.Delta);
        }
    }

    [Fact]
    public void What_is_put_far_away_pushes_nothing_on_the_way()
    {
        var ram = Crate(new(0, 0, -3));
        ram.IsKinematic = true;
        var crate = Floating();
        Steps(1);
        // The jump leads across the crate. Taken as a movement, 6 m in one step would be 300 m/s
        // and throw the crate away.
        ram.Transform.Position = new(0, 0, 3);
        Steps(5);
        Assert.Equal(default, crate.Velocity);
    }

    [Fact]
    public void A_door_follows_its_car_keeps_the_speed_when_it_is_let_go_and_then_moves_by_itself()
    {
        var car = Floating(mass: 1000);
        // The door reaches from 0.4 to 0.8 and the car to 0.5, so they overlap by 0.1 m and would
        // push each other apart if they could collide.
        var door = Crate(new(0.6f, 0, 0), size: 0.4f, parent: car.Object);
        door.IsKinematic = true;
        door.UseGravity = false;
        Steps(1);
        car.Velocity = new(0, 0, 30);
        Steps(50);
        Near(car.Transform.Position + new Vector3(0.6f, 0, 0), door.Transform.Position, 1e-3f);
        Near(new Vector3(0, 0, 30), car.Velocity, 0.01f);   // its own door doesn't push it

        door.IsKinematic = false;
        door.AddForce(new(5, 0, 0), ForceMode.VelocityChange);
        // The door takes over the speed of the car when it is let go; the new push isn't in it
        // yet, because it waits for the step.
        Near(new Vector3(0, 0, 30), door.Velocity, 0.01f);
        car.Velocity = default;
        var from = Solved(door);
        Steps(50);
        // In one second the door moves 5 m aside and 30 m ahead. The car stands still now, so a
        // door that still followed its parent would stay behind.
        Near(from + new Vector3(5, 0, 30), Solved(door), 0.01f);
        Near(door.Transform.Position - car.Transform.Position, door.Transform.LocalPosition, 1e-3f);
    }

    [Fact]
    public void A_body_below_a_parent_is_placed_with_it_until_its_first_step()
    {
        var level = Object("Level", default);
        var crate = Crate(new(1, 0, 0), parent: level);
        crate.UseGravity = false;
        // No step has run yet, so the crate goes along with its parent from height 0 to 10.
        level.Transform.Position = new(0, 10, 0);
        Steps(2);
        Near(new Vector3(1, 10, 0), crate.Transform.Position, 1e-4f);
        level.Transform.Place(new(0, 20, 0), Turned(0, 90, 0));
        Steps(2);
        // From its first step on, the body keeps its world pose and the local one makes up for the
        // parent: with the level turned by 90 degrees, the crate reads 0 - 90, which is 270.
        Near(new Vector3(1, 10, 0), crate.Transform.Position, 1e-4f);
        Near(new Vector3(0, 270, 0), crate.Transform.LocalEuler, 1e-3f);
        crate.Object.SetParent(null);
        Steps(2);
        Near(new Vector3(1, 10, 0), crate.Transform.Position, 1e-4f);
    }

    [Fact]
    public void Pictures_show_a_body_between_two_solved_poses_and_steps_see_the_last_one()
    {
        var body = Floating();
        body.Velocity = new(0, 0, 6);
        var watcher = body.Object.Add<StepWatcher>();
        float last = 0;
        for (int i = 1; i <= 60; i++)
        {
            Loop.RunFrame();
            float z = body.Transform.Position.Z;
            // At 6 m/s a frame is worth 0.1 m. The first one has a wide tolerance, since there may
            // not be two poses yet to show the body between.
            Near(0.1f, z - last, i == 1 ? 0.1f : 0.001f);   // evenly, although steps and frames don't match
            last = z;
        }
        // A step is worth 0.12 m. OnStep must see these solved places and not the ones in between
        // that the frames show.
        for (int i = 0; i < watcher.seen.Count; i++)
            Near(0.12f * i, watcher.seen[i], 0.001f);

        // A body put somewhere by hand has to show up there at once, with no blending from its old
        // place.
        body.Transform.Position = new(0, 5, 0);
        body.Velocity = default;
        Frames(1);
        Near(new Vector3(0, 5, 0), body.Transform.Position, 1e-4f);
    }

    [Fact]
    public void Who_turns_a_moving_body_in_every_frame_does_not_slow_it_down()
    {
        var body = Floating();
        body.Velocity = new(0, 0, 30);
        for (int i = 0; i < 60; i++)
        {
            // The shown place lags behind the solved one. If a turn wrote it back as well, the
            // body would lose some way in each frame and end short of 30 m.
            body.Transform.Turn(new(0, 3, 0));
            Frames(1);
        }
        Near(30, Solved(body).Z, 0.7f);
        Near(180, body.Transform.Euler.Y, 0.5f);
    }

    [Theory, InlineData(1), InlineData(0.1f)]
    public void A_moving_body_takes_the_smallest_turns_too(float timeScale)
    {
        var body = Floating();
        Clock.Scale = timeScale;
        for (int i = 0; i < 200; i++)
        {
            // 200 turns of 0.02 degrees make 4 degrees. At a time scale of 0.1 about twelve frames
            // pass before a step comes, so small turns have to add up and none may be dropped as
            // too small.
            body.Transform.Turn(new(0, 0.02f, 0));
            Frames(1);
        }
        Near(4, body.Transform.Euler.Y, 0.1f);
    }

    sealed class StepWatcher : Component
    {
        [NotStored] public readonly List<float> seen = [];
        protected internal override void OnStep() => seen.Add(Transform.Position.Z);
    }

    [Fact]
    public void A_body_that_moves_by_itself_and_its_clone_keep_the_size_that_they_have_in_their_parent()
    {
        var parent = Object("Parent", default);
        parent.Transform.LocalScale = new(2);
        var crate = Crate(default, parent: parent);
        Steps(2);
        // The solved pose is written back in world terms, but the local scale must stay 1 and not
        // become the world's 2, or the clone would be twice as large again.
        Near(Vector3.One, crate.Transform.LocalScale);
        Near(new Vector3(2), crate.Object.Clone(parent).Transform.Scale);

        crate.Transform.LocalScale = new(3);
        Near(new Vector3(6), crate.Transform.Scale);
    }

    [Fact]
    public void What_is_no_number_is_refused_and_everything_else_goes_on_falling()
    {
        const float None = float.NaN;
        var body = Crate(default);
        var box = body.Get<BoxCollider>()!;
        var wheel = Object("Wheel", default, body.Object).Add<WheelCollider>();
        var force = body.Object.Add<ConstantForce>();
        // Each of these has to be refused with an error and leave the old value in place. The fall
        // below shows that gravity and mass still work.
        Action[] mistakes =
        [
            () => body.Mass = None, () => body.Drag = None, () => body.AngularDrag = None, () => body.InertiaFactor = None,
            () => body.CentreOfMass = new(None), () => box.Size = new(None), () => box.Centre = new(0, float.PositiveInfinity, 0),
            () => wheel.MotorTorque = None, () => wheel.BrakeTorque = None, () => wheel.SteerAngle = None, () => wheel.Spring = None,
            () => force.Force = new(None), () => PhysicsWorld.Gravity = new(None), () => box.Grip = new Grip { Friction = None },
        ];
        foreach (var mistake in mistakes)
        {
            mistake();
            ExpectError("Physics can't work with");
        }
        Seconds(1);
        Near(-9.81f, body.Velocity.Y, 0.3f);
        Assert.Equal((10, Vector3.One), (body.Mass, box.Size));
    }

    [Fact]
    public void Colliders_below_a_body_count_as_part_of_it_and_follow_their_scale()
    {
        Ground();
        var body = Crate(new(0, 3, 0));
        // The leg's centre is 1 m below the body and its half height 0.5 m, so the body stands at
        // 1.5. With the leg scaled to double height it is 1 + 1 = 2, and without the leg the crate
        // itself lies at 0.5.
        var leg = Object("Leg", new(0, 2, 0), body.Object).Add<BoxCollider>();
        leg.Size = new(0.5f, 1, 0.5f);
        // Kept from turning, or the body could tip over on its narrow leg.
        body.Freeze = Freeze.Rotation;
        Assert.Same(body, leg.Body);
        Seconds(2);
        Near(1.5f, body.Transform.Position.Y);
        leg.Transform.LocalScale = new(1, 2, 1);
        Seconds(1);
        Near(2, body.Transform.Position.Y);
        EngineObject.Destroy(leg.Object);
        Seconds(1.5f);
        Near(0.5f, body.Transform.Position.Y);
    }

    [Fact]
    public void A_collider_goes_over_to_the_body_that_it_is_hung_on()
    {
        var (giver, taker) = (Floating(), Floating(new(5, 0, 0)));
        var arm = Object("Arm", new(0, 2, 0), giver.Object).Add<BoxCollider>();
        Steps(2);
        Assert.Same(giver, arm.Body);
        arm.Object.SetParent(taker.Object);
        // The collider changes its body with a step, not necessarily at the moment of the new
        // parent.
        Steps(1);
        Assert.Same(taker, arm.Body);
    }

    [Fact]
    public void What_is_switched_off_leaves_the_world_and_what_lay_on_it_falls()
    {
        Ground();
        var lower = Crate(new(0, 0.5f, 0));
        var upper = Crate(new(0, 1.5f, 0));
        Seconds(4);
        Assert.True(upper.IsAsleep);
        // The upper crate is asleep and nothing touches it, so losing its support has to wake it.
        lower.Object.SetActive(false);
        Seconds(2);
        Near(0.5f, upper.Transform.Position.Y);
        lower.Transform.Position = new(0, 5, 0);
        lower.Object.SetActive(true);
        Seconds(3);
        // The lower crate comes back in above the other and now lies on top of it.
        Near(1.5f, lower.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void Nothing_fast_passes_a_thin_wall()
    {
        Wall(new(0, 0, 10), new(60, 60, 0.1f));
        for (int i = 0; i < 30; i++)
        {
            // The starts are staggered by 0.05 m so that the balls meet the wall at different
            // points of a step. The fastest has 63 m/s, 1.26 m a step, far more than the wall's
            // 0.1 m; the slowest covers 15 m and still gets there.
            var ball = Ball(new(i * 1.5f - 22, 0, i * 0.05f), 0.15f);
            ball.UseGravity = false;
            ball.Velocity = new(0, 0, 5 + 2 * i);
        }
        Seconds(3);
        Assert.All(Find.All<SphereCollider>(), ball => Assert.True(ball.Transform.Position.Z < 10));
    }

    [Fact]
    public void A_steady_force_lets_a_body_fall_asleep()
    {
        Ground();
        var crate = Crate(new(0, 0.5f, 0));
        // The force acts in every step but changes nothing for a crate lying on the ground, so it
        // must not keep it awake.
        crate.Object.Add<ConstantForce>().LocalForce = new(0, -100, 0);
        Seconds(3);
        Assert.True(crate.IsAsleep);
        crate.AddForce(new(0, 200, 0), ForceMode.Impulse);
        Steps(2);
        // The impulse is worth 200 / 10 = 20 m/s, of which gravity and the steady force take less
        // than 1 m/s in two steps. An impulse has to wake the body.
        Assert.True(crate.Velocity.Y > 15);
    }

    [Fact]
    public void Numbers_gone_wrong_stay_with_the_body_that_got_them()
    {
        Ground();
        var lower = Crate(new(0, 0.5f, 0));
        var upper = Crate(new(0, 1.5f, 0));
        Steps(3);
        // The crates touch, so a NaN that got into the lower one would reach the upper one through
        // their contact. Both must stay where they lie.
        lower.Velocity = lower.AngularVelocity = new(float.NaN, 0, 0);
        lower.AddForce(new(float.PositiveInfinity, 0, 0));
        lower.Transform.Position = new(0, float.NaN, 0);
        ExpectError("push anything");
        Steps(50);
        Near(new Vector3(0, 0.5f, 0), lower.Transform.Position);
        Near(new Vector3(0, 1.5f, 0), upper.Transform.Position);
    }
}
