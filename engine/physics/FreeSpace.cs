using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>Finds room for a figure that appears, or was torn apart, where walls and ground are.</summary>
static class FreeSpace
{
    const int Tries = 30;

    /// <summary>Metres that a limb may reach into something still, and the gap that is left when it is taken out.</summary>
    const float Touch = 0.005f, Gap = 0.01f;

    static readonly List<IDynamicTreeProxy> near = [];
    static readonly DynamicTree.RayCastFilterPre isStill = static proxy => proxy is RigidBodyShape { RigidBody.MotionType: MotionType.Static };

    /// <summary>Shifts all bodies together until none is in anything still: away from what the vehicle has hit, else the shortest way out.</summary>
    public static void MoveOut(IReadOnlyList<Body> bodies, Body? vehicle)
    {
        var away = vehicle?.Actor is { } hull ? AwayFromWhatItHit(hull.Rigid) : default;
        Vector3 shift = default;
        for (int i = 0; i < Tries; i++)
        {
            foreach (var body in bodies)
                if (body.Actor is { } actor)
                    actor.Shift(new Pose(body.Transform.Position + shift, body.Transform.Rotation));
            float depth = Deepest(bodies, out var way);
            if (depth < Touch)
                break;
            shift += away == default ? way * (depth + Gap) : away * (MathF.Min(depth, 0.1f) + Gap);
        }
        if (shift == default)
            return;
        Span<Pose> poses = stackalloc Pose[bodies.Count];
        for (int i = 0; i < poses.Length; i++)
            poses[i] = Pose.Of(bodies[i].Transform);   // first all: a parent may still take its children along
        for (int i = 0; i < poses.Length; i++)
            bodies[i].Transform.Place(poses[i].Position + shift, poses[i].Turn);
    }

    static float Deepest(IReadOnlyList<Body> bodies, out Vector3 way)
    {
        float deepest = 0;
        way = default;
        foreach (var body in bodies)
        {
            if (body.Actor is not { } actor)
                continue;
            if (bodies[0].Actor is { } pelvis && IsCutOff(actor.Rigid, pelvis.Rigid, out var back, out float behind) && behind > deepest)
                (deepest, way) = (behind, back);
            foreach (var shape in actor.Rigid.Shapes)
            {
                near.Clear();
                shape.RigidBody.World.DynamicTree.Query(near, shape.WorldBoundingBox);
                foreach (var proxy in near)
                    if (proxy is RigidBodyShape { RigidBody.MotionType: MotionType.Static } still
                        && Solver.Depth(shape, still, out var wayOut, out float depth) && depth > deepest)
                        (deepest, way) = (depth, wayOut);
            }
        }
        return deepest;
    }

    /// <summary>Whether a wall stands between a limb and the pelvis; then the figure is on the pelvis's side of it.</summary>
    static bool IsCutOff(RigidBody limb, RigidBody pelvis, out Vector3 back, out float depth)
    {
        (back, depth) = (default, 0);
        Vector3 from = pelvis.Position, way = (Vector3)limb.Position - from;
        if (limb == pelvis || !limb.World.DynamicTree.RayCast(from, way, 1, isStill, null, out _, out var normal, out float share) || normal == JVector.Zero)
            return false;
        back = Vector3.Normalize(normal);
        depth = -Vector3.Dot(way * (1 - share), back);
        return depth > Touch;
    }

    static Vector3 AwayFromWhatItHit(RigidBody hull)
    {
        Vector3 away = default;
        foreach (var touch in hull.Contacts)
        {
            bool isFirst = touch.Body1 == hull;
            ref var data = ref touch.Handle.Data;
            if ((isFirst ? touch.Body2 : touch.Body1).MotionType == MotionType.Static && data.UsageMask != 0)
                away += isFirst ? -(Vector3)data.Contact0.Normal : data.Contact0.Normal;
        }
        return Maths.Vectors.Unit(away.LengthSquared() > 0.01f ? away : default);
    }
}
