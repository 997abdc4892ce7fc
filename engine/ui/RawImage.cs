using Tumble.Drawing;

namespace Tumble.UI;

/// <summary>A picture of which any part can be shown, also more than the whole: it repeats. What a camera draws is shown with it.</summary>
public sealed class RawImage : Graphic
{
    public Picture? picture;

    /// <summary>The part that fills the rectangle: 0 to 1 is the whole, from its lower left corner.</summary>
    public Rect part = new(0, 0, 1, 1);

    /// <summary>Turns it round for right-to-left languages, as arrows that lead somewhere.</summary>
    public bool flipsWhenMirrored;

    protected internal override void Draw(UiPainter painter)
    {
        if (!Alive(picture))
            return;
        if (flipsWhenMirrored && Rect.IsMirrored)
            painter.Flip(Rect.Rect.Centre.X);
        painter.Draw(Rect.Rect, picture, colour, part, repeats: true);
    }
}
