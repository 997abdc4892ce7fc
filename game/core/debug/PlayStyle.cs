using Tumble.Physics;

namespace Hurtle;

/// <summary>
/// How a simulated player plays: his thumb during a run, and his choices between runs. This one is an ordinary player: he holds the screen
/// all the time, buys what is cheapest, and stops the result's needle wherever it is.
/// </summary>
public class PlayStyle
{
    /// <summary>Whether he starts the run now, if he can.</summary>
    public virtual bool StartsRun() => true;

    /// <summary>Whether his thumb is on the screen. Asked in each frame of a run.</summary>
    public virtual bool Holds() => true;

    /// <summary>What he buys next of the upgrades that he can pay; null if he saves his coins.</summary>
    public virtual UpgradeButton? Choose(List<UpgradeButton> offers) => offers.MinBy(o => o.price);

    /// <summary>Whether he takes that factor on his coins, or waits for another.</summary>
    public virtual bool StopsNeedleAt(int factor) => true;
}

/// <summary>Taps and holds at random, and buys whatever he hits.</summary>
public sealed class TapsAtRandom(int seed) : PlayStyle
{
    readonly Random chance = new(seed);
    float nextChange;
    bool holds = true;

    public override bool Holds()
    {
        if (Clock.Real < nextChange)
            return holds;
        holds = !holds;
        nextChange = Clock.Real + (holds ? 0.3f + 2 * chance.NextSingle() : 0.6f * chance.NextSingle());
        return holds;
    }

    public override UpgradeButton? Choose(List<UpgradeButton> offers) => offers[chance.Next(offers.Count)];
}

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
        else if (BuildRules.Person.HasThis && RagdollController.Ins is { } hero)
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
