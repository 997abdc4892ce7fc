using Hurtle;

namespace UI.LevelSelect;

/// <summary>Marks a level in the list that is new to the player.</summary>
public sealed class LevelSelectButtonBadge : Component
{
    public List<SceneObject> badgeObjects = [];

    /// <summary>Shows what is new whenever the list comes: the player leaves it with all levels known.</summary>
    protected override void OnEnabled() => badgeObjects.SetActive(
        Object.InParents<LevelSelectButton>() is { } button && LevelSelectPanelBadge.Instance is { } panel && panel.CanShowLevelBadge(button.Index));
}
