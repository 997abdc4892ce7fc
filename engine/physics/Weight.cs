using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>Spreads a body's mass over its colliders by their volume. Triggers weigh nothing, unless there is nothing else.</summary>
static class Weight
{
    public static Vector3 Centre(IReadOnlyList<Placement> parts)
    {
        bool hasSolid = HasSolid(parts);
        Vector3 sum = default;
        float volume = 0;
        foreach (var part in parts)
        {
            if (part.IsSensor == hasSolid || part.Outline.At(part.Outline.Local) is not { } shape)
                continue;
            shape.CalculateMassInertia(out _, out var centre, out float mass);
            sum += (Vector3)centre * mass;
            volume += mass;
        }
        return volume > 0 ? sum / volume : default;
    }

    public static void Give(RigidBody rigid, Body body, IReadOnlyList<Placement> parts, in Pose frame)
    {
        bool hasSolid = HasSolid(parts);
        var inertia = JSymmetricMatrix.Zero;
        float volume = 0;
        foreach (var part in parts)
        {
            var shape = part is { IsSensor: false, Shapes: [var solid] } ? solid : part.Outline.At(part.Outline.In(frame));
            if (part.IsSensor == hasSolid || shape is null)
                continue;
            shape.CalculateMassInertia(out var own, out _, out float mass);
            inertia += own;
            volume += mass;
        }
        // A body without colliders turns like a ball of half a metre. The rest keeps needles from spinning for ever.
        inertia = volume > 0 ? inertia * (body.Mass / volume) : JSymmetricMatrix.Identity * (0.1f * body.Mass);
        inertia += JSymmetricMatrix.Identity * (1e-5f * body.Mass);
        rigid.SetMassInertia(inertia * body.InertiaFactor, body.Mass);
    }

    static bool HasSolid(IReadOnlyList<Placement> parts)
    {
        foreach (var part in parts)
            if (!part.IsSensor && part.Outline.Form is not null)
                return true;
        return false;
    }
}
