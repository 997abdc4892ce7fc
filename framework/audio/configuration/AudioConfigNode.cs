using Talvori.Config;

namespace Talvori.Audio.Configuration;

/// <summary>Every sound that can be played by a key, and how loud all is until the player has a say.</summary>
public sealed class AudioConfigNode : ConfigNode
{
    public const string ConfigKey = "audio";

    /// <summary>Several entries of the same key are one sound that is played in turns.</summary>
    public List<SoundData> soundsData = [];

    /// <summary>Groups of sounds. A group hides a sound of the same key.</summary>
    public List<SoundGroupData> soundGroupsData = [];

    public PredefinedSounds predefinedSounds = new();

    /// <summary>0 to 1, as all volumes.</summary>
    public float defaultMasterVolume = 1;

    public List<SoundTypeVolume> defaultSoundsTypesVolumes =
        [new() { type = SoundType.Sfx }, new() { type = SoundType.Music }, new() { type = SoundType.Voice }];

    /// <summary>Under which keys the player's volumes are stored.</summary>
    public string masterVolumeConfigurationKey = "masterVolume";
    public string sfxVolumeConfigurationKey = "sfxVolume";
    public string musicVolumeConfigurationKey = "musicVolume";
    public string voiceVolumeConfigurationKey = "voiceVolume";

    /// <summary>How many sources are made in advance; there are more as soon as more sound together.</summary>
    public int audioSourcePoolSize = 5;

    /// <summary>How many sources are kept ready for sounds that follow an object.</summary>
    public int audio3DPoolSize = 5;

    public override string Key => ConfigKey;
}

public sealed class SoundTypeVolume
{
    public SoundType type;
    public float volume = 1;
}
