namespace Hurtle;

/// <summary>Where the vehicle stands at the start. It hangs below this place while the level is open, and goes back before the level goes.</summary>
public sealed class StartingPlayerLocation : Component
{
    static readonly PerRun<StartingPlayerLocation?> instance = new(null);

    Transform? player;
    SceneObject? defParent;
    Vector3 defPos;
    Quaternion defRot;
    bool isLeaving;

    public static StartingPlayerLocation? Instance => instance.OrFound();

    protected override void OnCreated()
    {
        instance.Value = this;
        LevelSelectController.LevelLoadedEvent += OnLevelLoaded;
        LevelSelectController.LevelUnloadingEvent += OnLevelUnloading;
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.LevelLoadedEvent -= OnLevelLoaded;
        LevelSelectController.LevelUnloadingEvent -= OnLevelUnloading;
    }

    /// <summary>
    /// The vehicle comes here; called by itself when it is set up after the level. Twice does no harm. One that comes as the level goes waits
    /// for the next.
    /// </summary>
    public void SetPlayerTransform(Transform vehicle)
    {
        if (isLeaving || vehicle.Object.Parent == Object)
            return;
        defParent = vehicle.Object.Parent;
        defPos = vehicle.LocalPosition;
        defRot = vehicle.LocalRotation;
        player = vehicle;
        vehicle.Object.SetParent(Object);
        vehicle.LocalPosition = Vector3.Zero;
        vehicle.LocalRotation = Quaternion.Identity;
    }

    void OnLevelLoaded(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        if (NewCarCounterManager.Instance is { IsCarLoaded: true } && Played.Current is { } played)
            SetPlayerTransform(played.Object.Transform);
    }

    void OnLevelUnloading(string name) => GiveVehicleBack();

    /// <summary>To the place from which it came, so that it outlives the level.</summary>
    public void GiveVehicleBack()
    {
        isLeaving = true;
        if (!Alive(player) || !Alive(defParent))
            return;
        player.Object.SetParent(defParent);
        player.LocalPosition = defPos;
        player.LocalRotation = defRot;
        player = null;
    }
}
