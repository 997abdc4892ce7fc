using Hurtle.Vehicles;

namespace Hurtle.Ragdolls;

/// <summary>What lifts a hero who has no vehicle.</summary>
public sealed partial class RagdollController
{
    /// <summary>Factor on the lift of those who glide.</summary>
    public float boostMultiplier = 1;

    /// <summary>The chosen vehicle's factor on his boost.</summary>
    [NotStored] public float performanceFlyBoostMultiplier = 1;

    public void SetBoostParameters() => power.Take();
}

/// <summary>What the upgrades, the level and the chosen hero make of a flight without a vehicle.</summary>
sealed class HeroPower(RagdollController hero)
{
    /// <summary>m/s upwards from which on he has no lift.</summary>
    public float FastestRise { get; private set; }

    /// <summary>m/s with which he is thrown, or jumps off.</summary>
    public Vector3 LaunchSpeed { get; private set; }

    /// <summary>Takes over the present upgrades: the forces of his flight change with them.</summary>
    public void Take()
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
        hero.flyingConstantForce.Y = upgrades.flyingBoost * hero.performanceFlyBoostMultiplier * hero.boostMultiplier;
        hero.flyingConstantForce.Z = upgrades.speedAcceleratioForce;
        FastestRise = upgrades.maxUpVelocity;
        if (GameManager.Instance is not { FORCE_HARD_MODE_IN_EDITOR: true })
            hero.hardMode = ExtremeModeController.IsExtreme;
    }

    void SetFlyingHero()
    {
        if (CarParameterManager.Instance?.currentParameters is not { } upgrades || LevelSelectController.Instance is not { } levels)
            return;
        var level = levels.CurrentSelectedLevel.superHeroParameters;
        hero.flyingConstantForce.Y = upgrades.flyingBoost * level.forceYMultiplier;
        hero.flyingConstantForce.Z = upgrades.speedAcceleratioForce * level.forceZMultiplier;
        FastestRise = upgrades.maxUpVelocity;
        if (FastestRise <= 0)
            FastestRise *= level.gravityMultiplier;
        if (hero.Get<HeroParameterBoost>() is { } boost)
            TakeBoost(boost);
        hero.hardMode = levels.TotalLoopCount >= level.enableHardModeFromGameLoop;
    }

    void TakeBoost(HeroParameterBoost boost)
    {
        hero.flyingConstantForce *= new Vector3(1, boost.flyingForceYMul, boost.flyingForceZMul);
        if (FastestRise <= 0 && boost.maxUpYvelocityMul != 0)
            FastestRise /= boost.maxUpYvelocityMul;
    }

    void SetLaunch()
    {
        if (LevelUpgrades.Ins is not { } level)
            return;
        float upgrades = CarParameterManager.Instance?.AvgUpgradesLvl ?? 0;
        hero.flyingConstantForce = level.GetFlyingVelocity(upgrades);
        if (GameRules.Now.FirstLaunchHasFullPower && LevelSelectController.CurrentLevelIndex == 0)
            PowerIndicator.power = 1;
        float power = GameRules.Now.IgnoresLaunchPower ? 1 : PowerIndicator.power;
        LaunchSpeed = Perk * power * level.GetStartingVelocity(upgrades);
    }

    /// <summary>A fifth of what the chosen vehicle promises.</summary>
    static float Perk => NewCarCounterManager.Instance?.SelectedCarSettings is { CanAddMoreBoost: true } car ? (car.addMoreBoostFactor - 1) * 0.2f + 1 : 1;
}
