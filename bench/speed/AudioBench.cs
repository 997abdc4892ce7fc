using System.Diagnostics;
using Tumble.Audio;

namespace Hurtle.Bench;

/// <summary>
/// What the mixer costs: 64 loops at pitches of their own that all change in every frame, as engines do. Aim: under 1.5 % of one core,
/// and nothing allocated.
/// </summary>
static class AudioBench
{
    const int Voices = 64, Seconds = 30;

    public static void Run(string[] args)
    {
        Measure("heard", new Listener());
        Measure("no device", new SilentOutput());
    }

    static void Measure(string name, ISoundOutput output)
    {
        Loop.Reset();
        SoundDesk.Output = output;
        var sources = new AudioSource[Voices];
        for (int i = 0; i < Voices; i++)
        {
            sources[i] = new SceneObject().Add<AudioSource>();
            sources[i].Clip = Hum(i);
            sources[i].Loop = true;
            sources[i].Play();
        }
        Play(sources, 2);   // until the compiler has done its best
        long memory = GC.GetAllocatedBytesForCurrentThread();
        double share = 1;
        for (int i = 0; i < Seconds; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Play(sources, 1);
            share = Math.Min(share, Stopwatch.GetElapsedTime(start).TotalSeconds);   // the best second: the machine may be busy with other things
        }
        memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        Console.WriteLine($"{Voices} voices, {name}: {share:P2} of one core, {memory} bytes allocated in {Seconds} s");
    }

    static void Play(AudioSource[] sources, int seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++)
        {
            for (int i = 0; i < sources.Length; i++)
            {
                sources[i].Pitch = 0.5f + 1.5f * i / sources.Length + 0.2f * MathF.Sin(frame * 0.03f);
                sources[i].Volume = 0.1f + 0.05f * MathF.Sin(frame * 0.07f + i);
            }
            Loop.RunFrame();
        }
    }

    static AudioClip Hum(int number)
    {
        float[] samples = new float[Mixer.Rate];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = 0.5f * MathF.Sin((float)(Math.Tau * (50 + number) * i / Mixer.Rate));
        return new AudioClip("hum", Mixer.Rate, samples);
    }

    sealed class Listener : ISoundOutput
    {
        readonly float[] frame = new float[Mixer.Rate / 60 * 2];

        public void OnFrame(Mixer mixer) => mixer.Fill(frame);

        public void Dispose() { }
    }
}
