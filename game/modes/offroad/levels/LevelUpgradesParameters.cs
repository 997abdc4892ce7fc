namespace Hurtle.Modes.OffRoad;

/// <summary>What the player's upgrades make of the vehicle on this level.</summary>
public sealed class LevelUpgradesParameters : Component
{
    public sealed class UpgradeParameters
    {
        /// <summary>What changes: "Fuel", "ForwardGrip", "SidewaysGrip", "MaxSpeed" or "MaxPower".</summary>
        public string nameParameter = "";

        /// <summary>The value without upgrades, and the one with so many levels of them on average.</summary>
        public float minValue, maxValue = 1, upgradeSteps = 10;

        /// <summary>The way from one to the other.</summary>
        public Curve parameterCurve = Curve.Linear();

        public float GetUpgradeValue(float upgradeLevel) => Ease.Mix(minValue, maxValue, parameterCurve.At(upgradeLevel / upgradeSteps));
    }

    public List<UpgradeParameters> upgrades = [];

    /// <summary>What comes on top once all levels have been played. Speed and power only ever rise by it.</summary>
    public List<UpgradeParameters> nextLoopOverriddenUpgrades = [];

    protected override void OnFirstFrame() => GameManager.Instance?.OnGameplayStart.Add(SetUpVehicle);
    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStart.Remove(SetUpVehicle);

    void SetUpVehicle()
    {
        if (NewCarCounterManager.Instance?.CarScript is not { } car || car.Object.InChildren<GameVehicleController>() is not { } vehicle)
            return;
        float level = CarParameterManager.Instance?.AvgUpgradesLvl ?? 0;
        foreach (var upgrade in upgrades)
            Apply(vehicle, upgrade.nameParameter, upgrade.GetUpgradeValue(level), checkMax: false);
        if (LevelSelectController.Instance is not { IsGameLoop: true })
            return;
        foreach (var upgrade in nextLoopOverriddenUpgrades)
            Apply(vehicle, upgrade.nameParameter, upgrade.GetUpgradeValue(level), checkMax: true);
    }

    static void Apply(GameVehicleController vehicle, string name, float value, bool checkMax)
    {
        switch (name)
        {
            case "Fuel": vehicle.SetFuelParameters(value); break;
            case "ForwardGrip": vehicle.SetWheelForwardGripParameters(value); break;
            case "SidewaysGrip": vehicle.SetWheelSidewaysGripParameters(value); break;
            case "MaxSpeed": vehicle.SetMaxSpeed(value, checkMax); break;
            case "MaxPower": vehicle.SetMaxPower(value, checkMax); break;
        }
    }
}
