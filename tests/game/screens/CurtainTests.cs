/*
 * Loads the main scene and steps it frame by frame to check when the curtain gives way, and how
 * long a press on the play menu must last to start a run.
 */
using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

public class CurtainTests : GameTest
{
    [Fact]
    public void Hides_the_world_until_the_vehicle_stands_in_it_and_leaves()
    {
        Scenes.Load("Main");
        Frames(1);
        var curtain = Find.First<Curtain>()!;
        var cloth = curtain.Get<CanvasGroup>()!;
        // Counts opaque frames, so that a curtain which never covered the scene fails the test.
        int whole = 0;
        // The 600 frames only bound the wait; a curtain still there afterwards fails the
        // ActiveSelf check below.
        for (int i = 0; i < 600 && curtain.Object.ActiveSelf; i++, Frames(1))
        {
            if (cloth.alpha == 1)
                whole++;
            else
                Assert.True(NewCarCounterManager.Instance is { IsCarLoaded: true } && GameManager.Instance is { IsInited: true });
        }

        Assert.True(whole > 0);
        Assert.False(curtain.Object.ActiveSelf);
        Assert.True(GameManager.Instance!.CanStartGameplay);
    }

    [Theory]
    [InlineData(0.08f, false)]
    [InlineData(2, true)]
    public void A_second_tap_on_the_last_screen_starts_no_run_but_a_thumb_that_stays_does(float held, bool starts)
    {
        Prefs.SetInt("_GAME_START_LOGO_ENABLED", 0);   // it would take the press
        Scenes.Load("Main");
        WaitFor(() => GameManager.Instance is { IsInited: true }, "the play menu");
        Controls.MovePointer(new Vector2(760, 760));
        Controls.SetPointer(true);
        // The cast cuts off: 0.08 s gives 4 frames, 2 s gives 120.
        Frames((int)(held * 60));
        Controls.SetPointer(false);
        Frames(60);

        Assert.Equal(starts, GameManager.inGameplay);
    }
}
