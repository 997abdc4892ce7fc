using Tumble.Audio;

namespace Talvori.Audio.Configuration;

/// <summary>How a sound is played until the caller changes it.</summary>
public sealed class SoundPlaybackData
{
    /// <summary>0 to 1, before the player's volumes.</summary>
    public float defaultVolume = 1;

    /// <summary>The pitch, from -3 to 3; below 0 the clip runs backwards.</summary>
    public float defaultPitch = 1;

    public bool loop;

    /// <summary>-1 left to 1 right.</summary>
    public float stereoPan;

    /// <summary>0: as loud everywhere. 1: comes from the object that it is played on.</summary>
    public float spatialBlend;

    /// <summary>Metres up to which it is at its full volume.</summary>
    public int minDistance;

    /// <summary>Metres from which on it fades no more.</summary>
    public int maxDistance = 500;

    public RolloffMode roloffMode;
    public int spread;
    public float dopplerLevel = 1;
    public float reverbZoneMix = 1;
    public int priority = 128;
    public bool bypassEffects;
    public bool bypassListenerEffects;
    public bool bypassReverbZones;

    /// <summary>Gives all values to a source, but not the volume: that is one of several factors.</summary>
    internal void ApplyTo(AudioSource source)
    {
        source.PlayOnAwake = source.Mute = source.IgnoreListenerPause = source.Spatialize = false;
        source.Loop = loop;
        source.Pitch = defaultPitch;
        source.PanStereo = stereoPan;
        source.SpatialBlend = spatialBlend;
        source.MinDistance = minDistance;
        source.MaxDistance = maxDistance;
        source.Rolloff = roloffMode;
        source.Spread = spread;
        source.DopplerLevel = dopplerLevel;
        source.ReverbZoneMix = reverbZoneMix;
        source.Priority = priority;
        source.BypassEffects = bypassEffects;
        source.BypassListenerEffects = bypassListenerEffects;
        source.BypassReverbZones = bypassReverbZones;
    }
}
