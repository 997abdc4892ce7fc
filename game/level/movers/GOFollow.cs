namespace Hurtle.Levels;

/// <summary>Stays where its target is.</summary>
public sealed class GOFollow : Component
{
    public Transform? target;

    /// <summary>Follows the <see cref="GOTarget"/> of that name, and looks for it again when another vehicle comes.</summary>
    public bool findByKey;
    public string key = "";

    protected override void OnFirstFrame()
    {
        FindTarget();
        NewCarCounterManager.SelectedCarEvent += OnVehicleChanged;
    }

    protected override void OnDestroyed() => NewCarCounterManager.SelectedCarEvent -= OnVehicleChanged;

    void OnVehicleChanged(NewCarCounterManager.CarSettings car) => FindTarget();

    void FindTarget()
    {
        if (findByKey)
            target = GOTarget.FindTarget(key);
    }

    protected override void OnFrame()
    {
        if (Alive(target))
            Transform.Position = target.Position;
    }
}
