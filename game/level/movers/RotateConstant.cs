namespace Hurtle;

/// <summary>Turns all the time: rollers, fans, signs.</summary>
public sealed class RotateConstant : Component
{
    /// <summary>Degrees a frame, whatever the time scale: slow motion doesn't slow it.</summary>
    public float angleSpeed = -0.5f;

    /// <summary>Of its own axes.</summary>
    public Vector3 axis1 = Vector3.UnitZ;

    /// <summary>Draws its speed between the two, and its direction too.</summary>
    public bool randSpeed;
    public float minSpeed = 2, maxSpeed = 5;

    protected override void OnCreated()
    {
        if (randSpeed)
            angleSpeed = Dice.Real(minSpeed, maxSpeed) * (Dice.Real(-1, 1) < 0 ? -1 : 1);
    }

    protected override void OnFrame() => Transform.Turn(angleSpeed * axis1);
}
