namespace Hurtle.Screens;

/// <summary>Lets its object pulse along a curve.</summary>
public sealed class ScaleButton : ButtonMotion
{
    /// <summary>Part of its own size over seconds.</summary>
    public Curve animCurve = Curve.Constant(1);
    public float curveDuration = 1.5f, deltaStartTime;

    /// <summary>Starts at its own beginning, in real time.</summary>
    public bool useIndependentTime;

    Vector3 rest;
    float playedOnceAt;
    bool playsOnce;

    protected override void TakeRest() => rest = Transform.LocalScale;
    protected override void Rest() => Transform.LocalScale = rest;

    public void PlayOnce()
    {
        playsOnce = true;
        playedOnceAt = Clock.Now;
        Enable();
    }

    protected override void OnFrame()
    {
        double time = deltaStartTime + (useIndependentTime ? playedFor : Clock.GameTime);
        playedFor += Clock.UnscaledDelta;
        Transform.LocalScale = rest * animCurve.At(Ease.Repeat(time, curveDuration));
        if (!playsOnce || Clock.Now - playedOnceAt <= curveDuration)
            return;
        playsOnce = false;
        Disable();
    }
}
