namespace Hurtle;

/// <summary>Turns to where it goes.</summary>
public sealed class LookAtDirection : Component
{
    /// <summary>The share of the way that it makes in a second.</summary>
    const float Rate = 2;

    Vector3 lastPos, dir;

    protected override void OnCreated() => (lastPos, dir) = (Transform.Position, Transform.Forward);

    protected override void OnFrame()
    {
        if (dir != default)   // at rest it keeps looking where it went
            Transform.Rotation = Ease.Mix(Transform.Rotation, Angles.Look(dir), Rate * Clock.Delta);
        dir = Transform.Position - lastPos;
        lastPos = Transform.Position;
    }
}
