/*
 * Writes small sound files into a temporary content folder and checks what AudioClips.Load makes
 * of them: samples, channels and rate, or null and a logged error. Wav builds the bytes, Write
 * stores them and points Folders.Content at the folder, and only then may a test load by name. The
 * Ogg test reads a file that lies beside the test program instead.
 */
using System.Text;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Storage;

namespace Tumble.Tests.Audio;

public class AudioClipTests : EngineTest
{
    /// <summary>
    /// Folders.Content is static and outlives the test, so its value is kept here and put back in
    /// Dispose.
    /// </summary>
    readonly string contentBefore = Folders.Content;
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public override void Dispose()
    {
        Folders.Content = contentBefore;
        Directory.Delete(folder, recursive: true);
        // This comes last because it asserts: if it threw earlier, the folder would stay behind.
        base.Dispose();
    }

    void Write(string name, byte[] file)
    {
        string path = Path.Combine(folder, "common", "sounds", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, file);
        Folders.Content = folder;
    }

    static byte[] Wav(int kind, int bits, int channels, params ReadOnlySpan<byte> data)
    {
        using var file = new MemoryStream();
        using var to = new BinaryWriter(file, Encoding.ASCII);
        // Before the format comes an unknown chunk of odd length: 3 bytes and the one that pads
        // them to an even count. A reader that forgets the padding misses "fmt ". The RIFF size is
        // left at 0, so reading can't depend on it.
        to.Write("RIFF\0\0\0\0WAVEnote\x03\0\0\0odd\0fmt "u8);
        to.Write(16);
        to.Write((short)kind);
        to.Write((short)channels);
        to.Write(8000);
        to.Write(8000 * channels * bits / 8);
        to.Write((short)(channels * bits / 8));
        to.Write((short)bits);
        to.Write("data"u8);
        to.Write(data.Length);
        to.Write(data);
        return file.ToArray();
    }

    /// <summary>
    /// The data of each row is the two samples 0.5 and -0.5. In 8 bits silence is 128, so 192 gives
    /// (192 - 128) / 128 = 0.5; in 16 bits 0x4000 / 32768 gives the same. Read as stereo, they
    /// become a single sample on each side.
    /// </summary>
    [Theory]
    [InlineData(1, 8, new byte[] { 192, 64 })]
    [InlineData(1, 16, new byte[] { 0, 0x40, 0, 0xC0 })]
    [InlineData(1, 24, new byte[] { 0, 0, 0x40, 0, 0, 0xC0 })]
    [InlineData(1, 32, new byte[] { 0, 0, 0, 0x40, 0, 0, 0, 0xC0 })]
    [InlineData(3, 32, new byte[] { 0, 0, 0, 0x3F, 0, 0, 0, 0xBF })]
    public void Wav_files_of_all_common_forms_are_read(int kind, int bits, byte[] data)
    {
        Write("a.wav", Wav(kind, bits, 1, data));
        Write("b.wav", Wav(kind, bits, 2, data));
        Assert.Equal([0.5f, -0.5f], AudioClips.Load("a")!.Channel(0).ToArray());
        var stereo = AudioClips.Load("b")!;
        Assert.Equal((8000, 2, 1, -0.5f), (stereo.Frequency, stereo.Channels, stereo.Samples, stereo.Channel(1)[0]));
    }

    [Fact]
    public void Ogg_files_are_read_and_each_file_only_once()
    {
        Folders.Content = Path.Combine(AppContext.BaseDirectory, "audio", "content");
        var clip = AudioClips.Load("tone")!;
        Assert.Equal((22050, 2, 4410), (clip.Frequency, clip.Channels, clip.Samples));
        Assert.InRange(clip.Channel(0).ToArray().Max(), 0.4f, 0.6f);
        Assert.Same(clip, AudioClips.Load("tone"));
        Assert.Same(clip, Resources.Load<AudioClip>("tone"));
    }

    [Fact]
    public void A_missing_sound_is_absent_and_a_broken_one_says_what_is_wrong()
    {
        Folders.Content = folder;
        Assert.Null(AudioClips.Load("nothing"));
        Write("text.wav", "no sound"u8.ToArray());
        Write("six.wav", Wav(1, 16, 6, new byte[24]));
        // The header promises two samples, but the last two bytes are gone; the one that is left
        // still loads.
        Write("cut.wav", Wav(1, 16, 1, 0, 0x40, 0, 0x40)[..^2]);
        Write("noise.ogg", new byte[300]);
        Assert.Null(AudioClips.Load("text"));
        Assert.Null(AudioClips.Load("six"));
        Assert.Null(AudioClips.Load("noise"));
        Assert.Equal(1, AudioClips.Load("cut")!.Samples);
        // The three are text, six and noise: neither the missing file nor the cut one logs an
        // error.
        Assert.Equal(3, errors.Count);
        ExpectError("6 channels");
    }
}
