using System.Numerics;
using System.Runtime.Intrinsics;

namespace Tumble.Drawing;

/// <summary>Which parts of a square map something covers: a bit for each of its tiles, a number for each row.</summary>
public readonly record struct MapTiles(Vector256<ushort> Bits)
{
    /// <summary>Tiles in a row, and rows.</summary>
    public const int Across = 16;

    /// <summary>Parts of the map by which an area is larger than it says: a plain twin may be wider than what it stands for.</summary>
    const float Margin = 0.02f;

    public static MapTiles All => new(Vector256<ushort>.AllBitsSet);

    /// <summary>The tiles of a row, the first in the lowest bit.</summary>
    public ushort this[int row] => Bits[row];

    /// <summary>Those of an area as well; the map goes from -1 to 1 each way.</summary>
    public MapTiles With(Vector3 min, Vector3 max)
    {
        int left = Tile(min.X - Margin), right = Tile(max.X + Margin);
        int row = (0xFFFF >> (Across - 1 - right + left)) << left;
        var bits = Bits;
        for (int y = Tile(min.Y - Margin); y <= Tile(max.Y + Margin); y++)
            bits = bits.WithElement(y, (ushort)(bits[y] | row));
        return new(bits);
    }

    static int Tile(float place) => Math.Clamp((int)((place + 1) / 2 * Across), 0, Across - 1);
}
