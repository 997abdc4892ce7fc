using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>
/// Keeps bodies on their side of still walls and ground. A surface is as thin as paper: now and then something small that is hit hard, or
/// lies under something heavy, would slip through and fall for ever.
/// </summary>
sealed class Barrier
{
    /// <summary>Metres a step below which nobody is looked after.</summary>
    const float Slow = 0.01f;

    readonly Simulation simulation;
    readonly DynamicTree.RayCastFilterPre isInTheWay;
    Placement asking = null!;

    public Barrier(Simulation simulation)
    {
        this.simulation = simulation;
        isInTheWay = proxy => proxy is RigidBodyShape { RigidBody.MotionType: MotionType.Static } still
            && simulation.Filter.MayCollide(asking, simulation.Shapes[still]);
    }

    /// <summary>Whether the body's centre went through something still in this step, and which way that faces.</summary>
    public bool IsCrossedBy(Actor actor, Vector3 from, Vector3 to, out Vector3 facing)
    {
        facing = default;
        var way = to - from;
        if (actor.Core is not { } core || way.LengthSquared() < Slow * Slow)
            return false;
        asking = core;
        if (!simulation.World.DynamicTree.RayCast(from, way, 1, isInTheWay, null, out _, out var normal, out _) || normal == JVector.Zero)
            return false;
        facing = Vector3.Normalize(normal);
        return true;
    }
}
