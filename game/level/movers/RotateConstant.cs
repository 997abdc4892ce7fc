namespace Hurtle.Levels;

/// <summary>Turns all the time: rollers, fans, signs.</summary>
public sealed class RotateConstant : Component
{
    /// <summary>Degrees a frame, whatever the time scale: slow motion slows only what is solid, which else would strike all the harder.</summary>
    public float angleSpeed = -0.5f;

    /// <summary>The axis about which it turns, seen from the object itself.</summary>
    public Vector3 axis1 = Vector3.UnitZ;

    /// <summary>Speed and direction are drawn, the speed between these two.</summary>
    public bool randSpeed;
    public float minSpeed = 2, maxSpeed = 5;

    protected override void OnCreated()
    {
        if (randSpeed)
            angleSpeed = Dice.Real(minSpeed, maxSpeed) * (Dice.Real(-1, 1) < 0 ? -1 : 1);
    }

    bool isSolid;

    protected override void OnFirstFrame() => isSolid = Solid.Has(Object);

    protected override void OnFrame() => Transform.Turn(axis1 * (isSolid ? angleSpeed * MathF.Min(Clock.Scale, 1) : angleSpeed));
}
