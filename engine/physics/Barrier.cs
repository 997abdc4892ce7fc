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
    /// <summary>Metres: smaller moves wait until they add up to as much.</summary>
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

    /// <summary>Whether the body's centre went through something still, and which way that faces.</summary>
    /// <param name="clear">Where it was on its own side for sure; moves on with it.</param>
    public bool IsCrossedBy(Actor actor, ref Pose clear, out Vector3 facing)
    {
        facing = default;
        var from = clear.ToWorld(actor.Centre);
        var way = actor.Now.ToWorld(actor.Centre) - from;
        if (way.LengthSquared() < Slow * Slow)
            return false;
        if (actor.Core is { } core)
        {
            asking = core;
            if (simulation.World.DynamicTree.RayCast(from, way, 1, isInTheWay, null, out _, out var normal, out _) && normal != JVector.Zero)
            {
                facing = Vector3.Normalize(normal);
                return true;
            }
        }
        clear = actor.Now;
        return false;
    }
}
