namespace Hurtle;

/// <summary>From levels to what the vehicle can do.</summary>
public sealed partial class CarParameterManager
{
    /// <summary>What the vehicle has now; read the fields when you need them.</summary>
    public CarParameters currentParameters = new();

    /// <summary>What upgrades make of the vehicle at level 0, at 100 and at 200. Levels between have values between.</summary>
    public CarParameters minParameters = new(), maxParameters = new(), max200Parameters = new();

    /// <summary>Levels to the full values, for each upgrade.</summary>
    public int engineUpgradeSteps = 100, tiresUpgradeSteps = 100, offlineEarningsUpgradeSteps = 100;

    /// <summary>Engine and tyres drive the vehicle together, by their mean.</summary>
    public bool useAvgParametersFrom0To100Curve;

    /// <summary>Upgrades between level 0 and 100 follow a curve: early ones can be felt more.</summary>
    public bool useFakeParametersFrom0To100Curve;
    public Curve fakeParametersFrom0To100Curve = Curve.Linear();

    /// <summary>Speed of time at the start, by level.</summary>
    public Curve timeScaleCurve = Curve.Constant(1);

    /// <summary>For heroes that fly, by level.</summary>
    public Curve parameterFlyingForceCurve = new(), parameterMaxUpVelocityCurve = new(), parameterSpeedAccelerationCurve = new(), parameterCoinsMultiplierCurve = new();

    /// <summary>The highest speed by the engine's level, in km/h.</summary>
    public Curve speedLimitCurve = Curve.Linear(0, 100, 20, 320);

    public float GetCurrentCoinMultiplier() => currentParameters.coinsMultiplier;
    public float GetSpeedLimitValue(int level) => speedLimitCurve.At(level);
    public float GetStartTimeScale() => GameManager.liveOps ? GameManager.LiveOpsTimeScale : currentParameters.startTimeScale;

    /// <summary>Works the values out anew. Those that a build's family doesn't drive stay as they were authored.</summary>
    public void UpdateCurrentCarParameters()
    {
        int engine = EngineLevel, tires = TiresLevel, earnings = offlineEarningUpgradeIndex;
        currentParameters.speedLimit = speedLimitCurve.At(engine);
        if (GameRules.Now.HeroGlides)
            SetFlyer(Bent(engine), Bent(tires), earnings);
        else if (GameRules.Now.HeroAlone)
        {
            float mean = MathF.Min((engine + tires) * 0.5f, HighestUsefulLevel);
            SetFlyer(mean, mean, earnings);
        }
        else if (GameManager.liveOps && GameManager.Instance?.Missions is { } missions)
        {
            SetVehicle(engine, tires, earnings);   // a mission says at once what it pays, and asks for the earnings
            missions.InitMissions(startFrom0: false);
            SetVehicle(missions.EngineLevel, missions.TiresLevel, earnings);
        }
        else
            SetVehicle(engine, tires, earnings);
    }

    static float HighestUsefulLevel => !GameRules.Now.CapsEarlyUpgrades ? float.MaxValue
        : LevelSelectController.Instance?.TotalLevelID switch { 1 => 4, 2 => 7, _ => float.MaxValue };

    int Bent(int level) => useFakeParametersFrom0To100Curve && level <= 100
        ? Rounding.ToInt(fakeParametersFrom0To100Curve.At(level * 0.01f) * 100) : level;

    void SetFlyer(float engine, float tires, int earnings)
    {
        var p = currentParameters;
        p.speedAcceleratioForce = parameterSpeedAccelerationCurve.At(engine);
        p.startTimeScale = timeScaleCurve.At(engine);
        p.flyingBoost = parameterFlyingForceCurve.At(tires);
        p.maxUpVelocity = parameterMaxUpVelocityCurve.At(tires);
        p.coinsMultiplier = parameterCoinsMultiplierCurve.At(earnings);
    }

    void SetVehicle(int engine, int tires, int earnings)
    {
        var p = currentParameters;
        var (low, high, k) = Between(engine, useAvgParametersFrom0To100Curve ? (engine + tires) * 0.5f : engine, engineUpgradeSteps);
        p.jumpBoost = Ease.Mix(low.jumpBoost, high.jumpBoost, k);
        p.torque = Ease.Mix(low.torque, high.torque, k);
        p.accelerationBoost = Ease.Mix(low.accelerationBoost, high.accelerationBoost, k);
        p.startTimeScale = timeScaleCurve.At(engine);

        // The mean is counted in engine steps here too.
        (low, high, k) = useAvgParametersFrom0To100Curve
            ? Between(tires, (engine + tires) * 0.5f, engineUpgradeSteps) : Between(tires, tires, tiresUpgradeSteps);
        p.frictionSlip = Ease.Mix(low.frictionSlip, high.frictionSlip, k);
        p.frictionValue = Ease.Mix(low.frictionValue, high.frictionValue, k);
        p.flyingBoost = Ease.Mix(low.flyingBoost, high.flyingBoost, k);
        p.flyingBoostTime = Ease.Mix(low.flyingBoostTime, high.flyingBoostTime, k);

        // Where there is always a next upgrade, the way to level 200 leads on beyond: none is sold for nothing.
        p.coinsMultiplier = earnings <= 100
            ? Ease.Mix(minParameters.coinsMultiplier, maxParameters.coinsMultiplier, earnings / (float)offlineEarningsUpgradeSteps)
            : maxParameters.coinsMultiplier + (max200Parameters.coinsMultiplier - maxParameters.coinsMultiplier) * (earnings - 100) / 100f;
    }

    /// <summary>The two records between which a level lies, and where.</summary>
    (CarParameters Low, CarParameters High, float K) Between(int level, float counted, int steps)
    {
        if (level > 100)
            return (maxParameters, max200Parameters, (level - 100) / 100f);
        float k = counted / steps;
        return (minParameters, maxParameters, useFakeParametersFrom0To100Curve ? fakeParametersFrom0To100Curve.At(k) : k);
    }
}
