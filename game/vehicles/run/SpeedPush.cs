namespace Hurtle.Vehicles;

/// <summary>
/// Speed that comes by itself: on the way down more and more along the vehicle's nose, and at the lip a kick ahead and upward that is over
/// within half a second.
/// </summary>
sealed class SpeedPush(RearWheelDrive car)
{
    /// <summary>m/s for the first frame of the kick, at most, and by how much it falls in a second.</summary>
    const float StrongestKick = 1.1f, Fade = 2;

    /// <summary>What the suspension comes to at full speed, at 1 a second.</summary>
    const float StiffDamping = 3, StiffFrequency = 5;

    /// <summary>m/s² on the ground, m/s a frame in the air.</summary>
    float boostVelocity = 1, targetAccelerationBoost;

    /// <summary>How much of the kick goes upward; half of it goes ahead.</summary>
    float boostVelocityScaleFactor = 1;

    public void Charge(CarParameterManager.CarParameters parameters)
    {
        boostVelocity = 0;
        targetAccelerationBoost = GameRules.Now.HeroGlides ? parameters.speedAcceleratioForce
            : parameters.accelerationBoost * (GameRules.Now.AcceleratesAlike ? 1 : car.performanceAccelerationMultiplier);
    }

    public void Kick()
    {
        boostVelocity = Math.Clamp(CarParameterManager.Instance?.currentParameters.jumpBoost ?? 0, 0, StrongestKick);
        boostVelocityScaleFactor = LevelSelectController.Instance?.GetUpBoostScaleFactor ?? 1;
    }

    public void Add()
    {
        if (Clock.Delta == 0 || !car.allowBoost || car.Hero is { physicRagdollEnabled: true })
            return;
        bool hasHero = car.Hero is not null;
        if (!car.wheelSet.allWheelsInAir || !car.flying || !hasHero && GameRules.Now.AcceleratesInAir)
            Accelerate(hasHero);
        else
            Lift(hasHero);
    }

    void Accelerate(bool hasHero)
    {
        if (hasHero || !GameRules.Now.OffRoad)
        {
            boostVelocity = Ease.Towards(boostVelocity, targetAccelerationBoost, Clock.Delta);
            car.rigid!.Velocity += car.trans.Forward * (boostVelocity * Clock.Delta);
        }
        if (car.easySuspension.OrNull() is not { } springs || hasHero && GameRules.Now.StartsInAir)
            return;
        springs.dampingRatio = Ease.Towards(springs.dampingRatio, StiffDamping, Clock.Delta);
        springs.naturalFrequency = Ease.Towards(springs.naturalFrequency, StiffFrequency, Clock.Delta);
    }

    void Lift(bool hasHero)
    {
        var (ahead, up) = hasHero ? (car.trans.Forward, car.trans.Up) : (Vector3.UnitZ, Vector3.UnitY);
        if (hasHero || !GameRules.Now.HasNoPushWithoutRider)
            car.rigid!.Velocity += Vectors.Unit(ahead * 0.5f + up * boostVelocityScaleFactor) * boostVelocity;
        boostVelocity -= Fade * Clock.Delta;
        if (boostVelocity >= 0)
            return;
        car.allowBoost = false;
        car.brakeLights.PutOutColour();
    }
}
