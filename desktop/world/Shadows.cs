using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// The sun's view, as depth, in two squares of one map: a large one ahead of the camera, and above it a small one, which is much finer, round whom
/// the picture is about.
/// </summary>
sealed unsafe class Shadows(ThingPass things) : IDisposable
{
    /// <summary>Metres before and behind the middle that can throw shadows, and by which that goes on at a time.</summary>
    const float Depth = 150, DepthStep = 10;

    /// <summary>Shaders read the small square up to 0.98 of its range. What moves within this part of it is drawn nowhere else.</summary>
    const float Covered = 0.92f;

    readonly Shader shader = new("world/shaders/depth.glsl");
    DepthTarget? shown;
    ShadowSquare? far, near;
    Uniform projection;

    /// <summary>Turns points of the world into the large square's.</summary>
    public Matrix4x4 Projection => Depths.ForOpenGL(far!.View.Matrix);

    /// <summary>Turns places in the large square, 0 to 1, into those in the small one: how many times as large it is, and where it begins; w: its bias.</summary>
    public Vector4 Near
    {
        get
        {
            float larger = far!.Range / near!.Range;
            var begins = (far.Middle - near.Middle) / (2 * near.Range) + new Vector2((1 - larger) / 2);
            return new Vector4(larger, begins.X, begins.Y, near.Bias / (2 * Depth));
        }
    }

    /// <summary>The large square's bias.</summary>
    public float Bias => far!.Bias / (2 * Depth);

    public Texture Map => shown!.Picture;

    /// <param name="reach">How many texels away the shaders read.</param>
    public void Draw(in View view, ShadowRange range, Vector3 way, int size, float reach)
    {
        if (shown?.Picture.Width != size)
        {
            Dispose();
            int nearSize = size * 3 / 4;
            shown = new DepthTarget(size, size + nearSize);
            (far, near) = (new ShadowSquare(things, 0, 0, size), new ShadowSquare(things, 1, size, nearSize));
            projection = shader.Find("projection");
        }
        var turned = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, way, MathF.Abs(way.Z) > 0.99f ? Vector3.UnitX : Vector3.UnitZ);
        var middle = Vector3.Transform(view.Eye + view.Forward * range.Far * 0.64f, turned);
        var nearMiddle = Vector3.Transform(view.Eye + view.Forward * range.Subject, turned);
        nearMiddle.Z = middle.Z = MathF.Round(middle.Z / DepthStep) * DepthStep;

        near!.Build(nearMiddle, turned, range.Near, range.NearStep, Depth, Bounds.Empty);
        var covered = new Vector3(near.Range * Covered, near.Range * Covered, float.PositiveInfinity);
        var at = new Vector3(near.Middle, 0);
        far!.Build(middle, turned, range.Far, range.Far / 8, Depth, new Bounds(at - covered, at + covered));
        Begin();
        // What stands comes first in both squares: without a card, each change between two maps waits for all that was drawn before.
        var (farProjection, nearProjection) = (Projection, Depths.ForOpenGL(near.View.Matrix));
        projection.Set(farProjection);
        far.DrawStanding(shown, reach);
        projection.Set(nearProjection);
        near.DrawStanding(shown, reach);
        near.DrawMoving(shown, reach);
        projection.Set(farProjection);
        far.DrawMoving(shown, reach);
        End();
    }

    void Begin()
    {
        GL.Enable(GL.DepthTest);
        GL.DepthMask(1);
        GL.DepthFunc(GL.Less);
        GL.Disable(GL.Blend);
        GL.Disable(GL.FaceCulling);   // backs alone wouldn't do: that of a thing on the ground is as deep as the ground
        GL.ColorMask(0, 0, 0, 0);
        GL.Enable(GL.PolygonOffsetFill);
        shader.Use();
    }

    static void End()
    {
        GL.Disable(GL.PolygonOffsetFill);
        GL.ColorMask(1, 1, 1, 1);
    }

    public void Dispose()
    {
        shown?.Dispose();
        far?.Dispose();
        near?.Dispose();
    }
}
