using Hurtle.Rewards;
using Tumble.Audio;

namespace Hurtle.Audio;

/// <summary>
/// Plays the game's short and looping effects: one source for each, so an effect that plays again starts anew. Also owns the player's
/// switch for all sounds.
/// </summary>
public sealed partial class SfxManager : SceneSingleton<SfxManager>
{
    /// <summary>The clips by the effects' numbers; an empty place leaves an effect out. Without any, each effect plays the sound of its name.</summary>
    public AudioClip?[] clips = [];

    /// <summary>Shown while sounds are on, by the switch in the settings.</summary>
    public List<SceneObject> shownWhileOn = [];

    /// <summary>Shown while sounds are off, by the switch in the settings.</summary>
    public List<SceneObject> shownWhileOff = [];

    readonly List<ClipType> ignoringClips = [];
    AudioSource[] audioSources = [];
    float[] clipVolumes = [];
    bool _sfxEnabled;
    Routine? coinsTossCoro;

    protected override void SetUp()
    {
        if (clips.Length == 0)
            clips = Array.ConvertAll(Enum.GetNames<ClipType>(), AudioClips.Load);
        audioSources = new AudioSource[clips.Length];
        clipVolumes = new float[clips.Length];
        for (int i = 0; i < clips.Length; i++)
        {
            audioSources[i] = Object.Add<AudioSource>();
            audioSources[i].Clip = clips[i];
            clipVolumes[i] = audioSources[i].Volume;
        }
        UpdateSfxObject();
        ApplySwitch();
    }

    /// <summary>The sound can be played: it is neither left out in this build nor ignored at present.</summary>
    public bool IsClipAvailable(ClipType clip) =>
        (uint)clip < (uint)audioSources.Length && audioSources[(int)clip].Clip != null && !ignoringClips.Contains(clip);

    /// <summary>Plays it from its start, also if it sounds already; only a loop that sounds goes on as it is.</summary>
    /// <param name="delay">Seconds.</param>
    public void PlaySound(ClipType clip, float volume = 1, float pitch = 1, float delay = 0, bool loop = false)
    {
        if (!_sfxEnabled || !IsClipAvailable(clip))
            return;
        var source = audioSources[(int)clip];
        if (loop && source.IsPlaying)
            return;
        source.Loop = loop;
        source.Volume = volume;
        source.Pitch = pitch;
        source.PlayDelayed(delay > 0.001f ? delay : 0);
    }

    /// <summary>Plays it unless it sounds already.</summary>
    public void PlaySoundIfCan(ClipType clip, float volume = 1, float pitch = 1, float delay = 0, bool loop = false)
    {
        if (!IsPlaying(clip))
            PlaySound(clip, volume, pitch, delay, loop);
    }

    public void PlaySoundLoop(ClipType clip, float pitch = 1, float volume = 1) => PlaySound(clip, volume, pitch, loop: true);

    public void PauseSound(ClipType clip)
    {
        if (_sfxEnabled && IsPlaying(clip))
            audioSources[(int)clip].Pause();
    }

    /// <summary>Stops a sound. While sounds are off a loop can't be stopped: it goes on unheard.</summary>
    public void StopSound(ClipType clip)
    {
        if (_sfxEnabled && IsPlaying(clip))
            audioSources[(int)clip].Stop();
    }

    public bool IsPlaying(ClipType clip) => IsClipAvailable(clip) && audioSources[(int)clip].IsPlaying;

    public float GetSoundPitch(ClipType clip) => IsClipAvailable(clip) ? audioSources[(int)clip].Pitch : 1;

    /// <param name="force">Also outside a run and the wheel's spin, where sounds keep their pitch.</param>
    public void SetSoundPitch(ClipType clip, float pitch, bool force = false)
    {
        if (_sfxEnabled && (force || FollowsTheGame) && IsPlaying(clip))
            audioSources[(int)clip].Pitch = pitch;
    }

    /// <param name="force">Also outside a run, where sounds keep their volume.</param>
    public void SetSoundVolume(ClipType clip, float volume, bool force = false)
    {
        if (!(force || FollowsTheGame) || !IsPlaying(clip))
            return;
        clipVolumes[(int)clip] = volume;
        if (_sfxEnabled)
            audioSources[(int)clip].Volume = volume;
    }

    static bool FollowsTheGame =>
        GameManager.inGameplay || FortuneWheelPopup.IsShowed || GameRules.Now.SoundsFollowMenus;

    /// <summary>From now on nothing plays this effect.</summary>
    public void IgnoreClipType(ClipType clip, bool stop = false)
    {
        if (stop)
            StopSound(clip);
        if (!ignoringClips.Contains(clip))
            ignoringClips.Add(clip);
    }

    public void UnignoreClipType(ClipType clip, bool play = false, float volume = 1, float pitch = 1, float delay = 0, bool loop = false)
    {
        ignoringClips.Remove(clip);
        if (play)
            PlaySound(clip, volume, pitch, delay, loop);
    }

    /// <summary>One of the thuds of a body that hits something.</summary>
    public void PlayRagdollHit(float volume) =>
        PlaySound(ClipType.ragdollHit1 + Dice.Whole(0, 7), volume, Dice.Real(0.95f, 1.05f));

    /// <summary>Coins that fall one after another, for so many seconds. Once asked for, it can't be again before <see cref="StopTossingCoinsAudio"/>.</summary>
    public void PlayTossingCoins(float duration) => coinsTossCoro ??= Run(TossCoins(duration));

    public void StopTossingCoinsAudio()
    {
        Stop(coinsTossCoro);
        coinsTossCoro = null;
    }

    IEnumerator TossCoins(float duration)
    {
        if (!IsClipAvailable(ClipType.coin))
            yield break;
        do
        {
            float wait = Dice.Real(0.2f, 0.3f);
            duration -= wait;
            yield return Wait.Seconds(wait);
            PlaySound(ClipType.coin, 0.5f * Dice.Real(0.4f, 1));
        }
        while (duration > 0);
    }
}
