/*
 * Sends a ball through zones that turn, set or slow its velocity or slow down time, and checks the
 * lip trigger by calling it directly. Ball and Zone build the two sides, the test fills in the
 * zone's fields, and only then does time run. Positions and speeds are chosen so that the ball is
 * inside the zone when the result is read, unless leaving is the point.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

public class ZoneTests : GameTest
{
    /// <summary>
    /// Without gravity, a change in the ball's velocity comes from the zone.
    /// </summary>
    static Body Ball(Vector3 at, Vector3 velocity)
    {
        var o = new SceneObject("Ball");
        o.Transform.Position = at;
        o.Add<SphereCollider>();
        var ball = o.Add<Body>();
        (ball.UseGravity, ball.Velocity) = (false, velocity);
        return ball;
    }

    static T Zone<T>(Vector3 at, Vector3 size) where T : Component, new()
    {
        var o = new SceneObject("Zone");
        o.Transform.Position = at;
        var box = o.Add<BoxCollider>();
        (box.Size, box.IsTrigger) = (size, true);
        return o.Add<T>();
    }

    static Transform Point(Vector3 at)
    {
        var o = new SceneObject("Point");
        o.Transform.Position = at;
        return o.Transform;
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_zone_turns_bodies_towards_its_point_and_leaves_their_speed(bool byDistance, bool byCurve)
    {
        // The zone reaches from z = 0 to 40, and the ball's centre enters after 0.1 s. Turning
        // must give it some speed along X, while its total stays near the original 20.
        var zone = Zone<TriggerChangeRigidbody>(new(0, 0, 20), new(40, 40, 40));
        zone.layerMask = LayerMask.All;
        zone.useTargetVelocity = true;
        zone.targetVelocity = Point(new(10, 0, 30));
        (zone.useZDistanceDependence, zone.useZDistanceDependencev2) = (byDistance, byCurve);
        var ball = Ball(new(0, 0, -2), new(0, 0, 20));
        Seconds(1.2f);
        Assert.True(ball.Velocity.X > 3, $"{ball.Velocity}");
        Assert.InRange(ball.Velocity.Length(), 15, 21);
    }

    [Fact]
    public void A_zone_sets_a_speed_and_slows_what_falls_too_fast()
    {
        var zone = Zone<TriggerChangeRigidbody>(default, new(10, 40, 10));
        zone.layerMask = LayerMask.All;
        (zone.useChangeVelocity, zone.newVelocity) = (true, new(2, -15, 0));
        (zone.clampVelocity, zone.clampedDirections, zone.clampVelocitySpeed) = (true, new(0, 1, 0), 5);
        // The centre enters at y = 20 after 0.4 s and is set to -15. It is then slowed gradually,
        // so after about 1.1 s inside it is between -15 and the limit of 5. X isn't among the
        // clamped directions and keeps its 2.
        var ball = Ball(new(-3, 22, 0), new(0, -5, 0));
        Seconds(1.5f);
        Assert.Equal(2, ball.Velocity.X, 0.01f);
        Assert.InRange(ball.Velocity.Y, -11, -9.5f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Time_slows_down_before_a_goal_and_comes_back(bool forWhile)
    {
        var zone = Zone<SlowMotionTrigger>(default, new(10, 10, 10));
        (zone.checkCarLayer, zone.useSlowMotionWithDuration, zone.slowMotionDuration) = (true, forWhile, 1);
        var ball = Ball(new(0, 0, -8), new(0, 0, 20));
        ball.Object.Layer = Layers.Named("Vehicle");
        ball.Object.Add<RagdollSoundController>();   // what was thrown, too, ends it by leaving
        Seconds(0.5f);
        Assert.Equal(0.2f, Clock.Scale);
        // Slowed to 0.2, the ball covers about 4 units in a real second and is still in the zone
        // when the duration ends, so here time comes back without an exit.
        if (forWhile)
            Seconds(1.2f);
        else
        {
            ball.Transform.Position = new(0, 0, 50);
            Seconds(0.3f);   // of real time, as slow as it runs
        }
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void The_lip_counts_once_in_a_run()
    {
        int jumps = 0, calls = 0;
        JumpTrigger.OnJumpEvent += () => jumps++;
        var lips = new[] { Zone<JumpTrigger>(default, Vector3.One), Zone<JumpTrigger>(new(5, 0, 0), Vector3.One) };
        foreach (var lip in lips)
            lip.OnTriggeredEvent.Add(() => calls++);
        Frames(1);
        // Both lips share the static isTriggered: the first call sets it, and the second then
        // raises neither the jump event nor its own.
        lips[0].TriggerNow();
        lips[1].TriggerNow();
        Assert.Equal((1, 1, true), (jumps, calls, JumpTrigger.isTriggered));

        GameRun.Reset();   // the next one
        Assert.False(JumpTrigger.isTriggered);
    }
}
