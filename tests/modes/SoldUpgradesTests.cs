/*
 * Buys upgrades in each build and checks that at least one number that counts in that game
 * changes. For each level the test sets the counts with `Own`, reads the numbers with `Brought`,
 * raises one upgrade and reads them again. `Brought` picks the numbers by the kind of game that is
 * loaded. Preferences and static managers carry the state between these steps, so the level must
 * be written before `LoadMain`.
 */
using System.Numerics;
using Hurtle.Levels;
using Hurtle.Modes.OffRoad;
using Hurtle.Modes.Sideview;
using MultiProject;
using Talvori.Config;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Modes;

/// <summary>Whoever buys gets something for it, in each game and on each level, as long as there is something to buy.</summary>
public class SoldUpgradesTests : GameTest
{
    /// <summary>Where each level has upgrades of its own, they begin anew in each round, and none comes to more.</summary>
    const int MostOnLevel = 200;

    /// <summary>
    /// Each folder under `builds` becomes a case by itself, and sorting keeps their order
    /// independent of the file system.
    /// </summary>
    public static TheoryData<string> Games => [.. Directory.EnumerateDirectories(Path.Combine(GameContent, "builds")).Select(folder => Path.GetFileName(folder)).Order()];

    [Theory, MemberData(nameof(Games))]
    public void In_later_rounds_every_upgrade_still_brings_something(string game)
    {
        // The build is chosen before the reset and the emptied config cache, so that what is
        // loaded next comes from this game and not from the one tested before.
        Folders.Build = game;
        GameReset.Run();
        ConfigTools.ResetConfigCache();
        SkipLogo();
        Prefs.SetInt("attemptsCounter", 30);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 30);
        Prefs.SetInt("TotalLoopCount", 10);
        LoadMain();
        // A game that sells nothing ends here and passes.
        if (Upgrades.Current is null)
            return;
        // The ids are copied first, because `LoadMain` inside the loop loads the scene anew under
        // the controller they come from.
        foreach (int level in LevelSelectController.Instance!.levelParameters.Select(l => l.prefsID).ToArray())
        {
            Prefs.SetInt("currentSelectedLevelPrefsID", level);
            LoadMain();
            var sold = Upgrades.Current!;
            // One more must still be for sale: with a highest level of 500, the counts 60 and 198
            // are tried and 500 is not.
            foreach (int count in new[] { 60, 198, 500, 1000 }.Where(count => count < sold.HighestLevel))
                foreach (var which in Enum.GetValues<Upgrade>())
                {
                    // `&&` binds before `||`, so these are two separate reasons to skip. Where
                    // upgrades are counted per level, 198 is tried and 500 skipped, except for
                    // earnings.
                    if (which == Upgrade.Tires && GameRules.Now.ShootsCars   // has no such key
                        || which != Upgrade.Earnings && GameRules.Now.UpgradesPerLevel && count > MostOnLevel)
                        continue;
                    // Set again for each upgrade, since the one raised before has left its count
                    // one higher.
                    Own(count, level);
                    float[] before = Brought(which);
                    sold.Raise(which);
                    // The comparison is exact, and a change in a single number is enough.
                    Assert.True(!before.SequenceEqual(Brought(which)), $"{which} {count + 1} on level {level} brings nothing");
                }
        }
    }

    static void Own(int count, int level)
    {
        // Each key is written plain and with the level appended, such as `engineUpgradeIndex` and
        // `engineUpgradeIndex3`, so the count holds whether a game counts overall or per level.
        foreach (string key in new[] { "engineUpgradeIndex", "tiresUpgradeIndex", "boostUpgradeIndex", "offlineEarningUpgradeIndex" })
            foreach (string where in new[] { "", $"{level}" })
                Prefs.SetInt(key + where, count);
        CarParameterManager.Instance?.UpdateCurrentCarParameters();
        // The shift is the distance from the present minimum: for a minimum of 10 and a count of
        // 60 it is 50.
        if (LevelUpgrades.Ins is { } launch && launch.Get<Handicap>() is not null)
            launch.Shift(count - (int)launch.minUpgradeLvl);   // it has followed who has won so often
    }

    /// <summary>
    /// The first case that fits wins, so their order matters. The slingshot comes before the side
    /// car because its games have a `Car2DParameters` too and would otherwise be judged by the
    /// wrong numbers. The vehicle is what remains.
    /// </summary>
    static float[] Brought(Upgrade which) =>
        which == Upgrade.Earnings ? [Upgrades.Current!.CoinsMultiplier]
        : Find.First<SlingshotController>() is { } sling && GameRules.Now.ShootsCars ? [sling.slingshotForceCurve.At(Car2DParameters.Instance!.engineUpgradeIndex)]
        : Car2DParameters.Instance is { } side ? OfSideCar(side)
        : Find.All<LevelUpgradesParameters>().ToList() is [_, ..] roads ? [.. roads.SelectMany(OnRoad)]
        : GameRules.Now.HeroAlone ? OfLaunch(LevelUpgrades.Ins!)
        : OfVehicle(CarParameterManager.Instance!.currentParameters);

    static float[] OfSideCar(Car2DParameters car) =>
        [car.GetSpeed(-1, useEngine: true), car.GetTorque(-1, useEngine: true), car.GetBoostPower(-1, useEngine: false) * car.boostUpgradeIndexPerLevel];

    /// <summary>
    /// Values are read at the mean of the upgrades, so a single one bought must move that mean far
    /// enough to show.
    /// </summary>
    static IEnumerable<float> OnRoad(LevelUpgradesParameters road) =>
        road.upgrades.Concat(road.nextLoopOverriddenUpgrades).Select(value => value.GetUpgradeValue(CarParameterManager.Instance!.AvgUpgradesLvl));

    static float[] OfLaunch(LevelUpgrades launch)
    {
        float mean = CarParameterManager.Instance!.AvgUpgradesLvl;
        Vector3 speed = launch.GetStartingVelocity(mean), push = launch.GetFlyingVelocity(mean);
        // Only height and distance count here; a change in X alone would bring nothing.
        return [speed.Y, speed.Z, push.Y, push.Z];
    }

    static float[] OfVehicle(CarParameterManager.CarParameters car) => [car.torque, car.accelerationBoost, car.jumpBoost, car.frictionValue, car.flyingBoost, car.flyingBoostTime];
}
