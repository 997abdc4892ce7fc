/*
 * Plays the game through a KeyFinger alone and checks what reaches Controls, which object carries
 * the mark and whether a run begins. Hear passes on one change of a key and lets two frames go by;
 * Tap makes a press, a release and a pause out of it. Marked reads back the name of the marked
 * object, which the tests compare after their taps. The counters in Prefs are set before the scene
 * loads, because the number of ended runs decides between a lesson and the plain menu.
 */
using Hurtle.Desktop.Keyboard;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Key = Tumble.Input.Key;

namespace Hurtle.Tests.Run;

/// <summary>Who has no mouse plays by the keyboard alone.</summary>
public class KeyFingerTests : GameTest
{
    readonly KeyFinger finger = new();

    /// <summary>
    /// Empty while nothing is marked, so a comparison or a search loop simply sees no match instead
    /// of a null reference.
    /// </summary>
    string Marked => finger.Marked?.Object.Name ?? "";

    void Hear(Key key, bool isHeld)
    {
        finger.Hear(key, isHeld, isFree: true);
        Frames(2);
    }

    void Tap(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Hear(key, true);
            Hear(key, false);
            Seconds(0.4f);
        }
    }

    [Fact]
    public void Space_starts_the_run_and_holds_and_the_arrows_drag()
    {
        LoadMain();
        Hear(Key.Space, true);
        WaitFor(static () => GameManager.inGameplay, "the run");
        Assert.True(Controls.PointerHeld);

        var place = Controls.PointerPosition;
        Hear(Key.Left, true);
        Hear(Key.Down, true);
        // Left has been held two frames longer than Down, yet both axes must move by the same 70:
        // only the seconds given to Go count. 70 in 0.1 seconds is 700 a second on each axis, not
        // shortened for the diagonal.
        finger.Go(seconds: 0.1f);
        Frames(1);
        Assert.Equal(place - new System.Numerics.Vector2(70), Controls.PointerPosition);

        Hear(Key.Up, true);     // one finger is enough
        Hear(Key.Up, false);
        Assert.True(Controls.PointerHeld);
        // Left and Down are still held here, so the release of Space alone has to lift the
        // pointer.
        Hear(Key.Space, false);
        Assert.False(Controls.PointerHeld || finger.IsDown);
    }

    [Fact]
    public void Enter_gives_the_answer_that_is_meant_and_the_arrows_mark_the_other()
    {
        LoadMain();
        int agreed = 0, declined = 0;
        Ask();
        Tap(Key.Enter);
        Assert.Equal((1, 0), (agreed, declined));

        Ask();
        Assert.Equal("Yes", Marked);
        Tap(Key.Left, Key.Space);
        Assert.Equal((1, 1, false), (agreed, declined, GameManager.inGameplay));

        // Both questions count in the same two captured variables, which is why the second one
        // ends at (1, 1).
        void Ask()
        {
            QuestionPopup.Instance!.ShowPopup("Leave?", "", "Leave", "Stay", () => agreed++, () => declined++);
            Seconds(1.5f);
        }
    }

    [Fact]
    public void The_mark_follows_the_lesson_and_finds_nothing_that_this_has_locked()
    {
        Prefs.SetInt("attemptsEndCounter", 2);
        Scenes.Load("Main");
        WaitFor(static () => GameTutorial.IsThirdTutorialEnabled, "the lesson");
        Seconds(2);
        Tap(Key.Tab);
        Assert.Equal("Engine", Marked);
        Tap(Key.Tab);
        Assert.Equal("Boost", Marked);
        Tap(Key.Tab);
        Assert.Equal("Engine", Marked);

        // The mark is on Engine. Escape must not take it away, for the Enter after it has to buy
        // the engine and so pass the mark on to Boost.
        Tap(Key.Escape, Key.Enter);
        Assert.Equal("Boost", Marked);
        Tap(Key.Enter);
        WaitFor(static () => GameManager.inGameplay, "the run");
    }

    [Fact]
    public void Up_moves_the_mark_on_the_menu_and_a_list_scrolls_along()
    {
        Prefs.SetInt("attemptsEndCounter", 20);
        LoadMain();
        Seconds(1);
        Tap(Key.Tab, Key.Tab);
        // Relies on Tab coming round to Levels, however many stops lie before it.
        while (Marked != "Levels")
            Tap(Key.Tab);
        Tap(Key.Enter);
        Seconds(1.5f);
        Assert.Equal(BoardManager.Board.levelSelect, BoardManager.Instance!.CurrentBoard);

        int before = LevelSelectController.CurrentLevelIndex;
        Tap(Key.Up, Key.Up, Key.Space);   // round to the list's end
        Seconds(1.5f);
        Assert.NotEqual(before, LevelSelectController.CurrentLevelIndex);

        WaitFor(static () => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        Seconds(1);
        Tap(Key.Up, Key.Up);
        Assert.NotEqual("Play", Marked);
        Assert.False(GameManager.inGameplay);
    }

    [Fact]
    public void What_has_just_become_the_thing_to_press_takes_the_mark()
    {
        Prefs.SetInt("attemptsCounter", 20);
        Prefs.SetInt("attemptsEndCounter", 20);
        LoadMain();
        Seconds(1);
        Tap(Key.Tab);
        // The button is recognised by its component, not by its name.
        while (finger.Marked?.Object.Get<ButtonOpenCoinsStore>() is null)
            Tap(Key.Tab);
        Tap(Key.Enter);
        Seconds(2);
        Assert.Equal("Close", Marked);   // the key that led there can still be pressed
        Tap(Key.Enter);
        Seconds(2);
        Assert.True(finger.Marked is { IsGround: true });
        Tap(Key.Enter);
        WaitFor(static () => GameManager.inGameplay, "the run");

        // Goes straight into Controls, past the finger: in a run Escape itself leads back.
        Controls.SetKey(Key.Escape, true);
        WaitFor(static () => !GameManager.inGameplay, "the way back");
    }
}
