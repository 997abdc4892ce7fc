using Tumble.Maths;

namespace Tumble.UI;

/// <summary>A row of small lights that counts steps up to the next reward.</summary>
public sealed class Lights : Graphic
{
    public int count = 5;
    public int lit;

    /// <summary>Space between two lights, in canvas units.</summary>
    public float gap = 8;

    protected internal override void Draw(UiPainter painter)
    {
        var rect = Rect.Rect;
        float width = (rect.Width - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            int place = Rect.IsMirrored ? count - 1 - i : i;
            var slab = i < lit ? new Slab(Theme.LightGreen, Theme.Green) { RunTo = 0.4f } : new Slab(Theme.Line);
            slab.Corner = Theme.Round;
            painter.Draw(rect with { X = rect.X + place * (width + gap), Width = width }, slab, colour);
        }
    }
}
