using Tumble.Maths;
using Tumble.Objects;

namespace Tumble.Drawing;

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

    /// <summary>Some of the mesh mirrors the sky; all others are dull all over.</summary>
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

    /// <summary>The mesh for things whose scale mirrors them: that turns triangles and normals inside out, and here they begin the other way round.</summary>
    internal Mesh TurnedOver => turnedOver ??= new(Name, [.. Vertices.AsEnumerable().Select(static v => v.TurnedOver)], [.. Indices.AsEnumerable().Reverse()]) { Slots = Slots, Far = Far?.TurnedOver, Plainer = [.. Plainer.Select(static form => form.TurnedOver)], WholeRadius = WholeRadius };

    /// <summary>Names of the material slots, by number.</summary>
    public string[] Slots { get; init; } = [];

    /// <summary>The slot that holds the thing's own colour, or -1.</summary>
    public int PaintSlot => Array.IndexOf(Slots, "paint");

    public MeshMorph[] Morphs { get; init; } = [];

    /// <summary>A plain twin for distance and shadow.</summary>
    public Mesh? Far { get; set; }

    /// <summary>The same with fewer triangles, each for when it is half as large in the picture as for the one before.</summary>
    public Mesh[] Plainer { get; set; } = [];

    /// <summary>Half the size of the whole model that the mesh is a part of: all parts change to their twins at the same distance.</summary>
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
