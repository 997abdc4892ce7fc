namespace Hurtle.Levels;

/// <summary>Trembles: short turns to angles near 0, one after another.</summary>
public sealed class ShakeAnimation : Component
{
    /// <summary>Seconds of the longest, and degrees of the widest.</summary>
    public float maxDuration = 0.2f, angleNoiseFactor = 1;

    Vector3 from, to;
    float time, duration;

    protected override void OnFrame()
    {
        if (time >= duration)
        {
            (time, duration) = (0, Dice.Looks.Real() * maxDuration);
            to = new Vector3(Dice.Looks.Real(), Dice.Looks.Real(), Dice.Looks.Real()) * angleNoiseFactor;
            from = Transform.LocalEuler;
            from = to + new Vector3(Angles.Between(to.X, from.X), Angles.Between(to.Y, from.Y), Angles.Between(to.Z, from.Z));   // the short way
        }
        time += Clock.Delta;
        Transform.LocalEuler = Ease.Mix(from, to, duration > 0 ? time / duration : 1);
    }
}
