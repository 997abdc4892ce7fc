/*
 * Loads a level whose camera follows something other than the hero, then picks level 0 and checks
 * that it follows the hero again.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

public class GiantLevelTests : GameTest
{
    protected override string Build => "Ivorelle";

    [Fact]
    public void The_camera_is_back_with_the_hero_once_another_level_is_chosen()
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", 3);
        LoadMain();
        var hero = RagdollController.Ins!.ragdollMainRigid!.Transform;
        WaitFor(() => CameraMove.Instance!.target is { } shown && shown != hero, "the giant");
        LevelSelectController.Instance!.ButtonLevel(0);
        WaitFor(() => Find.First<GiantCreatureLevel>() is null && GameManager.Instance!.CanStartGameplay, "the first level");
        // Looked up anew, as the hero from before may have gone with his level.
        Assert.Equal(RagdollController.Ins!.ragdollMainRigid!.Transform, CameraMove.Instance!.target);
    }
}
