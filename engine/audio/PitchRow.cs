using Tumble.Time;

namespace Tumble.Audio;

/// <summary>Pitches for what happens several times in a row: each is a note of the scale higher than the one before, until a pause begins anew.</summary>
/// <param name="notes">It climbs over so many: 5 are a fifth, 8 an octave. The last one repeats.</param>
/// <param name="pause">Seconds of game time.</param>
public sealed class PitchRow(int notes, float pause)
{
    /// <summary>In semitones.</summary>
    static readonly int[] scale = [0, 2, 4, 5, 7, 9, 11];

    double last = double.NegativeInfinity;
    int note;

    public float Next()
    {
        note = Math.Abs(Clock.GameTime - last) < pause ? Math.Min(note + 1, notes - 1) : 0;
        last = Clock.GameTime;
        return MathF.Pow(2, note / scale.Length + scale[note % scale.Length] / 12f);
    }
}
