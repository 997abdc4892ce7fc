using Hurtle.Screens;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A car of a scene that never drives itself: it rolls, steers and brakes, and the speedometer shows how fast it is.</summary>
public sealed class SceneCar : Component
{
    static readonly Colour stopMatColorOn = new(1, 0, 0);

    /// <summary>How far the wheels turn, in degrees; ten times as much is the torque of the brakes.</summary>
    public float maxAngle = 30;

    /// <summary>How far the front wheels are turned, in degrees.</summary>
    public float currentAngle;

    /// <summary>The rear wheels are held.</summary>
    public bool forceBraking;

    /// <summary>What is seen of each wheel.</summary>
    public SceneObject? wheelShape;

    /// <summary>The stop lamp.</summary>
    public MeshRenderer? stopMatRend;

    List<WheelBase> wheels = [];
    Body? rigid;
    Colour stopMatColorOff;
    bool brakin;

    /// <summary>m/s along its own way.</summary>
    public float currentForwardSpeed { get; private set; }

    protected override void OnFirstFrame()
    {
        rigid = Get<Body>();
        wheels = Object.AllInChildren<WheelBase>();
        if (Alive(wheelShape))
            foreach (var wheel in wheels)
                wheelShape.Clone(wheel.Object).Transform.LocalScale = Vector3.One;
        if (Alive(stopMatRend))
            stopMatColorOff = stopMatRend.paint;
    }

    protected override void OnFrame()
    {
        if (!Alive(rigid))
            return;
        currentForwardSpeed = Vector3.Dot(rigid.Velocity, Transform.Forward);
        if (Speedometer.IsInstanceNotNull)
            Speedometer.Instance!.SetSpeed(currentForwardSpeed * 3.6f);
        if (forceBraking && brakin != currentForwardSpeed > 0)
            ShowBraking(!brakin);
        foreach (var wheel in wheels)
        {
            Hold(wheel);
            if (!Alive(wheelShape) || wheel.Object.Children.Count == 0)
                continue;
            wheel.GetWorldPose(out var place, out var turn);
            wheel.Object.Children[0].Transform.Place(place, turn);
        }
    }

    void Hold(WheelBase wheel)
    {
        float z = wheel.Transform.LocalPosition.Z, brake = 10 * maxAngle;
        if (z > 0)
            wheel.SteerAngle = currentAngle;
        else if (z < 0)
            wheel.MotorTorque = 0;
        if (!forceBraking)
            wheel.BrakeTorque = brakin ? brake : 0;
        else if (z < 0)
            wheel.BrakeTorque = brake;
    }

    void ShowBraking(bool state)
    {
        brakin = state;
        if (Alive(stopMatRend))
            stopMatRend.paint = state ? stopMatColorOn : stopMatColorOff;
    }

    public void SetParameters(CarParameterManager.CarParameters parameters)
    {
        foreach (var wheel in wheels)
            wheel.ForwardFriction = new(parameters.frictionSlip, parameters.frictionValue);
    }
}
