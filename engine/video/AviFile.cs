using System.Buffers.Binary;
using Tumble.Audio;

namespace Tumble.Video;

/// <summary>Where the parts of an AVI file lie: its first stream of pictures, and its first of sound.</summary>
sealed class AviFile
{
    /// <summary>Lists in lists that a file has; one with more was made to do harm.</summary>
    const int DeepestList = 4;

    readonly byte[] file;
    readonly List<Range> sounds = [];
    Range soundFormat;
    int streams, pictureStream = -1, soundStream = -1;

    AviFile(byte[] file) => this.file = file;

    public List<Range> Pictures { get; } = [];
    public float PicturesPerSecond { get; private set; }

    /// <exception cref="InvalidDataException">It is none, or has no pictures.</exception>
    public static AviFile Read(byte[] file)
    {
        if (file.Length < 12 || !file.AsSpan(0, 4).SequenceEqual("RIFF"u8) || !file.AsSpan(8, 4).SequenceEqual("AVI "u8))
            throw new InvalidDataException("expected an AVI file");
        long length = 8L + BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(4));
        if (length > file.Length)
            throw new InvalidDataException($"it is cut off after {file.Length} of {length} bytes");
        var read = new AviFile(file);
        read.ReadParts(12, file.Length, 0);
        if (read.Pictures.Count == 0 || !(read.PicturesPerSecond is > 0 and <= 120))
            throw new InvalidDataException($"expected pictures, at 1 to 120 a second; found {read.Pictures.Count}, at {read.PicturesPerSecond}");
        return read;
    }

    /// <summary>What is heard with the pictures; null if nothing is, or if it isn't plain samples.</summary>
    public AudioClip? ReadSound(string name)
    {
        if (sounds.Count == 0 || BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(soundFormat)) != 1)
            return null;
        // The same parts in another order are a WAV file.
        using var wav = new MemoryStream();
        wav.Write("RIFF\0\0\0\0WAVE"u8);
        Part("fmt "u8, [soundFormat]);
        Part("data"u8, sounds);
        return AudioClips.Read(name, wav.ToArray());

        void Part(ReadOnlySpan<byte> kind, List<Range> pieces)
        {
            Span<byte> length = stackalloc byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(length, pieces.Sum(p => p.GetOffsetAndLength(file.Length).Length));
            wav.Write(kind);
            wav.Write(length);
            foreach (var piece in pieces)
                wav.Write(file.AsSpan(piece));
        }
    }

    /// <summary>A part has a name of four letters and a length; a list has a second name, and parts in it.</summary>
    void ReadParts(int at, int end, int depth)
    {
        while (at + 8 <= end)
        {
            var kind = file.AsSpan(at, 4);
            uint length = BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at + 4));
            int start = at + 8, there = (int)Math.Min(length, end - start);   // whatever it says
            if (kind.SequenceEqual("LIST"u8) && there >= 4 && depth < DeepestList)
                ReadParts(start + 4, start + there, depth + 1);
            else
                ReadPart(kind, start..(start + there));
            at = start + there + (there & 1);
        }
    }

    void ReadPart(ReadOnlySpan<byte> kind, Range part)
    {
        var bytes = file.AsSpan(part);
        if (kind.SequenceEqual("strh"u8) && bytes.Length >= 28)
        {
            if (pictureStream < 0 && bytes.StartsWith("vids"u8))
            {
                pictureStream = streams;
                PicturesPerSecond = BinaryPrimitives.ReadUInt32LittleEndian(bytes[24..]) / (float)BinaryPrimitives.ReadUInt32LittleEndian(bytes[20..]);
            }
            else if (soundStream < 0 && bytes.StartsWith("auds"u8))
                soundStream = streams;
            streams++;
        }
        else if (kind.SequenceEqual("strf"u8) && streams - 1 == soundStream && bytes.Length >= 16)
            soundFormat = part;
        else if (kind.EndsWith("dc"u8) && IsOf(pictureStream, kind) && bytes.Length > 0)
            Pictures.Add(part);
        else if (kind.EndsWith("wb"u8) && IsOf(soundStream, kind))
            sounds.Add(part);
    }

    /// <summary>What belongs to a stream is named by its number, in two digits.</summary>
    static bool IsOf(int stream, ReadOnlySpan<byte> kind) => stream >= 0 && kind[0] - '0' == stream / 10 && kind[1] - '0' == stream % 10;
}
