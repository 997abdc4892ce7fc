using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A contraption whose wheels are bodies: they are spun while the player holds the screen. It rests while a key of the scene is held.</summary>
public sealed class TorqueOnInput : Component
{
    /// <summary>m/s below which nothing bounces while there is such a thing.</summary>
    const float Bounces = 5;

    public bool canUse;

    /// <summary>m/s² ahead while the screen is held.</summary>
    public float forwardForce = 1;

    public Body[] wheels = [];

    /// <summary>What spins them, along their own axes; as acceleration, or in another way (<see cref="ForceMode"/>).</summary>
    public Vector3 addTorque = new(125, 0, 0);
    public bool useCustomForce;
    public ForceMode customForce;

    /// <summary>Radians a second that they may turn.</summary>
    public float wheelMaxAngularVelocity = 14;

    /// <summary>Wheels that are put back on their axles when they have slipped so many metres off.</summary>
    public Body[] wheelsZeroXZ = [];
    public float wheelsZeroTreshold = 0.15f;

    Body? bodyRigid;
    float appliedSpeed = float.NaN;

    protected override void OnCreated()
    {
        PhysicsWorld.BounceThreshold = Bounces;
        bodyRigid = Object.InChildren<Body>();
        SetWheelsMaxAngularVelocity(wheelMaxAngularVelocity);
    }

    public void SetWheelsMaxAngularVelocity(float maxAngularVelocity)
    {
        if (MathF.Abs(maxAngularVelocity - appliedSpeed) <= 0.005f)
            return;
        appliedSpeed = maxAngularVelocity;
        foreach (var wheel in wheels)
            wheel.MaxAngularSpeed = maxAngularVelocity;
    }

    protected override void OnFrame()
    {
        if (!canUse || KeyboardHandler.IsKeyDown)
            return;
        foreach (var wheel in wheelsZeroXZ)
            PutBack(wheel.Transform);
        if (!Controls.PointerHeld)
            return;
        if (Alive(bodyRigid) && forwardForce > 0.01f)
            bodyRigid.AddLocalForce(new(0, 0, forwardForce), ForceMode.Acceleration);
        foreach (var wheel in wheels)
            wheel.AddLocalTorque(addTorque, useCustomForce ? customForce : ForceMode.Acceleration);
    }

    void PutBack(Transform wheel)
    {
        var place = wheel.LocalPosition;
        var onAxle = new Vector3(Settle(place.X), place.Y, Settle(place.Z));
        if (onAxle != place)
            wheel.LocalPosition = onAxle;
    }

    float Settle(float off) => MathF.Abs(off) > wheelsZeroTreshold ? 0 : off;
}
