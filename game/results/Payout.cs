namespace Hurtle.Results;

/// <summary>What the coins of a run hang on. A field that a build has nothing for keeps its default.</summary>
public readonly record struct RunFacts()
{
    /// <summary>Coins that the run collected by itself.</summary>
    public int Reward { get; init; }

    /// <summary>The part of them that its goal has paid.</summary>
    public int GoalReward { get; init; }

    public bool IsFinished { get; init; }
    public bool IsFirstRun { get; init; }

    /// <summary>The player ended it with the skip key.</summary>
    public bool WasSkipped { get; init; }

    /// <summary>Levels played so far, from 1.</summary>
    public int TotalLevelID { get; init; } = 1;

    /// <summary>The factors of the level, of the remote values, and of the earnings upgrade.</summary>
    public float LevelFactor { get; init; } = 1;
    public float RemoteFactor { get; init; } = 1;
    public float UpgradeFactor { get; init; } = 1;

    public int AverageUpgradePrice { get; init; }

    /// <summary>How many times the coins are paid: 2 or 3 while the player's earnings are raised.</summary>
    public int EarningsFactor { get; init; } = 1;

    /// <summary>Part of the tank that is left, and what was burnt.</summary>
    public float FuelLeft { get; init; }
    public float FuelUsed { get; init; }

    /// <summary>What a payout leaves to chance hangs on this number alone: the same run is worth the same, however often one asks.</summary>
    public int Lot { get; init; }

    internal DiceCup Draw()
    {
        var dice = new DiceCup();
        dice.Seed(Lot);
        return dice;
    }
}

/// <summary>Carries the fuel of what is played, if it drives on any.</summary>
public interface IFuelTank
{
    /// <summary>Part of the tank that is left, and what was burnt.</summary>
    float FuelLeft { get; }
    float FuelUsed { get; }
}

/// <summary>The coins of a run in two parts, as the page counts them up. Which game pays by which form stands on its page.</summary>
public readonly record struct Payout(int Reward, int Bonus)
{
    /// <summary>By the running build's form.</summary>
    public static Payout Of(in RunFacts run)
    {
        var (reward, bonus) = GameRules.Now.Payouts switch
        {
            PayoutForm.ByLevel => ByLevel(run),
            PayoutForm.ByScene => ByScene(run),
            PayoutForm.WithWelcome => WithWelcome(run),
            PayoutForm.ByFuel => ByFuel(run),
            _ => Usual(run),
        };
        return new Payout(Times(reward, run.EarningsFactor), Times(bonus, run.EarningsFactor));

        static int Times(long coins, int factor) => (int)Math.Min(coins * factor, int.MaxValue);
    }

    public static Payout Usual(in RunFacts run) => new(run.Reward, BonusFor(run.Reward, run));

    /// <summary>The payout of a game in which later levels pay more.</summary>
    public static Payout ByLevel(in RunFacts run)
    {
        int reward = (int)((float)run.Reward * run.TotalLevelID * run.RemoteFactor);
        return new Payout(reward, Rounding.ToInt((double)(run.LevelFactor * (reward * run.UpgradeFactor))));
    }

    /// <summary>A finished scene pays about an upgrade, whatever happened in it, but no less than the same run if it were lost.</summary>
    public static Payout ByScene(in RunFacts run)
    {
        if (!run.IsFinished)
            return ByLevel(run);
        var ifLost = ByLevel(run with { Reward = run.Reward - run.GoalReward });
        var dice = run.Draw();
        float all = dice.Real(1, 1.05f) * (int)(run.AverageUpgradePrice * run.RemoteFactor), bonusPart = dice.Real(0.5f, 0.75f);
        return (long)ifLost.Reward + ifLost.Bonus > all ? ifLost : new Payout((int)(all * (1 - bonusPart)), (int)(all * bonusPart));
    }

    /// <summary>The first run is worth a purchase or two.</summary>
    public static Payout WithWelcome(in RunFacts run) => run.IsFirstRun ? Welcome(1550, 1650, run) : Usual(run);

    /// <summary>No run is worth less than an upgrade, unless the player gives up with a full tank.</summary>
    public static Payout ByFuel(in RunFacts run)
    {
        bool isWelcome = run.IsFirstRun && !run.WasSkipped;
        var (reward, bonus) = isWelcome ? Welcome(1700, 1900, run) : Usual(run);
        if (!isWelcome && (long)reward + bonus < run.AverageUpgradePrice)
        {
            float all = run.Draw().Real(1.5f, 2.5f) * run.AverageUpgradePrice;
            (reward, bonus) = ((int)(all * 0.66f), (int)(all * 0.33f));
        }
        float factor = !run.WasSkipped || run.FuelLeft < 0.6f || run.FuelUsed > 15 ? 1 : 0.2f + 0.8f * Math.Clamp(1 - run.FuelLeft, 0, 1);
        return new Payout((int)(factor * reward), (int)(factor * bonus));
    }

    static int BonusFor(int reward, in RunFacts run) =>
        Rounding.ToInt((double)(run.LevelFactor * (reward * run.UpgradeFactor * run.RemoteFactor)));

    static Payout Welcome(int least, int most, in RunFacts run)
    {
        var dice = run.Draw();
        int bonus = dice.Whole(550, 650);
        return new Payout(dice.Whole(least, most) - bonus, bonus);
    }
}
