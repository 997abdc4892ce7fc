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
/// red first. What one kind alone has shares its place with what others have.
/// </summary>
[StructLayout(LayoutKind.Explicit, Size = 100)]
public struct UiShape
{
    /// <summary>Where the shape's own x and y point on the canvas; longer than 1 if it is scaled up.</summary>
    [FieldOffset(0)] public Vector2 AxisX;
    [FieldOffset(8)] public Vector2 AxisY;

    /// <summary>The middle on the canvas, and half the shape's own size.</summary>
    [FieldOffset(16)] public Vector2 Centre;
    [FieldOffset(24)] public Vector2 Half;

    /// <summary>Of a slab: how far its lip stands out below, how far its shadow lies below, how soft that is, and how high the shade along its lower edge is.</summary>
    [FieldOffset(32)] public Vector4 Depths;

    /// <summary>Of a letter and a picture: left, bottom, right and top on its sheet, in pixels.</summary>
    [FieldOffset(32)] public Vector4 Texels;

    /// <summary>Left, bottom, right and top on the canvas; nothing is drawn outside.</summary>
    [FieldOffset(48)] public Vector4 Clip;

    /// <summary>The radius of a slab's or a picture's corners.</summary>
    [FieldOffset(64)] public float Corner;

    /// <summary>Of a letter: how long a pixel of its sheet is.</summary>
    [FieldOffset(64)] public float LetterPixel;

    /// <summary>The width of a slab's border, inside it.</summary>
    [FieldOffset(68)] public float Border;

    /// <summary>The width of a letter's outline, outside it.</summary>
    [FieldOffset(68)] public float Outline;

    /// <summary>How much of its colour a picture has lost, 0 to 1.</summary>
    [FieldOffset(68)] public float Grey;

    /// <summary>How much of the blurred world is seen, 0 to 1.</summary>
    [FieldOffset(68)] public float Opacity;

    /// <summary>How far down a slab, 0 to 1, its upper colour has run into the lower one.</summary>
    [FieldOffset(72)] public float RunTo;

    /// <summary>How much of a picture is shown, clockwise from the top; negative goes the other way round.</summary>
    [FieldOffset(72)] public float Turn;

    /// <summary>How far down a slab its colours begin to run.</summary>
    [FieldOffset(76)] public float RunFrom;

    /// <summary>How far below a letter's outline it is there once more.</summary>
    [FieldOffset(76)] public float Drop;

    /// <summary>The colour runs from top to bottom.</summary>
    [FieldOffset(80)] public uint Top;
    [FieldOffset(84)] public uint Bottom;

    /// <summary>A slab's border and lip, and its shadow.</summary>
    [FieldOffset(88)] public uint Edge;
    [FieldOffset(92)] public uint Shadow;

    /// <summary>How far beside the canvas it is seen; it fades over the next <see cref="Fade"/> units.</summary>
    [FieldOffset(96)] public float Reach;

    public const float Fade = 60;
}
