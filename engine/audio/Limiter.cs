namespace Tumble.Audio;

/// <summary>
/// Keeps the sum of all sounds below full scale: it turns everything down a little, shortly before a peak, and up again slowly.
/// It knows peaks beforehand because it gives each block back when the next one comes.
/// </summary>
sealed class Limiter
{
    /// <summary>Between two samples the wave may go a little higher: so it has to stay 1 dB below full scale with room to spare.</summary>
    const float Ceiling = 0.86f;

    const float RecoverySeconds = 0.25f;

    readonly float[] waiting = new float[Mixer.Block * 2];
    float gain = 1, waitingNeeds = 1;

    /// <summary>Takes a block of both ears, sample by sample, and leaves the one before it in its place.</summary>
    public void Exchange(Span<float> block)
    {
        float peak = Peak(block);
        if (!float.IsFinite(peak))
        {
            block.Clear();   // a clip with numbers that are none
            peak = 0;
        }
        float needs = Math.Min(1, Ceiling / peak);
        float recovered = gain + (1 - gain) * Mixer.Block / (Mixer.Rate * RecoverySeconds);
        float next = Math.Min(recovered, Math.Min(waitingNeeds, needs));
        float slope = (next - gain) / block.Length;
        for (int i = 0; i < block.Length; i++)
            (block[i], waiting[i]) = (waiting[i] * (gain + slope * i), block[i]);
        gain = next;
        waitingNeeds = needs;
    }

    static float Peak(ReadOnlySpan<float> block)
    {
        float peak = 0;
        foreach (float sample in block)
            peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }
}
