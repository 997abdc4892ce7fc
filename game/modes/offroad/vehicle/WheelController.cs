using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>A wheel of an off-road vehicle. Its first child is the dust that it throws up, the second its model.</summary>
public sealed class WheelController : WheelBase
{
    const int Model = 1;

    /// <summary>m/s at which it counts as sliding fully, and the part of it from which on it skids.</summary>
    const float FullSlide = 3, Skids = 0.25f;

    /// <summary>The grip of a usual tyre, ahead and to the side.</summary>
    static readonly FrictionCurve ahead = new(0.4f, 1), aside = new(0.25f, 1);

    float forwardGrip = 1, sidewaysGrip = 1;
    SceneObject? trigger;

    /// <summary>Factors on its grip, 0 to 2.</summary>
    public float ForwardGrip { get => forwardGrip; set => ForwardFriction = new(ahead.PeakSlip, ahead.Peak * (forwardGrip = value)); }
    public float SidewaysGrip { get => sidewaysGrip; set => SidewaysFriction = new(aside.PeakSlip, aside.Peak * (sidewaysGrip = value)); }

    /// <summary>Degrees by which its axle is bent: it wobbles as it rolls.</summary>
    public float Bend { get; set; }

    /// <summary>How much it slides over its ground, 0 to 1.</summary>
    public float ForwardSlide { get; private set; }
    public float SidewaysSlide { get; private set; }

    public bool IsSkidding => ForwardSlide > Skids || SidewaysSlide > Skids;

    /// <summary>What it stands on; without a collider in the air.</summary>
    public WheelHit Ground { get; private set; }

    /// <summary>Turns and steers with it; null once it came off.</summary>
    public Transform? Visual => Object.Children.Count > Model ? Object.Children[Model].Transform : null;

    /// <summary>How the wheel stands without its rolling: turned only by the steering.</summary>
    public Quaternion NonTurningRotation => Transform.Rotation * Angles.ToTurn(0, SteerAngle, 0);

    /// <summary>An object with a trigger of the wheel's size, for those who want to know what it touches.</summary>
    public SceneObject TriggerObject
    {
        get
        {
            if (Alive(trigger))
                return trigger;
            trigger = new SceneObject("Trigger") { Tag = "Wheel", Layer = Object.Layer };
            trigger.SetParent(Object, keepWorld: false);
            var ball = trigger.Add<SphereCollider>();
            (ball.Radius, ball.IsTrigger) = (Radius, true);
            trigger.Transform.LocalPosition = new Vector3(0, Radius - Travel, 0);
            return trigger;
        }
    }

    /// <summary>Looks at what the last physics steps have made of it.</summary>
    internal void Measure(Vector3 speed)
    {
        bool stands = GetGroundHit(out var hit);
        Ground = hit;
        float rolls = Vector3.Dot(speed, Vector3.Transform(Vector3.UnitZ, NonTurningRotation));
        ForwardSlide = stands ? Math.Clamp(MathF.Abs(Spin * Radius - rolls) / FullSlide, 0, 1) : 0;
        SidewaysSlide = stands ? Math.Clamp(MathF.Abs(Vector3.Dot(speed, Vector3.Transform(Vector3.UnitX, NonTurningRotation))) / FullSlide, 0, 1) : 0;
        if (Visual is not { } model)
            return;
        GetWorldPose(out var place, out var turn);
        model.Place(place, turn * Angles.ToTurn(0, Bend, 0));
    }
}
