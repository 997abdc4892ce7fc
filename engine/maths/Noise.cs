namespace Tumble.Maths;

/// <summary>Numbers that wander softly from 0 to 1 as one walks over a plane; the same place always has the same one.</summary>
public static class Noise
{
    public static float At(float x, float y)
    {
        int column = Rounding.Floor(x), row = Rounding.Floor(y);
        float across = x - column, up = y - row;
        return Ease.Smooth(
            Ease.Smooth(Corner(column, row), Corner(column + 1, row), across),
            Ease.Smooth(Corner(column, row + 1), Corner(column + 1, row + 1), across), up);
    }

    static float Corner(int column, int row)
    {
        uint mixed = (uint)column * 0x9E3779B1 ^ (uint)row * 0x85EBCA77;
        mixed = (mixed ^ (mixed >> 15)) * 0x2C1B3C6D;
        mixed = (mixed ^ (mixed >> 12)) * 0x297A2D39;
        return (mixed >> 8) / (float)0xFFFFFF;
    }
}
