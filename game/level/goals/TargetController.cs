namespace Hurtle.Levels;

/// <summary>Puts a goal somewhere else with each pass through all levels, or in extreme mode.</summary>
public sealed class TargetController : Component
{
    /// <summary>
    /// The place changes with each pass through all levels. With the second field instead, there are two places: for normal and for extreme mode.
    /// </summary>
    public bool changeTargetOnGameLoop = true, changeTargetOnExtremeMode;

    /// <summary>The target stays at the last place after it was there, and doesn't begin again.</summary>
    public bool useLastTargetInsteadLoop;

    /// <summary>The thing that is moved from place to place.</summary>
    public Transform? target;

    /// <summary>The target also becomes a child of the parent that its place has.</summary>
    public bool useParentAndLocalPos;

    /// <summary>The places, in their order.</summary>
    public List<Transform> targetSettings = [];

    protected override void OnCreated()
    {
        if (changeTargetOnGameLoop)
            LoadSettings(LevelSelectController.Instance?.TotalLoopCount ?? 0);
        else if (changeTargetOnExtremeMode)
        {
            ExtremeModeController.OnModeChange += HandleExtrmeModeChange;
            HandleExtrmeModeChange();
        }
    }

    protected override void OnDestroyed() => ExtremeModeController.OnModeChange -= HandleExtrmeModeChange;

    public void HandleExtrmeModeChange() => LoadSettings(ExtremeModeController.IsExtreme ? 1 : 0);

    public void LoadSettings(int index)
    {
        if (targetSettings.Count == 0 || !Alive(target))
            return;
        var place = targetSettings[useLastTargetInsteadLoop ? Math.Min(index, targetSettings.Count - 1) : index % targetSettings.Count];
        Copy(place, target);
    }

    /// <summary>For authors: keeps where the target is now as one of its places.</summary>
    public void SaveSettings(int index)
    {
        if (!Alive(target))
            return;
        if (index >= targetSettings.Count)
        {
            var made = new SceneObject($"target {index}");
            made.SetParent(Object);
            targetSettings.Add(made.Transform);
            index = targetSettings.Count - 1;
        }
        Copy(target, targetSettings[index]);
    }

    void Copy(Transform from, Transform to)
    {
        if (useParentAndLocalPos)
        {
            to.Object.SetParent(from.Object.Parent);
            to.LocalPosition = from.LocalPosition;
            to.LocalRotation = from.LocalRotation;
        }
        else
            to.Place(from.Position, from.Rotation);
        to.LocalScale = from.LocalScale;
    }
}
