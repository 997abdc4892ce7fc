/*
 * Checks two ways to get more than one level out of a scene: a version, fixed by the level's
 * parameters, and a variant, which moves on as the player succeeds. Each test overwrites scene
 * files with Write before NewCatalogue, because the controller starts loading the first level from
 * them.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

/// <summary>Levels that share a scene, and levels that change from pass to pass.</summary>
public class LevelVariantTests : ThreeLevelsTest
{
    [Fact]
    public void One_scene_can_serve_several_levels()
    {
        Write("scenes/A.json", """
            { "children": [
              { "name": "Level", "LevelUpgrades": { "maxUpgradeLvl": 10, "startVelocityMin": [0, 0, 10], "startVelocityMax": [0, 0, 20], "curve": { "line": [[0, 0], [1, 1]] } } },
              { "name": "Prop" },
              { "name": "Versions", "LevelVersionController": {
                "levelVersionObjects": [ { "gObject": "/Prop", "versionPositions": [[1, 0, 0], [2, 0, 0]], "versionActiveSelf": [true, false] } ],
                "useLevelUpgradesVersionObject": true, "levelUpgradesVersionObject": { "maxUpgradeLvl": [10, 20] } } } ] }
            """);

        // Version 1 picks the second entry of each array: the prop at x = 2 and inactive, and a
        // top upgrade level of 20 instead of 10.
        var levels = NewCatalogue(l => l.levelParameters[0].levelVersion = 1);
        WaitFor(() => levels.IsLevelLoaded, "the level");

        var prop = Scenes.Find("A")!.Roots[1];
        Assert.Equal((2f, false), (prop.Transform.Position.X, prop.ActiveSelf));
        // Level 10 of 20 is halfway along the straight curve, so 10 to 20 gives 15. Level 99 is
        // held at the top and gives 20.
        Assert.Equal(15, LevelUpgrades.Ins!.GetStartingVelocity(10).Z, 0.01f);
        Assert.Equal(20, LevelUpgrades.Ins.GetStartingVelocity(99).Z, 0.01f);
    }

    [Fact]
    public void Variants_are_played_one_after_another()
    {
        Write("scenes/A.json", """
            { "children": [ { "name": "Goals", "LevelVariants": { "variantParent": "." }, "children": [ { "name": "One" }, { "name": "Two" } ] } ] }
            """);
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded, "the level");
        var goals = Scenes.Find("A")!.Roots[0];
        Assert.Equal((true, false), (goals.Children[0].ActiveSelf, goals.Children[1].ActiveSelf));

        // There are two goals, so the first call moves to goal 1 within the same level. The second
        // finds no further goal and goes on to the next level.
        levels.UnlockNextLevelVariant();
        Assert.Equal((1, 1, 0), (Prefs.GetInt("currentVariantID_11"), Prefs.GetInt("unlockedVariantID_11"), levels.CurrentSelectedLevelIndex));
        levels.loopLevels = true;
        levels.UnlockNextLevelVariant();
        Assert.Equal(1, levels.CurrentSelectedLevelIndex);
    }

    [Fact]
    public void Each_level_has_a_variant_of_its_own()
    {
        foreach (string level in (string[])["A", "B"])
            Write($"scenes/{level}.json", """
                { "children": [ { "name": "Goals", "LevelVariants": { "variantParent": "." }, "children": [ { "name": "One" }, { "name": "Two" }, { "name": "Three" } ] } ] }
                """);
        // Stored for prefsID 22, which is level B. Level A, with 11, has nothing stored and must
        // start at 0.
        Prefs.SetInt("currentVariantID_22", 2);
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded, "the level");
        Assert.Equal(0, levels.CurrentVariantIndex);

        levels.ButtonLevel(1);
        WaitFor(() => levels.IsLevelLoaded, "the second level");

        // The controller's number and the component in the loaded scene must agree.
        Assert.Equal((2, 2), (levels.CurrentVariantIndex, LevelVariants.Instance!.CurrentVariant));
    }
}
