/*
 * Checks how screens, the back key and queued popups take turns. The constructor makes a board for
 * the values from playMenu to settings, each with one object whose active state tells if it is
 * shown, and then the manager, whose hide and show events are logged in told as "-name" and
 * "+name". Tests switch boards and compare that log or the objects; those on the back key and the
 * popups don't use the boards but build their own objects.
 */
using Tumble.Input;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;
using static Hurtle.BoardManager;
using Button = Tumble.UI.Button;
using Key = Tumble.Input.Key;

namespace Hurtle.Tests.Boards;

public class BoardTests : GameTest
{
    readonly BoardManager boards;
    readonly List<string> told = [];

    public BoardTests()
    {
        for (var board = Board.playMenu; board <= Board.settings; board++)
            NewBoard(board);
        boards = new SceneObject("Boards").Add<BoardManager>();
        boards.OnBoardHide.Add(b => told.Add("-" + b));
        boards.OnBoardShow.Add(b => told.Add("+" + b));
    }

    /// <summary>A board of one object.</summary>
    static void NewBoard(Board which) => New<BoardAnim>(board =>
    {
        board.board = which;
        board.sceneObjects.Add(new SceneObject("Thing"));
    }, new SceneObject($"{which}"));

    bool IsShown(Board board) => boards.GetBoard(board)!.sceneObjects[0].ActiveSelf;

    [Fact]
    public void A_switch_hides_the_old_screen_and_tells_both()
    {
        boards.ShowBoard(Board.playMenu);
        boards.ShowBoard(Board.levelSelect);

        // The first switch hides playMenu before showing it: the manager starts with playMenu as
        // its current board, even though nothing has been shown yet.
        Assert.Equal(["-playMenu", "+playMenu", "-playMenu", "+levelSelect"], told);
        Assert.Equal((false, true), (IsShown(Board.playMenu), IsShown(Board.levelSelect)));
    }

    [Fact]
    public void A_screen_that_no_code_knows_comes_and_goes_like_any_other()
    {
        NewBoard(Board.none);
        // none lies outside the range that the constructor went through, so Single finds just this
        // board.
        var screen = Find.All<BoardAnim>(inactiveToo: true).Single(b => b.board == Board.none);
        var way = New<GameStateChanger>(c => (c.screen, c.playSound) = (screen, false));
        boards.ShowBoard(Board.playMenu);

        way.ChangeState();
        Assert.Equal((false, true), (IsShown(Board.playMenu), screen.sceneObjects[0].ActiveSelf));
        boards.ShowBoard(Board.playMenu);
        Assert.Equal((true, false), (IsShown(Board.playMenu), screen.sceneObjects[0].ActiveSelf));
    }

    [Fact]
    public void An_overlay_leaves_what_is_below_it()
    {
        boards.GetBoard(Board.rateMe)!.dontHideOther = true;
        boards.ShowBoard(Board.playMenu);

        boards.ShowBoard(Board.rateMe);
        Assert.True(IsShown(Board.playMenu) && IsShown(Board.rateMe));
        // Leaving the overlay hides only the overlay. playMenu wasn't hidden when rateMe came and
        // isn't now, so it stays under settings.
        boards.ShowBoard(Board.settings);
        Assert.True(IsShown(Board.playMenu) && !IsShown(Board.rateMe));
    }

    [Fact]
    public void A_queued_screen_comes_after_the_switch_that_runs()
    {
        // The request comes in the middle of the switch to settings, while playMenu is being
        // hidden. It must wait until settings has been shown, and then run as a full switch with
        // its own hide and show.
        boards.OnBoardHide.Add(b => { if (b == Board.playMenu) boards.ShowAsNextBoard(Board.offlineEarnings); });

        boards.ShowBoard(Board.settings);

        Assert.Equal(["-playMenu", "+settings", "-settings", "+offlineEarnings"], told);
    }

    [Fact]
    public void Who_leaves_the_result_as_it_comes_has_ended_one_run()
    {
        var game = new SceneObject("Game").Add<GameManager>();
        Frames(3);
        int stops = 0;
        game.OnGameplayStop.Add(() => stops++);
        // EndGameplay is called again from inside the first EndGameplay, as the result page
        // appears. The inner call must not count a second attempt or raise OnGameplayStop again.
        boards.OnBoardShow.Add(b => { if (b == Board.resultPage) game.EndGameplay(false); });

        game.StartGameplay();
        game.EndGameplay();

        Assert.Equal((1, 1, false), (game.AttemptsEndCounter, stops, GameManager.inGameplay));
    }

    [Fact]
    public void Without_the_hud_a_run_has_no_screen_and_the_menu_only_its_background()
    {
        DebugController.SetDebugValue(DebugValueType.HUD_ENABLED, false);

        boards.ShowBoard(Board.gamePlay);
        Assert.False(IsShown(Board.gamePlay));
        boards.ShowBoard(Board.playMenu);
        Assert.True(IsShown(Board.playMenu));
        // Two switches tell two events each, so listeners hear of gamePlay even though its object
        // stays hidden.
        Assert.Equal(4, told.Count);
    }

    [Fact]
    public void The_back_key_presses_the_button_of_the_uppermost_screen_once()
    {
        var pressed = new List<string>();
        var lower = NewBackButton("lower");
        Seconds(0.6f);
        var upper = NewBackButton("upper");

        // upper is too new to react, and lower, though old enough, must not be pressed in its
        // place.
        Back();
        Assert.Empty(pressed);   // a screen that has just opened isn't closed by the same impatience
        Seconds(0.6f);
        Back();
        // Follows the press before it without a pause, and must not count again or reach lower.
        Back();
        Assert.Equal(["upper"], pressed);

        upper.SetActive(false);
        Seconds(0.6f);
        // A press during the waiting screen is dropped without using up the pause: the next one
        // works at once.
        BackButtonHandler.IsWaitingScreen = true;
        Back();
        BackButtonHandler.IsWaitingScreen = false;
        Back();
        Assert.Equal(["upper", "lower"], pressed);

        SceneObject NewBackButton(string name)
        {
            var o = new SceneObject(name);
            o.Add<Button>().clicked.Add(() => pressed.Add(name));
            o.Add<BackButtonHandler>();
            return o;
        }

        static void Back()
        {
            // The key is down for one frame and up for one, so that the next call is a new press
            // and not a held key.
            Controls.SetKey(Key.Escape, true);
            Frames(1);
            Controls.SetKey(Key.Escape, false);
            Frames(1);
        }
    }

    /// <summary>
    /// A queue entry whose kind and readiness the test sets itself.
    /// </summary>
    class Popup : Component, IQueuedPopup
    {
        public GameManager.PopupTypeEnum QueuedAs { get; set; }
        public bool CanShowPopup { get; set; } = true;
    }

    [Fact]
    public void Popups_queue_in_their_order_one_for_each_load()
    {
        var game = new SceneObject("Game").Add<GameManager>();
        var wheel = new SceneObject("Wheel").Add<Popup>();
        wheel.QueuedAs = GameManager.PopupTypeEnum.FortuneWheel;
        // Made after the wheel, yet RateMe must come first: the order is that of the queue, not of
        // creation. Showing one moves PopupType to the next, and showing the last leaves None.
        new SceneObject("RateMe").Add<Popup>().QueuedAs = GameManager.PopupTypeEnum.RateMe;

        game.PrepareRateMeOrInterstitial();
        Assert.Equal(GameManager.PopupTypeEnum.RateMe, GameManager.PopupType);
        GameManager.PopupTypeShowed(GameManager.PopupTypeEnum.RateMe);
        Assert.Equal(GameManager.PopupTypeEnum.FortuneWheel, GameManager.PopupType);
        GameManager.PopupType = GameManager.PopupTypeEnum.FortuneWheel;   // it is the last already
        GameManager.PopupTypeShowed(GameManager.PopupTypeEnum.FortuneWheel);
        Assert.Equal(GameManager.PopupTypeEnum.None, GameManager.PopupType);

        wheel.CanShowPopup = false;
        game.PrepareRateMeOrInterstitial();
        game.ClearRateMeOrInterstitial();
        Assert.Equal(GameManager.PopupTypeEnum.None, GameManager.PopupType);
    }
}
