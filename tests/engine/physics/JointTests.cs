/*
 * Tests fixed, hinge and spring joints on crates from PhysicsTest. There is no ground, so whatever
 * a joint doesn't hold falls freely, and the tests tell a held body from a released one by its
 * height. A joint without a ConnectedBody ties its body to the world, and one with it ties the two
 * bodies together.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

public class JointTests : PhysicsTest
{
    [Fact]
    public void A_fixed_joint_holds_breaks_under_its_load_and_lets_go_when_destroyed()
    {
        var (holding, weak, gone) = (Crate(default), Crate(new(5, 0, 0)), Crate(new(10, 0, 0)));
        holding.Object.Add<FixedJoint>();
        weak.Object.Add<FixedJoint>().BreakForce = 50;   // it weighs 98 N
        // Its limit of 200 N is above the weight of 98 N, so it holds through the first second and
        // only the Destroy below can let the crate go.
        var joint = gone.Object.Add<FixedJoint>();
        joint.BreakForce = 200;
        Seconds(1);
        Near(default, holding.Transform.Position);
        Assert.True(weak.Transform.Position.Y < -1);
        Assert.Null(weak.Get<FixedJoint>());
        Near(new Vector3(10, 0, 0), gone.Transform.Position);
        EngineObject.Destroy(joint);
        Seconds(1);
        Assert.True(gone.Transform.Position.Y < -1);
    }

    [Fact]
    public void A_hinge_turns_about_its_axis_between_its_limits()
    {
        var post = Crate(new(0, 0, 0), 0.2f);
        post.IsKinematic = true;
        var door = Crate(new(0.6f, 0, 0));
        door.UseGravity = false;
        // The anchor is relative to the door, and 0.6 m back along x is the centre of the post.
        var hinge = door.Object.Add<HingeJoint>();
        (hinge.ConnectedBody, hinge.Anchor, hinge.Axis, hinge.Min, hinge.Max) = (post, new(-0.6f, 0, 0), Vector3.UnitY, -90, 10);
        // The push along z, beyond the door's centre, turns it towards negative angles; the upward
        // part tries to lift it off its axis, which the checks on height must not notice.
        door.AddForceAt(new(0, 5, 20), new(1, 0, 0), ForceMode.Impulse);
        float least = 0, most = 0;
        for (int i = 0; i < 240; i++)
        {
            Frames(1);
            // Brings the angle into the range from -180 to 180, so that 270 becomes -90 and can be
            // compared with the limits.
            float angle = (door.Transform.Euler.Y + 180) % 360 - 180;
            (least, most) = (MathF.Min(least, angle), MathF.Max(most, angle));
            Assert.InRange(door.Transform.Position.Length(), 0.55f, 0.65f);
            Assert.InRange(door.Transform.Position.Y, -0.05f, 0.05f);
        }
        Assert.InRange(least, -100, -60);
        Assert.True(most < 20);
    }

    [Fact]
    public void A_spring_pulls_to_an_anchor_that_moves()
    {
        var body = Crate(new(3, 0, 0));
        body.UseGravity = false;
        var spring = body.Object.Add<SpringJoint>();
        (spring.Spring, spring.Damper) = (200, 60);
        // Nothing was set as the other end yet, so the spring pulls to the origin of the world, 3
        // m away.
        Seconds(4);
        Near(default, body.Transform.Position, 0.05f);
        spring.ConnectedAnchor = new(0, 5, 0);
        Seconds(4);
        Near(new Vector3(0, 5, 0), body.Transform.Position, 0.05f);
        var hook = Crate(new(0, 0, 8));
        // The body is about 9.4 m from the hook. The joint pulls only beyond 2 m, so that is where
        // it comes to rest, and not at the hook itself.
        hook.IsKinematic = true;
        (spring.ConnectedBody, spring.ConnectedAnchor, spring.MaxDistance, spring.Spring) = (hook, default, 2, 1e6f);   // as stiff as a rope
        Seconds(4);
        Near(2, Vector3.Distance(hook.Transform.Position, body.Transform.Position), 0.05f);
    }

    [Fact]
    public void A_joint_remembers_its_rest_when_its_object_comes_back_in_another_pose()
    {
        var post = Crate(default, 0.2f);
        post.IsKinematic = true;
        var arm = Crate(new(0.6f, 0, 0));
        arm.UseGravity = false;
        var joint = arm.Object.Add<FixedJoint>();
        (joint.ConnectedBody, joint.Anchor) = (post, new(-0.6f, 0, 0));
        // These steps let the joint take the present pose as its rest. The new pose is set while
        // the arm is inactive, and it must be pulled back out of it instead of taking it as a new
        // rest.
        Steps(5);
        arm.Object.SetActive(false);
        arm.Transform.Position = new(0, 0, 0.8f);
        arm.Transform.Euler = new(0, 45, 0);
        arm.Object.SetActive(true);
        Seconds(2);
        Near(new Vector3(0.6f, 0, 0), arm.Transform.Position);
        Near(Vector3.UnitZ, arm.Transform.Forward, 0.05f);

        EngineObject.Destroy(post.Object);
        arm.UseGravity = true;
        Seconds(1);
        Assert.True(arm.Transform.Position.Y < -1, "with its holder gone it hangs on nothing");
    }
}
