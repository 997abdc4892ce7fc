/*
 * Decodes the whole Ogg file at once into a list of floats per channel, then copies them into the
 * arrays of the clip.
 */
using NVorbis;

namespace Tumble.Audio;

/// <summary>Reads Ogg Vorbis, for long sounds that would be too large as WAV files.</summary>
static class OggFile
{
    public static AudioClip Read(string name, byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file));
        var channels = new List<float>[reader.Channels];
        for (int c = 0; c < channels.Length; c++)
            channels[c] = new List<float>((int)reader.TotalSamples);
        // A multiple of the channel count, so that each read begins with channel 0, as i %
        // channels.Length needs.
        float[] mixed = new float[4096 * channels.Length];
        for (int read; (read = reader.ReadSamples(mixed)) > 0;)
            for (int i = 0; i < read; i++)
                channels[i % channels.Length].Add(mixed[i]);
        return new AudioClip(name, reader.SampleRate, [.. channels.Select(c => c.ToArray())]);
    }
}
