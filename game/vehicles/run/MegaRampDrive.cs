using Hurtle.Levels;
using Tumble.Physics;
using static Tumble.Objects.EngineObject;

namespace Hurtle.Vehicles;

/// <summary>
/// How the car of the longest ramps drives: by its motor to the lip, by its boost from there on, and where it can't reach the goal any more it
/// is held.
/// </summary>
sealed class MegaRampDrive(RearWheelDrive car)
{
    /// <summary>Seconds without boost, and on the ground, after which a car that is so many metres from the goal and no faster than this is held.</summary>
    const float Patience = 2, FarFromGoal = 40, Slow = 15;

    /// <summary>Newton metres of all brakes together, and the share of it that is added in a second.</summary>
    const float Hold = 200, HoldRate = 0.2f;

    float groundedTime, distanceToTarget = float.PositiveInfinity;
    Transform? target;
    bool hasLooked;

    public bool isBraking;

    public void Measure()
    {
        groundedTime = car.afterJump && car.IsGrounded() ? groundedTime + Clock.Delta : 0;
        if (!hasLooked)
        {
            hasLooked = true;
            target = Find.First<SceneTarget>()?.Transform;
        }
        if (Alive(target))
            distanceToTarget = Vector3.Distance(car.trans.Position, target.Position);
    }

    public void ApplyWheelForce(WheelCollider[] wheels, int i, float torque)
    {
        var wheel = wheels[i];
        float share = 4f / wheels.Length;
        if (!car.afterJump)
        {
            wheel.MotorTorque = torque * (GameRules.Now.SharesTorque ? share : 1);
            wheel.BrakeTorque = 0;
            return;
        }
        if (car.boost.IsOn)
        {
            wheel.MotorTorque = car.maxTorque * 0.25f * (GameRules.Now.OffRoad ? share : 1);
            wheel.BrakeTorque = 0;
            return;
        }
        wheel.MotorTorque = 0;
        isBraking = GameRules.Now.OffRoad && Clock.Real - car.boost.boostUseLastTime >= Patience && groundedTime >= Patience
            && distanceToTarget >= FarFromGoal && car.gauge.currentRigidbodySpeedMagnitudeMS <= Slow;
        float hold = Hold / wheels.Length;
        wheel.BrakeTorque = isBraking ? Ease.Towards(wheel.BrakeTorque, hold, hold * HoldRate * Clock.Delta) : 0;
    }
}
