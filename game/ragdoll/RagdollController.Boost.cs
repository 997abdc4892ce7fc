using Hurtle.Vehicles;

namespace Hurtle.Ragdolls;

/// <summary>What the upgrades, the level and the chosen hero make of a flight without a vehicle.</summary>
public sealed partial class RagdollController
{
    public void SetBoostParameters()
    {
        if (GameRules.Now.HeroGlides)
            SetGliding();
        else if (GameRules.Now.FliesByHimself)
            SetFlyingHero();
        else if (GameRules.Now.HeroIsLaunched)
            SetLaunch();
    }

    void SetGliding()
    {
        if (CarParameterManager.Instance?.currentParameters is not { } upgrades)
            return;
        flyingConstantForce.Y = upgrades.flyingBoost * performanceFlyBoostMultiplier * boostMultiplier;
        flyingConstantForce.Z = upgrades.speedAcceleratioForce;
        maxUpVelocity = upgrades.maxUpVelocity;
        if (GameManager.Instance is not { FORCE_HARD_MODE_IN_EDITOR: true })
            hardMode = ExtremeModeController.IsExtreme;
    }

    void SetFlyingHero()
    {
        if (CarParameterManager.Instance?.currentParameters is not { } upgrades || LevelSelectController.Instance is not { } levels)
            return;
        var level = levels.CurrentSelectedLevel.superHeroParameters;
        flyingConstantForce.Y = upgrades.flyingBoost * level.forceYMultiplier;
        flyingConstantForce.Z = upgrades.speedAcceleratioForce * level.forceZMultiplier;
        maxUpVelocity = upgrades.maxUpVelocity;
        if (maxUpVelocity <= 0)
            maxUpVelocity *= level.gravityMultiplier;
        if (Get<HeroParameterBoost>() is { } hero)
            TakeBoost(hero);
        hardMode = levels.TotalLoopCount >= level.enableHardModeFromGameLoop;
    }

    void TakeBoost(HeroParameterBoost hero)
    {
        flyingConstantForce *= new Vector3(1, hero.flyingForceYMul, hero.flyingForceZMul);
        if (maxUpVelocity <= 0 && hero.maxUpYvelocityMul != 0)
            maxUpVelocity /= hero.maxUpYvelocityMul;
    }

    void SetLaunch()
    {
        if (LevelUpgrades.Ins is not { } level)
            return;
        float upgrades = CarParameterManager.Instance?.AvgUpgradesLvl ?? 0;
        flyingConstantForce = level.GetFlyingVelocity(upgrades);
        if (GameRules.Now.FirstLaunchHasFullPower && LevelSelectController.CurrentLevelIndex == 0)
            PowerIndicator.power = 1;
        float power = GameRules.Now.IgnoresLaunchPower ? 1 : PowerIndicator.power;
        startingVelocity = Perk * power * level.GetStartingVelocity(upgrades);
    }

    /// <summary>A fifth of what the chosen vehicle promises.</summary>
    static float Perk => NewCarCounterManager.Instance?.SelectedCarSettings is { CanAddMoreBoost: true } car ? (car.addMoreBoostFactor - 1) * 0.2f + 1 : 1;
}
