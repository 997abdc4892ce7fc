using System.Numerics;

namespace Tumble.Physics;

/// <summary>A wheel as <see cref="WheelSolver"/> sees it: what it is told, and what came of it. Torques in Nm, angles in radians.</summary>
sealed class Wheel
{
    /// <summary>The top of the spring's way, from the body's centre of mass, and the wheel's upward axis, both along the body's axes.</summary>
    public Vector3 top, up = Vector3.UnitY;

    public float radius = 0.35f, travel = 0.25f, spring = 60000, damper = 6000;
    public float motor, brake, steer;
    public FrictionCurve forward = new(0.4f, 1), sideways = new(0.25f, 1);

    /// <summary>The collider whose body has the wheel, and the one on which it stands.</summary>
    public Placement? placement, ground;

    public bool isGrounded;
    public Vector3 point, normal;

    /// <summary>Metres that the spring is pressed together, and newtons that the ground bears.</summary>
    public float compression, load;

    public float forwardSlip, sidewaysSlip;

    /// <summary>Radians a second, and how far it has turned so far.</summary>
    public float spin, angle;
}
