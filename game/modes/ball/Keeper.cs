using Tumble.Animation;

namespace Hurtle.Modes.Ball;

/// <summary>Guards his goal until the run is over. Then he sits down beaten, or laughs where he stands.</summary>
public sealed class Keeper : Component
{
    /// <summary>Seconds in which he gets into either pose.</summary>
    const float Fade = 0.3f;

    bool isDone;

    protected override void OnFrame()
    {
        if (isDone || !Finale.IsDue)
            return;
        isDone = true;
        Get<ClipPlayer>()?.CrossFade(GameManager.win ? "Beaten" : "Laughs", Fade);
    }
}
