using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI.Fonts;

namespace Tumble.UI;

/// <summary>
/// Shapes from the first on, up to the next run's, that can share a draw: they are of one kind, and read their pixels from the same
/// <see cref="LetterSheet"/>, <see cref="PictureSheet"/> or <see cref="Picture"/>.
/// </summary>
public readonly record struct UiRun(ShapeKind Kind, int First, object? Pixels);

/// <summary>
/// Turns all canvases into one list of shapes, the lowest first. The desktop asks for it once a picture. Allocates nothing in a steady
/// picture.
/// </summary>
public sealed partial class UiPainter
{
    readonly List<UiRun> runs = [];
    UiShape[] shapes = new UiShape[1024];
    int count;

    // How things are drawn now; what an object changes holds for all below it.
    Brush brush;
    Matrix4x4 world;

    struct Brush
    {
        public Vector4 Clip;
        public Vector2 Shift;
        public float Opacity, Light, Grey, Reach;
        public Lettering Lettering;
    }

    public ReadOnlySpan<UiShape> Shapes => shapes.AsSpan(0, count);
    public IReadOnlyList<UiRun> Runs => runs;

    /// <summary>The number of the highest shape that fills the whole window: it hides those below it and the world. -1 if there is none.</summary>
    public int Cover { get; private set; }

    /// <summary>Makes the list anew from what is on the canvases now.</summary>
    public void Paint()
    {
        count = 0;
        runs.Clear();
        Cover = -1;
        foreach (var canvas in Canvas.Shown)
        {
            brush = new Brush { Clip = Window with { Y = 0, W = Canvas.Height }, Opacity = 1, Light = 1, Lettering = Theme.On(PanelLook.Plain) };
            Visit(canvas.Object);
        }
    }

    void Visit(SceneObject o)
    {
        if (!o.ActiveInTree || o.IsGone)
            return;
        var before = brush;
        if (o.Transform is RectTransform { Aside: not 0 })
            brush.Reach = MathF.Max(brush.Reach, Canvas.Room);
        if (o.Get<CanvasGroup>() is { } group)
        {
            brush.Opacity = group.OpacityIn(brush.Opacity);
            if (group.isOpen)
                brush.Reach = Canvas.Margin;
        }
        for (int i = 0; i < o.components.Count && brush.Opacity > 0; i++)
            if (o.components[i] is Graphic { Enabled: true, IsGone: false } graphic)
            {
                world = o.Transform.World;
                Draw(graphic);
            }
        if (o.Get<Mask>() is { Enabled: true } mask)
            brush.Clip = Overlap(brush.Clip, Widened(mask.Area));
        if (brush.Opacity > 0 && brush.Clip.X < brush.Clip.Z && brush.Clip.Y < brush.Clip.W)
            for (int i = 0; i < o.children.Count; i++)
                Visit(o.children[i]);
        brush = before;
    }

    void Draw(Graphic graphic)
    {
        try
        {
            graphic.Draw(this);
        }
        catch (Exception e)
        {
            Guard.Blame(graphic, e);
        }
    }

    static Vector4 Overlap(Vector4 a, Vector4 b) =>
        new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Min(a.Z, b.Z), MathF.Min(a.W, b.W));

    /// <summary>What follows on this object, and all below it, lies so much lower and gets so much light (1 is all).</summary>
    public void Sink(float depth, float light)
    {
        brush.Shift += new Vector2(-world.M21, -world.M22) * depth;
        brush.Light *= light;
    }

    /// <summary>Lets pictures that follow on this object, and all below it, lose their colour.</summary>
    public void Fade() => brush.Grey = 1;

    /// <summary>The colours of texts that follow on this object, and of all below it.</summary>
    public Lettering Lettering { get => brush.Lettering; set => brush.Lettering = value; }

    /// <summary>Turns what this graphic draws round, left to right.</summary>
    public void Flip(float aboutX) => world = Matrix4x4.CreateScale(-1, 1, 1, new Vector3(aboutX, 0, 0)) * world;

    public void Draw(in Rect rect, in Slab look, Colour tint)
    {
        float corner = MathF.Min(look.Corner, MathF.Min(rect.Width, rect.Height) / 2);
        bool isPlain = look.Lip == 0 && look.Border == 0 && look.Shade == 0 && look.Shadow.A == 0;
        if (!BeginWidened(rect, isPlain ? ShapeKind.Plain : ShapeKind.Slab, MathF.Max(look.Lip, look.ShadowDrop + look.ShadowBlur), out int at, out var wide))
            return;
        ref var shape = ref shapes[at];
        shape.Depths = new Vector4(look.Lip, look.ShadowDrop, look.ShadowBlur, look.Shade);
        shape.Corner = corner;
        shape.Border = look.Border;
        float above = (wide.Max.Y - rect.Max.Y) / wide.Height, part = rect.Height / wide.Height;   // on the canvas the colours run as ever
        shape.RunTo = above + look.RunTo * part;
        shape.RunFrom = above + look.RunFrom * part;
        shape.Top = Pack(look.Top, tint);
        shape.Bottom = Pack(look.Bottom, tint);
        shape.Edge = Pack(look.Edge, Colour.White.WithAlpha(tint.A));
        shape.Shadow = Pack(look.Shadow, Colour.White.WithAlpha(tint.A));
        if (isPlain && corner == 0 && FillsWindow(shape))
            Cover = at;
    }

    static bool FillsWindow(in UiShape shape)
    {
        var min = shape.Centre - shape.Half;
        var max = shape.Centre + shape.Half;
        return shape.Top >> 24 == 255 && shape.Bottom >> 24 == 255
            && shape.AxisX == Vector2.UnitX && shape.AxisY == Vector2.UnitY && shape.Clip == Window
            && min.X <= Window.X && min.Y <= Window.Y && max.X >= Window.Z && max.Y >= Window.W;
    }

    /// <summary>The world as it is drawn so far, out of focus, with a colour run over it.</summary>
    public void DrawBlurredWorld(in Rect rect, in Slab look, Colour tint)
    {
        if (!BeginWidened(rect, ShapeKind.BlurredWorld, 0, out int at, out _))
            return;
        ref var shape = ref shapes[at];
        shape.Opacity = tint.A * brush.Opacity;   // the blur fades with its colour, or it would come and go with a jerk
        tint = tint.WithAlpha(1 / brush.Opacity);
        shape.Top = Pack(look.Top, tint);
        shape.Bottom = Pack(look.Bottom, tint);
    }

    /// <param name="part">Which part of the picture fills the rectangle: 0 to 1 from its lower left corner.</param>
    /// <param name="corner">Radius of the corners, for pictures without clear edges.</param>
    /// <param name="turn">How much is shown, clockwise from the top; negative goes the other way round.</param>
    /// <param name="grey">How much of its colour it has lost, 0 to 1.</param>
    /// <param name="repeats">The part may reach beyond the picture, which begins again there.</param>
    /// <param name="isOpen">A high window shows what of it lies above and below the canvas.</param>
    public void Draw(Rect rect, Picture picture, Colour tint, in Rect part, float corner = 0, float turn = 1, float grey = 0, bool repeats = false, bool isOpen = false)
    {
        if (rect.Width <= 0 || rect.Height <= 0 || part.Width <= 0 || part.Height <= 0)
            return;
        var cell = repeats || MathF.Abs(turn) < 1 ? null : PictureSheet.Find(picture);   // a turn goes about the whole picture's middle
        var texels = picture.IsLive   // cameras leave the lowest row first
            ? new Vector4(part.X, part.Y, part.Max.X, part.Max.Y)
            : new Vector4(part.X, 1 - part.Y, part.Max.X, 1 - part.Max.Y);
        texels *= new Vector4(picture.Width, picture.Height, picture.Width, picture.Height);
        if (cell is not null)
            Trim(cell, ref rect, ref texels);
        if (!Begin(rect, ShapeKind.Picture, 0, out int at, (object?)cell?.Sheet ?? picture))
            return;
        ref var shape = ref shapes[at];
        shape.Texels = texels;
        shape.Corner = MathF.Min(corner, MathF.Min(rect.Width, rect.Height) / 2);
        shape.Grey = MathF.Max(grey, brush.Grey);
        shape.Turn = turn;
        if (isOpen)
            shape.Clip = Widened(brush.Clip);
        shape.Top = shape.Bottom = Pack(tint, Colour.White.WithAlpha(1 - 0.4f * brush.Grey));
    }

    /// <summary>Cuts the clear edges off, and goes from the picture's pixels to the sheet's.</summary>
    static void Trim(PictureCell cell, ref Rect rect, ref Vector4 texels)
    {
        float perX = rect.Width / (texels.Z - texels.X), perY = rect.Height / (texels.Y - texels.W);
        const float Edge = 1;   // a clear pixel more, if the picture has one, so that the edge stays soft
        var shown = new Vector4(
            MathF.Max(texels.X, cell.Shown.Left - Edge), MathF.Min(texels.Y, cell.Shown.Bottom + Edge),
            MathF.Min(texels.Z, cell.Shown.Right + Edge), MathF.Max(texels.W, cell.Shown.Top - Edge));
        rect = new Rect(rect.X + (shown.X - texels.X) * perX, rect.Y + (texels.Y - shown.Y) * perY,
            (shown.Z - shown.X) * perX, (shown.Y - shown.W) * perY);
        var offset = cell.Offset;
        texels = shown + new Vector4(offset, offset.X, offset.Y);
    }

    /// <summary>A letter's face or, with a width, what stands out behind it. All outlines of a text come first, so that none covers a neighbour.</summary>
    internal void Draw(in SetLetter letter, Vector2 pen, Colour face, float outline = 0, float drop = 0)
    {
        var glyph = letter.Glyph;
        var min = pen + glyph.FieldMin * letter.Size;
        if (!Begin(new Rect(min, (glyph.FieldMax - glyph.FieldMin) * letter.Size), outline > 0 ? ShapeKind.Outline : ShapeKind.Letter, drop, out int at, glyph.Sheet))
            return;
        ref var shape = ref shapes[at];
        if (letter.IsSlanted)
        {
            const float Slant = 0.2f;
            shape.Centre += shape.AxisX * ((min.Y + shape.Half.Y - pen.Y) * Slant);
            shape.AxisY += shape.AxisX * Slant;
        }
        shape.Texels = glyph.Texels;
        shape.LetterPixel = letter.Size / LetterSheet.LetterSize;
        shape.Outline = outline;
        shape.Drop = drop;
        shape.Top = shape.Bottom = Pack(face, Colour.White);
    }

    /// <summary>A new shape in the place of the rectangle; false if it would lie outside the clip.</summary>
    bool Begin(in Rect rect, ShapeKind kind, float margin, out int at, object? pixels = null)
    {
        at = count;
        var centre = rect.Centre;
        var half = rect.Size / 2;
        var x = new Vector2(world.M11, world.M12);
        var y = new Vector2(world.M21, world.M22);
        var place = x * centre.X + y * centre.Y + new Vector2(world.M41, world.M42) + brush.Shift;
        var reach = Vector2.Abs(x) * (half.X + margin) + Vector2.Abs(y) * (half.Y + margin);
        if (place.X + reach.X < brush.Clip.X || place.X - reach.X > brush.Clip.Z
            || place.Y + reach.Y < brush.Clip.Y || place.Y - reach.Y > brush.Clip.W || half.X <= 0 || half.Y <= 0
            || MathF.Abs(place.X - Canvas.Width / 2) - reach.X > Canvas.Width / 2 + brush.Reach + UiShape.Fade)
            return false;
        if (count == shapes.Length)
            Array.Resize(ref shapes, count * 2);
        if (runs.Count == 0 || runs[^1].Kind != kind || !ReferenceEquals(runs[^1].Pixels, pixels))
            runs.Add(new UiRun(kind, count, pixels));
        bool crosses = Crosses(place.X - reach.X, place.X + reach.X);
        shapes[count++] = new UiShape { AxisX = x, AxisY = y, Centre = place, Half = half, Clip = brush.Clip, Reach = crosses ? Canvas.Margin : brush.Reach };
        return true;
    }

    uint Pack(Colour colour, Colour tint)
    {
        float light = brush.Light;
        return new Colour(colour.R * tint.R * light, colour.G * tint.G * light, colour.B * tint.B * light, colour.A * tint.A * brush.Opacity).ToRgba();
    }
}
