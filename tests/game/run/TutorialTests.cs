/*
 * Checks the lessons of the first runs: time that waits for a held pointer, the purchases before
 * the third run, and the hints to hold and to steer. The number of ended runs in Prefs picks the
 * lesson and has to be stored before the scene or its objects are made. BeginAfter does so with a
 * bare GameManager and GameTutorial, while other tests load Main for a real car and its hints.
 * Input and Clock.Scale are shared static state, and the lesson answers a change only as frames
 * pass, so the tests run some frames before they look.
 */
using Tumble.Audio;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Run;

public class TutorialTests : GameTest
{
    /// <summary>
    /// Counts ended runs: 0 leads to the hand of the first run, 2 to the purchases before the
    /// third, and 3 to no lesson. Prices and wallet, where a test needs them, must exist before
    /// this call.
    /// </summary>
    static void BeginAfter(int endedRuns)
    {
        Prefs.SetInt("attemptsEndCounter", endedRuns);
        new SceneObject("Game").Add<GameManager>();
        new SceneObject("Tutorial").Add<GameTutorial>();
        Frames(3);
    }

    [Fact]
    public void In_the_first_run_time_stands_still_while_nothing_is_held()
    {
        BeginAfter(endedRuns: 0);
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        // Not 1, so that the checks below can tell a restored speed from a plain reset to normal.
        Clock.Scale = 1.2f;
        Frames(2);
        Assert.Equal(1.2f, Clock.Scale);

        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal(0, Clock.Scale);
        Controls.SetKey(Tumble.Input.Key.X, true);   // drives nothing
        Frames(2);
        Assert.Equal(0, Clock.Scale);
        Controls.SetPointer(true);
        Frames(2);
        Assert.Equal(1.2f, Clock.Scale);

        Controls.SetPointer(false);
        Frames(2);
        // Nothing is held now, yet a decided run must get its time back and lose the hand.
        GameManager.win = true;
        Frames(2);
        Assert.Equal((1.2f, false), (Clock.Scale, GameTutorial.IsHandTutorialEnabled));
    }

    [Fact]
    public void Time_stands_still_also_for_who_lets_go_at_the_jump()
    {
        BeginAfter(endedRuns: 0);
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        Frames(2);

        Controls.SetPointer(false);
        // Sets the speed of time in the same frame as the release. The lesson must still have the
        // last word and stop it.
        GameManager.Instance.SetTimescaleAfterJump();
        Frames(3);

        Assert.Equal(0, Clock.Scale);
    }

    [Fact]
    public void A_slow_motion_that_ends_under_the_hand_waits_too()
    {
        BeginAfter(endedRuns: 0);
        GameManager.Instance!.StartGameplay();
        Frames(2);

        // Somebody else sets the speed while nothing is held. The lesson has to stop time again
        // but remember 0.5, not an older value, for the moment when the pointer is pressed.
        Clock.Scale = 0.5f;
        Frames(2);
        Assert.Equal(0, Clock.Scale);

        Controls.SetPointer(true);
        Frames(2);
        Assert.Equal(0.5f, Clock.Scale);
    }

    [Fact]
    public void A_restart_while_time_stands_still_wakes_time_sound_and_the_back_key()
    {
        LoadMain();
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        Seconds(1);
        Controls.SetPointer(false);
        Seconds(1);
        Assert.True(Clock.Scale == 0 && AudioListener.Volume < 0.1f);

        // Static, so it would outlive the scene and leave the back key dead if the restart did not
        // clear it.
        BackButtonHandler.IsWaitingScreen = true;   // as some screens do, which then go with the scene
        GameManager.Instance.ResetGameplay();
        Frames(3);

        Assert.Equal((1f, 1f, false), (Clock.Scale, AudioListener.Volume, BackButtonHandler.IsWaitingScreen));
    }

    [Fact]
    public void Who_skips_the_first_run_sees_no_hand_over_its_result()
    {
        LoadMain();
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        WaitFor(() => NewCarCounterManager.Instance!.CarScript is { afterJump: true }, "the jump");

        // Release and skip fall into the same frame, so the lesson has a reason to stop time just
        // as the run is ending.
        Controls.SetPointer(false);
        GameManager.Instance.ButtonSoftResetGameplay();
        WaitFor(() => !GameManager.inGameplay, "the result", seconds: 2);

        Assert.Equal((1f, 1f, false), (Clock.Scale, AudioListener.Volume, GameTutorial.IsHandTutorialEnabled));
    }

    [Fact]
    public void The_hint_to_steer_goes_by_itself_where_nobody_steers()
    {
        Prefs.SetInt("attemptsEndCounter", 1);
        LoadMain();
        // The lesson's object may still be inactive this early, so inactive ones are searched too.
        var hint = Find.First<DragLesson>(inactiveToo: true)!.hint!;
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        WaitFor(() => hint.show, "the hint");
        // A kinematic body is not moved by forces, so no crash can end the run before the hint has
        // had its time.
        NewCarCounterManager.Instance!.CarScript!.Get<Tumble.Physics.Body>()!.IsKinematic = true;   // nothing is hit
        // Just over five seconds: the pointer is held but not moved, so only the passing of time
        // can take the hint away.
        Seconds(5.1f);
        Assert.False(hint.show);
    }

    [Fact]
    public void Before_the_third_run_the_player_buys_an_engine_and_a_boost_and_can_always_pay()
    {
        var upgrades = new SceneObject("Upgrades").Add<CarParameterManager>();
        // Rises by 100 a step: 100 at 0, 200 at 1, 1100 at 10.
        upgrades.priceCurve = Curve.Linear(0, 100, 10, 1100);
        var wallet = new SceneObject("Wallet").Add<CoinsManager>();
        wallet.AddCoins(120, forceSave: true, withAnim: false);   // enough for one of them only
        BeginAfter(endedRuns: 2);
        Assert.Equal((true, false, 120u), (GameTutorial.IsThirdTutorialEnabled, GameManager.Instance!.CanStartGameplay, wallet.Coins));

        // 120 - 100 leaves 20, too little for the boost, so the purchase below has to fill the
        // wallet up to 100 again.
        wallet.SpendCoins(100);
        upgrades.ChangeEngineVal();
        Assert.Equal(100u, wallet.Coins);
        // The second engine leaves 100 - 80 = 20 and is topped up likewise. Another engine does
        // not end the lesson; only the boost does, and then the run starts by itself.
        wallet.SpendCoins(80);   // on one more engine
        upgrades.ChangeEngineVal();
        Assert.Equal((100u, false), (wallet.Coins, GameManager.inGameplay));
        wallet.SpendCoins(100);
        upgrades.ChangeTiresVal();

        Assert.True(GameManager.inGameplay);
        Assert.Equal((false, true), (GameTutorial.IsThirdTutorialEnabled, GameTutorial.IsHandTutorialEnabled));
    }

    [Theory]
    [InlineData(2, true, 200)]
    [InlineData(3, false, 0)]
    public void Who_has_nothing_gets_both_and_old_hands_get_nothing(int endedRuns, bool isTaught, int coins)
    {
        // At a fixed 100 apiece, both purchases cost 200, which is what an empty wallet is given.
        // A player with three ended runs gets nothing.
        new SceneObject("Upgrades").Add<CarParameterManager>().priceCurve = Curve.Constant(100);
        var wallet = new SceneObject("Wallet").Add<CoinsManager>();

        BeginAfter(endedRuns);

        Assert.Equal((isTaught, (uint)coins), (GameTutorial.IsAnyTutorialEnabled, wallet.Coins));
    }
}

/// <summary>
/// Runs in another build, with a level that has no attempts yet although two runs have ended.
/// </summary>
public class LessonAfterWinTests : GameTest
{
    protected override string Build => "Zephrane";

    [Fact]
    public void Who_has_won_his_second_run_finds_the_cards_that_his_third_menu_asks_for()
    {
        Prefs.SetInt("attemptsCounter", 2);
        Prefs.SetInt("attemptsEndCounter", 2);
        Prefs.SetInt("AttemptsPerLevel", 0);   // a new level
        Scenes.Load("Main");
        Frames(1);
        Assert.True(GameTutorial.IsThirdTutorialEnabled);
        // Ends only if the automatic player finds and buys what the lesson asks for, as the menu
        // starts no run before that.
        Play(new AutoPlayer(), runs: 1);
    }
}

/// <summary>
/// Runs in a build that has a HoldLesson, and checks how its hint and the one to steer take turns.
/// </summary>
public class HoldLessonTests : GameTest
{
    protected override string Build => "Pallaway";

    [Fact]
    public void Who_taps_where_he_has_to_hold_is_told_until_he_does()
    {
        LoadMain();
        var hint = Find.First<HoldLesson>()!.hint;
        Controls.SetPointer(true);
        GameManager.Instance!.StartGameplay();
        // Five frames of holding are no more than a tap, so the hint must come after the release.
        Frames(5);
        Controls.SetPointer(false);
        WaitFor(() => hint.show, "the hint", seconds: 5);

        Controls.SetPointer(true);
        Seconds(0.5f);

        Assert.False(hint.show);
    }

    [Fact]
    public void Who_taps_in_his_second_run_learns_to_hold_before_he_learns_to_steer()
    {
        Prefs.SetInt("attemptsEndCounter", 1);
        LoadMain();
        GuiRectAnim hold = Find.First<HoldLesson>()!.hint, drag = Find.First<DragLesson>(inactiveToo: true)!.hint!;
        // Started without a held pointer, so the hint to hold comes first although one ended run
        // would call for steering.
        GameManager.Instance!.StartGameplay();
        WaitFor(() => hold.show, "the hint to hold", seconds: 5);
        Frames(2);
        Assert.False(drag.show);

        // Holding must both take the first hint away and let the second one come, so that the two
        // do not show together.
        Controls.SetPointer(true);
        WaitFor(() => drag.show, "the hint to steer", seconds: 5);
        Assert.False(hold.show);
    }
}
