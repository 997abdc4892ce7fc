/*
 * Plays made-up tones through AudioSource and measures what comes out. Sources are changed between
 * frames; running a frame makes the recorder of SoundTest take the next sixtieth of a second from
 * the mixer, and the tests then look at Left and Right or at IsPlaying and Time. As the tones have
 * a known height and pitch, the expected loudness can be worked out by hand. Measurements often
 * skip the first samples or take only the last ones, to keep starts and fades out of them.
 */
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Time;

namespace Tumble.Tests.Audio;

public class AudioSourceTests : SoundTest
{
    [Theory]
    [InlineData(1, 44100)]
    [InlineData(1.3717f, 44100)]
    [InlineData(0.4f, 44100)]
    [InlineData(2.9f, 22050)]
    [InlineData(-0.77f, 48000)]
    public void A_loop_has_no_seam_at_any_pitch(float pitch, int rate)
    {
        // A tenth of a second holds exactly 40 swings of 400 Hz, so the clip's end fits its
        // beginning and a seam can only come from the playing.
        var source = Source(Tone(hz: 400, seconds: 0.1f, rate));
        source.Loop = true;
        source.Pitch = pitch;
        source.Play();
        Seconds(1);

        // Three neighbours of a pure tone tell its pitch exactly; whatever isn't that tone stands out.
        double turn = 2 * Math.Cos(Math.Tau * 400 * pitch / Mixer.Rate), stray = 0;
        // For a pure tone, the samples before and after add up to 2 * cos(step) times the one
        // between them. The rule breaks where silence meets the tone, so the first 2000 samples
        // are left out.
        for (int i = 2000; i < Left.Count - 1; i++)
            stray = Math.Max(stray, Math.Abs(Left[i - 1] + Left[i + 1] - turn * Left[i]));
        Assert.InRange(stray, 0, 0.0005);
        Assert.Equal(0.5f, Loudest(Left[2000..]), 0.01f);
    }

    [Fact]
    public void Nothing_that_happens_to_a_sound_clicks()
    {
        var source = Source(Tone());
        source.Loop = true;
        source.Time = 0.0025f;   // where the tone is at its height
        source.Play();
        Frames(5);
        source.Volume = 0.2f;
        Frames(5);
        source.Volume = 1;
        source.Pitch = 1.5f;
        Frames(5);
        source.Play();
        Frames(5);
        // This is 50 whole swings and a quarter, so the jump lands on the tone's height again,
        // where a hard start would show most.
        source.Time = 0.5025f;
        Frames(5);
        source.Pause();
        Frames(5);
        source.UnPause();
        Frames(5);
        source.Mute = true;
        Frames(5);
        source.Mute = false;
        Frames(5);
        source.Stop();
        Frames(5);

        // The steepest slope belongs to pitch 1.5: 0.5 * 2π * 150 / 44100. A cut at the tone's
        // height would be a jump of up to 0.5, and the lower bound proves that something sounded
        // at all.
        Assert.InRange(WorstJump(Left), 0.005f, 0.02f);   // the tone's own steepest slope is 0.011
        Assert.Equal(0, Loudest(Left[^1000..]));
    }

    /// <summary>
    /// Half a second is 30 frames, divided by the size of the pitch. Played backwards it lasts as
    /// long as forwards.
    /// </summary>
    [Theory]
    [InlineData(1, 30)]
    [InlineData(2, 15)]
    [InlineData(0.5f, 60)]
    [InlineData(-1, 30)]
    public void A_clip_of_half_a_second_ends_with_the_games_frames_where_nobody_listens(float pitch, int frames)
    {
        SoundDesk.Output = new SilentOutput();
        Clock.Scale = 0.1f;   // slow motion doesn't slow sounds
        var source = Source(Tone(seconds: 0.5f));
        source.Pitch = pitch;
        source.Play();

        // One frame of leeway on either side: at pitch 2 the sound still plays after 14 frames and
        // has ended after 16.
        Frames(frames - 1);
        Assert.True(source.IsPlaying);
        Frames(2);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, source.Time);
    }

    [Fact]
    public void A_paused_sound_goes_on_where_it_was()
    {
        var source = Source(Tone());
        source.Play();
        Seconds(0.5f);
        source.Pause();
        // The position is read three frames after Pause and must not move from there. The 0.03 s
        // allowed below are just under two frames.
        Frames(3);
        float at = source.Time;
        Assert.False(source.IsPlaying);
        Seconds(5);
        Assert.Equal(at, source.Time);
        Assert.Equal(0.5f, at, 0.03f);

        source.UnPause();
        Assert.True(source.IsPlaying);
        Seconds(0.25f);
        Assert.Equal(at + 0.25f, source.Time, 0.005f);
        // The position is now near 0.75 s, so 0.3 s more pass the end of the one-second clip.
        Seconds(0.3f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_delayed_start_comes_to_the_sample_and_counts_as_playing()
    {
        // The clip is level from its first sample on, so the first sample that isn't 0 marks the
        // start exactly. A sine would begin with 0 itself.
        var source = Source(new AudioClip("click", Mixer.Rate, Enumerable.Repeat(0.5f, 1000).ToArray()));
        source.PlayDelayed(0.25f);
        Seconds(0.1f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0, Loudest(Left));
        Seconds(0.4f);
        // A block late, as the limiter looks ahead.
        Assert.Equal(Mixer.Rate / 4 + Mixer.Block, Left.FindIndex(s => s != 0));
    }

    [Fact]
    public void Calls_of_one_frame_count_together()
    {
        // Volume is set after Play but before a frame runs, so not even the first samples may come
        // at 0.5; the height is 0.5 * 0.1. The source that is stopped in the same frame must add
        // nothing.
        var source = Source(Tone());
        source.Play();
        source.Volume = 0.1f;
        var dropped = Source(Tone());
        dropped.Play();
        dropped.Stop();
        Frames(10);
        Assert.Equal(0.05f, Loudest(Left), 0.001f);
    }

    [Fact]
    public void A_sound_that_begins_anew_is_not_cut_off()
    {
        // A tenth of a second of sound, then silence: after the jump into the silent end, whatever
        // is still heard is the old sound fading.
        var clink = Source(new AudioClip("clink", Mixer.Rate, [.. Enumerable.Repeat(0.5f, 4410), .. new float[20000]]));
        clink.Play();
        Frames(3);
        clink.TimeSamples = 5000;   // its silent end
        Frames(6);
        // This sample comes two frames after the jump. It lies between 0 and 0.5, so the old sound
        // was neither cut off nor left at full height.
        Assert.InRange(Left[Mixer.Rate / 60 * 5], 0.05f, 0.45f);
        Seconds(0.2f);
        Assert.Equal(0, Left[^1]);
    }

    [Fact]
    public void What_comes_in_a_row_climbs_a_scale_and_begins_anew_after_a_pause()
    {
        var row = new PitchRow(notes: 5, pause: 0.5f);
        float[] heard = [.. Enumerable.Range(0, 7).Select(_ => Next(0.4f))];
        // These are steps of a major scale, 2^(n/12) for n = 0, 2, 4, 5 and 7. After the fifth
        // note the row stays on it.
        Assert.Equal([1, 1.122f, 1.26f, 1.335f, 1.498f, 1.498f, 1.498f], heard, (a, b) => MathF.Abs(a - b) < 0.001f);
        // Only the wait matters here: 0.6 s is longer than the pause of 0.5, while 0.4 s was not.
        Next(0.6f);
        Assert.Equal(1, row.Next());

        float Next(float seconds)
        {
            // The pitch is taken before the wait, so the seconds lie between this call and the
            // next.
            float pitch = row.Next();
            Seconds(seconds);
            return pitch;
        }
    }

    [Fact]
    public void Each_further_copy_of_a_sound_in_one_moment_is_softer_and_deeper()
    {
        var clang = Tone(hz: 450, level: 0.1f);   // 60 swings in 8 frames
        float one = HeardOf(1, apart: 0), five = HeardOf(5, apart: 0);
        Assert.Equal(0.1f, one, 0.002f);
        Assert.InRange(five, 1.2f * one, 2.4f * one);   // it would be 5 times as loud
        // Whole swings in 8 frames mean that the second copy comes in step with the first, and
        // their heights simply add up. That far apart, the copy is not softened.
        Assert.Equal(2 * one, HeardOf(2, apart: 8), 0.01f);
        Assert.True(Source(clang) is { Pitch: 1, Volume: 1 });

        float HeardOf(int copies, int apart)
        {
            // The recording runs on through the whole test, so only what comes from here on is
            // measured.
            int before = Left.Count;
            for (int i = 0; i < copies; i++)
            {
                Source(clang).Play();
                // With apart at 0 no frame runs, and the copies all start in the same one.
                Frames(apart);
            }
            Seconds(0.5f);
            float loudest = Loudest(Left[before..]);
            // Lets the one-second tones end, so that they neither sound in the next measurement
            // nor count as its copies.
            Seconds(1);
            return loudest;
        }
    }

    [Fact]
    public void An_inactive_object_falls_silent_and_a_disabled_source_does_not()
    {
        var source = Source(Tone());
        source.Loop = true;
        source.Play();
        Frames(2);
        source.Enabled = false;
        Frames(2);
        Assert.True(source.IsPlaying);

        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
        // Play on an inactive object is dropped, not put off: the source stays silent when the
        // object comes back.
        source.Play();
        Frames(2);
        source.Object.SetActive(true);
        Frames(2);
        Assert.False(source.IsPlaying);

        source.PlayOnAwake = true;
        source.Enabled = true;
        // PlayOnAwake takes effect as soon as the source is enabled, before a frame has run.
        Assert.True(source.IsPlaying);
        Frames(2);
        EngineObject.Destroy(source.Object);
        Frames(3);
        // 700 samples fit into the last frame, so the two frames before it are left for the fade.
        Assert.Equal(0, Loudest(Left[^700..]));
    }

    /// <summary>
    /// With distances from 1 to 40, linear gives (40 - 20.5) / 39 = 0.5. A blend of 0.5 keeps half
    /// of the sound untouched by distance. Logarithmic falls as 1 / distance and stops at the
    /// maximum, so 400 counts as 40 and gives 0.025.
    /// </summary>
    [Theory]
    [InlineData(RolloffMode.Linear, 1, 0.5f, 1)]
    [InlineData(RolloffMode.Linear, 1, 20.5f, 0.5f)]
    [InlineData(RolloffMode.Linear, 1, 60, 0)]
    [InlineData(RolloffMode.Linear, 0.5f, 60, 0.5f)]
    [InlineData(RolloffMode.Linear, 0, 60, 1)]
    [InlineData(RolloffMode.Logarithmic, 1, 4, 0.25f)]
    [InlineData(RolloffMode.Logarithmic, 1, 400, 0.025f)]
    public void Distance_makes_a_sound_in_the_world_fainter(RolloffMode mode, float blend, float distance, float expected)
    {
        new SceneObject("eye").Add<Camera>();
        new SceneObject("ears").Add<AudioListener>().Transform.Position = new(0, 5, 0);   // these go before the camera's
        var source = Source(Tone());
        (source.Rolloff, source.SpatialBlend, source.MinDistance, source.MaxDistance) = (mode, blend, mode == RolloffMode.Logarithmic ? 0 : 1, 40);
        // Straight ahead of the listener, so both sides must be equally loud. Measured from the
        // camera at the origin, the distance would be another.
        source.Transform.Position = new(0, 5, distance);
        source.Play();
        Seconds(0.2f);
        Assert.Equal(expected * 0.5f, Loudest(Left), 0.003f);
        Assert.Equal(Loudest(Left), Loudest(Right), 0.003f);
    }

    [Fact]
    public void A_sound_comes_from_its_side_as_the_camera_sees_it()
    {
        var ears = new SceneObject("eye").Add<Camera>().Transform;
        var source = Source(Tone(level: 0.2f));
        source.SpatialBlend = 1;
        // The source is 10 away, well within this, so distance takes nothing off and only the side
        // counts.
        source.MinDistance = 100;
        source.Transform.Position = new(10, 0, 0);
        source.Loop = true;
        source.Play();
        Seconds(0.2f);
        Assert.True(Loudest(Right) > 2 * Loudest(Left));
        Assert.True(Loudest(Left) > 0.05f);

        ears.Turn(new(0, 180, 0));
        Seconds(0.4f);
        Assert.True(Loudest(Left[^5000..]) > 2 * Loudest(Right[^5000..]));
    }

    [Fact]
    public void The_listener_turns_down_and_halts_all_but_those_that_ignore_it()
    {
        var source = Source(Tone(seconds: 10));
        var music = Source(Tone(seconds: 10));
        music.IgnoreListenerPause = true;
        music.Output = new MixerGroup { Volume = 0.5f };
        source.Play();
        music.Play();
        AudioListener.Volume = 0.5f;
        Seconds(1);
        // The source gives 0.5 * 0.5 and the music half of that through its group. Both tones run
        // in step, so they add up to 0.375.
        Assert.Equal(0.5f * (0.5f + 0.25f), Loudest(Left[2000..]), 0.01f);

        AudioListener.Paused = true;
        Seconds(1);
        Assert.Equal(0.125f, Loudest(Left[^2000..]), 0.003f);
        Assert.Equal(1, source.Time, 0.03f);
        Assert.Equal(2, music.Time, 0.03f);
    }

    [Fact]
    public void Another_clip_or_none_ends_the_sound()
    {
        var source = Source(Tone());
        source.Play();
        Frames(2);
        source.Clip = Tone(200);
        Assert.False(source.IsPlaying);
        source.Play();
        // Play without a clip must do nothing and log nothing, as Dispose would fail on an error.
        source.Clip = null;
        source.Play();
        Assert.False(source.IsPlaying);
        Frames(2);
    }

    [Fact]
    public void The_spectrum_shows_the_tone_that_sounds()
    {
        float[] strengths = new float[512];
        var source = Source(Tone(hz: 1000));
        source.GetSpectrumData(strengths, 0, SpectrumWindow.Hanning);
        Assert.Equal(0, strengths.Max());
        source.Play();
        Frames(5);
        source.GetSpectrumData(strengths, 0, SpectrumWindow.Hanning);
        // The 512 strengths reach up to 22050 Hz, about 43 Hz each, so 1000 Hz falls near 23.
        Assert.Equal(1000 / 22050f * 512, Array.IndexOf(strengths, strengths.Max()), 1f);
        Assert.Equal(0.5f, strengths.Max(), 0.1f);
    }
}
