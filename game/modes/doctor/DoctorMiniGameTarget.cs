using Tumble.Animation;
using Tumble.Drawing;

namespace Hurtle.Modes.Doctor;

/// <summary>A spot that is to be mended. The game fills its progress; it shows that, and what becomes of it at the end.</summary>
public sealed class DoctorMiniGameTarget : Component
{
    /// <summary>The clip that these play, and seconds of treatment from which on it is worth following the progress.</summary>
    const string Clip = "Anim";
    const float LongEnough = 0.4f;

    public float animSpeed = 1;
    public ClipPlayer[] anims = [];

    /// <summary>The clips follow the progress in place of playing at the end.</summary>
    public bool animByProgress;

    /// <summary>Gone once its clips have ended.</summary>
    public bool disableAfterAnimationEnd;

    /// <summary>Animations that go round while this is what the player is to do next.</summary>
    public AnimatedObject[] animationWhenActive = [];

    /// <summary>Spots that show their progress as one, and may be felt as one.</summary>
    public List<DoctorMiniGameTarget> neigborTargets = [];
    public bool vibrationWhenAllNeigh;

    /// <summary>What hints at the spot until it is done.</summary>
    public SceneObject? marker;
    public SceneObject[] objectsToEnable = [], objectsToDisableOnEnd = [];

    /// <summary>Where the tool belongs, and what it moves or takes out.</summary>
    public Transform? target, movableElement;

    public AuthoredEvent OnDoneEvent = new();

    /// <summary>How many seconds of treatment this spot needs.</summary>
    public float actionTime;

    /// <summary>A pose that follows the progress.</summary>
    public bool Use2DProgressAnim;
    public Animatrix? anim;

    /// <summary>What fades away with the progress; and what flies about while the spot is worked on.</summary>
    public MeshRenderer? fades;
    public ParticleSystem? effect;

    [NotStored] public bool done;
    [NotStored] public float progress;

    bool animCoroStarted;

    /// <summary>The place in the world where the tool belongs.</summary>
    public Vector3 Spot => (target ?? Transform).Position;

    public void BeginAnimations(float seconds)
    {
        actionTime = seconds;
        if (animCoroStarted)
            return;
        if (animByProgress && actionTime > LongEnough)
        {
            animCoroStarted = true;
            Run(AnimatonCoro());
        }
        else if (Use2DProgressAnim && Alive(anim))
        {
            animCoroStarted = true;
            Run(Animaton2DCoro(anim));
        }
    }

    IEnumerator AnimatonCoro()
    {
        for (; progress < 1; Scrub(progress))
            yield return Wait.EndOfFrame;
        Scrub(1);
    }

    void Scrub(float part)
    {
        foreach (var player in anims)
        {
            if (!player.IsPlayingClip(Clip))
                player.Play(Clip);
            if (player[Clip] is { } state)
                (state.Speed, state.Time01) = (part < 1 ? 0 : 1, part);   // held, until it may end
        }
    }

    IEnumerator Animaton2DCoro(Animatrix pose)
    {
        for (; progress < 1; pose.Progress = progress)
            yield return Wait.EndOfFrame;
        pose.Progress = 1;
    }

    /// <summary>Mends so much more of this spot. True in the moment in which it is done.</summary>
    internal bool Treat(float part)
    {
        progress = Math.Clamp(progress + part, 0, 1);
        if (Alive(fades))
            fades.Material.colour = fades.Material.colour with { A = 1 - progress };
        if (Alive(effect) && !effect.IsPlaying)
            effect.Play();
        return progress >= 1 && !done;
    }

    public void PlayFinishAnimations()
    {
        done = true;
        if (!animByProgress || actionTime <= LongEnough)
            foreach (var player in anims)
            {
                if (player[Clip] is { } state)
                    state.Speed = animSpeed / MathF.Max(Clock.Scale, 0.01f);   // as fast as ever in slow motion
                player.Play(Clip);
            }
        objectsToEnable.SetActive(true);
        objectsToDisableOnEnd.SetActive(false);
        marker.OrNull()?.SetActive(false);
        if (!vibrationWhenAllNeigh)
            Vibration.PlayLightVibe();
        else if (neigborTargets.TrueForAll(static t => t.done))
            Vibration.PlayMediumVibe();
        OnDoneEvent.Invoke();
        if (disableAfterAnimationEnd)
            Run(AnimatonCheckCoro());
    }

    IEnumerator AnimatonCheckCoro()
    {
        for (bool plays = true; plays;)
        {
            plays = Array.Exists(anims, static player => player.IsPlayingClip(Clip));
            yield return Wait.EndOfFrame;
        }
        Object.SetActive(false);
    }

    public void TargetIsActive()
    {
        foreach (var round in animationWhenActive)
            if (!round.isAnimating)
                round.Enable();
    }
}
