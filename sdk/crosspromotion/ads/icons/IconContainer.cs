/*
 * Keeps a panel in step with the icon displays below it. They are gathered once at creation, and
 * listened to only while the container is enabled. Any Shown reveals the canvas group, while a
 * Hidden conceals it only if no icon is left visible.
 */
using Tumble.Objects;
using Tumble.UI;

namespace Talvori.CrossPromo.InteractiveIconsUI;

/// <summary>What stands round icons, such as a panel with a title: it is seen while one of them is.</summary>
public sealed class IconContainer : Component
{
    public CanvasGroup? canvasGroup;

    IReadOnlyList<InteractiveIconsUiSingleDisplay> icons = [];

    protected override void OnCreated()
    {
        canvasGroup ??= Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();
        icons = Object.AllInChildren<InteractiveIconsUiSingleDisplay>(inactiveToo: true);
    }

    protected override void OnEnabled()
    {
        foreach (var icon in icons)
        {
            icon.Shown += HandleIconShow;
            icon.Hidden += HandleIconHide;
        }
    }

    protected override void OnDisabled()
    {
        foreach (var icon in icons)
        {
            icon.Shown -= HandleIconShow;
            icon.Hidden -= HandleIconHide;
        }
    }

    void HandleIconShow(InteractiveIconsUiSingleDisplay icon) => canvasGroup!.SetVisible(true);

    void HandleIconHide(InteractiveIconsUiSingleDisplay icon)
    {
        // A display sets its IsVisible before it raises Hidden, so the one that has just gone no
        // longer counts here.
        if (!icons.Any(static i => i.IsVisible))
            canvasGroup!.SetVisible(false);
    }
}
