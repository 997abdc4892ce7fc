/*
 * Plays the game's effects through SfxManager into a Recorder and compares how loud the low,
 * middle and high bands are at each stage. The loops are never stopped, so each call of Listen
 * hears the new sound on top of the engine and, later, the wind. The constructor puts the recorder
 * in place before it makes the manager.
 */
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Tests.Audio;
using static Hurtle.Audio.SfxManager;

namespace Hurtle.Tests.Audio;

/// <summary>Listens to the game's own sounds as they are heard in a run.</summary>
public class RunSoundsTests : GameTest
{
    readonly Recorder heard = new();
    readonly SfxManager sounds;

    public RunSoundsTests()
    {
        SoundDesk.Output = heard;
        new SceneObject("Sounds").Add<SfxManager>();
        sounds = SfxManager.Instance!;
    }

    [Fact]
    public void Every_effect_has_a_sound_of_its_name() =>
        Assert.DoesNotContain(Enum.GetValues<ClipType>(), clip => !sounds.IsClipAvailable(clip));

    [Fact]
    public void Engine_wind_coins_and_a_crash_are_told_apart_and_fit_together()
    {
        sounds.PlaySoundLoop(ClipType.engineLoop, pitch: 1.4f);
        Seconds(1);
        var engine = Listen();
        sounds.PlaySoundLoop(ClipType.flyLoop);
        Seconds(1);
        var wind = Listen();
        sounds.PlaySound(ClipType.pickupCoinShort);
        Seconds(0.1f);
        var coin = Listen();
        // Lets the coin die away, so that the crash is compared with engine and wind alone.
        Seconds(1);
        foreach (var hit in new[] { ClipType.carHit1, ClipType.hitmetal, ClipType.glassBreak1, ClipType.ragdollHit1, ClipType.crashCoins })
            sounds.PlaySound(hit);
        Seconds(0.1f);
        var crash = Listen();

        Assert.True(engine.Low > engine.High + 8);
        // The engine still runs under the wind, so the low band should hardly change.
        Assert.Equal(engine.Low, wind.Low, 1.5f);
        Assert.True(wind.High > engine.High + 3);
        Assert.True(coin.High > wind.High + 3);
        Assert.True(crash.Low > wind.Low + 6 && crash.Middle > wind.Middle + 6);
        // The peak of the whole recording: loud enough to be heard, and held at 0.9 even when five
        // hits fall together. The last digit leaves room for rounding.
        Assert.InRange(heard.left.Max(MathF.Abs), 0.3f, 0.9001f);
    }

    /// <summary>Decibels of the last tenth of a second: low (engines), middle (voices, hits), high (coins, glass).</summary>
    (float Low, float Middle, float High) Listen()
    {
        var source = new SceneObject().Add<AudioSource>();
        source.Clip = new AudioClip("heard", Mixer.Rate, heard.left[^4410..].ToArray());
        source.Play();
        float[] strengths = new float[2048];
        source.GetSpectrumData(strengths, 0, SpectrumWindow.Hanning);
        source.Stop();
        return (Level(40, 500), Level(500, 2000), Level(2000, 8000));

        // Sums the power of the bins between two frequencies and turns it into decibels, where 3
        // more is about double the power. At 44100 Hz a bin is some 10.8 Hz wide, so 40 to 500 Hz
        // are bins 3 to 45. The upper bin is left out, so neighbouring bands share none.
        float Level(float from, float to)
        {
            float step = Mixer.Rate / 2f / strengths.Length;
            return 10 * MathF.Log10(strengths[(int)(from / step)..(int)(to / step)].Sum(s => s * s));
        }
    }
}
