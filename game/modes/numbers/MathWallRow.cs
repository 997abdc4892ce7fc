namespace Hurtle.Modes.Numbers;

/// <summary>The walls that stand side by side. The vehicle takes the one to which it is nearest, and then all are gone.</summary>
public sealed class MathWallRow : Component
{
    [NotStored] public List<MathWall> walls = [];

    Action<MathActionParams, MathWall?>? mathActionMethod;
    bool isInited;

    public bool isTriggered { get; private set; }

    public void Init(Action<MathActionParams, MathWall?> doMath)
    {
        if (isInited)
            return;
        isInited = true;
        mathActionMethod = doMath;
        walls = Object.AllInChildren<MathWall>();
        foreach (var wall in walls)
            wall.Init(DoMath);
    }

    /// <summary>Counts for the wall through which the vehicle goes, once some of it is in one of them: that needn't be the same.</summary>
    public void DoMath(MathActionParams action, Transform vehicle)
    {
        if (isTriggered)
            return;
        isTriggered = true;
        var chosen = walls.MinBy(wall => Vector3.Distance(wall.Pos, vehicle.Position));
        mathActionMethod?.Invoke(chosen?.mathActionParams ?? action, chosen);
        foreach (var wall in walls)
            if (wall != chosen)
                wall.Drop();
        Object.SetActive(false);
    }
}
