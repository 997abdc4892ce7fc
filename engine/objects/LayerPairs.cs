namespace Tumble.Objects;

/// <summary>Which layers meet which: at first each meets all.</summary>
sealed class LayerPairs
{
    readonly int[] met = new int[32];

    public LayerPairs() => Reset();

    public void Reset() => Array.Fill(met, -1);

    public bool Meet(int a, int b) => (met[a] >> b & 1) != 0;

    /// <returns>False if it was so before.</returns>
    public bool Change(int a, int b, bool meet)
    {
        if (Meet(a, b) == meet)
            return false;
        met[a] ^= 1 << b;
        if (a != b)
            met[b] ^= 1 << a;
        return true;
    }
}
