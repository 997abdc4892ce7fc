namespace Talvori.Audio.Configuration;

/// <summary>A sound, and the key that plays it.</summary>
public sealed class SoundData
{
    public string key = "";

    /// <summary>The file's path: without an ending for <see cref="SoundSource.Resources"/>, with one for the others.</summary>
    public string pathToAudioFile = "";

    /// <summary>Where the clip comes from: one of <see cref="SoundSource"/>.</summary>
    public string soundSource = SoundSource.Resources;

    public SoundType type;

    /// <summary>A name for a group of sounds: they can be muted, and turned up and down, together.</summary>
    public string tag = "";

    /// <summary>In which order sounds of the same key play.</summary>
    public SequenceOfPlay sequenceOfPlay = SequenceOfPlay.PlayOneSound;

    public SoundPlaybackData soundPlaybackData = new();
}

/// <summary>Several sounds that play as one.</summary>
public sealed class SoundGroupData
{
    public string groupKey = "";
    public SoundGroupSoundsKeys soundsKeys = new();

    /// <summary>In which order the members of a group play. It counts from the group's first play on, also when members are played alone.</summary>
    public SequenceOfPlay sequenceOfPlay = SequenceOfPlay.PlayOneRandomSound;

    /// <summary>The group's settings take the place of its members' own.</summary>
    public bool overridePlaybackDataForSounds;

    public SoundPlaybackData soundPlaybackData = new();
}

public sealed class SoundGroupSoundsKeys
{
    public List<string> keys = [];
}

/// <summary>What a request plays of several sounds.</summary>
public enum SequenceOfPlay
{
    PlayOneRandomSound = 0,

    /// <summary>All, one after another, in any order.</summary>
    PlayAllSoundsRandomlyOneByOne = 1,

    /// <summary>Each request the next one; where it was is remembered over restarts.</summary>
    PlayOneSound = 2,

    PlayAllSoundsOneByOne = 3,
}

/// <summary>Where a sound's file is looked for.</summary>
public static class SoundSource
{
    /// <summary>Among the game's sounds; ready at once.</summary>
    public const string Resources = "Resources";

    /// <summary>Any file of the content folder. It is read in the background, so the sound begins some frames later.</summary>
    public const string StreamingAssets = "StreamingAssets";

    /// <summary>Among what <see cref="IAudioService.LoadAssetBundleSounds"/> brought.</summary>
    public const string AssetBundle = "AssetBundle";
}
