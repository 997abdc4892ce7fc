using Tumble.Maths;

namespace Tumble.UI;

/// <summary>Shows a share of a whole: distance, boost, the strength of a vehicle. Fills from the left, or from below if it stands.</summary>
public sealed class Bar : Graphic
{
    /// <summary>How full the bar is, 0 to 1.</summary>
    public float value;

    /// <summary>The filling, from top to bottom.</summary>
    public Colour top = Theme.Blue, bottom = Theme.Blue;

    /// <summary>Free room between the filling and the bar's edge.</summary>
    public float inset;

    /// <summary>A dark plate that one sees through: for bars over the world.</summary>
    public bool isPlate;

    public bool stands;

    protected internal override void Draw(UiPainter painter)
    {
        var rect = Rect.Rect;
        painter.Draw(rect, isPlate ? Theme.Panel(PanelLook.Plate) : new Slab(Theme.Line) { Corner = Theme.Round }, colour);
        if (value <= 0)
            return;
        var all = rect.Grown(-inset);
        // Round ends need some length.
        float share = Math.Clamp(value, 0, 1);
        float width = stands ? all.Width : MathF.Max(all.Height, all.Width * share);
        float height = stands ? MathF.Max(all.Width, all.Height * share) : all.Height;
        float x = Rect.IsMirrored && !stands ? all.Max.X - width : all.X;
        painter.Draw(new Rect(x, all.Y, width, height), new Slab(top, bottom) { Corner = Theme.Round }, colour);
    }
}
