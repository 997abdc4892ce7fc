namespace Hurtle;

/// <summary>Goes from one place to another below its parent, along a curve.</summary>
public sealed class LocalPositionAnimation : Component
{
    /// <summary>Without this it rests.</summary>
    public bool startOnEnable;

    public Vector3 startPos, endPos;

    /// <summary>Seconds.</summary>
    public float duration;
    public Curve curve = Curve.Linear();

    float currTime;

    protected override void OnFirstFrame() => Enabled = startOnEnable;

    protected override void OnFrame()
    {
        currTime += Clock.Delta;
        Transform.LocalPosition = Ease.Mix(startPos, endPos, curve.At(duration > 0 ? currTime / duration : 1));
    }
}
