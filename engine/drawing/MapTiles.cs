using System.Numerics;

namespace Tumble.Drawing;

/// <summary>Which parts of a square map something covers: a bit for each of its tiles, row by row.</summary>
public readonly record struct MapTiles(ulong Bits)
{
    /// <summary>Tiles in a row, and rows.</summary>
    public const int Across = 8;

    /// <summary>Parts of the map by which an area is larger than it says: a plain twin may be wider than what it stands for.</summary>
    const float Margin = 0.02f;

    public static MapTiles All => new(ulong.MaxValue);

    /// <summary>The tiles of a row, the first in the lowest bit.</summary>
    public byte this[int row] => (byte)(Bits >> (row * Across));

    /// <summary>Those of an area as well; the map goes from -1 to 1 each way.</summary>
    public MapTiles With(Vector3 min, Vector3 max)
    {
        int left = Tile(min.X - Margin), right = Tile(max.X + Margin);
        ulong row = (0xFFUL >> (Across - 1 - right + left)) << left, rows = 0;
        for (int y = Tile(min.Y - Margin); y <= Tile(max.Y + Margin); y++)
            rows |= row << (y * Across);
        return new(Bits | rows);
    }

    static int Tile(float place) => Math.Clamp((int)((place + 1) / 2 * Across), 0, Across - 1);
}
