/*
 * Checks when the start logo covers a load, when it gives way and when it is left out. LoadLogo
 * builds a cover with its controller and returns the cover, since whether that is active tells if
 * the logo shows. The controller remembers beyond a single logo that it has been shown, so a
 * second load in the same test behaves differently from the first.
 */
using Tumble.Audio;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Run;

public class StartLogoTests : GameTest
{
    protected override bool HasLogo => true;

    static SceneObject LoadLogo(GuiRectAnim? ofMenu = null)
    {
        var cover = new SceneObject("Cover", new RectTransform());
        New<StartLogoController>(logo => (logo.canvasGroup, logo.logoOfMenu) = (cover.Add<CanvasGroup>(), ofMenu));
        return cover;
    }

    [Fact]
    public void The_first_load_waits_behind_the_logo_in_silence()
    {
        var game = new SceneObject("Game").Add<GameManager>();
        var cover = LoadLogo();
        Seconds(1.2f);
        Assert.Equal((true, false, 0f), (cover.ActiveSelf, game.IsInited, AudioListener.Volume));

        // 1.8 seconds in all: the logo must end, the game become ready and the sound return
        // between 1.2 and 1.8 seconds.
        Seconds(0.6f);
        Assert.Equal((false, true, 1f), (cover.ActiveSelf, game.IsInited, AudioListener.Volume));
        Assert.False(LoadLogo().ActiveSelf);   // the next load of the same process
    }

    [Fact]
    public void The_menu_s_own_logo_does_not_slide_in_behind_one_that_fades()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var own = new SceneObject("Logo", new RectTransform());
        own.SetParent(canvas);
        var slide = own.Add<GuiRectAnim>();
        var cover = LoadLogo(slide);
        WaitFor(static () => !StartLogoController.IsShowed, "the fade");
        // Asked for while the cover is still fading: the menu's logo must stay where it is, and
        // the cover must already let the pointer through.
        slide.Show();
        Frames(2);
        Assert.False(slide.IsAnimating || cover.Get<CanvasGroup>()!.blocksPointer);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void At_later_starts_the_remote_value_decides_that_was_there_before(int stored, bool isShown)
    {
        // Stored before the logo is made, because the controller decides at once and no frame
        // follows.
        Prefs.SetInt("_GAME_START_LOGO_ENABLED", stored);

        Assert.Equal(isShown, LoadLogo().ActiveSelf);
    }
}
