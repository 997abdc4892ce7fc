using Tumble.UI;

namespace Hurtle.Screens;

/// <summary>The face of a card that ends below what is there already, and grows as its last key comes: no place in it waits empty.</summary>
public sealed class GrowsFor : Component
{
    public GuiRectAnim? key;

    /// <summary>Canvas units that it is lower without the key, and real seconds that it grows.</summary>
    public float less = 170, seconds = 0.2f;

    float grown;

    protected override void OnCreated() => Fill();

    protected override void OnFrame()
    {
        if (key is not { show: true })
            return;
        grown = Ease.Towards(grown, 1, Clock.UnscaledDelta / seconds);
        Fill();
        Enabled = grown < 1;
    }

    void Fill() => (Transform as RectTransform)?.Fill(bottom: less * (1 - Ease.Smooth(0, 1, grown)));
}
