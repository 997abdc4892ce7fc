using Hurtle.Screens;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>Plays one run from a fresh start, holding all the time, with so many upgrades of engine and boost.</summary>
static class OneRun
{
    sealed class BuysNothing : PlayStyle
    {
        public override UpgradeButton? Choose(List<UpgradeButton> offers) => null;
    }

    /// <param name="vehicle">Its place in the roster.</param>
    /// <param name="level">Its place in the catalogue.</param>
    /// <param name="rounds">How often he has won all levels before.</param>
    public static void Play(int vehicle, int upgrades, int level = 0, int seed = 1, int rounds = 0)
    {
        LevelRun.Equip(upgrades, vehicle);
        Prefs.SetInt("TotalLoopCount", rounds);
        Dice.Seed(seed);
        Controls.SetPointer(false);
        Load();
        if (level > 0)
        {
            LevelSelectController.Instance!.SetCurrentLevel(level);
            Load();
        }
        for (var player = new AutoPlayer(new BuysNothing()); player.Runs == 0;)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
    }

    static void Load()
    {
        Scenes.Load("Main");
        Loop.RunFrame();
    }
}
