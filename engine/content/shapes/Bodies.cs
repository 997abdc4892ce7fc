using System.Numerics;
using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Physics;

namespace Tumble.Content.Shapes;

/// <summary>A box with soft edges.</summary>
public sealed class Box : Shape
{
    /// <summary>Width, height and depth in metres.</summary>
    public Vector3 size = Vector3.One;

    /// <summary>Radius of the edges in metres; 0 is sharp.</summary>
    public float round = 0.06f;

    /// <summary>Metres of height below which it is a mark on the ground: nobody sees that its edges are sharp, and its light is the same all over.</summary>
    const float Flat = 0.05f;

    private protected override void Draw(MeshBuilder mesh)
    {
        float z = size.Z / 2, step = StepOn(MathF.Max(size.Y, size.Z)), stepAcross = StepOn(size.X), edge = round;
        if (size.Y < Flat)
            (step, stepAcross, edge) = (float.PositiveInfinity, float.PositiveInfinity, 0);
        mesh.AddPrism(new Outline([new(-z, 0), new(z, 0), new(z, size.Y), new(-z, size.Y)], edge, step), size.X, stepAcross);
    }

    internal override void AddCollider(Node node, Mesh? solid)
    {
        var collider = node.Need(typeof(BoxCollider));
        collider.Set(nameof(BoxCollider.Size), size);
        collider.Set(nameof(BoxCollider.Centre), new Vector3(0, size.Y / 2, 0));
    }
}

/// <summary>A ramp: it rises from nothing at its front (-z) to its full height at its back.</summary>
public sealed class Wedge : Shape
{
    /// <summary>Width, height and length in metres.</summary>
    public Vector3 size = new(4, 1, 4);

    /// <summary>Radius of the edges in metres; 0 is sharp.</summary>
    public float round = 0.05f;

    private protected override void Draw(MeshBuilder mesh) => Draw(mesh, round);

    void Draw(MeshBuilder mesh, float edge)
    {
        float z = size.Z / 2;
        mesh.AddPrism(new Outline([new(-z, 0), new(z, 0), new(z, size.Y)], edge, StepOn(MathF.Max(size.Y, size.Z))), size.X, StepOn(size.X));
    }

    internal override Mesh? SolidMesh()
    {
        var mesh = new MeshBuilder();
        Draw(mesh, 0);
        return mesh.Build(nameof(Wedge));
    }

    internal override void AddCollider(Node node, Mesh? solid) => AddHull(node, solid);
}

/// <summary>An upright round post, drum or disc.</summary>
public sealed class Cylinder : Shape
{
    /// <summary>In metres.</summary>
    public float radius = 0.5f, height = 1;

    /// <summary>Radius of the edges in metres; 0 is sharp.</summary>
    public float round = 0.05f;

    /// <summary>Finer edges are sharp from afar.</summary>
    const float Plain = 0.1f;

    private protected override void Draw(MeshBuilder mesh) => Draw(mesh, round, Solids.SidesFor(radius));

    private protected override bool DrawFar(MeshBuilder mesh)
    {
        Draw(mesh, round < Plain ? 0 : round, Math.Max(Solids.SidesFor(radius) / 2, 8));
        return true;
    }

    void Draw(MeshBuilder mesh, float round, int sides)
    {
        float edge = MathF.Min(round, MathF.Min(radius, height / 2) * 0.95f);
        var line = new List<(Vector2, Vector2)> { (new(0, height), Vector2.UnitY) };
        line.AddRange(Arc(new(radius - edge, height - edge), edge, 90, 0));
        for (float y = height - edge - Step; y > edge; y -= Step)
            line.Add((new(radius, y), Vector2.UnitX));
        line.AddRange(Arc(new(radius - edge, edge), edge, 0, -90));
        line.Add((Vector2.Zero, -Vector2.UnitY));
        mesh.AddTurned(line, sides);
    }

    internal override Mesh? SolidMesh()
    {
        var mesh = new MeshBuilder();
        mesh.AddTurned([(new(radius, height), Vector2.UnitX), (new(radius, 0), Vector2.UnitX)], Solids.SidesFor(radius));
        return mesh.Build(nameof(Cylinder));
    }

    internal override void AddCollider(Node node, Mesh? solid) => AddHull(node, solid);

    /// <summary>Points of a part of a circle with the directions in which they look out.</summary>
    internal static IEnumerable<(Vector2 Point, Vector2 Normal)> Arc(Vector2 centre, float radius, float from, float to)
    {
        int steps = Outline.StepsFor(radius);
        for (int k = 0; k <= steps; k++)
        {
            var (sin, cos) = MathF.SinCos((from + (to - from) * k / steps) * MathF.PI / 180);
            yield return (centre + new Vector2(cos, sin) * radius, new Vector2(cos, sin));
        }
    }
}

/// <summary>An upright post with round ends; with a height of twice its radius, or less, a ball.</summary>
public sealed class Capsule : Shape
{
    /// <summary>In metres.</summary>
    public float radius = 0.5f, height = 1;

    private protected override void Draw(MeshBuilder mesh)
    {
        float top = MathF.Max(height - radius, radius);
        List<(Vector2, Vector2)> line = [.. Cylinder.Arc(new(0, top), radius, 90, 0), .. Cylinder.Arc(new(0, radius), radius, 0, -90)];
        mesh.AddTurned(line, Solids.SidesFor(radius));
    }

    internal override void AddCollider(Node node, Mesh? solid)
    {
        var collider = node.Need(typeof(CapsuleCollider));
        collider.Set(nameof(CapsuleCollider.Radius), radius);
        collider.Set(nameof(CapsuleCollider.Height), MathF.Max(height, 2 * radius));
        collider.Set(nameof(CapsuleCollider.Centre), new Vector3(0, MathF.Max(height, 2 * radius) / 2, 0));
    }
}
