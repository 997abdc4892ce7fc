using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>Who falls through the air turns like a cat, but so that we see his face: it is what a crash is for. On a body, or above the limbs of one who tumbles.</summary>
public sealed class TurnsToCamera : Component
{
    /// <summary>Radians a second, at most, and how much faster he may get in a second, as it looks also in slow motion. The spin round the line of sight stays his own.</summary>
    public float speed = 11, strength = 120;

    /// <summary>As long as his crash is shown he turns though something touches or pulls him, and his head comes up all the way: for two who ride together, and hold on to each other.</summary>
    public bool evenTouched;

    /// <summary>Radians a second that he turns round the line of sight at least, unless his crash is shown.</summary>
    public float cartwheel;

    /// <summary>How hard he flails with arms and legs, in radians a second for each second: limp, he would fly on in one pose.</summary>
    public float flails;

    /// <summary>His own, or that of the driver whose limbs these are.</summary>
    public Transform? head;

    /// <summary>Radians a second for each that his face is away from us.</summary>
    const float Eagerness = 5;

    /// <summary>Radians a second that a body in one piece may have: in slow motion he turns as fast for us.</summary>
    const float MostSpin = 30;

    /// <summary>Radians by which he may lean to either side as his crash is shown: he tumbles, but one reads his face.</summary>
    const float Lean = 0.45f;

    /// <summary>Slower than that he turns no faster: it would still be left as time goes on.</summary>
    const float Slowest = 0.25f;

    /// <summary>Radians from which on we are behind him.</summary>
    const float Behind = 2;

    /// <summary>The share of gravity by which his speed may change otherwise: more, and he touches something.</summary>
    const float Touched = 0.5f;

    /// <summary>Seconds that he has to be in the air: turned while he hops over the ground, he would roll on and on.</summary>
    const float Hops = 0.12f;

    /// <summary>Radians a second of his flailing, and by which each limb is behind the last.</summary>
    const float Beat = 10, Behindhand = 2.4f;

    readonly List<Body> bodies = [], flailing = [];
    RagdollController? driver;
    Vector3 lastVelocity;
    float free;

    protected override void OnCreated()
    {
        driver = Object.InParents<RagdollController>();
        if (Get<Body>() is { } whole)
        {
            whole.MaxAngularSpeed = MostSpin;
            bodies.Add(whole);
        }
        else
        {
            Object.AllInChildren(bodies, inactiveToo: true);
            flailing.AddRange(bodies.FindAll(static limb => limb.Get<InjuryScript>() is { boneType: >= BoneTypes.LeftUpperArm }));
        }
        head ??= bodies.Count == 1 ? Transform : Faces.HeadOf(Transform);
    }

    protected override void OnStep()
    {
        if (bodies[0].IsKinematic || GameManager.win || !GameManager.inGameplay || bodies.Count == 1 && driver is not { IsReeling: true } || Camera.Shown is not { } camera)
            return;
        var (middle, velocity, spin) = Motion();
        bool falls = (velocity - lastVelocity - PhysicsWorld.Gravity * Clock.Delta).Length() < Touched * PhysicsWorld.Gravity.Length() * Clock.Delta;
        lastVelocity = velocity;
        float pace = 1 / Math.Clamp(Clock.Scale, Slowest, 1);
        free = falls ? free + pace * Clock.Delta : 0;
        bool isCrash = CameraMove.Instance is { Moment: CrashCut { Lingers: false } }, showsHim = evenTouched && isCrash;
        if (free < Hops && !showsHim)
            return;
        var face = Vector3.Transform(Vector3.UnitZ, head!.Rotation);
        var eye = Vectors.Unit((CameraMove.Instance?.crash.NextEye ?? camera.Transform.Position) - head.Position);
        var wanted = Wanted(face, eye) * pace + eye * (isCrash ? Rising(eye, showsHim ? 0 : Lean) * pace : Wheeling(Vector3.Dot(spin, eye)));
        var change = Vectors.Towards(default, wanted - spin, strength * pace * pace * Clock.Delta);
        foreach (var body in bodies)
        {
            body.Velocity += Vector3.Cross(change, body.WorldCentreOfMass - middle);
            body.AngularVelocity += change;
        }
        var across = flails * Clock.Delta * Vector3.Transform(Vector3.UnitX, bodies[0].Transform.Rotation);
        for (int i = 0; i < flailing.Count; i++)
            flailing[i].AngularVelocity += MathF.Cos(Beat * Clock.Now + Behindhand * i) * across;
    }

    float Wheeling(float speed) => MathF.CopySign(MathF.Max(MathF.Abs(speed), cartwheel), speed);

    /// <summary>The shortest way round, which from behind leads about his own height: over his head he would look down or up on the way.</summary>
    Vector3 Wanted(Vector3 face, Vector3 eye)
    {
        float away = MathF.Acos(Math.Clamp(Vector3.Dot(face, eye), -1, 1));
        var axis = Vectors.Unit(Vector3.Cross(face, eye));
        if (away > Behind)
        {
            var crown = Vector3.Transform(Vector3.UnitY, head!.Rotation);
            axis = Vector3.Dot(axis, crown) < 0 ? -crown : crown;
        }
        return axis * MathF.Min(away * Eagerness, speed);
    }

    /// <summary>Radians a second round the line of sight, until his head is up but for so much.</summary>
    float Rising(Vector3 eye, float left)
    {
        var crown = Vector3.Transform(Vector3.UnitY, head!.Rotation);
        float lean = MathF.Atan2(Vector3.Dot(Vector3.Cross(crown, Vector3.UnitY), eye), Vector3.Dot(crown, Vector3.UnitY) - Vector3.Dot(crown, eye) * eye.Y);
        lean -= Math.Clamp(lean, -left, left);
        return Math.Clamp(lean * Eagerness, -speed, speed);
    }

    (Vector3 Middle, Vector3 Velocity, Vector3 Spin) Motion()
    {
        Vector3 middle = default, velocity = default;
        float mass = 0;
        foreach (var body in bodies)
        {
            mass += body.Mass;
            middle += body.Mass * body.WorldCentreOfMass;
            velocity += body.Mass * body.Velocity;
        }
        return (middle / mass, velocity / mass, bodies[0].AngularVelocity);
    }
}
