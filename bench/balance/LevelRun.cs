using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>A run on one of the game's levels, with a vehicle and upgrades of one's choice, up to the moment in which it could start.</summary>
static class LevelRun
{
    /// <summary>Upgrades of engine and boost with which players come to each level, and with which they leave it.</summary>
    public static readonly (int From, int To)[] Upgrades = [(0, 6), (10, 22), (22, 42)];

    /// <summary>The upgrades of one of many runs, which spread evenly over what players have there.</summary>
    public static int UpgradesOf(int run, int runs, int level) => Upgrades[level].From + run * (Upgrades[level].To - Upgrades[level].From + 1) / runs;

    /// <param name="level">Its number in the preferences; 0 for the first one.</param>
    /// <param name="vehicle">Its place in the roster.</param>
    public static void Begin(int level, int upgrades, int vehicle)
    {
        Equip(upgrades, vehicle);
        Prefs.SetInt("attemptsCounter", 8);   // nobody is taught any more, and no wind helps yet
        Prefs.SetInt("attemptsEndCounter", 8);
        if (level > 0)
            Prefs.SetInt("currentSelectedLevelPrefsID", level);
        Controls.SetPointer(false);
        Scenes.Load("Main");
        Loop.RunFrame(withPicture: false);
        for (int last = Clock.Frame + 600; GameManager.Instance is not { CanStartGameplay: true };)
        {
            if (Clock.Frame > last)
                throw new TimeoutException($"No run could begin on {BoardManager.Instance?.CurrentBoard}");
            Loop.RunFrame(withPicture: false);
        }
    }

    /// <summary>A fresh start, but for these.</summary>
    public static void Equip(int upgrades, int vehicle)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("selectedCar", vehicle);
        Prefs.SetInt("engineUpgradeIndex", upgrades);
        Prefs.SetInt("tiresUpgradeIndex", upgrades);
        for (int id = 1; id <= 30; id++)   // where each level has upgrades of its own
        {
            Prefs.SetInt($"engineUpgradeIndex{id}", upgrades);
            Prefs.SetInt($"boostUpgradeIndex{id}", upgrades);
        }
    }
}
