/*
 * Checks displays that depend on the level or goal being played: LevelActivator picks between a
 * level's own object and a common one, and LevelVariantText writes the goal counter. Both are
 * given a frame to do so before the result is read.
 */
using Tumble.Objects;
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
        var (own, common) = (NewInMain("Own"), NewInMain("Common"));
        var activator = NewInMain("Activator").Add<LevelActivator>();
        (activator.defaultObj, activator.MyList) = (common, [new() { levelName = name, container = own }]);
        Frames(1);
        Assert.Equal((isPlayed, !isPlayed), (own.ActiveSelf, common.ActiveSelf));

        // Level 2 isn't in MyList, so the common object must show even in the case where the own
        // one was active before.
        LevelSelectController.Instance!.SetCurrentLevel(2);
        LevelSelectController.Instance.LoadCurrentLevel();
        Frames(3);
        Assert.Equal((false, true), (own.ActiveSelf, common.ActiveSelf));

        static SceneObject NewInMain(string name)
        {
            var o = new SceneObject(name);
            o.SetParent(GameManager.Instance!.Object);
            return o;
        }
    }

    [Fact]
    public void The_counter_says_which_goal_of_how_many()
    {
        var text = new SceneObject("Counter").Add<UiText>();
        text.Object.Add<LevelVariantText>().variantTxt = text;
        New<LevelVariants>(goals =>
        {
            new SceneObject("One").SetParent(goals.Object);
            new SceneObject("Two").SetParent(goals.Object);
            // The goals are counted from the children of variantParent: two here, and the first,
            // at index 0, is written as 1.
            goals.variantParent = goals.Transform;
        });
        Frames(1);
        Assert.Equal("TARGET 1/2", text.Text);
    }
}
