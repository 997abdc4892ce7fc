namespace Hurtle;

/// <summary>Shows what "Main" keeps for the level that is played.</summary>
public sealed class LevelActivator : Component
{
    public sealed class KeyValuePair
    {
        /// <summary>The level's scene.</summary>
        public string levelName = "";
        public SceneObject? container;
    }

    /// <summary>There for all levels without anything of their own.</summary>
    public SceneObject? defaultObj;

    public List<KeyValuePair> MyList = [];

    protected override void OnFirstFrame()
    {
        LevelSelectController.LevelLoadedEvent += HandleLevelLoaded;
        ShowFor(LevelSelectController.Instance?.CurrentLevelSettings.sceneName);
    }

    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= HandleLevelLoaded;

    /// <summary>The player may choose another level in the menu.</summary>
    void HandleLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ShowFor(name);

    void ShowFor(string? level)
    {
        foreach (var pair in MyList)
            pair.container.OrNull()?.SetActive(pair.levelName == level);
        defaultObj.OrNull()?.SetActive(!MyList.Exists(pair => pair.levelName == level));
    }
}
