using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Physics2D;

/// <summary>What holds for all 2D bodies, and questions to their world. It knows nothing of the bodies in 3D, nor they of it.</summary>
public static class PhysicsWorld2D
{
    public const int AllLayers = -1;

    internal static Simulation2D Simulation { get; } = Begin();

    static Simulation2D Begin()
    {
        var simulation = new Simulation2D();
        Loop.Add(simulation);
        Loop.WasReset += simulation.Reset;
        return simulation;
    }

    /// <summary>Gravity, in metres a second squared.</summary>
    public static Vector2 Gravity
    {
        get => Simulation.Gravity;
        set
        {
            if (float.IsFinite(value.X + value.Y))
                Simulation.Gravity = value;
        }
    }

    /// <summary>Whether 2D colliders of the two layers meet; if not, their triggers don't either.</summary>
    public static bool LayersCollide(int a, int b) => Simulation.Filter.Layers.Meet(a, b);

    public static void LayersCollide(int a, int b, bool collide) => Simulation.Filter.LetLayersMeet(a, b, collide);

    /// <summary>Lets two colliders pass through each other, and their triggers not notice.</summary>
    public static void IgnoreCollision(Collider2D a, Collider2D b, bool ignore = true) => a.Ignore(b, ignore);

    /// <summary>The nearest collider that a ray meets. One in which it starts doesn't count.</summary>
    /// <param name="direction">Of any length.</param>
    /// <param name="layers">A bit for each layer, see <see cref="Objects.Layers.Mask"/>.</param>
    public static bool Raycast(Vector2 origin, Vector2 direction, out RayHit2D hit,
        float length = 1000, int layers = AllLayers, bool triggersToo = false)
    {
        hit = default;
        if (direction.LengthSquared() < 1e-12f || !float.IsFinite(length) || length <= 0)
            return false;
        Simulation.TakeIn();
        (mask, reach, takesTriggers, nearest) = (layers, length, triggersToo, default);
        Simulation.World.RayCast(keepNearest, origin.ForSolver(), (origin + Vector2.Normalize(direction) * length).ForSolver());
        hit = nearest;
        nearest = default;
        return hit.Collider is not null;
    }

    // Of the ray under way.
    static int mask;
    static float reach;
    static bool takesTriggers;
    static RayHit2D nearest;

    static readonly RayCastReportFixtureDelegate keepNearest = static (part, point, normal, share) =>
    {
        var collider = Collider2D.Of(part);
        if (part.IsSensor && !takesTriggers || (mask >> collider.Object.Layer & 1) == 0)
            return -1;
        nearest = new RayHit2D(collider, point.FromSolver(), normal.FromSolver(), share * reach);
        return share;
    };
}
