using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>Somebody who stands in the way: idles until the player runs into him, and falls with a cry.</summary>
public sealed class RagdollObstacle : LevelFigure, ITriggerEntered
{
    /// <summary>Seconds between two looks at whether he has something to do, and at whether he is near enough to be seen.</summary>
    const float IdleInterval = 0.3f, VisibilityInterval = 1, VisibilitySpread = 0.2f;

    /// <summary>These clips play one after another, or only the one of that number; each may begin somewhere in its first fifth.</summary>
    public bool useAnimation = true;
    public ClipPlayer? anim;
    public string[] animationsName = [];
    public int forceAnimId = -1;
    public bool shiftAnimationRandomly;

    /// <summary>His body while he stands, and the trigger in which he is hit. Both are gone once he falls.</summary>
    public Body? rigid;
    public BoxCollider? trigger;

    /// <summary>The player can't knock him over: only a call makes him fall.</summary>
    public bool disableTrigger;

    /// <summary>What one sees of him, from so many metres on; -1: always.</summary>
    public SceneObject? render;
    public float renderDistance2 = 150;

    /// <summary>Sounds of which he cries one.</summary>
    public SfxManager.ClipType[] useTriggerSounds = [];

    bool isVisibled;
    float animInterval, visibilityInterval;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (disableTrigger && Alive(trigger))
            trigger.Object.SetActive(false);
        DisableRagdol();
    }

    protected override void OnFirstFrame()
    {
        if (renderDistance2 == -1)
            Show(true);
        else
            CheckVisibility();
    }

    protected override void OnFrame()
    {
        if (useAnimation && !ragdollActivated && Clock.SinceLoad > animInterval && anim.OrNull() is { IsPlaying: false } player)
            Idle(player);
        if (isVisibled || Clock.SinceLoad <= visibilityInterval)
            return;
        visibilityInterval = Clock.SinceLoad + VisibilityInterval + Dice.Real(0, VisibilitySpread);
        CheckVisibility();
    }

    void Idle(ClipPlayer player)
    {
        animInterval = Clock.SinceLoad + IdleInterval;
        if (animationsName.Length == 0)
            return;
        string next = forceAnimId >= 0 && forceAnimId < animationsName.Length ? animationsName[forceAnimId] : Dice.Pick(animationsName);
        player.QueueCrossFade(next, 0.2f);
        if (shiftAnimationRandomly && player[next] is { } clip)
            clip.Time01 = Dice.Real(0, 0.2f);
    }

    /// <summary>Shows him once he is near enough. From then on he stays.</summary>
    public void CheckVisibility()
    {
        if (!isVisibled && Alive(rigid) && CameraMove.Instance?.target.OrNull() is { } watched)
            Show(Vector3.Distance(watched.Position, rigid.Transform.Position) < renderDistance2);
    }

    void Show(bool shown)
    {
        isVisibled = shown;
        render.OrNull()?.SetActive(shown);
        ragdollContainer.OrNull()?.SetActive(shown);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.IsBumper(other))
            CallTrigger();
    }

    /// <summary>Lets him fall as if he had been hit.</summary>
    public void CallTrigger()
    {
        if (ragdollActivated)
            return;
        if (useAnimation)
            anim.OrNull()?.Stop();
        EnableRagdol();
        if (useTriggerSounds.Length > 0)
            SfxManager.Instance?.PlaySound(Dice.Pick(useTriggerSounds), 1, Dice.Real(0.85f, 1.15f));
        if (Alive(rigid))
            Destroy(rigid);
        if (Alive(trigger))
            Destroy(trigger.Object);
    }

    public void EnableRagdol()
    {
        SetLimp(true);
        OnRagdollActivated.Invoke();
    }

    public void DisableRagdol() => SetLimp(false);
}
