using Tumble.UI;

namespace Hurtle.Services;

/// <summary>Makes its button lead to one of our other games.</summary>
public sealed class DisplayAppButtonUI : Component
{
    public DisplayAppEnumType crossPromoType = DisplayAppEnumType.NONE;

    protected override void OnFirstFrame() => Get<Button>()?.clicked.Add(ButtonClicked);

    public void ButtonClicked() => DisplayAppController.DisplayAppPage(crossPromoType, "gameplay");
}
