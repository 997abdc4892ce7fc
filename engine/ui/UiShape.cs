using System.Numerics;
using System.Runtime.InteropServices;

namespace Tumble.UI;

/// <summary>
/// What a shape is drawn as. Plain slabs have neither lip, border, shade nor shadow; outlines of letters may have a drop; corners get darker the
/// further they are from the middle.
/// </summary>
public enum ShapeKind { Slab, Plain, Corners, Letter, Outline, Picture, BlurredWorld }

/// <summary>
/// One thing to be drawn on the screen, 100 bytes as the graphics card gets them. Lengths are canvas units, y up; colours are four bytes,
/// red first.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiShape
{
    /// <summary>Where the shape's own x and y point on the canvas; longer than 1 if it is scaled up.</summary>
    public Vector2 AxisX, AxisY;

    /// <summary>The middle on the canvas, and half the shape's own size.</summary>
    public Vector2 Centre, Half;

    /// <summary>
    /// A slab: how far its lip stands out below, how far its shadow lies below, how soft that is, and how high the shade along its lower
    /// edge is. All else: left, bottom, right and top on its sheet, in pixels.
    /// </summary>
    public Vector4 Detail;

    /// <summary>Left, bottom, right and top on the canvas; nothing is drawn outside.</summary>
    public Vector4 Clip;

    /// <summary>The radius of its corners. A letter: how long a pixel of its sheet is.</summary>
    public float Corner;

    /// <summary>A slab: the width of its border, inside. A letter: of its outline, outside. A picture: how grey it is, 0 to 1.</summary>
    public float Border;

    /// <summary>
    /// A slab: how far down, 0 to 1, the upper colour has run into the lower one. A picture: how much of it is shown, clockwise from the
    /// top; negative goes the other way round.
    /// </summary>
    public float Run;

    /// <summary>A slab: how far down the colours begin to run. An outline: how far below it is there once more.</summary>
    public float Drop;

    /// <summary>The colour runs from top to bottom.</summary>
    public uint Top, Bottom;

    /// <summary>A slab: its border and lip, and its shadow.</summary>
    public uint Edge, Shadow;

    /// <summary>How far beside the canvas it is seen; it fades over the next <see cref="Fade"/> units.</summary>
    public float Reach;

    public const float Fade = 60;
}
