using Tumble.UI;

namespace Hurtle.Modes.Sideview;

/// <summary>A picture for each car of the sling: those that were shot are dim.</summary>
public sealed class ShotsLeft : Component
{
    public Image[] cars = [];
    public Colour shot = Colour.White.WithAlpha(0.25f);

    protected override void OnFrame()
    {
        if (SlingshotController.Known is not { } sling)
            return;
        int gone = sling.ShotsFired;
        for (int i = 0; i < cars.Length; i++)
            cars[i].colour = i < gone ? shot : Colour.White;
    }
}
