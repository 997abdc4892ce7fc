using Tumble.Drawing;
using Tumble.Maths;

namespace Tumble.UI;

public enum FillDirection { None, ToRight, ToLeft, Up, Down, Clockwise, AntiClockwise }

/// <summary>A picture, filling the rectangle or keeping its own shape inside it.</summary>
public sealed class Image : Graphic
{
    /// <summary>The light beside the canvas.</summary>
    const float Dusk = 0.35f;

    public Picture? picture;

    /// <summary>Keeps the picture's shape: as large as the rectangle allows, in its middle.</summary>
    public bool keepsShape;

    /// <summary>
    /// Fills the rectangle without bending the picture: what stands out is cut off. One that fills the canvas lies in the dusk beside it too.
    /// </summary>
    public bool covers;

    /// <summary>Grows in a wide window until it goes from one side to the other, as rays behind a prize do.</summary>
    public bool spreads;

    /// <summary>Shows in a high window what of it lies above and below the canvas, as of those rays. Not while it slides away.</summary>
    public bool isOpen;

    /// <summary>Radius of its corners, for pictures without clear edges.</summary>
    public float corner;

    /// <summary>How much of its colour it has lost, 0 to 1.</summary>
    public float grey;

    /// <summary>The way in which it appears as <see cref="fillAmount"/> grows. Round: from the top.</summary>
    public FillDirection fill;

    /// <summary>How much of it is shown, 0 to 1.</summary>
    public float fillAmount = 1;

    /// <summary>
    /// Pixels at the picture's left, bottom, right and top that keep their size, while the rest stretches to the rectangle; 0: all stretches.
    /// Such a picture goes to a wide window's edges if it fills the canvas.
    /// </summary>
    public System.Numerics.Vector4 slices;

    /// <summary>Turns it round for right-to-left languages, as an arrow that points back.</summary>
    public bool flipsWhenMirrored;

    protected internal override void Draw(UiPainter painter)
    {
        if (!Alive(picture))
            return;
        var rect = Rect.Rect;
        if (spreads && Canvas.Width + 2 * Canvas.Margin > rect.Width)
            rect = rect.Grown((Canvas.Width + 2 * Canvas.Margin - rect.Width) / 2);
        var part = new Rect(0, 0, 1, 1);
        float shape = picture.Width / (float)picture.Height, room = rect.Width / rect.Height;
        if (keepsShape)
        {
            float width = room > shape ? rect.Height * shape : rect.Width, height = room > shape ? rect.Height : rect.Width / shape;
            rect = new Rect(rect.Centre.X - width / 2, rect.Centre.Y - height / 2, width, height);
        }
        else if (covers)
        {
            part = PartFor(room, shape);
            if (painter.Widened(rect) is var wide && wide != rect)
                painter.Draw(wide, picture, new Colour(Dusk, Dusk, Dusk, colour.A), PartFor(wide.Width / wide.Height, shape), isOpen: true);
        }
        float amount = Math.Clamp(fillAmount, 0, 1);
        if (fill is FillDirection.Clockwise or FillDirection.AntiClockwise)
        {
            if (amount > 0)
                painter.Draw(rect, picture, colour, part, corner, fill == FillDirection.Clockwise ? amount : -amount, grey);
            return;
        }
        if (slices != default)
        {
            DrawSlices(painter, Canvas.Margin > 0 ? painter.Widened(rect) : rect, picture);
            return;
        }
        rect = Filled(rect, amount);
        part = Filled(part, amount);
        if (flipsWhenMirrored && Rect.IsMirrored)
            painter.Flip(rect.Centre.X);
        painter.Draw(rect, picture, colour, part, corner, grey: grey, isOpen: isOpen && Rect.Position.Y is > 0 and < Canvas.Height);
    }

    /// <summary>The middle of a picture, as much as fits a room of that shape.</summary>
    static Rect PartFor(float room, float shape) =>
        room > shape ? new Rect(0, 0.5f - shape / room / 2, 1, shape / room) : new Rect(0.5f - room / shape / 2, 0, room / shape, 1);

    Rect Filled(in Rect all, float amount) => fill switch
    {
        FillDirection.ToRight => all with { Width = all.Width * amount },
        FillDirection.ToLeft => all with { X = all.X + all.Width * (1 - amount), Width = all.Width * amount },
        FillDirection.Up => all with { Height = all.Height * amount },
        FillDirection.Down => all with { Y = all.Y + all.Height * (1 - amount), Height = all.Height * amount },
        _ => all,
    };

    void DrawSlices(UiPainter painter, in Rect rect, Picture from)
    {
        Span<float> x = [0, slices.X, rect.Width - slices.Z, rect.Width], u = [0, slices.X / from.Width, 1 - slices.Z / from.Width, 1];
        Span<float> y = [0, slices.Y, rect.Height - slices.W, rect.Height], v = [0, slices.Y / from.Height, 1 - slices.W / from.Height, 1];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                painter.Draw(new Rect(rect.X + x[column], rect.Y + y[row], x[column + 1] - x[column], y[row + 1] - y[row]), from, colour,
                    new Rect(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]));
    }
}
