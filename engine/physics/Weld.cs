using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Tumble.Drawing;

namespace Tumble.Physics;

/// <summary>
/// Joins pieces of still ground into one surface, in which each triangle still belongs to its collider. Between separate pieces the solver
/// finds edges that aren't there, and stops dead whatever slides over them.
/// </summary>
static class Weld
{
    /// <summary>The last levels' surfaces: every run reloads one of them.</summary>
    const int Kept = 4;

    static readonly List<(Piece[] Pieces, WeldedSurface Surface)> known = [];

    public static void Settle(List<Placement> placements, RigidBody ground)
    {
        var pieces = new Piece[placements.Count];
        for (int i = 0; i < pieces.Length; i++)
            pieces[i] = Piece.Of(placements[i].Collider);
        var surface = SurfaceOf(pieces);
        for (int i = 0, triangle = 0; i < pieces.Length; i++)
        {
            var own = new RigidBodyShape[surface.Counts[i]];
            for (int j = 0; j < own.Length; j++)
                own[j] = new TriangleShape(surface.Mesh, triangle++);
            placements[i].Settle(ground, own);
        }
    }

    static WeldedSurface SurfaceOf(Piece[] pieces)
    {
        int at = known.FindIndex(k => k.Pieces.AsSpan().SequenceEqual(pieces));
        var found = at >= 0 ? known[at] : (pieces, new WeldedSurface(pieces));
        if (at >= 0)
            known.RemoveAt(at);
        else if (known.Count == Kept)
            known.RemoveAt(0);
        known.Add(found);
        return found.Item2;
    }
}

/// <summary>A mesh, or a box, where it is in the world.</summary>
readonly record struct Piece(Mesh? Mesh, Vector3 Size, Vector3 Centre, Matrix4x4 ToWorld)
{
    public static Piece Of(Collider collider) => collider is BoxCollider box
        ? new Piece(null, box.Size, box.Centre, box.Transform.World)
        : new Piece(((MeshCollider)collider).Mesh, default, default, collider.Transform.World);
}
