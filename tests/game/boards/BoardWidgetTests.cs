/*
 * Checks the widgets that show, hide or lock themselves: elements bound to a board and a number of
 * attempts, a delayed key, a folding menu and the distance bar. The constructor puts up a canvas,
 * and New creates the widget under test on it, set up by a callback. BeginAfter stores how many
 * runs have ended before it creates the game objects, so tests that depend on that count call it
 * first. Then frames or seconds are run, and the tests read what is active, where it stands or
 * whether it can be pressed.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using static Hurtle.BoardManager;

namespace Hurtle.Tests.Boards;

/// <summary>What stands on the screens and decides by itself when it is there.</summary>
public class BoardWidgetTests : GameTest
{
    readonly SceneObject canvas;

    /// <summary>
    /// xUnit creates the class anew for every test case, so no widget of one case is left on the
    /// canvas of another.
    /// </summary>
    public BoardWidgetTests()
    {
        canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
    }

    /// <summary>Authored first, then created, on a rectangle of its own.</summary>
    T New<T>(Action<T>? author = null) where T : Component, new() => NewWidget(author, canvas);

    static void BeginAfter(int endedRuns)
    {
        // The count has to be stored before the two objects exist, so that whatever reads it as it
        // starts finds this number. The three frames give them time to start.
        Prefs.SetInt("attemptsEndCounter", endedRuns);
        new SceneObject("Binding").Add<PomkPluginsBinding>();
        new SceneObject("Game").Add<GameManager>();
        Frames(3);
    }

    /// <summary>
    /// The number 2 is a lower bound for the second element and the one fitting count for the
    /// third. After 1 ended run neither comes, after 2 both do, and after 3 only the one without
    /// showOnlyOnThisAttempts.
    /// </summary>
    [Theory]
    [InlineData(1, false, false)]
    [InlineData(2, true, true)]
    [InlineData(3, true, false)]
    public void A_shared_widget_comes_on_its_screens_from_an_attempt_on(int endedRuns, bool fromTheSecond, bool onlyInTheSecond)
    {
        BeginAfter(endedRuns);
        New<BoardAnim>(b => b.board = BoardManager.Board.playMenu);
        New<BoardAnim>(b => b.board = BoardManager.Board.gamePlay);
        var boards = New<BoardManager>();
        var plain = NewElement(_ => { });
        var late = NewElement(e => e.showFromGameAttempts = 2);
        var once = NewElement(e => (e.showFromGameAttempts, e.showOnlyOnThisAttempts) = (2, true));
        Frames(1);

        // The elements name only playMenu, so on this board even the plain one has to stay away,
        // whatever the count is.
        boards.ShowBoard(Board.gamePlay);
        Assert.Equal((false, false, false), (plain.show, late.show, once.show));
        boards.ShowBoard(Board.playMenu);
        Assert.Equal((true, fromTheSecond, onlyInTheSecond), (plain.show, late.show, once.show));

        // The slide is added inside the callback, ahead of the element's own settings, so both are
        // there when the element starts. The slide is returned because its show flag tells whether
        // the element has come.
        GuiRectAnim NewElement(Action<CommonBoardElement> author) => New<CommonBoardElement>(e =>
        {
            e.Object.Add<GuiRectAnim>();
            e.showOnBoards = [Board.playMenu];
            author(e);
        }).Get<GuiRectAnim>()!;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_key_is_locked_anew_each_time_it_comes(bool withItsObject)
    {
        BeginAfter(endedRuns: 5);
        var clock = new SceneObject("Countdown");
        var key = New<Button>();
        // The key is off while the delay gets its clock and its 3 seconds, so the first coming is
        // the SetActive(true) below, with both in place.
        key.Object.SetActive(false);
        var delay = key.Object.Add<GetButtonDelay>();
        (delay.content, delay.BUTTON_DELAY) = (clock, 3);

        key.Object.SetActive(true);
        Seconds(1);
        // One second of the first lock has passed here. If it counted, the key would be free 4.1 s
        // after its first coming; instead it is still locked 3.1 s after the second and free at
        // 3.3 s.
        Switch(false);
        Switch(true);
        Seconds(3.1f);
        Assert.Equal((false, true), (key.interactable, clock.ActiveSelf));
        Seconds(0.2f);
        Assert.Equal((true, false), (key.interactable, clock.ActiveSelf));

        // The lock has to begin anew in both cases: when the whole object goes and comes, and when
        // only the component is switched.
        void Switch(bool on)
        {
            if (withItsObject)
                key.Object.SetActive(on);
            else
                delay.Enabled = on;
        }
    }

    [Fact]
    public void What_newcomers_do_without_on_the_menu_is_there_in_their_run()
    {
        BeginAfter(endedRuns: 1);
        // One ended run is below the limit of 2, so the object goes by itself within a frame.
        var gated = New<DisableSceneObjectAtAttemts>(d => (d.disableAtAttemptsEnd, d.reenableAtGameplayStart) = (2, true)).Object;
        Frames(1);
        Assert.False(gated.ActiveSelf);

        // No frame runs between this call and the check, so the object has to be back when the
        // call returns.
        GameManager.Instance!.StartGameplay();

        Assert.True(gated.ActiveSelf);
    }

    [Fact]
    public void A_folded_menu_lies_before_its_first_item_and_opens_to_its_places()
    {
        var items = new List<Transform>();
        var menu = New<GuiRectSwitcher>(m =>
        {
            for (int i = 0; i < 3; i++)
                items.Add(NewItem(m.Object, i));
        });
        // The open places are read before any frame has run, as the menu folds its items
        // afterwards. Folded, all three lie 100 above the first place, so the items have to travel
        // 100, 200 and 300.
        var places = items.Select(i => i.Position).ToArray();
        var folded = Enumerable.Repeat(places[0] + new Vector3(0, 100, 0), 3);

        Frames(2);
        Assert.Equal(folded, items.Select(i => i.Position), Near);
        menu.SwitchToggle();
        Seconds(5);
        Assert.Equal(places, items.Select(i => i.Position), Near);
        menu.SwitchToggle();
        Seconds(5);
        Assert.Equal(folded, items.Select(i => i.Position), Near);

        // An item moves within its slot, and the slots lie 100 apart. That is why the test
        // compares world positions: the local ones of folded items would differ from slot to slot.
        static Transform NewItem(SceneObject menu, int index)
        {
            var slot = new SceneObject($"Slot{index}", new RectTransform());
            slot.SetParent(menu, keepWorld: false);
            slot.Transform.LocalPosition = new Vector3(0, -100 * index, 0);
            var item = new SceneObject("Item", new RectTransform());
            item.SetParent(slot, keepWorld: false);
            item.Add<GuiRectAnim>().myDirection = GuiRectAnim.AnimDirection.custom;
            return item.Transform;
        }
    }

    [Fact]
    public void The_distance_bar_shows_the_way_and_as_many_marks_as_were_asked_for()
    {
        var counter = New<UiText>();
        var bar = New<DistanceManager>(d => (d.counterTxt, d.startTrans, d.endTrans, d.marker) = (counter, At(-100), At(100), At(0)));
        var rider = At(10);
        bar.middleObjects = [rider];

        // 75 of 100 is three quarters of the way from -100 to 100, which gives 50.
        bar.SetDistance(75, 100);
        Assert.Equal(("75", 50f), (counter.Text, rider.LocalPosition.X));
        bar.SetDistance(80, 0);   // no way is known: the number alone
        Assert.Equal(("80", 50f), (counter.Text, rider.LocalPosition.X));

        // Five marks are set first, so that the second call has to put three away. Of its two, 25
        // of 100 lands on -50, and 500 is held at the end of the bar, 100.
        bar.SetMarkers([10, 20, 30, 40, 50], 100);
        bar.SetMarkers([25, 500], 100);
        // Marks are known by the name they share with the marker. The marker hangs on the same
        // canvas, so if it is active it counts as one of the two.
        Assert.Equal([-50f, 100f], canvas.Children.Where(o => o.ActiveSelf && o.Name == bar.marker!.Name).Select(o => o.Transform.LocalPosition.X));
    }

    Transform At(float x)
    {
        var o = new SceneObject($"At {x}", new RectTransform());
        o.SetParent(canvas, keepWorld: false);
        o.Transform.LocalPosition = new Vector3(x, 0, 0);
        return o.Transform;
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.05f;
}
