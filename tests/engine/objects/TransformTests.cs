/*
 * Checks the directions, angles and parent changes of transforms. Vectors are compared by distance
 * through Near, because turning and scaling leave small rounding errors. The tests of a new parent
 * first place the object in the world, then hang it up and expect the same world pose; the local
 * values must have changed to make up for the parent.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Tests.Objects;

public class TransformTests : EngineTest
{
    static void Near(Vector3 expected, Vector3 actual, float by = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) < by, $"expected {expected}, got {actual}");

    [Fact]
    public void The_world_is_left_handed()
    {
        var t = new SceneObject().Transform;
        // Turned by 30 degrees, the forward direction has a height of -sin 30 = -0.5.
        t.Euler = new Vector3(30, 0, 0);
        Assert.True(t.Forward.Y < 0, "positive pitch lowers the nose");
        t.Euler = new Vector3(0, 90, 0);
        Near(Vector3.UnitX, t.Forward);
        t.Euler = new Vector3(0, 0, 90);
        Near(Vector3.UnitY, t.Right);
    }

    /// <summary>
    /// At a pitch of 90 or 270 degrees, yaw and roll turn about the same axis and can't be told
    /// apart. Those cases have no roll, so the whole turn must come back as yaw.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 200, 90)]
    [InlineData(90, 45, 0)]
    [InlineData(270, 10, 0)]
    public void Angles_read_back_as_they_were_written(float x, float y, float z)
    {
        var t = new SceneObject().Transform;
        t.LocalEuler = new Vector3(x, y, z);
        Near(new Vector3(x, y, z), t.LocalEuler, 0.05f);
    }

    [Fact]
    public void Changing_the_parent_keeps_the_world_pose_also_below_an_uneven_scale()
    {
        var squash = new SceneObject();
        squash.Transform.Position = new Vector3(5, 1, 0);
        squash.Transform.LocalScale = new Vector3(1, 0.15f, 1);
        var o = new SceneObject();
        o.Transform.Place(new Vector3(2, 3, 4), Angles.ToTurn(0, 90, 0));
        o.SetParent(squash);
        Near(new Vector3(2, 3, 4), o.Transform.Position);
        Near(Vector3.UnitX, o.Transform.Forward);
        Near(Vector3.One, o.Transform.Scale);

        squash.Transform.LocalScale = Vector3.One;
        // Below a height scale of 0.15 the object had to take a local one of 1 / 0.15 = 6.67 to
        // look unchanged. With the parent back at one, this shows.
        Near(new Vector3(1, 1 / 0.15f, 1), o.Transform.Scale, 1e-3f);
        squash.Transform.Position = Vector3.Zero;
        // The local place was worked out when the parent changed: (2 - 5, (3 - 1) / 0.15, 4 - 0) =
        // (-3, 13.33, 4). With the parent at zero it is the world place as well.
        Near(new Vector3(-3, 2 / 0.15f, 4), o.Transform.Position, 1e-3f);
    }

    [Fact]
    public void Changing_the_parent_keeps_the_world_pose_also_below_a_turned_one()
    {
        var turned = new SceneObject();
        turned.Transform.Place(new Vector3(5, 1, 0), Angles.ToTurn(20, 90, 40));
        turned.Transform.LocalScale = new Vector3(2);
        var o = new SceneObject();
        o.Transform.Place(new Vector3(2, 3, 4), Angles.ToTurn(0, 45, 10));
        o.Transform.LocalScale = new Vector3(1, 2, 3);
        var (ahead, up) = (o.Transform.Forward, o.Transform.Up);
        o.SetParent(turned);
        Near(new Vector3(2, 3, 4), o.Transform.Position);
        Near(ahead, o.Transform.Forward);
        Near(up, o.Transform.Up);
        // The parent is twice as large, so (1, 2, 3) is halved.
        Near(new Vector3(0.5f, 1, 1.5f), o.Transform.LocalScale);
    }

    [Fact]
    public void What_is_no_number_is_refused()
    {
        var o = new SceneObject();
        o.Transform.Place(Vector3.One, Angles.ToTurn(0, 90, 0));
        o.Transform.Position = new Vector3(float.NaN, 0, 0);
        ExpectError($"{new Vector3(float.NaN, 0, 0)} can't place");
        o.Transform.LocalScale = new Vector3(float.PositiveInfinity);
        // A default quaternion is all zeros and so no turn at all; the one that leaves things as
        // they are has a W of 1.
        o.Transform.Rotation = default;
        ExpectError("can't place, turn");

        Near(Vector3.One, o.Transform.Position);
        Near(Vector3.One, o.Transform.Scale);
        Near(Vector3.UnitX, o.Transform.Forward);
    }
}
