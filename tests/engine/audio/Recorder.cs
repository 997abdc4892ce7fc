/*
 * Takes a sixtieth of a second from the mixer on each frame and splits its alternating left and
 * right samples into two lists that only grow.
 */
using Tumble.Audio;

namespace Tumble.Tests.Audio;

/// <summary>Keeps all that a player would have heard.</summary>
public sealed class Recorder : ISoundOutput
{
    public readonly List<float> left = [], right = [];

    public void OnFrame(Mixer mixer)
    {
        Span<float> frame = stackalloc float[Mixer.Rate / 60 * 2];
        mixer.Fill(frame);
        for (int i = 0; i < frame.Length; i += 2)
        {
            left.Add(frame[i]);
            right.Add(frame[i + 1]);
        }
    }

    public void Dispose() { }
}
