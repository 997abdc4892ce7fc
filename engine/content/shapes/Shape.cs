using System.Numerics;
using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Drawing.Import;
using Tumble.Maths;
using Tumble.Physics;

namespace Tumble.Content.Shapes;

/// <summary>
/// A body given by a few numbers, from which both what is seen and what is bumped into are made. It stands on its place, as models do:
/// the origin is in the middle of its lower side.
/// </summary>
public abstract class Shape
{
    /// <summary>The paint.</summary>
    public Colour colour = Colour.White;

    /// <summary>How much it shines, from 0 (chalk) to 1 (wet paint).</summary>
    public float gloss = 0.45f;

    /// <summary>Whether other things bump into it.</summary>
    public bool solid = true;

    /// <summary>No side goes on for longer than this, in metres, without a vertex: light can vary along it.</summary>
    protected const float Step = 4;

    /// <summary>However long a side is: a lake needs no finer light than a house.</summary>
    const int MostSteps = 64;

    /// <summary>From one vertex to the next on sides of that length.</summary>
    private protected static float StepOn(float length) => MathF.Max(Step, length / MostSteps);

    private protected virtual void Draw(MeshBuilder mesh) { }

    /// <summary>Its plain twin for distance and shadow; false if it has none.</summary>
    private protected virtual bool DrawFar(MeshBuilder mesh) => false;

    /// <summary>What is seen. A long shape comes in pieces, so that what is out of sight isn't drawn.</summary>
    /// <param name="standsStill">Then its lower side lies in the shade of the ground.</param>
    internal virtual IEnumerable<Mesh> Pieces(bool standsStill = true)
    {
        var mesh = new MeshBuilder { colour = colour, gloss = gloss };
        Draw(mesh);
        var built = Build(mesh, standsStill);
        var far = new MeshBuilder { colour = colour, gloss = gloss };
        if (DrawFar(far))
            built.Far = Build(far, standsStill);
        yield return built;
    }

    Mesh Build(MeshBuilder mesh, bool standsStill)
    {
        var built = mesh.Build(GetType().Name);
        if (standsStill)
            KeptOpenness.Apply(built, () => Openness.Bake(new Model(built.Name, [new ModelPart(built.Name, -1, Vector3.Zero, Quaternion.Identity, Vector3.One, built)])));
        return built;
    }

    /// <summary>The mesh that others bump into, where no simple collider will do.</summary>
    internal virtual Mesh? SolidMesh() => null;

    /// <summary>Gives the node the collider that has the shape's form.</summary>
    internal virtual void AddCollider(Node node, Mesh? solid)
    {
        var collider = node.Need(typeof(MeshCollider));
        collider.Set(nameof(MeshCollider.Mesh), solid);
    }

    private protected static void AddHull(Node node, Mesh? solid)
    {
        var collider = node.Need(typeof(MeshCollider));
        collider.Set(nameof(MeshCollider.Mesh), solid);
        collider.Set(nameof(MeshCollider.IsConvex), true);
    }
}
