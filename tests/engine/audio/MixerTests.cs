/*
 * Puts the mixer under strain and checks that the sum stays whole: too many loud tones, numbers
 * that aren't numbers, a program in the background and a device that pulls sound from another
 * thread. Most tests listen through the recorder of SoundTest, which takes sound once a frame. The
 * device test replaces it with HungryDevice, so there the mixer is filled while the test's thread
 * starts and stops sources.
 */
using Tumble.Audio;
using Tumble.Time;

namespace Tumble.Tests.Audio;

public class MixerTests : SoundTest
{
    [Fact]
    public void Loud_sounds_together_stay_below_full_scale_without_being_cut()
    {
        for (int i = 0; i < 8; i++)
            Source(Tone(level: 0.9f)).Play();
        Seconds(0.5f);
        // Simply added, eight tones of 0.9 in step would reach 7.2. A smooth tone of this height
        // bends by only about 0.0002 a sample, far below the 0.001 allowed next.
        Assert.InRange(Loudest(Left), 0.8f, 0.9001f);
        // A tone whose tops are cut off has corners: its slope would jump there.
        Assert.InRange(Left[5000..].Zip(Left[5001..], Left[5002..]).Max(s => MathF.Abs(s.First - 2 * s.Second + s.Third)), 0, 0.001f);
    }

    [Fact]
    public void One_wrong_number_does_not_silence_the_rest()
    {
        var source = Source(Tone());
        source.Pitch = float.NaN;
        source.Volume = float.NaN;
        source.Play();
        Source(new AudioClip("broken", Mixer.Rate, [float.NaN, float.PositiveInfinity])).Play();
        Source(Tone()).Play();
        Seconds(0.5f);
        // A NaN that got into the sum would spoil it for all; the good tone must come out at its
        // own height, with nothing added.
        Assert.Equal(0.5f, Loudest(Left[2000..]), 0.01f);
    }

    [Fact]
    public void Sounds_stand_still_while_the_program_is_in_the_background()
    {
        var source = Source(Tone(seconds: 0.5f));
        source.Play();
        Frames(10);
        App.SetPaused(true);
        // The clip has about a third of a second left, so it would end in this time if it went on.
        Seconds(1);
        Assert.Equal(0, Loudest(Left[^1000..]));
        App.SetPaused(false);
        Assert.True(source.IsPlaying);
        Seconds(0.5f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void A_device_may_take_its_sound_at_any_moment()
    {
        SoundDesk.Output = new HungryDevice();
        var clips = new[] { Tone(seconds: 0.003f), Tone(seconds: 0.1f), Tone(seconds: 1) };
        var sources = Enumerable.Range(0, 40).Select(i => Source(clips[i % 3])).ToArray();
        for (int frame = 0; frame < 3000; frame++)
        {
            // 7 and 40 share no factor, so the walk reaches all sources. The differing remainders
            // below mix loops, stops and pitches from -2 to 2.
            var source = sources[frame * 7 % sources.Length];
            source.Loop = frame % 11 == 0;
            source.Pitch = frame % 5 - 2;
            if (frame % 3 == 0)
                source.Stop();
            else
                source.Play();
            Loop.RunFrame();
        }
        // A loop never ends, nor does a sound at pitch 0, so both are undone before waiting for
        // silence.
        foreach (var source in sources)
            (source.Loop, source.Pitch) = (false, 1);
        for (int i = 0; i < 500 && sources.Any(s => s.IsPlaying); i++)
        {
            Loop.RunFrame();
            // The device's thread takes sound at its own pace, so the test gives it time.
            Thread.Sleep(1);
        }
        Assert.DoesNotContain(sources, s => s.IsPlaying);
        SoundDesk.Output = new SilentOutput();
    }

    /// <summary>Takes sound from a thread of its own, in odd portions, as fast as it can.</summary>
    sealed class HungryDevice : ISoundOutput
    {
        readonly Thread thread;
        volatile bool isClosed;
        Exception? failure;

        public HungryDevice()
        {
            var mixer = SoundDesk.Mixer;
            thread = new Thread(() => Eat(mixer));
            thread.Start();
        }

        void Eat(Mixer mixer)
        {
            float[] portion = new float[500];
            try
            {
                for (int i = 0; !isClosed; i++)
                {
                    // 38 and 498 are even, so the portions are too (2, 40, 78 and so on) and hold
                    // whole pairs of left and right.
                    mixer.Fill(portion.AsSpan(0, 2 + i * 38 % 498));
                    Assert.All(portion, s => Assert.InRange(s, -0.91f, 0.91f));
                }
            }
            catch (Exception e)
            {
                failure = e;
            }
        }

        public void OnFrame(Mixer mixer) { }

        public void Dispose()
        {
            isClosed = true;
            // An exception on the other thread wouldn't reach the test, so Eat keeps it. It may be
            // read only after Join.
            thread.Join();
            Assert.Null(failure);
        }
    }
}
