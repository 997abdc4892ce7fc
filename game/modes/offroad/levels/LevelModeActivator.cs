namespace Hurtle.Modes.OffRoad;

/// <summary>Switches things of a level by the way in which it is played.</summary>
public sealed class LevelModeActivator : Component
{
    public sealed class LevelModeObjectList
    {
        public string modeName = "";

        /// <summary>The objects are there in this mode only. If this is off, they are never there.</summary>
        public bool setActive = true;

        public List<SceneObject> sceneObjectsList = [];
    }

    /// <summary>The lists. What stands in several of them follows the last one.</summary>
    public List<LevelModeObjectList> sceneObjectActivationList = [];

    protected override void OnCreated()
    {
        LevelModesManager.OnLevelModeChanged += Follow;
    }

    protected override void OnDestroyed() => LevelModesManager.OnLevelModeChanged -= Follow;

    void Follow(string mode)
    {
        foreach (var list in sceneObjectActivationList)
            list.sceneObjectsList.SetActive(false);
        foreach (var list in sceneObjectActivationList)
            list.sceneObjectsList.SetActive(list.setActive && list.modeName == mode);
    }
}
