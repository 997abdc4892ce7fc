/*
 * Puts a recorder in as the sound output, after EngineTest has reset the loop, so that frames run
 * by a test fill Left and Right. Tone and Source supply sounds of known height and objects that
 * play them.
 */
using Tumble.Audio;
using Tumble.Objects;

namespace Tumble.Tests.Audio;

/// <summary>Listens to what a player would have heard.</summary>
public abstract class SoundTest : EngineTest
{
    readonly Recorder recorder = new();

    protected SoundTest() => SoundDesk.Output = recorder;

    protected List<float> Left => recorder.left;
    protected List<float> Right => recorder.right;

    /// <summary>
    /// Max throws on an empty list, so a frame must have run before.
    /// </summary>
    protected static float Loudest(IEnumerable<float> samples) => samples.Max(MathF.Abs);

    protected static float WorstJump(List<float> samples) => samples.Zip(samples.Skip(1), (a, b) => MathF.Abs(b - a)).Max();

    protected static AudioClip Tone(float hz = 100, float seconds = 1, int rate = Mixer.Rate, float level = 0.5f)
    {
        // The defaults give 100 whole swings, so such a tone also loops without a step.
        float[] samples = new float[(int)MathF.Round(seconds * rate)];
        for (int i = 0; i < samples.Length; i++)
            samples[i] = level * MathF.Sin((float)(Math.Tau * hz * i / rate));
        return new AudioClip("tone", rate, samples);
    }

    protected static AudioSource Source(AudioClip clip)
    {
        var source = new SceneObject("speaker").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }
}
