using System.Numerics;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Screens;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>Starts with full power, lets go of the boost once he would fly over the goal, waits for a high factor, and buys earnings early.</summary>
public sealed class PlaysWell : PlayStyle
{
    /// <summary>Metres above the goal's foot at which he aims.</summary>
    const float Aim = 10;

    /// <summary>Levels by which he wants his earnings to be ahead.</summary>
    const int Ahead = 3;

    const int GoodFactor = 5;

    bool hasLetGo;

    public override bool StartsRun()
    {
        Find.First<PowerIndicator>()?.CalculatePower();
        return PowerIndicator.power >= 1;
    }

    public override bool Holds()
    {
        if (NewCarCounterManager.Instance?.CarScript is not { afterJump: true, rigid: { } body })
            hasLetGo = false;
        else if (GameRules.Now.HeroFlies && RagdollController.Ins is { } hero)
            return HeightAtGoal(hero.position, hero.velocity) <= Aim;   // he can fly on whenever he falls too low
        else
            hasLetGo |= HeightAtGoal(body.Transform.Position, body.Velocity) > Aim;
        return !hasLetGo;
    }

    /// <summary>Metres above the goal's foot, if the vehicle flies on without a boost.</summary>
    static float HeightAtGoal(Vector3 place, Vector3 speed)
    {
        if (SceneTarget.Ins is not { } goal || speed.Z <= 0)
            return float.MinValue;
        float seconds = (goal.EndPos.Z - place.Z) / speed.Z;
        return place.Y + speed.Y * seconds + PhysicsWorld.Gravity.Y * seconds * seconds / 2 - goal.EndPos.Y;
    }

    public override UpgradeButton? Choose(List<UpgradeButton> offers) =>
        offers.Find(o => o.buttonType == UpgradeButton.UpgradeButtonTypeEnum.COINS && CarParameterManager.Instance is { } upgrades
            && upgrades.offlineEarningUpgradeIndex < upgrades.AvgUpgradesLvl + Ahead) ?? base.Choose(offers);

    public override bool StopsNeedleAt(int factor) => factor >= GoodFactor;
}
