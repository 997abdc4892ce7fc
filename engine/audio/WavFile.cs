/*
 * Checks a WAV file's header at once but leaves its samples packed until the clip calls for them.
 * Read finds the two chunks it needs, refuses formats it can't convert, and gives the clip Unpack
 * as a callback. That keeps hold of the file's bytes, so they must not change afterwards.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tumble.Audio;

/// <summary>Reads WAV files: whole numbers of 8 to 32 bits, or floats.</summary>
static class WavFile
{
    const int Whole = 1, Float = 3, Extensible = 0xFFFE;

    public static AudioClip Read(string name, byte[] bytes)
    {
        ReadOnlySpan<byte> file = bytes;
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("expected a WAV file, which begins with RIFF and WAVE");
        var format = Chunk(file, "fmt "u8);
        var data = Chunk(file, "data"u8);
        if (format.Length < 16 || data.IsEmpty)
            throw new InvalidDataException($"expected the parts \"fmt \" and \"data\", found {format.Length} and {data.Length} bytes of them");

        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        // The extensible form has the real kind in bytes 24 and 25. If they are missing, the kind
        // stays 0xFFFE and is refused below.
        if (kind == Extensible && format.Length >= 26)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        int count = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]);
        if ((kind, bits) is not ((Whole, 8 or 16 or 24 or 32) or (Float, 32)) || count is < 1 or > 2)
            throw new InvalidDataException($"expected 8 to 32 bits or floats, mono or stereo; found kind {kind}, {bits} bits, {count} channels");

        // The stride spans one sample of every channel: 4 bytes for 16-bit stereo, so 10 bytes of
        // data give 2 samples and the rest is dropped.
        int stride = bits / 8 * count, samples = data.Length / stride;
        // Unpack can't capture a span, so it gets this offset and slices the array anew.
        file.Overlaps(data, out int start);   // where in the file the samples begin
        return new AudioClip(name, rate, count, samples, Unpack);

        float[][] Unpack()
        {
            float[][] channels = new float[count][];
            for (int c = 0; c < count; c++)
                channels[c] = Channel(bytes.AsSpan(start + c * bits / 8), stride, samples, kind, bits);
            return channels;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // its first call should be fast too: the sound is to be heard now
    static float[] Channel(ReadOnlySpan<byte> data, int stride, int samples, int kind, int bits)
    {
        float[] channel = new float[samples];
        // Mono only: at stride 2 the samples lie side by side. The cast reads in the machine's
        // byte order, hence the first condition.
        if (BitConverter.IsLittleEndian && (kind, bits, stride) == (Whole, 16, 2))
        {
            var whole = MemoryMarshal.Cast<byte, short>(data);   // as most files are
            for (int i = 0; i < channel.Length; i++)
                channel[i] = whole[i] * (1 / 32768f);
            return channel;
        }
        for (int i = 0; i < samples; i++)
            channel[i] = Sample(data[(i * stride)..], kind, bits);
        return channel;
    }

    /// <summary>
    /// Whole numbers become -1 to just below 1. 8 bits are unsigned around 128; 24 bits move to the
    /// top of an int, so that their sign bit becomes its own.
    /// </summary>
    static float Sample(ReadOnlySpan<byte> at, int kind, int bits) => (kind, bits) switch
    {
        (Float, _) => BinaryPrimitives.ReadSingleLittleEndian(at),
        (_, 8) => (at[0] - 128) / 128f,
        (_, 16) => BinaryPrimitives.ReadInt16LittleEndian(at) / 32768f,
        (_, 24) => (at[0] << 8 | at[1] << 16 | at[2] << 24) / 2147483648f,
        _ => BinaryPrimitives.ReadInt32LittleEndian(at) / 2147483648f,
    };

    static ReadOnlySpan<byte> Chunk(ReadOnlySpan<byte> file, ReadOnlySpan<byte> name)
    {
        for (int at = 12; at + 8 <= file.Length;)
        {
            // A recording that was cut off tells a length that isn't there: what is there counts.
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]);
            int there = (int)Math.Min(length, file.Length - at - 8);
            if (file.Slice(at, 4).SequenceEqual(name))
                return file.Slice(at + 8, there);
            // Chunks begin at even places: one of 5 bytes at 12 is followed by the next at 26, not
            // 25.
            at += 8 + there + (there & 1);
        }
        return default;
    }
}
