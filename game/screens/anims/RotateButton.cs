namespace Hurtle.Screens;

/// <summary>Wobbles its object about z along a curve.</summary>
public sealed class RotateButton : ButtonMotion
{
    /// <summary>How the object is turned, in degrees over seconds.</summary>
    public Curve angleZ = Curve.Constant(0);
    public float curveDuration = 1.5f, curveMultiplier = 1, deltaStartTime, speed = 1;

    /// <summary>Starts at its own beginning, in real time; else all such buttons turn in step.</summary>
    public bool useIndependentTime;
    public bool playOnce, flipRotation;

    Quaternion rest;

    public int rotateDirection => flipRotation ? -1 : 1;

    protected override void TakeRest() => rest = Transform.LocalRotation;
    protected override void Rest() => Transform.LocalRotation = rest;
    protected override void OnEnabled() => playedFor = 0;

    public void SwitchRotateDirection() => flipRotation = !flipRotation;

    protected override void OnFrame()
    {
        double time = playOnce || useIndependentTime ? playedFor : Clock.GameTime * speed;
        float angle = angleZ.At(Ease.Repeat(deltaStartTime + time, curveDuration)) * rotateDirection * curveMultiplier;
        Transform.LocalEuler = new Vector3(0, 0, angle);
        playedFor += (playOnce ? Clock.Delta : Clock.UnscaledDelta) * speed;
        if (playOnce && playedFor >= curveDuration)
            Disable();
    }
}
