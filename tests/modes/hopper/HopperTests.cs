/*
 * Adds a way to play by registering one component type and linking its scene build beside the
 * game's common content, then lets an automatic player win three runs with it. The constructor has
 * to be through before LoadMain, since it sets the folders and types from which the scene is
 * opened.
 */
using Tumble.Content;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Hopper;

/// <summary>A new way to play is a class and a scene. Whatever stands already must take it as it is.</summary>
public class HopperTests : GameTest
{
    public HopperTests()
    {
        TypeRegistry.Add(typeof(Hopper), "Game");
        string content = Path.Combine(Folders.Data, "content"), build = Path.Combine(AppContext.BaseDirectory, "hopper", "build");
        Directory.CreateDirectory(Path.Combine(content, "builds"));
        Directory.CreateSymbolicLink(Path.Combine(content, "common"), Path.Combine(GameContent, "common"));
        Directory.CreateSymbolicLink(Path.Combine(content, "builds", "Hopper"), build);
        (Folders.Content, Folders.Build) = (content, "Hopper");
        SceneFiles.Open();
    }

    [Fact]
    public void Somebody_who_can_only_touch_the_screen_plays_it_from_the_menu_to_the_coins()
    {
        var told = new List<string>();
        Report.Written += (what, _) => told.Add(what);
        LoadMain();

        Play(new AutoPlayer(), runs: 3);

        // Each of the three runs must tell of one hit and one payout; a win without pay, or one
        // paid twice, breaks the pair.
        Assert.Equal((3, 3), (told.Count(t => t == "GoalHit"), told.Count(t => t == "Payout")));
        Assert.True(CoinsManager.Instance!.CoinValue > 100, $"{CoinsManager.Instance.CoinValue} coins after three wins");
        Assert.True(Prefs.GetInt("bestScore") > 0);
    }
}
