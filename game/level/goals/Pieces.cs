using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>What a goal bursts into: the children of one object, each a body with the form of its mesh.</summary>
sealed class Pieces
{
    readonly List<(Body? Body, MeshCollider? Collider)> all = [];

    public Pieces(Transform holder)
    {
        foreach (var child in holder.Object.Children)
        {
            var body = child.InChildren<Body>(inactiveToo: true);
            all.Add((body, body?.Get<MeshCollider>()));
        }
    }

    /// <summary>Where most of it is: on a gate, up at its sign. Null if there are none.</summary>
    public Vector3? Middle
    {
        get
        {
            var (sum, count) = (Vector3.Zero, 0);
            foreach (var (body, _) in all)
                if (body.OrNull() is { } piece)
                    (sum, count) = (sum + piece.WorldCentreOfMass, count + 1);
            return count == 0 ? null : sum / count;
        }
    }

    /// <summary>Keeps the pieces where they are: nothing moves them.</summary>
    public void Hold() => Set(isHeld: true);

    /// <summary>Lets the pieces fall, and fly off when something hits them.</summary>
    public void Free() => Set(isHeld: false);

    /// <summary>Lets the pieces fly apart, away from a place; what lies lowest leaps up, too.</summary>
    /// <param name="speed">In m/s.</param>
    public void Burst(Vector3 from, float speed)
    {
        foreach (var (body, _) in all)
        {
            if (body.OrNull() is not { IsKinematic: false } piece)
                continue;
            var way = Vectors.Unit(piece.WorldCentreOfMass - from);
            piece.Velocity += speed * way.WithY(MathF.Abs(way.Y));
        }
    }

    void Set(bool isHeld)
    {
        foreach (var (body, collider) in all)
        {
            if (body.OrNull() is { } held)
                held.IsKinematic = isHeld;
            if (collider.OrNull() is { } form)
                form.IsTrigger = isHeld;
        }
    }
}
