using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

/// <summary>
/// One corner of a triangle: 24 bytes as the graphics card gets them. Colour and surface stand in the vertex, so that any two things
/// can share a draw.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position;

    /// <summary>Four signed bytes: x, y, z, and the number of the material slot.</summary>
    public uint Normal;

    /// <summary>Red first, as shown on the screen.</summary>
    public uint Colour;

    /// <summary>Four bytes: gloss, metal, glow, and openness (255 in the open, less in corners).</summary>
    public uint Surface;

    public Vertex(Vector3 position, Vector3 normal, Colour colour, float gloss = 0.2f, float metal = 0, float glow = 0, float open = 1, int slot = 0)
    {
        Position = position;
        Normal = PackNormal(normal, slot);
        Colour = colour.ToRgba();
        Surface = new Colour(gloss, metal, glow, open).ToRgba();
    }

    public static uint PackNormal(Vector3 n, int slot) => Signed(n.X) | Signed(n.Y) << 8 | Signed(n.Z) << 16 | (uint)slot << 24;

    public readonly Vector3 NormalVector => new((sbyte)Normal / 127f, (sbyte)(Normal >> 8) / 127f, (sbyte)(Normal >> 16) / 127f);
    public readonly int Slot => (int)(Normal >> 24);

    static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}

public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public static readonly Bounds Empty = new(new(float.PositiveInfinity), new(float.NegativeInfinity));
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;
    public bool IsEmpty => Min.X > Max.X;
    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));
    public bool Contains(Vector3 p) => p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;
}

/// <summary>A shape that can be blended in by weight: what it adds to each vertex's position and normal.</summary>
public sealed record MeshMorph(string Name, Vector3[] Positions, Vector3[] Normals);

/// <summary>
/// Triangles, clockwise seen from outside, so that Cross(b - a, c - a) points out. Loaded or made once and shared; the desktop keeps
/// its copy on the graphics card.
/// </summary>
public sealed class Mesh : EngineAsset, ISharedData
{
    public Mesh(string name, Vertex[] vertices, int[] indices)
    {
        Name = name;
        Vertices = vertices;
        Indices = indices;
        var bounds = Bounds.Empty;
        foreach (ref readonly var vertex in vertices.AsSpan())
            bounds = bounds.With(vertex.Position);
        Bounds = vertices.Length == 0 ? default : bounds;
    }

    public Vertex[] Vertices { get; }
    public int[] Indices { get; }
    public Bounds Bounds { get; }

    /// <summary>Names of the material slots, by number.</summary>
    public string[] Slots { get; init; } = [];

    public MeshMorph[] Morphs { get; init; } = [];

    /// <summary>A plain twin for distance and shadow.</summary>
    public Mesh? Far { get; set; }
}
