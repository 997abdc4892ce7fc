using System.Numerics;
using System.Runtime.InteropServices;

namespace Tumble.Drawing;

/// <summary>Sprites, particles and strips that a camera sees, written anew for each picture.</summary>
public sealed class EffectList
{
    static readonly Comparison<DrawnSprite> coveredFirst = static (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : b.Distance.CompareTo(a.Distance);

    /// <summary>How much of half the picture's height a particle may take, by its look: one right before the lens would hide what it flies about.</summary>
    static readonly float[] largest = [0.25f, float.PositiveInfinity, 0.06f, 0.1f, 0.4f, 0.06f];

    readonly List<DrawnSprite> sprites = [];
    readonly StripWriter onGround = new(), inAir = new();
    Spark[] sparks = new Spark[256];
    float[] order = new float[256];
    int count;
    View view;

    /// <summary>Flat pictures in the order in which they are drawn: first those that others cover.</summary>
    public ReadOnlySpan<DrawnSprite> Sprites => CollectionsMarshal.AsSpan(sprites);

    /// <summary>Particles in the order in which they are drawn: the farthest first.</summary>
    public ReadOnlySpan<Spark> Sparks => sparks.AsSpan(0, count);

    public ReadOnlySpan<StripVertex> OnGround => onGround.Vertices;
    public ReadOnlySpan<StripVertex> InAir => inAir.Vertices;

    public void Build(in View from)
    {
        view = from;
        count = 0;
        onGround.Clear();
        inAir.Clear();
        sprites.Clear();
        foreach (var sprite in Sprite.On)
            if (sprite.ToDraw(from) is { } drawn)
                sprites.Add(drawn);
        sprites.Sort(coveredFirst);
        foreach (var strip in Strip.On)
            strip.Write(strip.IsOnGround ? onGround : inAir, from.Eye);
        foreach (var system in ParticleSystem.On)
            system.Write(this);
        Array.Sort(order, sparks, 0, count);
    }

    internal void Add(in Spark spark)
    {
        if (!view.Sees(spark.Position, spark.Size * (1 + spark.Along.Length())))
            return;
        if (count == sparks.Length)
        {
            Array.Resize(ref sparks, count * 2);
            Array.Resize(ref order, count * 2);
        }
        float depth = Vector3.Dot(spark.Position - view.Eye, view.Forward);
        order[count] = -depth;
        sparks[count] = spark;
        if (!view.IsFlat)
            sparks[count].Size = MathF.Min(spark.Size, largest[(int)spark.Look] * MathF.Max(depth, 0) / view.Zoom);
        count++;
    }
}
