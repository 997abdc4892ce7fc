using Tumble.Maths;
using Tumble.Storage;

namespace Hurtle.Tests.Run;

public class BalanceTests : GameTest
{
    /// <summary>"bench players" shows all that hangs on the same numbers; docs/balance.md tells which to turn.</summary>
    [Fact]
    public void The_first_level_falls_to_an_ordinary_player_after_some_upgrades()
    {
        Dice.Seed(1);
        LoadMain();
        var player = new AutoPlayer();

        while (LevelSelectController.CurrentLevelIndex == 0 && player.Runs < 14)
            Play(player, runs: 1);

        Assert.InRange(player.Runs, 5, 13);
        Assert.InRange(Prefs.GetInt("engineUpgradeIndex"), 3, 12);
    }
}
