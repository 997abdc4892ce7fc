using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>On some levels a boost in the air also raises the nose, more and more as long as the screen is held.</summary>
sealed class PitchHold(RearWheelDrive car)
{
    bool useInputAngularVelocity, isUsedInputAngularVelocity;

    /// <summary>Radians a second: added in each frame, and the fastest; and the pitch in degrees, 0 to 360, that is high enough.</summary>
    float inputAngularVelocitySpeed = 1, inputAngularVelocityLimit = 10, inputMaxRot = -1;

    /// <summary>Takes what the level says.</summary>
    public void Begin()
    {
        if (LevelSelectController.Instance is not { } level)
            return;
        useInputAngularVelocity = level.UseInputAngularVelocity;
        inputAngularVelocitySpeed = level.InputAngularVelocitySpeed;
        inputAngularVelocityLimit = level.InputAngularVelocityLimit;
        inputMaxRot = level.InputMaxRot;
    }

    /// <summary>The level leaves the nose to the player.</summary>
    public bool IsUsed => useInputAngularVelocity;

    public void Hold()
    {
        if (!useInputAngularVelocity || RearWheelDrive.firstHitDone || !car.wheelSet.allWheelsInAir)
            return;
        if (!car.boost.IsOn || Controls.PointerReleased)
            LetSink(car.boost.IsOn ? 0.2f : 1);
        if (!car.boost.IsOn || !Controls.PointerHeld)
            return;
        var spin = car.rigid!.AngularVelocity;
        if (spin.X > -inputAngularVelocityLimit)
        {
            isUsedInputAngularVelocity = true;
            spin.X -= inputAngularVelocitySpeed;
        }
        float pitch = car.trans.Euler.X;
        if (pitch > 180 && pitch < inputMaxRot)
            spin.X = 0;
        car.rigid.AngularVelocity = spin;
    }

    /// <summary>Let go, the nose sinks a little.</summary>
    void LetSink(float fastest)
    {
        if (!isUsedInputAngularVelocity)
            return;
        isUsedInputAngularVelocity = false;
        car.rigid!.AngularVelocity = car.rigid.AngularVelocity with { X = Math.Clamp(inputAngularVelocitySpeed * 4, 0, fastest) };
    }
}
