using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Level;

/// <summary>What a screen or "Main" shows for the level and the goal that is played.</summary>
public class VariantTests : LevelTest
{
    [Theory]
    [InlineData("levels/harbour", true)]
    [InlineData("levels/elsewhere", false)]
    public void A_level_without_anything_of_its_own_gets_what_all_get(string name, bool isPlayed)
    {
        LoadMain();
        Scenes.Active = Scenes.Find("Main")!;
        var (own, common) = (new SceneObject("Own"), new SceneObject("Common"));
        var activator = new SceneObject("Activator").Add<LevelActivator>();
        (activator.defaultObj, activator.MyList) = (common, [new() { levelName = name, container = own }]);
        Frames(1);
        Assert.Equal((isPlayed, !isPlayed), (own.ActiveSelf, common.ActiveSelf));

        var levels = LevelSelectController.Instance!;
        levels.ButtonLevel(1);
        WaitFor(() => levels.IsLevelLoaded, "another level");
        Assert.Equal((false, true), (own.ActiveSelf, common.ActiveSelf));
    }

    [Fact]
    public void Each_level_remembers_its_own_variant()
    {
        Prefs.SetInt("currentVariantID_2", 1);
        LoadMain();
        Scenes.Active = Scenes.Find("Main")!;
        new SceneObject("Goals").Add<LevelVariants>();
        var levels = LevelSelectController.Instance!;
        Assert.Equal(0, levels.CurrentVariantIndex);
        levels.ButtonLevel(1);
        Assert.Equal(1, levels.CurrentVariantIndex);
    }

    [Fact]
    public void The_counter_says_which_goal_of_how_many()
    {
        var text = new SceneObject("Counter").Add<UiText>();
        text.Object.Add<LevelVariantText>().variantTxt = text;
        var goals = new SceneObject("Goals");
        goals.SetActive(false);
        new SceneObject("One").SetParent(goals);
        new SceneObject("Two").SetParent(goals);
        goals.Add<LevelVariants>().variantParent = goals.Transform;
        goals.SetActive(true);
        Frames(1);
        Assert.Equal("TARGET 1/2", text.Text);
    }
}
