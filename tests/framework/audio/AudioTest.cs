/*
 * Prepares the framework for audio tests: the constructor writes three short WAV files, ships a
 * configuration that refers to them and restarts. A test that wants other sounds or groups calls
 * Configure and then Restart, because the configuration is read anew only there. Text passed as
 * sounds is pasted in front of the standard entries and so must end with a comma; text passed as
 * groups stands alone and must not.
 */
using Talvori.Audio;
using Talvori.Config;
using Talvori.Data.Configuration;
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;

namespace Talvori.Tests.Audio;

/// <summary>Starts the framework with a few sounds: each key plays the file of its name, half a second long.</summary>
public abstract class AudioTest : FrameworkTest
{
    protected AudioTest()
    {
        DataConfigNodeExtensions.Reset();
        // Restart does not touch the settings, so a test can check what outlasts a restart.
        Prefs.Open(null);
        foreach (string name in new[] { "a", "b", "c" })
            Write($"common/sounds/{name}.wav", Tone(seconds: 0.5f));
        Configure();
        Restart();
    }

    protected static IAudioService Audio => Core.Audio!;

    /// <summary>All sources that sound.</summary>
    protected static List<AudioSource> Sounding => Find.All<AudioSource>().FindAll(source => source.IsPlaying);

    /// <summary>The next start of the program, with the stored settings as they are.</summary>
    protected static void Restart()
    {
        // The cache goes first, or the new start could still see the earlier configuration.
        ConfigTools.ResetConfigCache();
        Core.Reset(FrameworkServices);
        Core.Begin();
        Frames(2);
        Assert.True(Core.IsInitialized);
    }

    /// <param name="sounds">Further sounds.</param>
    protected static void Configure(string sounds = "", string groups = "") => ShipConfiguration("""
        {"audio":{"soundGroupsData":[GROUPS],"soundsData":[SOUNDS
            {"key":"a","pathToAudioFile":"a"}, {"key":"b","pathToAudioFile":"b"}, {"key":"c","pathToAudioFile":"c"},
            {"key":"song","pathToAudioFile":"a","type":"Music","soundPlaybackData":{"loop":true}},
            {"key":"radio","pathToAudioFile":"a","type":"Music","tag":"cabin","soundPlaybackData":{"loop":true}},
            {"key":"lost","pathToAudioFile":"nowhere"}]}}
        """.Replace("GROUPS", groups).Replace("SOUNDS", sounds));

    protected static string Group(string key, string sequence, params string[] members) =>
        $"{{\"groupKey\":\"{key}\",\"sequenceOfPlay\":\"{sequence}\",\"soundsKeys\":{{\"keys\":[{string.Join(',', members.Select(m => $"\"{m}\""))}]}}}}";

    protected static void Write(string path, byte[] bytes)
    {
        path = Path.Combine(Folders.Content, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    /// <summary>A WAV file of 8 bits.</summary>
    protected static byte[] Tone(float seconds)
    {
        const int Rate = 8000;
        // Samples of 8 bits are unsigned with silence at 128, so a swing of 100 stays between 28
        // and 228. Half a second gives 4000 samples.
        byte[] samples = [.. Enumerable.Range(0, (int)(Rate * seconds)).Select(i => (byte)(128 + 100 * Math.Sin(i * 0.3)))];
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        // The size counts what follows this field: 4 bytes for "WAVE", 24 for the format chunk and
        // 8 for the head of the data chunk, plus the samples.
        writer.Write(36 + samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        // Bytes per second equal samples per second, as there is one channel of one byte.
        writer.Write(Rate);
        writer.Write((short)1);
        writer.Write((short)8);
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
        return file.ToArray();
    }
}
