namespace Hurtle;

/// <summary>Swings like a pendulum about its own x axis.</summary>
public sealed class ObstacleRotate : Component
{
    /// <summary>Degrees to each side.</summary>
    public float angleDiff = 20;

    /// <summary>Half swings a second, and how many it is ahead.</summary>
    public float speed = 1, deltaStartTime;

    Quaternion defLocRot;
    float animTime;

    protected override void OnFirstFrame() => defLocRot = Transform.LocalRotation;

    protected override void OnFrame()
    {
        animTime += Clock.Delta;
        Transform.LocalRotation = defLocRot * Angles.ToTurn(angleDiff * MathF.Sin(MathF.PI * (speed * animTime + deltaStartTime)), 0, 0);
    }
}
