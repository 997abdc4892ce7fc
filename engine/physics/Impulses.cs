using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>Pushes between two runs of the solver. Speeds are written past its own calls, which would hold the body awake for ever.</summary>
static class Impulses
{
    public static Vector3 SpeedAt(this RigidBody body, Vector3 point) =>
        body.Data.Velocity + (body.Data.AngularVelocity % ((JVector)point - body.Data.Position));

    /// <summary>How much speed a newton second gives the point in a direction.</summary>
    public static float LightnessAt(this RigidBody body, Vector3 point, Vector3 direction)
    {
        ref var data = ref body.Data;
        var arm = (JVector)point - data.Position;
        var spin = JVector.Transform(arm % (JVector)direction, data.InverseInertiaWorld);
        return JVector.Dot(JVector.Multiply((JVector)direction, data.InverseMassVector) + spin % arm, direction);
    }

    public static void Kick(this RigidBody body, Vector3 impulse, Vector3 point)
    {
        ref var data = ref body.Data;
        data.Velocity += JVector.Multiply((JVector)impulse, data.InverseMassVector);
        data.AngularVelocity += JVector.Transform(((JVector)point - data.Position) % (JVector)impulse, data.InverseInertiaWorld);
    }
}
