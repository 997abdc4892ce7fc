using Tumble.Maths;

namespace Tumble.UI;

/// <summary>A rounded face: cards, fields, plates, badges, and everything behind them.</summary>
public sealed class Panel : Graphic
{
    /// <summary>Width of the ring round what was chosen.</summary>
    public const float Ring = 12;

    public PanelLook look = PanelLook.Card;

    /// <summary>What its colour runs into towards its lower edge. Left out: nothing.</summary>
    public Colour lower;

    /// <summary>How far down, 0 to 1, it begins to run.</summary>
    public float lowerFrom;

    /// <summary>Radius of the corners; below 0: as the look has it. Much makes round ends.</summary>
    public float corner = -1;

    /// <summary>Width of a border inside its edge; below 0: as the look has it.</summary>
    public float border = -1;

    public Colour borderColour = Colour.White;

    /// <summary>Only the panel's border is there: a ring round something.</summary>
    public bool isHollow;

    /// <summary>The one that the player chose: a green ring lies round it.</summary>
    public bool isChosen;

    protected internal override void Draw(UiPainter painter)
    {
        var rect = Rect.Rect;
        var slab = Theme.Panel(look);
        if (look != PanelLook.Plain)
            painter.Lettering = Theme.On(look);
        if (look == PanelLook.Veil)
        {
            painter.DrawBlurredWorld(rect, slab, colour);
            return;
        }
        if (look == PanelLook.Corners)
        {
            painter.DarkenCorners(rect, colour);
            return;
        }
        if (corner >= 0)
            slab.Corner = corner;
        if (border >= 0)
            (slab.Border, slab.Edge) = (border, borderColour);
        if (isHollow)
            slab.Top = slab.Bottom = Colour.Clear;
        if (isChosen)
        {
            painter.Draw(rect.Grown(Ring), slab with
            {
                Top = Theme.Green, Bottom = Theme.Green, Edge = Theme.DarkGreen, Corner = slab.Corner + Ring, Lip = 10, ShadowDrop = 24,
            }, Colour.White.WithAlpha(colour.A));
            (slab.Lip, slab.Shadow) = (0, Colour.Clear);
        }
        if (lower == default)
            painter.Draw(rect, slab, colour);
        else
            painter.Draw(rect, slab with { Top = colour, Bottom = lower, RunFrom = lowerFrom }, Colour.White);
    }
}
