using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Plays a clip of a door, barrier or crane: from the start, as the run begins, or when the player comes; and may stop it when something does.</summary>
public sealed partial class AnimController : Component, ITriggerEntered
{
    public string animName = "Anim";

    /// <summary>The clip that plays after the first one.</summary>
    public string queuedAnimName = "";
    public bool playOnStart, playQueuedAnim;

    /// <summary>Plays it at another speed; 1 is as it was made.</summary>
    public bool setSpeed;
    public float animSpeed;

    /// <summary>The clip begins so many seconds after its start, or at a random share of it between two.</summary>
    public bool setOffset, setOffsetNormalized;
    public float animOffset;
    public Vector2 animOffsetNormalized;

    /// <summary>The clip plays once the player himself comes in.</summary>
    public bool playOnTrigger;

    /// <summary>Anything that comes in stops the clip: at once, or by taking this share of its speed in a second.</summary>
    public bool stopOnTrigger;
    public float stopOnTriggerSpeed = -1;

    /// <summary>The object stands in the clip's first pose from the start.</summary>
    public bool fixFirstFrameBug;

    /// <summary>A clip plays as the run begins: this one.</summary>
    public bool playOnGameplayStart;
    public string onGameplayStartAnimName = "";

    /// <summary>Called when a clip starts by itself, and when one that doesn't repeat has ended.</summary>
    public AuthoredEvent OnAnimationStartEvent = new(), OnAnimationEndEvent = new();

    ClipPlayer? anim;
    bool isStopAnimCorTriggered;

    ClipState? Main => anim.OrNull()?[animName];

    protected override void OnFirstFrame() => Begin(isAuthored: true);

    void Begin(bool isAuthored)
    {
        anim = Get<ClipPlayer>();
        if (anim is null)
            return;
        if (setSpeed && Main is { } main)
            main.Speed = animSpeed;
        SetOffset();
        if (isAuthored && fixFirstFrameBug)
            Run(ShowFirstPose(anim));
        if (playOnStart)
        {
            anim.Play(animName);
            OnAnimationStartEvent.Invoke();
        }
        if (playQueuedAnim)
            anim.Queue(queuedAnimName);
        if (isAuthored && playOnGameplayStart && onGameplayStartAnimName.Length > 0)
            Run(PlayWithRun(anim));
        if (Main is { Repeats: false })
            Run(WatchForEnd(anim));
    }

    void SetOffset()
    {
        if (Main is not { } main)
            return;
        if (setOffset)
            main.Time = animOffset;
        if (setOffsetNormalized)
            main.Time01 = Dice.Real(animOffsetNormalized.X, animOffsetNormalized.Y);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (playOnTrigger && anim.OrNull() is { IsPlaying: false })
        {
            if (Player.IsHimself(other))
            {
                PlayAnim();
                return;
            }
            if (Player.IsLimb(other))
                PlayAnim();
        }
        if (!stopOnTrigger || isStopAnimCorTriggered)
            return;
        if (stopOnTriggerSpeed > 0)
            StopAnimWithCor();
        else
            StopAnim();
    }

    public void PlayAnim()
    {
        if (playOnTrigger && GameRules.Now.PlaysClipsFromOffset)
            SetOffset();
        playOnTrigger = false;
        anim.OrNull()?.Play(animName);
    }

    public void StopAnim()
    {
        if (!Alive(anim))
            return;
        isStopAnimCorTriggered = true;
        playOnTrigger = false;
        anim.Stop();
    }

    /// <summary>Slows it down until it stops.</summary>
    public void StopAnimWithCor() => Run(SlowDown());

    /// <summary>For authors: from its start.</summary>
    public void StartAnim_EDITOR()
    {
        anim.OrNull()?.Stop();
        Begin(isAuthored: false);
        if (!playOnStart && !playQueuedAnim)
            anim?.Play(animName);
    }

    public void StopAnim_EDITOR() => StopAnim();
}
