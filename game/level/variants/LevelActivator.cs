namespace Hurtle.Levels;

/// <summary>Shows what "Main" keeps for the level that is played.</summary>
public sealed class LevelActivator : Component
{
    public sealed class KeyValuePair
    {
        /// <summary>The name of the level's scene, for which the object is shown.</summary>
        public string levelName = "";
        public SceneObject? container;
    }

    /// <summary>Shown in all levels that have nothing of their own.</summary>
    public SceneObject? defaultObj;

    public List<KeyValuePair> MyList = [];

    protected override void OnFirstFrame()
    {
        ShowOwn();
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    }

    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => ShowOwn();

    void ShowOwn()
    {
        string? level = LevelSelectController.Instance?.CurrentLevelSettings.sceneName;
        foreach (var pair in MyList)
            pair.container.OrNull()?.SetActive(pair.levelName == level);
        defaultObj.OrNull()?.SetActive(!MyList.Exists(pair => pair.levelName == level));
    }
}
