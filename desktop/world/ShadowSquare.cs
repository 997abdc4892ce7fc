using System.Numerics;
using Hurtle.Desktop.Gl;
using Tumble.Drawing;

namespace Hurtle.Desktop.World;

/// <summary>
/// A square of the world as the sun sees it, in its part of the shadow map. What stands is drawn once and kept; each picture adds what moves.
/// </summary>
/// <param name="number">Which one of the squares it is: each keeps its own shadows.</param>
/// <param name="bottom">The row of the map at which it begins.</param>
sealed unsafe class ShadowSquare(ThingPass things, int number, int bottom, int size) : IDisposable
{
    /// <summary>Metres by which the plain twins that throw the shadows may lie outside what is seen.</summary>
    const float Plainness = 0.06f;

    readonly ShadowLists lists = new(number);
    readonly DepthTarget kept = new(size, size);
    Matrix4x4 keptView;
    MapTiles changed;
    bool isAnew;

    /// <summary>Metres from its middle to its edge.</summary>
    public float Range { get; private set; }

    /// <summary>Its middle, across the sun's way.</summary>
    public Vector2 Middle { get; private set; }

    public View View { get; private set; }

    /// <summary>How much nearer to the sun than the map says a place must be to count as lit: a texel covers a slope of depths.</summary>
    public float Bias => 0.03f + 1.2f * Range / size;

    /// <summary>Finds out what is to be drawn.</summary>
    /// <param name="middle">As the sun sees it.</param>
    /// <param name="step">Metres by which it moves at a time: each time, the kept shadows are drawn anew.</param>
    /// <param name="depth">Metres before and behind the middle that can throw shadows.</param>
    /// <param name="finer">Where another square is read in place of this one, as the sun sees it.</param>
    public void Build(Vector3 middle, in Matrix4x4 turned, float range, float step, float depth, in Bounds finer)
    {
        (Range, Middle) = (range, new Vector2(MathF.Round(middle.X / step), MathF.Round(middle.Y / step)) * step);
        View = new View(default, turned * Matrix4x4.CreateTranslation(-Middle.X, -Middle.Y, -middle.Z), Matrix4x4.CreateOrthographicLeftHanded(2 * range, 2 * range, -depth, depth));
        bool hasMoved = View.Matrix != keptView;
        keptView = View.Matrix;
        var middleAcross = new Vector3(Middle, 0);
        isAnew = lists.Build(View, smallest: range * 0.004f, hasMoved, new Bounds((finer.Min - middleAcross) / range, (finer.Max - middleAcross) / range));
    }

    /// <summary>Puts the shadows of what stands into its part of the map.</summary>
    public void DrawStanding(DepthTarget shown, float reach)
    {
        if (isAnew)
        {
            kept.Begin(0, size);
            GL.Clear(GL.DepthBit);
            DrawAll(lists.Standing, reach);
            changed = MapTiles.All;
        }
        kept.CopyTo(shown, bottom, changed);
        changed = lists.MovingTiles;
    }

    /// <summary>Adds the shadows of what moves.</summary>
    public void DrawMoving(DepthTarget shown, float reach)
    {
        shown.Begin(bottom, size);
        DrawAll(lists.Moving, reach);
    }

    public void Dispose() => kept.Dispose();

    /// <param name="reach">How many texels away the shaders read: so much of its own slope a face must lie deeper, or it shades itself.</param>
    void DrawAll(DrawList list, float reach)
    {
        GL.PolygonOffset(MathF.Max(reach, Plainness * size / (2 * Range)), 2);
        things.Load(list);
        foreach (ref readonly var group in list.Groups)
            things.Draw(group);
    }
}
