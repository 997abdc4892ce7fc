/*
 * Works out how loud sounds are from factors that multiply: the master's, the type's, the tag's
 * and that of a temporary mute. Each control and the temporary fade get RefreshVolumes as their
 * callback, which goes through the sounds and has them refresh. The constructor sets up controls
 * with plain defaults; LoadVolumes later replaces them with stored ones, while those of tags are
 * made at first use.
 */
using Talvori.Audio.Configuration;
using Tumble.Objects;

namespace Talvori.Audio;

public sealed partial class AudioService
{
    readonly Dictionary<SoundType, VolumeControl> types = [];
    readonly Dictionary<string, VolumeControl> tags = [];
    readonly Semaphore temporaryMute = new();
    readonly Fade temporaryMuteFade;
    VolumeControl master;

    /// <summary>A service that hasn't started yet: nothing is stored, and nothing sounds.</summary>
    public AudioService()
    {
        temporaryMuteFade = new Fade(RefreshVolumes);
        master = new VolumeControl(new(1), new(false), RefreshVolumes);
        // Every declared type needs an entry, since Typed falls back on that of Sfx without a
        // check.
        foreach (var type in Enum.GetValues<SoundType>())
            types[type] = new VolumeControl(new(1), new(false), RefreshVolumes);
    }

    public event Action<bool>? MutedAllAudio;
    public event Action<SoundType, bool>? MutedAudioType;
    public event Action<string, bool>? MutedAudioWithTag;

    public void SetMute(bool muted, float fadeTime = 0) => master.SetMute(muted, fadeTime);
    public void SetMute(bool muted, SoundType type, float fadeTime = 0) => Typed(type).SetMute(muted, fadeTime);

    public void SetMute(bool muted, string tag, float fadeTime = 0)
    {
        Tagged(tag).SetMute(muted, fadeTime);
        if (fadeTime <= 0)
            Events.Each(MutedAudioWithTag, handler => handler(tag, muted));
    }

    public void SetMuteTemporary(bool mute, float fadeTime = 0)
    {
        // Release is called only while locked, so an unmute without a mute before it does nothing.
        // The fade below is touched only when the lock really changes.
        bool wasMuted = temporaryMute.IsLocked;
        if (mute)
            temporaryMute.Raise();
        else if (wasMuted)
            temporaryMute.Release();
        if (temporaryMute.IsLocked == wasMuted)
            return;
        // Muting is immediate whatever fadeTime says, as LoudnessOf gives 0 while the lock holds.
        // The fade is for the way back: unmuting with a fadeTime of 2 jumps to 0 and glides to 1,
        // unmuting with 0 goes straight to 1.
        temporaryMuteFade.JumpTo(wasMuted && fadeTime > 0 ? 0 : 1);
        if (wasMuted && fadeTime > 0)
            temporaryMuteFade.GlideTo(1, fadeTime);
    }

    public bool IsMuted() => master.IsMuted || temporaryMute.IsLocked;
    /// <summary>
    /// Tells of the type's own switch only; a muted master doesn't show here.
    /// </summary>
    public bool IsMuted(SoundType type) => Typed(type).IsMuted;
    public bool IsMuted(string tag) => Tagged(tag).IsMuted;

    public void SetVolume(float volume) => master.Volume = volume;
    public void SetVolume(float volume, SoundType type) => Typed(type).Volume = volume;

    public void SetVolume(float volume, string tag)
    {
        Tagged(tag).Volume = volume;
        foreach (var sound in sounds)
            if (sound.Tag == tag)
                sound.Volume = volume;
    }

    public float GetVolume() => master.Volume;
    public float GetVolume(SoundType type) => Typed(type).Volume;
    public float GetVolume(string tag) => Tagged(tag).Volume;

    /// <summary>All factors of a sound's volume but its own.</summary>
    internal float LoudnessOf(SoundType type, string tag)
    {
        // An empty tag means none. The length is tested first because Tagged would otherwise make
        // a control for the empty name.
        if (IsMuted() || IsMuted(type) || tag.Length > 0 && IsMuted(tag))
            return 0;
        // With a master volume of 0.5, a type at 0.8, a tag at 0.5 and all fades at 1, the result
        // is 0.5 * 0.8 * 0.5 = 0.2.
        float loudness = master.Volume * master.FadeVolume * Typed(type).Volume * temporaryMuteFade.Volume;
        return tag.Length == 0 ? loudness : loudness * Typed(type).FadeVolume * Tagged(tag).Volume * Tagged(tag).FadeVolume;
    }

    void LoadVolumes(AudioConfigNode config)
    {
        master = Stored(config.masterVolumeConfigurationKey, config.defaultMasterVolume, "AudioCoreMute");
        // Subscribed after the assignment, because a handler belongs to the control and would be
        // lost with the replaced one.
        master.Muted += muted => Events.Raise(MutedAllAudio, muted);
        Load(SoundType.Sfx, config.sfxVolumeConfigurationKey);
        Load(SoundType.Music, config.musicVolumeConfigurationKey);
        Load(SoundType.Voice, config.voiceVolumeConfigurationKey);

        void Load(SoundType type, string volumeKey)
        {
            if (config.defaultSoundsTypesVolumes.Find(v => v.type == type) is not { volume: var volume })
            {
                Log.WarningFormat("The Audio Config Node has no default volume for sounds of the type {0}: it is 1", type);
                volume = 1;
            }
            types[type] = Stored(volumeKey, volume, $"AudioCore{type}Mute");
            types[type].Muted += muted => Events.Each(MutedAudioType, handler => handler(type, muted));
        }
    }

    /// <summary>A type that there isn't, which the configuration may name by a number, counts as an effect.</summary>
    VolumeControl Typed(SoundType type) => types.TryGetValue(type, out var control) ? control : types[SoundType.Sfx];

    /// <summary>
    /// Even a mere question such as IsMuted(tag) creates the control. The tag is part of the
    /// storage keys: "ui" is kept under "AudioTagProperty_ui_Volume" and
    /// "AudioTagProperty_ui_Mute", so changing their pattern loses players' settings.
    /// </summary>
    VolumeControl Tagged(string tag)
    {
        if (!tags.TryGetValue(tag, out var control))
            tags[tag] = control = Stored($"AudioTagProperty_{tag}_Volume", 1, $"AudioTagProperty_{tag}_Mute");
        return control;
    }

    VolumeControl Stored(string volumeKey, float defaultVolume, string muteKey) => new(
        AudioProperties.GetPersistentProperty(volumeKey, defaultVolume), AudioProperties.GetPersistentProperty(muteKey, false), RefreshVolumes);

    void RefreshVolumes()
    {
        foreach (var sound in sounds)
            sound.RefreshVolume();
    }
}
