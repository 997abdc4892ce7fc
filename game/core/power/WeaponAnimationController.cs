using Hurtle.Audio;
using Tumble.Animation;
using Tumble.Audio;
using Tumble.Drawing;

namespace Hurtle;

/// <summary>A weapon that comes when its key is chosen before a run, goes with the choice of another, and shoots as the run starts.</summary>
public sealed class WeaponAnimationController : Component
{
    /// <summary>What it does at one moment: clips, sounds and particles.</summary>
    public sealed class WeaponAnimationInfo
    {
        /// <summary>Kept for those who author it; nothing reads it.</summary>
        public bool hardPlay;

        /// <summary>The clips that play one after another, by their places in the list; the sounds likewise.</summary>
        public int[] animSequence = [];

        /// <inheritdoc cref="animSequence"/>
        public AudioClip[] sfxSequence = [];
        public ParticleSystem? particle;

        /// <summary>Seconds of real time until the particles come.</summary>
        public float particleDelay;
    }

    /// <summary>Seconds before a weapon comes that isn't the first, and the longest in which one clip takes over from another.</summary>
    const float ShowDelay = 0.3f, LongestFade = 0.25f;

    /// <summary>The next to be chosen is the first since the scene was loaded.</summary>
    static bool firstShow;

    /// <summary>Set as the run starts: the chosen weapon shoots.</summary>
    public static bool playShoot;

    /// <summary>Which key of the pre-launch board chooses it.</summary>
    public int myIndex;

    /// <summary>Seconds by which the run starts later with it, and that the rider then waits for its hit.</summary>
    public float startGameplayAdditionalDelay, hitDelay;

    /// <summary>The clip at whose last pose the weapon begins.</summary>
    public int initialPoseClipIndex;

    /// <summary>Kept for those who author it; nothing reads it.</summary>
    public int idleClipIndex;
    public WeaponAnimationInfo showAnimInfo = new(), hideAnimInfo = new(), aimAnimInfo = new(), shootAnimInfo = new();

    string[] animNames = [];
    ClipPlayer? anim;
    AudioSource? audioSource;
    List<Renderer> renderers = [];

    public bool selected { get; private set; }
    public bool showed { get; private set; }

    /// <summary>The weapon whose key was chosen.</summary>
    internal static WeaponAnimationController? Chosen => Find.All<WeaponAnimationController>().FirstOrDefault(static weapon => weapon.selected);

    protected override void OnCreated()
    {
        (playShoot, firstShow) = (false, true);
        anim = Get<ClipPlayer>();
        audioSource = Get<AudioSource>();
        animNames = [.. anim?.Names ?? []];
        if (NameOf(initialPoseClipIndex) is { } pose)
        {
            anim!.Play(pose);
            anim[pose]!.Time01 = 1;
        }
        PreGameplayBoard.OnButtonDownEvent += PreGameplayBoardButtonDown;
        renderers = Object.AllInChildren<Renderer>(inactiveToo: true);
        DisableRenderers();
    }

    protected override void OnDestroyed() => PreGameplayBoard.OnButtonDownEvent -= PreGameplayBoardButtonDown;

    public void PreGameplayBoardButtonDown(int buttonIndex)
    {
        selected = buttonIndex == myIndex;
        if (selected && !showed && !IsPending(nameof(Show)))
        {
            CancelLater(nameof(DisableRenderers));   // it may still be leaving
            EnableRenderers();
            if (firstShow)
                Show();
            else
                Later(Show, ShowDelay);
        }
        else if (!selected)
        {
            if (showed)
                PlayHideWeapon();
            else if (IsPending(nameof(Show)))
                DisableRenderers();
            CancelLater(nameof(Show));
            showed = false;
        }
    }

    void Show()
    {
        (showed, firstShow) = (true, false);
        PlayShowWeapon();
    }

    protected override void OnFrame()
    {
        if (!playShoot)
            return;
        if (selected)
            PlayShoot();
        Enabled = false;
    }

    public void PlayShowWeapon() => PlayWeaponAnimationInfo(showAnimInfo);
    public void PlayHideWeapon() => PlayWeaponAnimationInfo(hideAnimInfo);
    public void PlayAiming() => PlayWeaponAnimationInfo(aimAnimInfo);
    public void PlayShoot() => PlayWeaponAnimationInfo(shootAnimInfo);

    public void EnableRenderers() => SetRenderers(true);
    public void DisableRenderers() => SetRenderers(false);

    void SetRenderers(bool state)
    {
        foreach (var renderer in renderers)
            if (Alive(renderer))
                renderer.Enabled = state;
    }

    /// <summary>For the level's events: starts the run a little later.</summary>
    public IEnumerator StartGameplay()
    {
        yield return Wait.Seconds(startGameplayAdditionalDelay);
        GameManager.Instance?.StartGameplay();
    }

    public void PlayWeaponAnimationInfo(WeaponAnimationInfo info)
    {
        StopAll();
        float seconds = PlayClips(info.animSequence);
        CancelLater(nameof(DisableRenderers));
        if (info == hideAnimInfo)
        {
            if (seconds > 0)
                Later(DisableRenderers, seconds);
            else
                DisableRenderers();
        }
        if (SfxManager.AudioEnabled && Alive(audioSource) && info.sfxSequence.Length > 0)
            Run(PlaySounds(audioSource, info.sfxSequence));
        if (!Alive(info.particle))
            return;
        if (info.particleDelay > 0)
            Run(PlayLater(info.particle, info.particleDelay));
        else
            info.particle.Play();
    }

    /// <returns>How long they take.</returns>
    float PlayClips(int[] sequence)
    {
        float seconds = 0;
        foreach (int index in sequence)
        {
            if (NameOf(index) is not { } name)
                continue;
            float length = anim![name]!.Length;
            if (seconds > 0)
                anim.Queue(name);
            else if (anim.IsPlaying)
                anim.CrossFade(name, MathF.Min(length / 2, LongestFade));
            else
                anim.Play(name);
            seconds += length;
        }
        return seconds;
    }

    string? NameOf(int index) => index >= 0 && index < animNames.Length ? animNames[index] : null;

    static IEnumerator PlaySounds(AudioSource source, AudioClip[] clips)
    {
        foreach (var clip in clips)
        {
            source.Clip = clip;
            source.Play();
            yield return Wait.Seconds(clip.Length);
        }
    }

    static IEnumerator PlayLater(ParticleSystem particle, float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        if (Alive(particle))
            particle.Play();
    }

    internal static void Reset() => playShoot = firstShow = false;
}
