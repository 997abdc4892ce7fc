using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>What one sees and hears of the blow: clips, sounds, and loose things that fly off.</summary>
public sealed partial class AnimationBeginningGame
{
    /// <summary>The clip player, and how it plays: the clip of that name, its default one, or one after another.</summary>
    public ClipPlayer? animation;
    public string animationToPlay = "";
    public bool USE_AnimationSeqOnTap;
    public List<AnimationSeq> animationsSeqOnTap = [];
    public float animationSpeed = 1;

    /// <summary>The clip runs in real time.</summary>
    public bool animationIgnoreTimeScale;

    /// <summary>The hero has clips "Steps" and "Idle" for the time before the launch.</summary>
    public bool animationSeqOnStart;

    /// <summary>Further clips, each with its name and its delay in seconds.</summary>
    public List<ClipPlayer> additionalAnimationList = [];
    public List<string> additionalAnimationNames = [];
    public List<float> additionalAnimationDelay = [];
    public List<ClipPlayer> stopOnTapAnimationList = [];

    /// <summary>What is seen from the tap on; with the second field only until the clip has ended.</summary>
    public Renderer[] rendererToEnable = [];
    public bool disableRendersToEnableAfterAnimationEnd;

    /// <summary>The sounds come at the tap, not at the blow. All that are given sound together, one of each list.</summary>
    public bool audioOnTap;
    public bool hitAudioEnabled = true;
    public SfxManager.ClipType clipType;
    public AudioSource? hitAudio;
    public AudioSource[] hitSounds = [];
    public AudioEntity[] onTapAudios = [];

    /// <summary>
    /// Things that fly off: at the blow, at the tap, or so many real seconds later. Their m/s and radians a second lie between two values.
    /// </summary>
    public List<Body> releaseRigids = [];
    public bool relesedRigidsWillIgnoreActionTime, addAngularVelocity;
    public float releaseRigidAdditionalDelay, usePowerupsMultiplierFactor;
    public Vector3 velocityMin, velocityMax, angularMin, angularMax;

    static float RealTime => 1 / (Clock.Scale > 0 ? Clock.Scale : 1);

    void PlayClips()
    {
        if (!Alive(animation))
            return;
        if (USE_AnimationSeqOnTap)
        {
            Run(PlaySequence(animation));
            return;
        }
        string name = animationToPlay.Length > 0 ? animationToPlay : animation.defaultClip.Length > 0 ? animation.defaultClip : animation.Names.FirstOrDefault("");
        if (animation[name] is not { } clip)
            return;
        clip.Speed = animationSpeed * (animationIgnoreTimeScale ? RealTime : 1);
        animation.Play(name);
        if (disableRendersToEnableAfterAnimationEnd && clip.Speed > 0)
            Later(AnimationEndInvoked, clip.Length / clip.Speed);
    }

    IEnumerator PlaySequence(ClipPlayer player)
    {
        while (animationsSeqOnTap.Count > 0)
        {
            var next = animationsSeqOnTap[0];
            yield return Wait.Seconds(next.delayBefore);
            if (player[next.animationName] is { } clip)
                clip.Speed = animationSpeed * RealTime;
            player.Play(next.animationName);
            while (player.IsPlayingClip(next.animationName))
                yield return Wait.EndOfFrame;
            yield return Wait.Seconds(next.delayAfter);
            animationsSeqOnTap.RemoveAt(0);
        }
    }

    IEnumerator IdleBeforeLaunch()
    {
        while (StartLogoController.IsShowed)
            yield return null;
        yield return Wait.Seconds(0.5f);
        if (isStarded)
            yield break;
        animation.OrNull()?.Play("Steps");
        yield return Wait.Seconds(2);
        if (!isStarded)
            animation.OrNull()?.Play("Idle");
    }

    void PlayAdditionalClips()
    {
        int complete = Math.Min(additionalAnimationList.Count, Math.Min(additionalAnimationNames.Count, additionalAnimationDelay.Count));
        for (int i = 0; i < complete; i++)
            Run(PlayLater(additionalAnimationList[i], additionalAnimationNames[i], additionalAnimationDelay[i]));
    }

    static IEnumerator PlayLater(ClipPlayer player, string clip, float delay)
    {
        yield return Wait.Seconds(delay);
        player.OrNull()?.Play(clip);
    }

    /// <summary>What follows as the clip ends.</summary>
    public void AnimationEndInvoked()
    {
        if (disableRendersToEnableAfterAnimationEnd)
            ShowRenderers(false);
    }

    void ShowRenderers(bool shown)
    {
        foreach (var renderer in rendererToEnable)
            if (Alive(renderer))
                renderer.Enabled = shown;
    }

    public void PlayAudio()
    {
        if (hitAudioEnabled)
            SfxManager.Instance?.PlaySound(clipType);
        if (SfxManager.AudioEnabled)
        {
            hitAudio.OrNull()?.Play();
            if (hitSounds.Length > 0)
                Dice.Pick(hitSounds).OrNull()?.Play();
        }
        if (onTapAudios.Length > 0)
            Dice.Pick(onTapAudios).Play(Object);
    }

    void BeginRelease()
    {
        if (releaseRigidAdditionalDelay > 0)
            Run(ReleaseLater());
        else
            ReleaseRigids();
    }

    IEnumerator ReleaseLater()
    {
        yield return Wait.RealSeconds(releaseRigidAdditionalDelay);
        ReleaseRigids();
    }

    public void ReleaseRigids()
    {
        Events.Raise(OnRigidReleased);
        float more = usePowerupsMultiplierFactor > 0 ? usePowerupsMultiplierFactor * (CarParameterManager.Instance?.AvgUpgradesLvl ?? 0) : 0;
        foreach (var body in releaseRigids)
        {
            if (!Alive(body))
                continue;
            body.Object.SetParent(null);
            body.IsKinematic = false;
            body.AddForce(Dice.Real(velocityMin, velocityMax) * (1 + more), ForceMode.VelocityChange);
            if (addAngularVelocity)
                body.AngularVelocity = Dice.Real(angularMin, angularMax);
        }
    }
}
