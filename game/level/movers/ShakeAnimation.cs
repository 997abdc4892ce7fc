namespace Hurtle;

/// <summary>Trembles: short turns to small angles, one after the other.</summary>
public sealed class ShakeAnimation : Component
{
    /// <summary>Seconds that one turn takes at most, and degrees about each axis.</summary>
    public float maxDuration = 0.2f, angleNoiseFactor = 1;

    Vector3 noiseAngles, prevAngles;
    float duration, time;

    protected override void OnFrame()
    {
        if (time >= duration)
        {
            duration = Dice.Real() * maxDuration;
            noiseAngles = Dice.Real(default, new Vector3(angleNoiseFactor));
            var now = Transform.LocalEuler;
            // By the short way round: -1 degree isn't 359
            prevAngles = noiseAngles + new Vector3(Angles.Between(noiseAngles.X, now.X), Angles.Between(noiseAngles.Y, now.Y), Angles.Between(noiseAngles.Z, now.Z));
            time = 0;
            return;
        }
        time += Clock.Delta;
        Transform.LocalEuler = Ease.Mix(prevAngles, noiseAngles, time / duration);
    }
}
