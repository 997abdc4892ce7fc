namespace Hurtle;

/// <summary>Slides aside once.</summary>
public sealed class TranslateScript : Component
{
    /// <summary>How far, in metres along the world's axes.</summary>
    public Vector3 translateVector;

    /// <summary>Waits for the run.</summary>
    public bool translateOnGameplay;

    /// <summary>1 over the seconds that it takes.</summary>
    public float speed = 1;

    Vector3 pos0;
    float translateFactor;

    protected override void OnFirstFrame() => pos0 = Transform.Position;

    protected override void OnFrame()
    {
        if (translateOnGameplay && !GameManager.inGameplay)
            return;
        translateOnGameplay = false;
        Transform.Position = pos0 + translateVector * Math.Clamp(translateFactor, 0, 1);
        translateFactor += Clock.Delta * speed;
        Enabled = translateFactor <= 1;
    }
}
