using Hurtle.Cameras;

namespace Hurtle;

/// <summary>What a level makes of the player's upgrades: the launch and flight of heroes without a vehicle.</summary>
public sealed class LevelUpgrades : Component
{
    static readonly PerRun<LevelUpgrades?> ins = new(null);

    /// <summary>The one of the open level, if it has any.</summary>
    public static LevelUpgrades? Ins => ins.Value.OrNull();

    /// <summary>The upgrade levels that lie at the two ends of the ranges.</summary>
    public float minUpgradeLvl, maxUpgradeLvl;

    /// <summary>Speed at the launch, m/s.</summary>
    public Vector3 startVelocityMin = new(0, 0, 5), startVelocityMax = new(0, 0, 15);

    /// <summary>Force all through the flight.</summary>
    public Vector3 flyingVelocityMin, flyingVelocityMax;

    /// <summary>From the way through the range to the way through the values.</summary>
    public Curve curve = Curve.EaseInOut();

    /// <summary>The hero doesn't land in style after a won run.</summary>
    public bool noLandingAnimation;

    /// <summary>The camera has another distance.</summary>
    public bool changeCameraDeltaVector1;
    public Vector3 DeltaVector1;

    protected override void OnCreated() => ins.Value = this;

    protected override void OnFirstFrame()
    {
        if (changeCameraDeltaVector1 && CameraMove.Instance is { } rig)
            rig.deltaVector1 = DeltaVector1;
    }

    /// <summary>From now on it takes so many levels more.</summary>
    public void Shift(int levels) => (minUpgradeLvl, maxUpgradeLvl) = (minUpgradeLvl + levels, maxUpgradeLvl + levels);

    public Vector3 GetStartingVelocity(float upgradeLevel) => Ease.Mix(startVelocityMin, startVelocityMax, Factor(upgradeLevel));
    public Vector3 GetFlyingVelocity(float upgradeLevel) => Ease.Mix(flyingVelocityMin, flyingVelocityMax, Factor(upgradeLevel));

    float Factor(float level) => maxUpgradeLvl == minUpgradeLvl
        ? (level >= maxUpgradeLvl ? 1 : 0) : curve.At((level - minUpgradeLvl) / (maxUpgradeLvl - minUpgradeLvl));
}
