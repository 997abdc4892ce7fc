namespace Hurtle.Modes.Sideview;

/// <summary>
/// The upgrades of games that are seen from the side: engine, boost and earnings. Keeps their levels, turns them into what the car can do,
/// prices the next ones, and leads the three cards of the play menu.
/// </summary>
public sealed partial class Car2DParameters : SceneSingleton<Car2DParameters>
{
    /// <summary>The highest level of an upgrade.</summary>
    public const int MaxUpgradesLevels = 199;

    /// <summary>Coins by the number of purchases.</summary>
    public Curve priceCurve = Curve.Through((0, 50), (10, 400), (50, 5000), (199, 60000));

    /// <summary>By level: the push of the boost in each physics step, for each level of it, and its seconds.</summary>
    public Curve parameterBoostPowerCurve = new(), parameterBoostTimeCurve = new();

    /// <summary>By level: degrees a second of the wheels, newton metres, and how they grip.</summary>
    public Curve parameterSpeedCurve = new(), parameterTorqueCurve = new(), parameterFrictionCurve = new();

    /// <summary>By level: the factor on a run's coins, and the speed of time at its start.</summary>
    public Curve coinBonusCurve = Curve.Constant(1), timeScaleCurve = Curve.Constant(1);

    /// <summary>Degrees a second that a car can turn in the air, and by which it turns faster in each frame.</summary>
    public float vehicleAngularLimit = 12, vehicleAngularSpeed = 2;

    protected override void SetUp()
    {
        videos = new UpgradeVideos(this);
        ConnectButtons();
    }

    protected override void OnFirstFrame() => UpdateBoard();
    protected override void OnDestroyed() => DisconnectButtons();

    /// <summary>The level that an argument below 0 stands for: that of the car on the present game level.</summary>
    int LevelOr(int level, bool useEngine)
    {
        if (level >= 0)
            return level;
        var levels = LevelSelectController.Instance;
        return useEngine ? engineUpgradeIndexPerLevel + (levels?.PredefinedEngineLevel ?? 0) : boostUpgradeIndexPerLevel + (levels?.PredefinedBoostLevel ?? 0);
    }

    /// <summary>The game level's own factor.</summary>
    static float LevelFactor(int level) => LevelSelectController.Instance?.UpgradeMultiplierPerLevel(level) ?? 1;

    /// <summary>Lets upgrades count for more or less from afar.</summary>
    static float GetUpgradeMultiplier => RemoteValue.GetParameter($"_GAME_UPGRADE_MULTIPLIER_LEVEL_{LevelSelectController.CurrentLevelIndex}", 100) / 100f;

    float Drive(Curve curve, int level, bool useEngine)
    {
        level = LevelOr(level, useEngine);
        return curve.At(GetUpgradeMultiplier * level) * LevelFactor(level);
    }

    float Boost(Curve curve, int level, bool useEngine)
    {
        level = LevelOr(level, useEngine);
        return curve.At(level) * LevelFactor(level);
    }

    // A level below 0 stands for the present one of the engine, or else of the boost.

    public float GetSpeed(int level, bool useEngine) => Drive(parameterSpeedCurve, level, useEngine);
    public float GetTorque(int level, bool useEngine) => Drive(parameterTorqueCurve, level, useEngine);
    public float GetFriction(int level, bool useEngine) => Drive(parameterFrictionCurve, level, useEngine);
    public float GetStartTimeScale(int level) => Drive(timeScaleCurve, level, useEngine: true);
    public float GetBoostPower(int level, bool useEngine) => Boost(parameterBoostPowerCurve, level, useEngine);
    public float GetBoostTime(int level, bool useEngine) => Boost(parameterBoostTimeCurve, level, useEngine);
    public float GetCurrentCoinMultiplier(int level = -1) => coinBonusCurve.At(level < 0 ? offlineEarningUpgradeIndex : level);
    public float GetVehicleAngularSpeed() => vehicleAngularSpeed;
    public float GetVehicleAngularLimit() => vehicleAngularLimit;
}
