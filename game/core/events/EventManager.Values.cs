/*
 * Builds the values that the log methods send. GamesPlayed starts a dictionary with the run count;
 * Level, Vehicle and UpgradeLevels add to one they are given, which lets Send run them in a row.
 * Where a source is missing, its keys are left out rather than sent empty.
 */
namespace Hurtle;

/// <summary>What many events tell: runs, level, vehicle, upgrades.</summary>
public static partial class EventManager
{
    static Dictionary<string, object?> GamesPlayed(params ReadOnlySpan<(string Key, object? Value)> more)
    {
        var values = new Dictionary<string, object?> { ["GAMES_PLAYED"] = Text(GameManager.Instance?.AttemptsCounter ?? 0) };
        // Set by indexer, so a repeated key takes the later value instead of throwing.
        foreach (var (key, value) in more)
            values[key] = value;
        return values;
    }

    static void Level(Dictionary<string, object?> values)
    {
        if (Played.Current is { Level: { } own })
            values["LEVEL_ID"] = Text(own + 1);
        if (LevelSelectController.Instance is not { } levels)
            return;
        // Overwrites the level from Played.Current if both exist; index 4 goes out as "5".
        values["LEVEL_ID"] = Text(levels.CurrentSelectedLevelIndex + 1);
        // A negative index means no variant, and the key stays away.
        if (levels.CurrentVariantIndex >= 0)
            values["LEVEL_VARIANT_ID"] = Text(levels.CurrentVariantIndex + 1);
        if (levels.loopLevels)
            values["LEVEL_TOTAL_ID"] = Text(levels.TotalLevelID);
    }

    static void Vehicle(Dictionary<string, object?> values)
    {
        if (!GameRules.Now.SendsNoVehicle && NewCarCounterManager.Instance is { } roster)
            values["CAR_ID"] = Text(roster.SelectedCarID + 1);
    }

    static void UpgradeLevels(Dictionary<string, object?> values)
    {
        if (GameRules.Now.SendsBareRunEvents || Upgrades.Current is not { } upgrades)
            return;
        Add("ENGINE", Upgrade.Engine);
        // The level of Upgrade.Tires goes out under the name BOOST.
        if (!GameRules.Now.SendsNoBoost)
            Add("BOOST", Upgrade.Tires);
        Add("BONUS", Upgrade.Earnings);

        void Add(string name, Upgrade which) => values[name + "_UPGRADE_LEVEL"] = Text(upgrades.LevelOf(which) + 1);
    }
}
