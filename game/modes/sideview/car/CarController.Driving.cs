using Hurtle.Audio;
using Tumble.Input;
using Tumble.Physics;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Down the slope: the motor, and what keeps the car on the ramp.</summary>
public sealed partial class CarController
{
    /// <summary>Newtons for each metre that the car is too far from the ramp.</summary>
    const float RampPull = 5000;
    const float RampSight = 10;

    /// <summary>How long a wheel that rolls backwards is driven towards this before the motor goes for its full speed: degrees a second.</summary>
    const float GentleSpeed = 100;

    /// <summary>Degrees a second that the wheels strive for, and newton metres; from the upgrades.</summary>
    float speedF, torqueF;

    float currentMotorSpeed, enginePitch, fastest;

    public void SetVehicleParameters(int upgradeLevel) => SetVehicleParameters(upgradeLevel, upgradeLevel);

    public void SetVehicleParameters(int engineLevel, int boostLevel)
    {
        if (Car2DParameters.Instance is not { } upgrades)
            return;
        boostFactor = upgrades.GetBoostPower(boostLevel, useEngine: false) * boostLevel;
        boostTime = upgrades.GetBoostTime(Math.Clamp(boostLevel, 0, 100), useEngine: false);
        int engine = Math.Clamp(engineLevel, 0, 100);
        speedF = upgrades.GetSpeed(engine, useEngine: true);
        torqueF = upgrades.GetTorque(engine, useEngine: true);
        SetWheelGrip(upgrades.GetFriction(engine, useEngine: true));
        (angularVelocitySpeed, angularVelocityLimit) = (upgrades.GetVehicleAngularSpeed(), upgrades.GetVehicleAngularLimit());
        IsOnGround = true;
        enginePitch = enginePitchMinMax.X;
    }

    void SetWheelGrip(float friction)
    {
        var grip = new Grip { Friction = friction };
        foreach (var wheel in Chassis.Wheels)
            foreach (var tyre in wheel.Object.AllInChildren<Collider2D>())
                tyre.Grip = grip;
    }

    void Drive()
    {
        if (!Controls.PointerHeld)
        {
            frontwheel?.HasMotor = false;
            backwheel?.HasMotor = false;
            return;
        }
        var driven = powerOnRearWheels ? frontwheel : backwheel;
        float target = -speedF, rate = Clock.Delta * motorSpeedLerpSpeed;
        if (currentMotorSpeed > 0)
        {
            currentMotorSpeed = driven.OrNull()?.Speed ?? 0;
            (target, rate) = (-GentleSpeed, rate * 2);
        }
        currentMotorSpeed = Ease.Mix(currentMotorSpeed, target, Math.Clamp(rate, 0, 1));
        if (powerOnRearWheels)
            SetMotor(frontwheel);
        if (powerOnFrontWheels)
            SetMotor(backwheel);
    }

    void SetMotor(WheelJoint2D? spring)
    {
        if (Alive(spring))
            (spring.MotorSpeed, spring.MaxMotorTorque, spring.HasMotor) = (currentMotorSpeed, torqueF, true);
    }

    /// <summary>Until the boost is over it never loses speed ahead.</summary>
    void KeepForwardSpeed()
    {
        var velocity = carRigid.Velocity;
        if (velocity.X < fastest)
            carRigid.Velocity = velocity with { X = fastest };
        else
            fastest = velocity.X;
    }

    void PullToRamp()
    {
        var up = carRigid.Transform.Up.Flat();
        if (PhysicsWorld2D.Raycast(carRigid.Transform.Position.Flat(), -up, out var ramp, RampSight, SideLayers.Ground) && ramp.Distance > expectedRampDistance)
            carRigid.AddForce(up * ((ramp.Distance - expectedRampDistance) * -RampPull));
    }

    void SoundOnSlope()
    {
        SfxManager.Instance?.SetSoundPitch(EngineClip, enginePitch);
        float speed = carRigid.Velocity.Length();
        enginePitch = Math.Clamp(speed * (Controls.PointerHeld ? 0.036f : 0.0288f), enginePitchMinMax.X, enginePitchMinMax.Y);
    }
}
