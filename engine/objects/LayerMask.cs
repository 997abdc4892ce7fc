namespace Tumble.Objects;

/// <summary>A set of layers, authored by their names; one bit for each.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static readonly LayerMask None = default, All = new(-1);

    public bool Contains(int layer) => (Bits >> layer & 1) != 0;

    public static implicit operator int(LayerMask mask) => mask.Bits;
    public static implicit operator LayerMask(int bits) => new(bits);
}
