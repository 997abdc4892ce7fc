using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace Tumble.Audio;

/// <summary>Reads WAV files: whole numbers of 8 to 32 bits, or floats.</summary>
static class WavFile
{
    const int Whole = 1, Float = 3, Extensible = 0xFFFE;

    public static AudioClip Read(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("expected a WAV file, which begins with RIFF and WAVE");
        var format = Chunk(file, "fmt "u8);
        var data = Chunk(file, "data"u8);
        if (format.Length < 16 || data.IsEmpty)
            throw new InvalidDataException($"expected the parts \"fmt \" and \"data\", found {format.Length} and {data.Length} bytes of them");

        int kind = BinaryPrimitives.ReadUInt16LittleEndian(format);
        if (kind == Extensible && format.Length >= 26)
            kind = BinaryPrimitives.ReadUInt16LittleEndian(format[24..]);
        int count = BinaryPrimitives.ReadUInt16LittleEndian(format[2..]);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(format[4..]);
        int bits = BinaryPrimitives.ReadUInt16LittleEndian(format[14..]);
        if ((kind, bits) is not ((Whole, 8 or 16 or 24 or 32) or (Float, 32)) || count is < 1 or > 2)
            throw new InvalidDataException($"expected 8 to 32 bits or floats, mono or stereo; found kind {kind}, {bits} bits, {count} channels");

        int bytes = bits / 8, samples = data.Length / (bytes * count);
        float[][] channels = new float[count][];
        for (int c = 0; c < count; c++)
        {
            channels[c] = new float[samples];
            Convert(data[(c * bytes)..], bytes * count, kind, bits, channels[c]);
        }
        return new AudioClip(name, rate, channels);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]   // its first call should be fast too: many sounds are read as the game starts
    static void Convert(ReadOnlySpan<byte> data, int stride, int kind, int bits, Span<float> channel)
    {
        switch (kind, bits)
        {
            case (Float, _):
                for (int i = 0; i < channel.Length; i++)
                    channel[i] = BinaryPrimitives.ReadSingleLittleEndian(data[(i * stride)..]);
                break;
            case (_, 8):
                for (int i = 0; i < channel.Length; i++)
                    channel[i] = (data[i * stride] - 128) / 128f;
                break;
            case (_, 16):
                for (int i = 0; i < channel.Length; i++)
                    channel[i] = BinaryPrimitives.ReadInt16LittleEndian(data[(i * stride)..]) / 32768f;
                break;
            case (_, 24):
                for (int i = 0; i < channel.Length; i++)
                    channel[i] = (data[i * stride] << 8 | data[i * stride + 1] << 16 | data[i * stride + 2] << 24) / 2147483648f;
                break;
            default:
                for (int i = 0; i < channel.Length; i++)
                    channel[i] = BinaryPrimitives.ReadInt32LittleEndian(data[(i * stride)..]) / 2147483648f;
                break;
        }
    }

    static ReadOnlySpan<byte> Chunk(ReadOnlySpan<byte> file, ReadOnlySpan<byte> name)
    {
        for (int at = 12; at + 8 <= file.Length;)
        {
            // A recording that was cut off tells a length that isn't there: what is there counts.
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(file[(at + 4)..]);
            int there = (int)Math.Min(length, file.Length - at - 8);
            if (file.Slice(at, 4).SequenceEqual(name))
                return file.Slice(at + 8, there);
            at += 8 + there + (there & 1);
        }
        return default;
    }
}
