namespace Hurtle.Levels;

/// <summary>Moves from one place to another, seen from its parent, along a curve.</summary>
public sealed class LocalPositionAnimation : Component
{
    /// <summary>Moves as soon as the object is switched on. Without this, nothing happens.</summary>
    public bool startOnEnable;

    public Vector3 startPos, endPos;

    /// <summary>Seconds, and the way by their share.</summary>
    public float duration = 1;
    public Curve curve = Curve.EaseInOut();

    float currTime;

    protected override void OnFrame()
    {
        if (!startOnEnable)
            return;
        currTime += Clock.Delta;
        Transform.LocalPosition = Ease.Mix(startPos, endPos, curve.At(duration > 0 ? MathF.Min(currTime / duration, 1) : 1));
    }
}
