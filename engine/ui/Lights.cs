using Tumble.Maths;
using Tumble.Time;

namespace Tumble.UI;

/// <summary>A row of small lights that counts steps up to the next reward.</summary>
public sealed class Lights : Graphic
{
    public int count = 5;
    public int lit;

    /// <summary>Space between two lights, in canvas units.</summary>
    public float gap = 8;

    /// <summary>All of them go on and off: the machine is busy.</summary>
    public bool flashes;

    protected internal override void Draw(UiPainter painter)
    {
        const float FlashSeconds = 0.15f;
        var rect = Rect.Rect;
        float width = (rect.Width - gap * (count - 1)) / count;
        bool isFlashOn = flashes && (int)(Clock.RealTime / FlashSeconds) % 2 == 0;
        for (int i = 0; i < count; i++)
        {
            bool isLit = flashes ? isFlashOn : i < lit;
            int place = Rect.IsMirrored ? count - 1 - i : i;
            var slab = isLit ? new Slab(Theme.LightGreen, Theme.Green) { RunTo = 0.4f } : new Slab(Theme.Line);
            slab.Corner = Theme.Round;
            painter.Draw(rect with { X = rect.X + place * (width + gap), Width = width }, slab, colour);
        }
    }
}
