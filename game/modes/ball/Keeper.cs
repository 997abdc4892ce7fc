using Tumble.Animation;

namespace Hurtle.Modes.Ball;

/// <summary>Guards his goal until the run is over. Then he sits down beaten, or laughs where he stands.</summary>
public sealed class Keeper : Component
{
    /// <summary>Seconds in which he gets into either pose.</summary>
    const float Fade = 0.3f;

    /// <summary>Metres round the ball, for each that he is tall, in which he would only be a pair of boots behind who lost it there.</summary>
    const float TooNear = 2.5f;

    bool isDone;

    protected override void OnFrame()
    {
        if (isDone || !Finale.IsDue)
            return;
        isDone = true;
        if (!GameManager.win && Played.Current is { } ball && Vector3.Distance(ball.Position, Transform.Position) < TooNear * Transform.LocalScale.X)
            Object.SetActive(false);
        Get<ClipPlayer>()?.CrossFade(GameManager.win ? "Beaten" : "Laughs", Fade);
    }
}
