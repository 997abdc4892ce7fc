/*
 * Splits a run's coins into reward, bonus and vehicle share. Until the result page first shows,
 * Worth asks Forecast, which leaves the run's coins untouched; Count instead books the open stint
 * and the metres, then stores the shares that Total adds up. Both go through SumOf, which keeps
 * its last sum until the coins, the goals reached or the skip change.
 */
using Hurtle.Rewards;

namespace Hurtle.Results;

/// <summary>What the run is worth: forecast from the moment on in which it is decided, and final as the page comes.</summary>
public sealed partial class ResultScreenManager : IRunPage
{
    const float CarBonus = 0.2f;

    readonly record struct Sum(int Reward, int Bonus, int ByCar)
    {
        /// <summary>
        /// Added as long, so 2,000,000,000 + 200,000,000 stops at int.MaxValue instead of wrapping
        /// to a negative number.
        /// </summary>
        public int Total => (int)Math.Min((long)Reward + Bonus + ByCar, int.MaxValue);
    }

    /// <summary>What the coins hang on, as they were counted last. All else stays as it is until the next run.</summary>
    (int Coins, GameRun.Goals Reached, bool WasSkipped)? counted;

    Sum sum;

    /// <summary>Whatever a payout leaves to chance is drawn once a run.</summary>
    readonly int lot = Dice.Looks.Whole(0, int.MaxValue);

    static bool EarnsMoreByCar => NewCarCounterManager.Instance is { } cars && cars.CanAddMoreCoins();

    BoardManager.Board IRunPage.Board => BoardManager.Board.resultPage;

    long IRunPage.Worth => isMultiplied ? totalVideoReward : showBoardAnimOnlyOnce ? Forecast() : Total;

    Opening IRunPage.Opens =>
        !(showBoardAnimOnlyOnce ? GameRun.Now.IsFinished : finishedLevel) ? Opening.Nothing
            : RunProgress.CountsVariants ? LevelSelectController.Instance!.AfterVariant : Opening.NextLevel;

    int IRunPage.Metres => totalDistance;

    /// <summary>
    /// Adds the open stint and the metres by hand, since Count has yet to earn them.
    /// </summary>
    int Forecast() => SumOf(GameRun.Now.Coins + (PointsManager.IsInstanceNotNull ? PointsManager.Instance!.OpenStint : 0)
        + (GameRun.Now.PaysForMetres ? DistanceCoins : 0)).Total;

    /// <summary>Makes a payout of what the run has collected.</summary>
    void Count()
    {
        // Stint and metres are earned into the run, so both must come before CountUp or they miss
        // the payout.
        PointsManager.Instance?.StopStint();
        if (GameRun.Now.PaysForMetres)
            AddDistanceToTotalReward();
        var final = SumOf(GameRun.Now.CountUp());
        (reward, totalBonus, totalBonusByCar) = (final.Reward, final.Bonus, final.ByCar);
        Report.Write("Payout", ("reward", totalReward), ("bonus", totalBonus), ("byCar", totalBonusByCar), ("distance", totalDistance), ("won", finishedLevel));
    }

    Sum SumOf(int coins)
    {
        var now = (coins, GameRun.Now.Reached, GameRun.Now.WasSkipped);
        // Fuel, wallet and prices are not compared: a change in them alone keeps the old sum, and
        // the top-up isn't drawn again.
        if (now == counted)
            return sum;
        counted = now;
        var levels = LevelSelectController.Instance;
        var tank = Played.Current?.Object.InChildren<IFuelTank>();
        // Whatever is absent falls back to a neutral value: no fuel, level 1, factors of 1.
        var run = new RunFacts
        {
            FuelLeft = tank?.FuelLeft ?? 0,
            FuelUsed = tank?.FuelUsed ?? 0,
            Reward = coins,
            GoalReward = GameRun.Now.GoalCoins,
            IsFinished = GameRun.Now.IsFinished,
            IsFirstRun = GameManager.Instance is not { AttemptsCounter: > 1 },
            WasSkipped = GameRun.Now.WasSkipped,
            TotalLevelID = levels?.TotalLevelID ?? 1,
            LevelFactor = levels?.CurrentLevelSettings.CoinBonusMultiplierPerLevel ?? 1,
            RemoteFactor = RemoteValue.GetParameter("_GAME_END_COIN_MULTIPLIER", 1f),
            UpgradeFactor = Upgrades.Current?.CoinsMultiplier ?? 1,
            AverageUpgradePrice = Upgrades.MeanPrice,
            EarningsFactor = DoubleEarningsManager.Instance?.Factor ?? 1,
            Lot = lot,
        };
        var payout = Payout.Of(run);
        // Must be set before MissingToUpgrade, which reads its Total. The vehicle's share is taken
        // here, so the top-up doesn't raise it: a bonus of 250 gives 50.
        sum = new Sum(payout.Reward, payout.Bonus, EarnsMoreByCar ? Rounding.ToInt(payout.Bonus * CarBonus) : 0);
        if (!run.WasSkipped)
            sum = sum with { Bonus = (int)Math.Min((long)sum.Bonus + MissingToUpgrade(run), int.MaxValue) };
        return sum;
    }

    /// <summary>On the first levels each run pays for an upgrade.</summary>
    long MissingToUpgrade(in RunFacts run)
    {
        if (!RemoteValue.GetParameter("_GAME_UPGRADE_AFTER_EVERY_JUMP", true) || run.TotalLevelID > RemoteValue.GetParameter("_GAME_UPGRADE_AFTER_EVERY_JUMP_TO_LEVEL", 5)
            || Upgrades.Current is null || CoinsManager.Instance is not { } wallet)
            return 0;
        // Price 500, wallet 300 and sum 150 leave 51 missing, one coin more than the price needs;
        // the draw comes on top.
        long missing = Math.Max(Upgrades.CheapestPrice, 0) + 1L - wallet.CoinValue - sum.Total;
        return missing > 0 ? missing + run.Draw().Whole(50, 101) : 0;
    }
}
