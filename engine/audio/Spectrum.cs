using System.Numerics;

namespace Tumble.Audio;

/// <summary>How a stretch of sound is faded at both ends before its pitches are told apart.</summary>
public enum SpectrumWindow { Rectangular, Triangle, Hamming, Hanning, Blackman, BlackmanHarris }

/// <summary>Tells how strong each pitch is in a stretch of sound.</summary>
static class Spectrum
{
    /// <param name="strengths">As many as a power of two. A tone of level 1 gives about 1.</param>
    public static void Measure(ReadOnlySpan<float> clip, int from, float volume, SpectrumWindow window, Span<float> strengths)
    {
        int count = strengths.Length * 2;
        if (!BitOperations.IsPow2(count))
            throw new ArgumentException($"A spectrum has a power of two of strengths, not {strengths.Length}");
        var waves = new Complex[count];
        double sum = 0;
        for (int i = 0; i < count; i++)
        {
            double weight = Weight(window, (i + 0.5) / count);
            sum += weight;
            waves[i] = from + i < clip.Length ? clip[from + i] * weight : 0;
        }
        Transform(waves);
        for (int i = 0; i < strengths.Length; i++)
            strengths[i] = (float)(waves[i].Magnitude * 2 / sum * volume);
    }

    static double Weight(SpectrumWindow window, double x) => window switch
    {
        SpectrumWindow.Triangle => 1 - Math.Abs(2 * x - 1),
        SpectrumWindow.Hamming => 0.54 - 0.46 * Cos(x, 1),
        SpectrumWindow.Hanning => 0.5 - 0.5 * Cos(x, 1),
        SpectrumWindow.Blackman => 0.42 - 0.5 * Cos(x, 1) + 0.08 * Cos(x, 2),
        SpectrumWindow.BlackmanHarris => 0.35875 - 0.48829 * Cos(x, 1) + 0.14128 * Cos(x, 2) - 0.01168 * Cos(x, 3),
        _ => 1,
    };

    static double Cos(double x, int turns) => Math.Cos(2 * Math.PI * turns * x);

    /// <summary>Fourier's transform: halves are put together to wholes, pairs first.</summary>
    static void Transform(Complex[] waves)
    {
        for (int i = 1, mirrored = 0; i < waves.Length; i++)
        {
            int bit = waves.Length >> 1;
            for (; (mirrored & bit) != 0; bit >>= 1)
                mirrored ^= bit;
            mirrored ^= bit;
            if (i < mirrored)
                (waves[i], waves[mirrored]) = (waves[mirrored], waves[i]);
        }
        for (int length = 2; length <= waves.Length; length *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / length);
            for (int start = 0; start < waves.Length; start += length)
            {
                var at = Complex.One;
                for (int i = start; i < start + length / 2; i++, at *= turn)
                {
                    var other = waves[i + length / 2] * at;
                    (waves[i], waves[i + length / 2]) = (waves[i] + other, waves[i] - other);
                }
            }
        }
    }
}
