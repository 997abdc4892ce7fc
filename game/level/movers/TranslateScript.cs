namespace Hurtle.Levels;

/// <summary>Slides once.</summary>
public sealed class TranslateScript : Component
{
    /// <summary>Metres, along the world's axes.</summary>
    public Vector3 translateVector;

    /// <summary>Begins when the run starts, not as soon as it is there.</summary>
    public bool translateOnGameplay;

    /// <summary>1 over the seconds that it takes.</summary>
    public float speed = 1;

    Vector3 from;
    float translateFactor;

    protected override void OnFirstFrame() => from = Transform.Position;

    protected override void OnFrame()
    {
        if (translateOnGameplay && !GameManager.inGameplay)
            return;
        translateOnGameplay = false;
        Transform.Position = from + translateVector * MathF.Min(translateFactor, 1);
        if (translateFactor >= 1)
            Enabled = false;
        translateFactor = MathF.Min(translateFactor + Clock.Delta * speed, 1);
    }
}
