using System.Numerics;

namespace Tumble.Maths;

/// <summary>The source of random numbers. The same seed gives the same game.</summary>
public static class Dice
{
    /// <summary>For all that decides how a run goes; the methods below throw it.</summary>
    public static DiceCup Game { get; } = new();

    /// <summary>For scenery: whatever is only looked at draws from here, so one thing more in a level leaves its runs as they were.</summary>
    public static DiceCup Looks { get; } = new();

    public static void Seed(int seed)
    {
        Game.Seed(seed);
        Looks.Seed(seed);
    }

    /// <inheritdoc cref="DiceCup.Whole"/>
    public static int Whole(int from, int to) => Game.Whole(from, to);

    /// <inheritdoc cref="DiceCup.Real(float, float)"/>
    public static float Real(float from, float to) => Game.Real(from, to);

    /// <inheritdoc cref="DiceCup.Real()"/>
    public static float Real() => Game.Real();

    /// <inheritdoc cref="DiceCup.Real(Vector3, Vector3)"/>
    public static Vector3 Real(Vector3 from, Vector3 to) => Game.Real(from, to);

    public static bool Chance(float probability) => Game.Chance(probability);
    public static T Pick<T>(IReadOnlyList<T> from) => Game.Pick(from);

    public static Vector3 InSphere() => Game.InSphere();

    public static Vector3 OnSphere()
    {
        var unit = Vectors.Unit(InSphere());
        return unit == Vector3.Zero ? Vector3.UnitY : unit;
    }
}
