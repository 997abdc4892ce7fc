using Hurtle.Levels;
using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>What holding the screen, and letting it go, do to motor and brakes. It also passes presses on to boost and drag.</summary>
sealed class Throttle(RearWheelDrive car)
{
    /// <summary>Newton metres that a climbing car loses a second: down to half of its torque, and all the time.</summary>
    const float TiresFast = 500, TiresSlowly = 150;

    /// <summary>Newton metres for each driven wheel.</summary>
    public float torque;

    /// <summary>How far the engine has come to full smoke, 0 to 1.</summary>
    public float exhoustParticlesFactor;

    public void Read()
    {
        if (car.afterJump && car.forceInput && Controls.PointerReleased && GameManager.Instance is { AttemptsPerLevel: > 1 })
            car.forceInput = false;   // who has seen it once may play himself
        if (!car.climbingGame)
            torque = 0;
        float forward = car.gauge.currentRigidbodyForwardSpeedMagnitudeMS;
        if (!car.useInputConstantForce && (car.forceBraking || FinishTarget.IsDone))
            Stop(forward);
        else if (car.IsHeld)
            Go(forward);
        else
            LetRoll(forward);
    }

    void Stop(float forward)
    {
        exhoustParticlesFactor = 0;
        car.brakeLights.Light(forward > 0);
        torque = 0;
        car.boost.HearWhileStopping();
    }

    void Go(float forward)
    {
        car.boost.HearWhileHeld();
        car.drag.Hear();
        exhoustParticlesFactor = Ease.Mix(exhoustParticlesFactor, 1, Clock.Delta * 0.33f);
        if (forward > 0)
            car.brakeLights.Light(false);
        else if (forward < 0 && !car.flying && car.allowBoost)
            car.brakeLights.Light(true);
        if (!car.climbingGame || Controls.PointerPressed)
        {
            torque = car.maxTorque;
            return;
        }
        if (torque > car.maxTorque / 2)
            torque -= TiresFast * Clock.Delta;
        if (torque > 0)
            torque -= TiresSlowly * Clock.Delta;
    }

    void LetRoll(float forward)
    {
        torque = 0;
        car.boost.HearRelease();
        exhoustParticlesFactor = 0;
        if (car.climbingGame)
            return;
        if (forward <= 0)
            car.brakeLights.Light(false);
        else if (!car.flying)
            car.brakeLights.Light(true);
    }
}
