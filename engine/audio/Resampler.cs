using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Tumble.Audio;

/// <summary>
/// Reads a clip between its samples, for pitches and rates other than its own: each new sample is made of the eight around it,
/// weighted by a sinc curve. Places and steps count samples in their upper 32 bits and parts of one in the lower.
/// </summary>
static class Resampler
{
    const int Taps = 8, Before = Taps / 2 - 1;

    // Rows of weights for 512 places between two samples: up to 10 kHz, errors stay 60 dB below the sound.
    const int PlaceBits = 9;
    static readonly float[] weights = MakeWeights();

    public static void Read(ReadOnlySpan<float> clip, long place, long step, bool loops, Span<float> into)
    {
        ref float samples = ref MemoryMarshal.GetReference(clip);
        ref float rows = ref MemoryMarshal.GetArrayDataReference(weights);
        int lastWhole = clip.Length - Taps;
        for (int i = 0; i < into.Length; i++, place += step)
        {
            // Rounded to the nearest of the 512 places; the last of them belongs to the next sample.
            long at = place + (1L << 31 - PlaceBits);
            int first = (int)(at >> 32) - Before;
            var row = Vector256.LoadUnsafe(ref rows, (nuint)((uint)at >> 32 - PlaceBits) * Taps);
            var around = first >= 0 && first <= lastWhole ? Vector256.LoadUnsafe(ref samples, (nuint)first) : AtEdge(clip, first, loops);
            var products = around * row;
            into[i] = Vector128.Sum(products.GetLower() + products.GetUpper());
        }
    }

    /// <summary>Eight samples of which some lie beyond an end: there a loop goes on at its other end, all else is silent.</summary>
    static Vector256<float> AtEdge(ReadOnlySpan<float> clip, int first, bool loops)
    {
        Span<float> around = stackalloc float[Taps];
        for (int t = 0; t < Taps; t++)
        {
            int i = first + t;
            if (loops)
                i = (i % clip.Length + clip.Length) % clip.Length;
            around[t] = (uint)i < (uint)clip.Length ? clip[i] : 0;
        }
        return Vector256.Create<float>(around);
    }

    static float[] MakeWeights()
    {
        float[] all = new float[Taps << PlaceBits];
        for (int row = 0; row < 1 << PlaceBits; row++)
        {
            var weights = all.AsSpan(row * Taps, Taps);
            float sum = 0;
            for (int t = 0; t < Taps; t++)
            {
                double x = t - Before - row / (double)(1 << PlaceBits);
                weights[t] = (float)(Sinc(x) * Window(x / (Taps / 2)));
                sum += weights[t];
            }
            for (int t = 0; t < Taps; t++)
                weights[t] /= sum;
        }
        return all;

        static double Sinc(double x) => Math.Abs(x) < 1e-9 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
        static double Window(double x) => Bessel(7 * Math.Sqrt(Math.Max(0, 1 - x * x))) / Bessel(7);
        static double Bessel(double x)
        {
            double sum = 1, term = 1;
            for (int k = 1; k < 20; k++)
                sum += term *= x * x / (4.0 * k * k);
            return sum;
        }
    }
}
