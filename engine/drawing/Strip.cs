using System.Numerics;
using System.Runtime.InteropServices;
using Tumble.Maths;
using Tumble.Time;

namespace Tumble.Drawing;

/// <summary>A corner of a flat coloured triangle: 16 bytes as the graphics card gets them.</summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct StripVertex(Vector3 Position, uint Colour);

/// <summary>Something made of flat coloured triangles that are written anew for each picture: trails, lines, marks on the ground.</summary>
public abstract class Strip : Renderer
{
    static readonly List<Strip> on = [];

    static Strip() => Loop.WasReset += on.Clear;

    internal static List<Strip> On => on;

    /// <summary>Lies on the ground, which then doesn't hide it.</summary>
    public virtual bool IsOnGround => false;

    protected internal abstract void Write(StripWriter writer, Vector3 eye);

    /// <summary>Colours are multiplied by the material's.</summary>
    protected Colour Tinted(Colour colour) => MaterialsInUse.Length > 0 && MaterialsInUse[0] is { colour: var tint }
        ? new Colour(colour.R * tint.R, colour.G * tint.G, colour.B * tint.B, colour.A * tint.A) : colour;

    protected internal override void OnEnabled() => on.Add(this);
    protected internal override void OnDisabled() => on.Remove(this);
}

/// <summary>Collects the triangles of strips.</summary>
public sealed class StripWriter
{
    readonly List<StripVertex> vertices = [];
    Vector3 left, right;
    uint colour;
    bool hasBegun;

    public ReadOnlySpan<StripVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    internal void Clear() => vertices.Clear();

    /// <summary>The next cut begins a new band.</summary>
    public void Begin() => hasBegun = false;

    /// <summary>Goes on with a band: its two edges here, and its colour.</summary>
    public void Cut(Vector3 leftEdge, Vector3 rightEdge, Colour here)
    {
        uint rgba = here.ToRgba();
        if (hasBegun)
            Quad(left, right, leftEdge, rightEdge, colour, rgba);
        (left, right, colour, hasBegun) = (leftEdge, rightEdge, rgba, true);
    }

    public void Quad(Vector3 left0, Vector3 right0, Vector3 left1, Vector3 right1, uint colour0, uint colour1)
    {
        vertices.Add(new(left0, colour0));
        vertices.Add(new(left1, colour1));
        vertices.Add(new(right1, colour1));
        vertices.Add(new(left0, colour0));
        vertices.Add(new(right1, colour1));
        vertices.Add(new(right0, colour0));
    }
}
