namespace Hurtle.Modes.Ball;

/// <summary>The balls' keys stand on the menu itself: takes the locks off those that the player has.</summary>
public sealed class BallKeys : Component
{
    PreGameplayBoard? keys;

    protected override void OnFirstFrame()
    {
        keys = Get<PreGameplayBoard>();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        ShowLocks();
    }

    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ShowLocks();

    void ShowLocks()
    {
        for (int i = 0; i < keys?.adBadges.Count; i++)
            keys.adBadges[i].OrNull()?.SetActive(!keys.IsButtonUnlocked(i));
    }
}
