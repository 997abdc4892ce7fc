using System.Numerics;

namespace Tumble.Maths;

/// <summary>A row of random numbers of its own.</summary>
public sealed class DiceCup
{
    ulong state = 0x9E3779B97F4A7C15;

    public void Seed(int seed) => state = (ulong)(uint)seed * 0xBF58476D1CE4E5B9 + 0x9E3779B97F4A7C15;

    /// <summary>A whole number; the upper end is left out. An empty range gives its lower end.</summary>
    public int Whole(int from, int to) => to <= from ? from : from + (int)(Next() % (ulong)((long)to - from));

    /// <summary>A real number, both ends included.</summary>
    public float Real(float from, float to) => from + (to - from) * Real();

    /// <summary>0 to 1, both ends included.</summary>
    public float Real() => (Next() >> 40) / (float)0xFFFFFF;

    /// <summary>A vector of random numbers: each of its parts is drawn between those of the two limits.</summary>
    public Vector3 Real(Vector3 from, Vector3 to) => new(Real(from.X, to.X), Real(from.Y, to.Y), Real(from.Z, to.Z));

    public bool Chance(float probability) => Real() < probability;

    public T Pick<T>(IReadOnlyList<T> from) => from[Whole(0, from.Count)];

    public Vector3 InSphere()
    {
        while (true)
        {
            var point = new Vector3(Real(-1, 1), Real(-1, 1), Real(-1, 1));
            if (point.LengthSquared() <= 1)
                return point;
        }
    }

    ulong Next()
    {
        // splitmix64: one addition and three mixes, good enough for dice and the same on every machine
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
