namespace Hurtle;

/// <summary>Switches objects of "Main" by the level that is played.</summary>
public sealed class LevelObjectsController : Component
{
    /// <summary>For one level; its place in the list is the level's index.</summary>
    public sealed class LevelObjects
    {
        /// <summary>A number for who reads the list; the game doesn't ask it.</summary>
        public int levelIndex;
        public List<SceneObject> enableObjs = [], disableObjs = [];
    }

    public List<LevelObjects> levelObjects = [];

    protected override void OnCreated() => LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
    protected override void OnDestroyed() => LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
    protected override void OnFirstFrame() => LoadElements(LevelSelectController.CurrentLevelIndex);

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots) => LoadElements(LevelSelectController.CurrentLevelIndex);

    public void LoadElements(int index)
    {
        if (index >= levelObjects.Count)
            return;
        levelObjects[index].enableObjs.SetActive(true);
        levelObjects[index].disableObjs.SetActive(false);
    }
}
