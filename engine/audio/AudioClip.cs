using Tumble.Objects;

namespace Tumble.Audio;

/// <summary>A sound in memory: one or two channels, at any rate. Loaded or made once and shared.</summary>
public sealed class AudioClip : EngineAsset, ISharedData
{
    readonly Lazy<float[][]> channels;

    /// <param name="channels">One array for all ears, or one for the left and one for the right; all of the same length, from -1 to 1.</param>
    public AudioClip(string name, int frequency, params float[][] channels)
        : this(name, frequency, channels.Length, channels.FirstOrDefault()?.Length ?? 0, () => channels)
    {
        if (channels[^1].Length != Samples)
            throw new ArgumentException($"Sound \"{name}\": expected equally long channels, not {Samples} and {channels[^1].Length} samples");
    }

    /// <param name="unpack">Makes the arrays when the sound is first played: few of the sounds that a game loads are played soon.</param>
    internal AudioClip(string name, int frequency, int channels, int samples, Func<float[][]> unpack)
    {
        if (frequency <= 0 || channels is < 1 or > 2 || samples == 0)
            throw new ArgumentException($"Sound \"{name}\": expected samples for one or two channels, at a rate above 0, "
                + $"not {samples} for {channels} at {frequency} Hz");
        Name = name;
        Frequency = frequency;
        Channels = channels;
        Samples = samples;
        this.channels = new Lazy<float[][]>(unpack);
    }

    /// <summary>Samples a second.</summary>
    public int Frequency { get; }

    public int Channels { get; }

    /// <summary>Samples in each channel.</summary>
    public int Samples { get; }

    /// <summary>Seconds at pitch 1.</summary>
    public float Length => Samples / (float)Frequency;

    /// <summary>0 is the left one, the last is the right one.</summary>
    public ReadOnlySpan<float> Channel(int number) => channels.Value[number];
}
