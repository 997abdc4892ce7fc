using Tumble.Animation;

namespace Hurtle.Levels;

/// <summary>Plays clips, and waits between them.</summary>
public sealed partial class AnimController
{
    /// <summary>The share of its speed that a stopped clip loses in a second if nobody says so, and the speed at which it stands.</summary>
    const float UsualStop = 3, Standing = 0.005f;

    IEnumerator ShowFirstPose(ClipPlayer player)
    {
        player.Play(animName);
        yield return Wait.EndOfFrame;
        player.Stop();
    }

    IEnumerator PlayWithRun(ClipPlayer player)
    {
        while (!GameManager.inGameplay)
            yield return null;
        if (setSpeed && player[onGameplayStartAnimName] is { } clip)
            clip.Speed = animSpeed;
        player.Play(onGameplayStartAnimName);
        if (setOffset && Main is { } main)
            main.Time = animOffset;
        OnAnimationStartEvent.Invoke();
    }

    /// <summary>Between two clips there may be a moment in which nothing plays: that isn't the end.</summary>
    IEnumerator WatchForEnd(ClipPlayer player)
    {
        while (true)
        {
            yield return null;
            if (playOnGameplayStart && !GameManager.inGameplay || player.IsPlaying)
                continue;
            yield return Wait.EndOfFrame;
            if (player.IsPlaying)
                continue;
            OnAnimationEndEvent.Invoke();
            yield break;
        }
    }

    IEnumerator SlowDown()
    {
        if (isStopAnimCorTriggered)
            yield break;
        isStopAnimCorTriggered = true;
        playOnTrigger = false;
        if (!Alive(anim) || Main is not { } main)
            yield break;
        float rate = stopOnTriggerSpeed < 0 ? UsualStop : stopOnTriggerSpeed;
        while (main.Speed > Standing)
        {
            main.Speed = Ease.Mix(main.Speed, 0, Clock.Delta * rate);
            yield return Wait.EndOfFrame;
        }
        anim.OrNull()?.Stop();
    }
}
