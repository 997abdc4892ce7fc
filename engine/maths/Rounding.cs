namespace Tumble.Maths;

/// <summary>Whole numbers as the game counts them: halves go to the even neighbour (0.5 is 0, 1.5 is 2).</summary>
public static class Rounding
{
    public static int ToInt(float value) => (int)MathF.Round(value, MidpointRounding.ToEven);
    public static int ToInt(double value) => (int)Math.Round(value, MidpointRounding.ToEven);
    public static int Floor(float value) => (int)MathF.Floor(value);
    public static int Ceiling(float value) => (int)MathF.Ceiling(value);
}
