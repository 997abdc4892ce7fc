/*
 * Plays the missions of this build with the sling, entered from the menu, and checks what the
 * saved counters and the game's state say afterwards. Each test begins with Enter, which writes
 * the attempt counters before the main scene loads and then presses the live-ops button.
 */
using Hurtle.Modes.Sideview;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Sideview;

/// <summary>The driving game's missions are played with the sling.</summary>
public class SideMissionTests : GameTest
{
    protected override string Build => "Fenlow";

    static void Enter()
    {
        Prefs.SetInt("attemptsEndCounter", 5);
        Prefs.SetInt("attemptsCounter", 5);
        LoadMain();
        GameManager.Instance!.ButtonLiveOps();
    }

    [Fact]
    public void Somebody_who_aims_well_plays_them_all_and_is_back_in_the_menu()
    {
        Enter();
        var player = new AutoPlayer();
        // Twelve runs are the limit, so a player who stops winning fails the asserts instead of
        // looping for ever. A run may leave the mode on for the next mission; the button is
        // pressed again when it is off.
        while (Prefs.GetInt("lovi") == 0 && player.Runs < 12)
        {
            Play(player, 1);
            if (GameManager.liveOps || Prefs.GetInt("lovi") > 0)
                continue;
            WaitFor(static () => GameManager.Instance is { CanStartGameplay: true }, "the menu");   // a parcel in the way may cost him a mission
            GameManager.Instance!.ButtonLiveOps();
        }
        Assert.Equal((false, 1), (GameManager.liveOps, Prefs.GetInt("lovi")));
        // The bound is 2 * 2900 = 5800 coins.
        Assert.True(CoinsManager.Instance!.CoinValue >= 2 * (500 + 900 + 1500));
    }

    [Fact]
    public void Who_has_no_car_left_can_go_on_with_the_game()
    {
        Enter();
        SlingshotController.Dictated = 75;
        var player = new AutoPlayer();
        Play(player, 1);
        Assert.Equal(0, Prefs.GetInt("lomi"));
        WaitFor(static () => GameManager.Instance is { CanStartGameplay: true } && Clock.Scale > 0, "the next try");
    }

    [Fact]
    public void Nobody_is_told_to_hold_where_he_has_to_pull()
    {
        Enter();
        WaitFor(static () => GameManager.Instance is { CanStartGameplay: true }, "the sling");
        GameManager.Instance!.StartGameplay();
        Seconds(2);
        Assert.False(Find.First<HoldLesson>(inactiveToo: true)!.hint.Object.ActiveInTree);
    }
}
