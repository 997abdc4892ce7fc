using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Tumble.Physics;

/// <summary>
/// Lets a body stand, roll and steer on springs that end in a patch of tyre. It works in impulses on the speed that the body is about to
/// have, so that a parked car stays where it is. The wheel's own spin isn't integrated, it would be far too stiff: the slip is read back
/// from the grip that was needed.
/// </summary>
static class WheelSolver
{
    /// <summary>From here on of its way the spring is so many times harder, or a landing would press the hull into the ground.</summary>
    const float StopFrom = 0.8f, StopFactor = 4;

    /// <summary>Metres a second below which sideways slip isn't measured by the speed: a standing car would slip without end.</summary>
    const float SlowestForSlip = 3;

    /// <param name="ray">Finds the ground below a wheel: its way down starts at the first point and ends at the second.</param>
    public static void Drive(ref RigidBodyData body, float mass, ReadOnlySpan<Wheel> wheels, Func<Wheel, Vector3, Vector3, bool> ray, float seconds)
    {
        Vector3 centre = body.Position;
        Quaternion turn = body.Orientation;
        int grounded = 0;
        foreach (var wheel in wheels)
        {
            var up = Vector3.Transform(wheel.up, turn);
            var top = centre + Vector3.Transform(wheel.top, turn);
            float reach = wheel.travel + wheel.radius;
            wheel.isGrounded = ray(wheel, top, top - up * reach);
            if (wheel.isGrounded)
                grounded++;
            wheel.compression = wheel.isGrounded ? reach - Vector3.Distance(top, wheel.point) : 0;
            if (!wheel.isGrounded)
                Hang(wheel, seconds);
        }
        if (grounded == 0)
            return;

        // All wheels see the same speed, else the last one would do the work of the first.
        Vector3 velocity = body.Velocity + body.DeltaVelocity, spin = body.AngularVelocity + body.DeltaAngularVelocity;
        float share = mass / grounded;
        Vector3 push = default, twist = default;
        foreach (var wheel in wheels)
        {
            if (!wheel.isGrounded)
                continue;
            var arm = wheel.point - centre;
            var impulse = Stand(wheel, velocity + Vector3.Cross(spin, arm), turn, share, seconds);
            push += impulse;
            twist += Vector3.Cross(arm, impulse);
        }
        // Written past the solver's own calls, which would never let the car fall asleep.
        body.Velocity += JVector.Multiply((JVector)push, body.InverseMassVector);
        body.AngularVelocity += JVector.Transform(twist, body.InverseInertiaWorld);
    }

    /// <summary>In the air the motor revs up and the brake stops the wheel.</summary>
    static void Hang(Wheel wheel, float seconds)
    {
        const float inertia = 1.2f, fastest = 300;
        wheel.load = wheel.forwardSlip = wheel.sidewaysSlip = 0;
        wheel.spin += wheel.motor / inertia * seconds;
        wheel.spin -= MathF.Sign(wheel.spin) * MathF.Min(wheel.brake / inertia * seconds, MathF.Abs(wheel.spin));
        wheel.spin = Math.Clamp(wheel.spin, -fastest, fastest);
        wheel.angle += wheel.spin * seconds;
    }

    /// <summary>The impulse that the ground gives a wheel whose point of touch moves so fast over it.</summary>
    static Vector3 Stand(Wheel wheel, Vector3 speed, Quaternion turn, float share, float seconds)
    {
        var up = Vector3.Transform(wheel.up, turn);
        float over = wheel.compression - StopFrom * wheel.travel;
        float load = wheel.spring * wheel.compression - wheel.damper * Vector3.Dot(speed, up);
        if (over > 0)
            load += wheel.spring * StopFactor * over;
        wheel.load = MathF.Max(0, load);
        if (load <= 0)
            return default;

        var ahead = Vector3.Transform(Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromAxisAngle(wheel.up, wheel.steer)), turn);
        ahead = Vector3.Normalize(ahead - wheel.normal * Vector3.Dot(ahead, wheel.normal));
        var side = Vector3.Cross(wheel.normal, ahead);
        float forward = Vector3.Dot(speed, ahead), sideways = Vector3.Dot(speed, side);

        float drive = Forward(wheel, forward, share, seconds);
        wheel.sidewaysSlip = sideways / MathF.Max(MathF.Abs(forward), SlowestForSlip);
        float hold = -MathF.Sign(sideways) * MathF.Min(wheel.sideways.At(wheel.sidewaysSlip) * load, MathF.Abs(sideways) * share / seconds);

        // One patch of tyre has one grip for both directions.
        float wanted = MathF.Sqrt(drive * drive + hold * hold), most = MathF.Max(wheel.forward.Peak, wheel.sideways.Peak) * load;
        if (wanted > most)
        {
            drive *= most / wanted;
            hold *= most / wanted;
        }
        wheel.spin = forward * (1 + wheel.forwardSlip) / wheel.radius;
        wheel.angle += wheel.spin * seconds;
        return (up * load + ahead * drive + side * hold) * seconds;
    }

    /// <summary>What motor and brake bring to the ground. The brake never pushes past standstill.</summary>
    static float Forward(Wheel wheel, float speed, float share, float seconds)
    {
        float wanted = wheel.motor / wheel.radius;
        if (wheel.brake > 0)
        {
            float toStop = -speed * share / seconds, brake = wheel.brake / wheel.radius;
            wanted += Math.Clamp(toStop - wanted, -brake, brake);
        }
        float grip = MathF.Abs(wanted) / wheel.load;
        if (grip > wheel.forward.Peak)
        {
            wheel.forwardSlip = MathF.Sign(wanted) * wheel.forward.TailSlip;
            return MathF.Sign(wanted) * wheel.forward.Tail * wheel.load;
        }
        wheel.forwardSlip = MathF.Sign(wanted) * wheel.forward.SlipFor(grip);
        return wanted;
    }
}
