using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// The sun's view of a square ahead of the camera, as depth. What stands is drawn once and kept; each picture adds what moves.
/// </summary>
sealed unsafe class Shadows(ThingPass things)
{
    /// <summary>The kept shadows are drawn anew when the square has moved by this part of its range.</summary>
    const float Step = 1 / 8f;

    /// <summary>Metres before and behind the square's middle that can throw shadows.</summary>
    const float Depth = 150;

    static readonly Bounds Everywhere = new(-Vector3.One, Vector3.One);

    readonly Shader shader = new("world/shaders/depth.glsl");
    readonly ShadowLists lists = new();
    DepthTarget? shown, kept;
    Uniform projection;
    Vector3 keptAt = new(float.NaN);
    Vector3 keptWay;
    float keptRange;
    Bounds changed;

    /// <summary>Turns points of the world into the map's.</summary>
    public Matrix4x4 Projection { get; private set; }

    /// <summary>How much nearer to the sun than the map says a place must be to count as lit: a texel covers a slope of depths.</summary>
    public float Bias => (0.03f + 1.2f * keptRange / Map.Width) / (2 * Depth);

    public Texture Map => shown!.Picture;

    /// <param name="reach">How many texels away the shaders read: so much of its own slope a face must lie deeper, or it shades itself.</param>
    public void Draw(Vector3 middle, Vector3 way, float range, int size, float reach)
    {
        if (shown?.Picture.Width != size)
        {
            shown?.Dispose();
            kept?.Dispose();
            (shown, kept) = (new DepthTarget(size), new DepthTarget(size));
            keptAt = new(float.NaN);
            projection = shader.Find("projection");
        }
        var turned = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, way, MathF.Abs(way.Z) > 0.99f ? Vector3.UnitX : Vector3.UnitZ);
        var at = Vector3.Transform(middle, turned) / (range * Step);
        at = new Vector3(MathF.Round(at.X), MathF.Round(at.Y), MathF.Round(at.Z)) * (range * Step);
        var view = new View(middle, turned * Matrix4x4.CreateTranslation(-at), Matrix4x4.CreateOrthographicLeftHanded(2 * range, 2 * range, -Depth, Depth));
        Projection = Depths.ForOpenGL(view.Matrix);

        bool hasMoved = at != keptAt || way != keptWay || range != keptRange;
        (keptAt, keptWay, keptRange) = (at, way, range);
        bool isAnew = lists.Build(view, smallest: range * 0.004f, hasMoved);
        Begin(reach);
        if (isAnew)
        {
            kept!.Begin();
            GL.Clear(GL.DepthBit);
            DrawAll(lists.Standing);
            changed = Everywhere;
        }
        kept!.CopyTo(shown!, changed);
        changed = lists.MovingArea;
        shown!.Begin();
        DrawAll(lists.Moving);
        End();
    }

    void Begin(float reach)
    {
        GL.Enable(GL.DepthTest);
        GL.DepthMask(1);
        GL.DepthFunc(GL.Less);
        GL.Disable(GL.Blend);
        GL.Disable(GL.FaceCulling);   // backs alone wouldn't do: that of a thing on the ground is as deep as the ground
        GL.ColorMask(0, 0, 0, 0);
        GL.Enable(GL.PolygonOffsetFill);
        GL.PolygonOffset(reach, 2);
        shader.Use();
        projection.Set(Projection);
    }

    static void End()
    {
        GL.Disable(GL.PolygonOffsetFill);
        GL.ColorMask(1, 1, 1, 1);
    }

    void DrawAll(DrawList list)
    {
        things.Load(list);
        foreach (ref readonly var group in list.Groups)
            things.Draw(group);
    }
}
