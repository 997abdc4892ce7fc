using Tumble.Objects;

namespace Tumble.Audio;

/// <summary>A sound in memory: one or two channels, at any rate. Loaded or made once and shared.</summary>
public sealed class AudioClip : EngineAsset, ISharedData
{
    readonly float[][] channels;

    /// <param name="channels">One array for all ears, or one for the left and one for the right; all of the same length, from -1 to 1.</param>
    public AudioClip(string name, int frequency, params float[][] channels)
    {
        if (frequency <= 0 || channels.Length is < 1 or > 2 || channels[0].Length == 0 || channels[^1].Length != channels[0].Length)
            throw new ArgumentException($"Sound \"{name}\": expected one or two equally long channels and a rate above 0, "
                + $"not {channels.Length} of {string.Join(" and ", channels.Select(c => c.Length))} samples at {frequency} Hz");
        Name = name;
        Frequency = frequency;
        this.channels = channels;
    }

    /// <summary>Samples a second.</summary>
    public int Frequency { get; }

    public int Channels => channels.Length;

    /// <summary>Samples in each channel.</summary>
    public int Samples => channels[0].Length;

    /// <summary>Seconds at pitch 1.</summary>
    public float Length => Samples / (float)Frequency;

    /// <summary>0 is the left one, the last is the right one.</summary>
    public ReadOnlySpan<float> Channel(int number) => channels[number];
}
