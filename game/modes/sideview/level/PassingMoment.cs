namespace Hurtle.Modes.Sideview;

/// <summary>As the car passes the star mast time runs slowly, so that one sees how it was won.</summary>
public sealed class PassingMoment : Component
{
    /// <summary>Time scale by real seconds since then; with its last one it is over.</summary>
    public Curve timeScale = Curve.Linear();
    public float seconds = 2;

    public void Play() => Run(Slow());

    IEnumerator Slow()
    {
        double start = Clock.RealTime;
        for (float since = 0; since < seconds && GameManager.inGameplay; since = Clock.RealSince(start))
        {
            Clock.Scale = timeScale.At(since);
            yield return null;
        }
        Clock.Scale = 1;
    }
}
