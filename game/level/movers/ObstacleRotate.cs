namespace Hurtle.Levels;

/// <summary>Swings to and fro about its own x axis, as a pendulum.</summary>
public sealed class ObstacleRotate : Component
{
    /// <summary>Degrees to either side; swings for each two seconds; and where it begins: 0.5 is at one end.</summary>
    public float angleDiff = 20, speed = 1, deltaStartTime;

    float animTime;
    Quaternion defLocRot;

    protected override void OnFirstFrame() => defLocRot = Transform.LocalRotation;

    protected override void OnFrame()
    {
        animTime += Clock.Delta;
        Transform.LocalRotation = defLocRot * Angles.ToTurn(angleDiff * MathF.Sin(MathF.PI * (speed * animTime + deltaStartTime)), 0, 0);
    }
}
