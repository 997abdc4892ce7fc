/*
 * Records the mix as 16-bit stereo samples behind a WAV header. The constructor writes the header
 * with a data length of 0 to hold its place, each OnFrame appends a sixtieth of a second, and
 * Dispose goes back to the start and writes the header again, now with the final length.
 */
using System.Text;
using Tumble.Audio;
using Tumble.Storage;

namespace Hurtle.Desktop.Sound;

/// <summary>Writes what a player would hear into a WAV file, frame by frame of the game, however fast the machine plays it.</summary>
sealed class FileOutput : ISoundOutput
{
    const int Channels = 2, Bytes = 2, HeaderLength = 44;

    readonly BinaryWriter file;
    readonly float[] frame = new float[Mixer.Rate / 60 * Channels];

    public FileOutput(string path)
    {
        file = new BinaryWriter(File.Create(Folders.Ready(path)), Encoding.ASCII);
        WriteHeader();
    }

    public void OnFrame(Mixer mixer)
    {
        mixer.Fill(frame);
        foreach (float sample in frame)
            file.Write((short)MathF.Round(sample * short.MaxValue));
    }

    public void Dispose()
    {
        file.Seek(0, SeekOrigin.Begin);
        WriteHeader();
        file.Dispose();
    }

    void WriteHeader()
    {
        // What lies past the 44 header bytes is sound: a stream of 3244 bytes gives 3200, and the
        // new, empty file gives 0 instead of -44.
        int data = (int)Math.Max(0, file.BaseStream.Length - HeaderLength);
        file.Write("RIFF"u8);
        file.Write(HeaderLength - 8 + data);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)Channels);
        file.Write(Mixer.Rate);
        file.Write(Mixer.Rate * Channels * Bytes);
        file.Write((short)(Channels * Bytes));
        file.Write((short)(Bytes * 8));
        file.Write("data"u8);
        file.Write(data);
    }
}
