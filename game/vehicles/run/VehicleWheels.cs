using Tumble.Drawing;
using Tumble.Physics;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Vehicles;

/// <summary>The wheels: what drives and brakes them, where their models are, and what they stand on.</summary>
sealed class VehicleWheels
{
    /// <summary>Children of a wheel's collider.</summary>
    const int Dust = 0, Model = 1;

    readonly RearWheelDrive car;
    readonly Transform[] wheelCollidersTrans;

    public readonly WheelCollider[] wheels;

    /// <summary>The ground below each; without a collider in the air.</summary>
    public readonly WheelHit[] wheelHits;

    /// <summary>The models, and the dust that they throw up. Without <see cref="useWheelTrans"/> there are none.</summary>
    public readonly Transform[] wheelsTrans;
    public readonly ParticleSystem?[] wheelParticles;

    /// <summary>Each wheel has its dust and its model. Vehicles without visible wheels leave no marks, and boost on the ground.</summary>
    public readonly bool useWheelTrans;

    public bool allWheelsInAir;

    public VehicleWheels(RearWheelDrive car)
    {
        this.car = car;
        wheels = [.. car.Object.AllInChildren<WheelCollider>().Where(w => w.Object.InParents<Body>() == car.rigid)];   // not those of a trailer
        wheelCollidersTrans = Array.ConvertAll(wheels, static w => w.Transform);
        wheelHits = new WheelHit[wheels.Length];
        useWheelTrans = Array.TrueForAll(wheelCollidersTrans, static t => t.Object.Children.Count > Model);
        wheelsTrans = useWheelTrans ? Array.ConvertAll(wheelCollidersTrans, static t => t.Object.Children[Model].Transform) : [];
        wheelParticles = useWheelTrans ? Array.ConvertAll(wheelCollidersTrans, static t => t.Object.Children[Dust].Get<ParticleSystem>()) : [];
        foreach (var wheel in wheels)
            foreach (var dust in wheel.Object.AllInChildren<ParticleSystem>())
                dust.IsEmitting = false;
    }

    float BrakeTorque => 10 * car.maxAngle;

    public void SetGrip(float slip, float value)
    {
        foreach (var wheel in wheels)
            wheel.ForwardFriction = new FrictionCurve(slip, value);
    }

    public void Drive(float torque, MegaRampDrive? megaRamp)
    {
        if (megaRamp is not null)
            megaRamp.isBraking = false;
        allWheelsInAir = true;
        for (int i = 0; i < wheels.Length; i++)
        {
            var wheel = wheels[i];
            if (!Alive(wheel) || !wheel.Enabled)
            {
                wheelHits[i] = default;
                continue;
            }
            if (megaRamp is null)
                Drive(wheel, wheelCollidersTrans[i].LocalPosition.Z, torque);
            else
                megaRamp.ApplyWheelForce(wheels, i, torque);
            if (wheel.GetGroundHit(out wheelHits[i]))
                allWheelsInAir = false;
            if (!useWheelTrans)
                continue;
            wheel.GetWorldPose(out var position, out var turn);
            wheelsTrans[i].Place(position, turn);
        }
    }

    void Drive(WheelCollider wheel, float ahead, float torque)
    {
        if (ahead > 0)
            wheel.SteerAngle = 0;
        if (car.climbingGame || ahead < 0)
            wheel.MotorTorque = torque;
        if (!car.forceBraking)
            wheel.BrakeTorque = car.brakeLights.brakin ? BrakeTorque : 0;
        else if (ahead < 0)
            wheel.BrakeTorque = BrakeTorque;
    }

    public bool IsGrounded()
    {
        foreach (var wheel in wheels)
            if (Alive(wheel) && wheel.IsGrounded)
                return true;
        return false;
    }

    /// <summary>The vehicle leaves them behind.</summary>
    public void DisableAllWheels()
    {
        foreach (var wheel in wheels)
        {
            if (!Alive(wheel))
                continue;
            wheel.Object.SetActive(false);
            wheel.Object.SetParent(null);
        }
    }
}
