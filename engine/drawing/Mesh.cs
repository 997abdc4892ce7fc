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
    /// <summary>Added to the number of a slot that holds the thing's own colour, the one that changes when it is repainted.</summary>
    public const int PaintSlot = 32;

    const int SlotMask = 31;

    public Vector3 Position;

    /// <summary>Four signed bytes: x, y, z, and the number of the material slot, 0 to 31.</summary>
    public uint Normal;

    /// <summary>Red first, as shown on the screen. Triangles that aren't opaque are drawn last, as glass.</summary>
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
    public readonly int Slot => (int)(Normal >> 24 & SlotMask);
    internal readonly bool IsGlass => Colour >> 24 < 255;
    internal readonly bool Shines => (byte)Surface > 127;

    public void SetNormal(Vector3 n) => Normal = PackNormal(n, 0) | Normal & 0xFF000000;

    public void SetOpen(float open) => Open = (byte)(Math.Clamp(open, 0, 1) * 255 + 0.5f);

    /// <summary>Openness as it is stored.</summary>
    internal byte Open { readonly get => (byte)(Surface >> 24); set => Surface = Surface & 0xFFFFFF | (uint)value << 24; }

    static uint Signed(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
}

/// <summary>A shape that can be blended in by weight: what it adds to each vertex's position and normal.</summary>
public sealed record MeshMorph(string Name, Vector3[] Positions, Vector3[] Normals)
{
    /// <summary>Writes the vertices of the mesh with its morphs blended in.</summary>
    public static void Blend(Mesh mesh, ReadOnlySpan<float> weights, Span<Vertex> into)
    {
        mesh.Vertices.CopyTo(into);
        for (int i = 0; i < into.Length; i++)
        {
            ref var vertex = ref into[i];
            var normal = vertex.NormalVector;
            for (int k = 0; k < weights.Length; k++)
            {
                if (weights[k] == 0)
                    continue;
                vertex.Position += mesh.Morphs[k].Positions[i] * weights[k];
                normal += mesh.Morphs[k].Normals[i] * weights[k];
            }
            vertex.SetNormal(Vectors.Unit(normal));
        }
    }
}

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
        bool hasGlass = false;
        foreach (ref readonly var vertex in vertices.AsSpan())
        {
            bounds = bounds.With(vertex.Position);
            hasGlass |= vertex.IsGlass;
            Shines |= vertex.Shines;
        }
        Bounds = vertices.Length == 0 ? default : bounds;
        WholeRadius = Bounds.Size.Length() / 2;
        OpaqueIndices = hasGlass ? PutGlassLast() : indices.Length;
    }

    /// <summary>Whoever changes them afterwards calls <see cref="Changed"/>.</summary>
    public Vertex[] Vertices { get; }

    /// <summary>Three for each triangle, those of glass last.</summary>
    public int[] Indices { get; }

    /// <summary>How many of the indices belong to opaque triangles.</summary>
    public int OpaqueIndices { get; }

    /// <summary>Some of it mirrors the sky: the rest are dull all over.</summary>
    public bool Shines { get; }

    public Bounds Bounds { get; }

    /// <summary>Counts the changes of the vertices.</summary>
    public int Version { get; private set; }

    public void Changed()
    {
        Version++;
        turnedOver?.Changed();
    }

    Mesh? turnedOver;

    /// <summary>The same for things whose scale mirrors them: that turns triangles inside out, and here they run the other way.</summary>
    internal Mesh TurnedOver => turnedOver ??= new(Name, Vertices, [.. Indices.AsEnumerable().Reverse()]) { Slots = Slots, Far = Far?.TurnedOver, Middle = Middle?.TurnedOver, WholeRadius = WholeRadius };

    /// <summary>Names of the material slots, by number.</summary>
    public string[] Slots { get; init; } = [];

    /// <summary>The slot that holds the thing's own colour, or -1.</summary>
    public int PaintSlot => Array.IndexOf(Slots, "paint");

    public MeshMorph[] Morphs { get; init; } = [];

    /// <summary>A plain twin for distance and shadow.</summary>
    public Mesh? Far { get; set; }

    /// <summary>A simpler form for the way between, of what levels are full of.</summary>
    public Mesh? Middle { get; set; }

    /// <summary>Half the size of the whole model that it is a part of: all parts change to their twins at the same distance.</summary>
    public float WholeRadius { get; set; }

    int PutGlassLast()
    {
        var triangles = Indices.Chunk(3).ToLookup(t => Vertices[t[0]].IsGlass);
        int[] opaque = [.. triangles[false].SelectMany(t => t)];
        opaque.CopyTo(Indices, 0);
        triangles[true].SelectMany(t => t).ToArray().CopyTo(Indices, opaque.Length);
        return opaque.Length;
    }
}
