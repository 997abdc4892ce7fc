/*
 * Measures the samples of the game's wav files for late attacks, clicks at a loop's seam and peaks
 * near full scale. Tests choose files by name through Sounds, which fails if nothing matches, so
 * renamed files can't leave a test with nothing to check.
 */
using Tumble.Audio;
using Tumble.Storage;

namespace Hurtle.Tests.Audio;

/// <summary>Measures what ears would notice in the game's sounds.</summary>
public class SoundFileTests : GameTest
{
    static IEnumerable<AudioClip> Sounds(Func<string, bool> wanted)
    {
        string[] names = [.. ContentFiles.All("sounds", "*.wav").Select(path => Path.GetFileNameWithoutExtension(path)).Where(wanted)];
        Assert.NotEmpty(names);
        return names.Select(name => AudioClips.Load(name)!);
    }

    static float Loudest(ReadOnlySpan<float> samples)
    {
        float loudest = 0;
        foreach (float sample in samples)
            loudest = Math.Max(loudest, Math.Abs(sample));
        return loudest;
    }

    /// <summary>
    /// Frequency / 200 samples are 5 ms, 220 of them at 44100 a second. Comparing with the file's
    /// own peak keeps quiet files from failing.
    /// </summary>
    [Fact]
    public void Clicks_and_hits_are_heard_within_5_milliseconds() =>
        Assert.DoesNotContain(Sounds(name => name is "buttonDown" or "buttonInactive" or "coin" or "pickupCoinShort" || name.Contains("Hit") && !name.Contains("Ugh") && !name.Contains("Ouch")),
            sound => Loudest(sound.Channel(0)[..(sound.Frequency / 200)]) < 0.4f * Loudest(sound.Channel(0)));

    /// <summary>
    /// The jump from the last sample back to the first may be no larger than the steepest step
    /// inside the file.
    /// </summary>
    [Fact]
    public void Loops_have_no_seam() =>
        Assert.DoesNotContain(Sounds(name => name.EndsWith("Loop") || name is "rain" or "blender" or "planeHelicopter" or "truckSirens"), sound =>
        {
            var samples = sound.Channel(0);
            float steepest = 0;
            for (int i = 1; i < samples.Length; i++)
                steepest = Math.Max(steepest, Math.Abs(samples[i] - samples[i - 1]));
            return Math.Abs(samples[0] - samples[^1]) > steepest;
        });

    [Fact]
    public void No_sound_reaches_full_scale() => Assert.DoesNotContain(Sounds(_ => true), sound => Loudest(sound.Channel(0)) > 0.9f);
}
