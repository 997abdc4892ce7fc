/*
 * Checks how a camera turns places in the world into places in its picture and back, which camera
 * is shown, and what a changed projection does. The tests make cameras through Add and read them
 * at once, without running frames. ToViewport gives 0 to 1 across the picture with the depth in Z,
 * while the matrix of ViewIn leads to -1 to 1 after the division by W, so the tests convert
 * between the two. Shift, Zoom, Shown and Main belong to the class and not to one camera.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;

namespace Tumble.Tests.Drawing;

public class CameraTests : EngineTest
{
    static Camera Add(Vector3 at, Vector3 turn, float order = 0)
    {
        var o = new SceneObject("Eye");
        o.Transform.LocalPosition = at;
        o.Transform.LocalEuler = turn;
        var camera = o.Add<Camera>();
        camera.order = order;
        return camera;
    }

    [Fact]
    public void Points_find_their_place_in_the_picture_and_back()
    {
        var camera = Add(new(3, 2, -5), new(20, 70, 10));
        camera.fieldOfView = 60;
        var ahead = camera.Transform.ToWorld(new(0, 0, 10));
        // Half of the 60 degrees is pi / 6, so at depth 10 the upper edge lies 10 * tan(30
        // degrees), about 5.77, above the axis.
        var upperEdge = camera.Transform.ToWorld(new(0, 10 * MathF.Tan(MathF.PI / 6), 10));
        var right = camera.Transform.ToWorld(new(1, 0, 10));

        Assert.Equal(0, Vector3.Distance(new(0.5f, 0.5f, 10), camera.ToViewport(ahead)), 1e-4f);
        Assert.Equal(1, camera.ToViewport(upperEdge).Y, 1e-4f);
        Assert.True(camera.ToViewport(right).X > 0.5f);
        Assert.True(camera.ToViewport(camera.Transform.ToWorld(new(0, 0, -3))).Z < 0);
        foreach (bool isFlat in new[] { false, true })
        {
            camera.isFlat = isFlat;
            var point = camera.Transform.ToWorld(new(1, -2, 7));
            Assert.Equal(0, Vector3.Distance(point, camera.ToWorld(camera.ToViewport(point))), 1e-3f);
            var (from, direction) = camera.RayThrough(new(0.2f, 0.8f));
            // Going 20 along the ray must not change the place in the picture, whichever value
            // isFlat has.
            Assert.Equal(0, Vector2.Distance(new(0.2f, 0.8f), camera.ToViewport(from + direction * 20).AsVector2()), 1e-4f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wide_window_shows_more_at_the_sides_and_the_same_in_the_middle(bool isFlat)
    {
        const float Shape = 16 / 9f;
        var camera = Add(new(3, 2, -5), new(20, 70, 10));
        camera.isFlat = isFlat;
        var point = camera.Transform.ToWorld(new(1, -2, 7));
        var before = camera.ToViewport(point).AsVector2() * 2 - Vector2.One;   // -1 to 1
        Assert.Equal(camera.View.Matrix, camera.ViewIn(camera.Shape).Matrix);
        // The height stays and X alone is squeezed: a camera shape of 4 / 3 would give the factor
        // 0.75.
        Assert.Equal(0, Vector2.Distance(before * new Vector2(camera.Shape / Shape, 1), In(Shape)), 1e-4f);

        Camera.Shift = new(-0.4f, 0.2f);   // in halves of the height
        Camera.Zoom = 2;
        // Zoom scales first, then the shift is added unscaled. X counts in halves of the width
        // here, so -0.4 halves of the height become -0.4 / (16 / 9) = -0.225.
        Assert.Equal(0, Vector2.Distance(before * 2 * new Vector2(camera.Shape / Shape, 1) + new Vector2(-0.4f / Shape, 0.2f), In(Shape)), 1e-4f);
        Assert.Equal(before, camera.ToViewport(point).AsVector2() * 2 - Vector2.One);

        Vector2 In(float shape)
        {
            var p = Vector4.Transform(new Vector4(point, 1), camera.ViewIn(shape).Matrix);
            return new Vector2(p.X, p.Y) / p.W;
        }
    }

    [Fact]
    public void The_camera_of_the_highest_order_shows_while_it_is_on()
    {
        var main = Add(default, default, order: 1);
        var side = Add(default, default, order: 2);
        var mirror = Add(default, default, order: 9);
        // Its order is the highest, but a camera with a picture of its own doesn't count for
        // Shown.
        mirror.picture = new Picture("Mirror", 64, 64, []);
        main.Object.Tag = "MainCamera";

        Assert.Same(side, Camera.Shown);
        Assert.Same(main, Camera.Main);
        side.Object.SetActive(false);
        Assert.Same(main, Camera.Shown);
        side.Object.SetActive(true);
        EngineObject.Destroy(side.Object);
        Assert.Same(main, Camera.Shown);
    }

    [Fact]
    public void A_mirrored_view_swaps_left_and_right_until_it_is_reset()
    {
        var camera = Add(default, default);

        // Multiplied from the right, the scale acts after the projection and so turns over X in
        // the finished picture.
        camera.Projection *= Matrix4x4.CreateScale(-1, 1, 1);

        Assert.True(camera.View.IsMirrored);
        Assert.True(camera.ToViewport(new(1, 0, 5)).X < 0.5f);
        camera.ResetProjection();
        Assert.True(camera.ToViewport(new(1, 0, 5)).X > 0.5f);
    }
}
