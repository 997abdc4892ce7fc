/*
 * Tests which key or object hears a touch. Key makes a button that writes its name into heard when
 * it is clicked, so a test compares that list with the names it expects. Tap, Press, DragTo and
 * Release play the usual gestures, while calls to Controls put several changes of the pointer into
 * one frame, which runs only when the test asks for it. Places are given from the canvas's upper
 * left corner, and Point turns them into what Controls takes.
 */
using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.UI;
using Button = Tumble.UI.Button;

namespace Tumble.Tests.UI;

public class PointerTests : UiTest
{
    readonly List<string> heard = [];

    Button Key(RectTransform parent, float left, float top, float width, float height, string name)
    {
        var o = Box(parent, left, top, width, height, name).Object;
        o.Add<KeyFace>();
        var button = o.Add<Button>();
        button.clicked.Add(() => heard.Add(name));
        return button;
    }

    /// <summary>
    /// Gives out the list itself, not a copy. The next call empties it, so a result has to be
    /// compared before another tap.
    /// </summary>
    List<string> HeardAfterTap(float x, float y)
    {
        heard.Clear();
        Tap(x, y);
        return heard;
    }

    [Fact]
    public void The_uppermost_key_gets_the_tap()
    {
        Key(Canvas, 0, 0, 300, 300, "first");
        var second = Key(Canvas, 100, 100, 300, 300, "second");
        var above = AddCanvas(order: 1);
        Key(above, 200, 200, 100, 100, "above");

        Assert.Equal(["first"], HeardAfterTap(50, 50));
        Assert.Equal(["second"], HeardAfterTap(150, 150));
        Assert.Equal(["above"], HeardAfterTap(250, 250));
        Assert.Empty(HeardAfterTap(700, 700));

        // Earlier siblings lie lower, so this puts the second key under the first at 150, 150,
        // where both are.
        second.Object.SiblingIndex = 0;
        Assert.Equal(["first"], HeardAfterTap(150, 150));
        // Now this canvas lies under the main one, where the first key is uppermost at 250, 250.
        above.Object.Get<Canvas>()!.order = -1;
        Assert.Equal(["first"], HeardAfterTap(250, 250));
    }

    [Fact]
    public void What_lies_on_a_key_belongs_to_it_and_what_lets_touches_through_is_not_there()
    {
        var key = Key(Canvas, 0, 0, 300, 300, "key");
        // Lies over the tapped point but has no button, so the touch has to go up to its parent,
        // the key.
        Box((RectTransform)key.Transform, 50, 50, 100, 100).Object.Add<Panel>();
        var glow = Box(Canvas, 0, 0, 300, 300).Object.Add<Panel>();
        // The glow is a sibling of the key, not its child, so it catches the touch and no key
        // hears of it.
        Assert.Empty(HeardAfterTap(100, 100));

        glow.catchesPointer = false;
        Assert.Equal(["key"], HeardAfterTap(100, 100));
    }

    [Fact]
    public void Groups_switch_keys_off_or_let_touches_through_them()
    {
        Key(Canvas, 0, 0, 300, 300, "below");
        var panel = Box(Canvas, 0, 0, 300, 300);
        var group = panel.Object.Add<CanvasGroup>();
        Key(panel, 0, 0, 300, 300, "in group");

        group.isInteractable = false;
        // A group that is switched off still catches the touch, so the key below stays silent as
        // well.
        Assert.Empty(HeardAfterTap(100, 100));
        group.blocksPointer = false;
        Assert.Equal(["below"], HeardAfterTap(100, 100));
        group.isInteractable = group.blocksPointer = true;
        Assert.Equal(["in group"], HeardAfterTap(100, 100));
    }

    [Fact]
    public void Nothing_can_be_pressed_outside_its_mask()
    {
        var view = Box(Canvas, 0, 0, 300, 300);
        view.Object.Add<Mask>();
        Key(view, 0, 200, 300, 300, "key");
        Assert.Equal(["key"], HeardAfterTap(100, 250));
        // The key reaches from 200 to 500, so 350 is on it, but the mask ends at 300.
        Assert.Empty(HeardAfterTap(100, 350));
    }

    [Fact]
    public void A_turned_key_is_where_it_is_seen()
    {
        var key = Key(Canvas, 400, 400, 400, 40, "key");
        // Turned about its middle at 600, 420, the key spans 580 to 620 across and 220 to 620
        // down. The first tap hits only the turned shape, the second only the place where it lay
        // before.
        key.Transform.LocalEuler = new Vector3(0, 0, 90);
        Assert.Equal(["key"], HeardAfterTap(600, 250));
        Assert.Empty(HeardAfterTap(430, 420));
    }

    [Fact]
    public void A_press_counts_only_if_it_ends_where_it_began()
    {
        var key = Key(Canvas, 0, 0, 300, 300, "key");
        Press(100, 100);
        Assert.True(key.face!.IsPressed);
        // Leaving the key lifts it at once, and letting go out there must not count as a click.
        DragTo(600, 600);
        Assert.False(key.face.IsPressed);
        Release();
        Assert.Empty(heard);

        // One that is hidden while it is held is up when it comes back.
        Press(100, 100);
        key.Object.SetActive(false);
        Release();
        key.Object.SetActive(true);
        // Goes off the key and back onto it, since a press that was still remembered would show
        // again when the pointer returns.
        Controls.MovePointer(Point(600, 600));
        Frames(1);
        Controls.MovePointer(Point(100, 100));
        Frames(1);
        Assert.False(key.face.IsPressed);

        // A tap that is over within a frame counts too.
        Controls.MovePointer(Point(100, 100));
        Controls.SetPointer(true);
        Controls.SetPointer(false);
        Frames(1);
        // The list was never cleared in this test, so a single entry also proves that the two
        // earlier presses added nothing.
        Assert.Equal(["key"], heard);
    }

    [Fact]
    public void Taps_that_came_during_one_slow_frame_all_count_where_they_were()
    {
        Key(Canvas, 0, 0, 300, 300, "first");
        Key(Canvas, 300, 0, 300, 300, "second");
        foreach (float x in new[] { 100, 400, 400 })
        {
            Controls.MovePointer(Point(x, 100));
            Controls.SetPointer(true);
            Controls.SetPointer(false);
        }
        Controls.MovePointer(Point(900, 900));
        Frames(1);
        // One tap is worked off per frame and the others wait in their order, each with its own
        // place. The two equal taps at 400 must not melt into one.
        Assert.Equal(["first"], heard);
        Frames(3);
        Assert.Equal(["first", "second", "second"], heard);
        Assert.Equal(Point(900, 900), Controls.PointerPosition);
    }

    [Fact]
    public void Click_does_as_a_touch_and_the_bare_event_asks_nobody()
    {
        var key = Key(Canvas, 0, 0, 300, 300, "key");
        key.interactable = false;
        key.Click();
        Tap(100, 100);
        Assert.Empty(heard);
        // Invoke goes straight to the listeners, while Click and a touch ask first whether the key
        // can be used.
        key.clicked.Invoke();
        Assert.Equal(["key"], heard);

        key.interactable = true;
        key.Object.SetActive(false);
        // The key is interactable again but inactive, which is enough for Click to do nothing.
        key.Click();
        Assert.Single(heard);
    }

    [Fact]
    public void Without_an_enabled_event_system_no_key_works_and_a_press_that_goes_on_ends()
    {
        var events = Find.First<EventSystem>()!;
        var key = Key(Canvas, 0, 0, 300, 300, "key");
        Press(100, 100);
        // No frame runs before the next check, so switching the system off must itself let go of
        // the key.
        events.Enabled = false;
        Assert.False(key.face!.IsPressed);
        Release();
        Assert.Empty(HeardAfterTap(100, 100));
        events.Enabled = true;
        Assert.Equal(["key"], HeardAfterTap(100, 100));
        Assert.True(events.IsPointerOverUi);
        Assert.Same(key.Object, events.Selected);
    }

    [Fact]
    public void A_scenes_own_event_system_beside_the_games_presses_no_key_twice()
    {
        var second = new SceneObject("Event System").Add<EventSystem>();
        Key(Canvas, 0, 0, 300, 300, "key");
        Assert.Equal(["key"], HeardAfterTap(100, 100));
        // With one of the two gone, the one that is left has to take over, and again click only
        // once.
        EngineObject.Destroy(Find.First<EventSystem>()!.Object);
        Assert.Equal(["key"], HeardAfterTap(100, 100));
        // Makes sure that the system destroyed above was the other one.
        Assert.True(EngineObject.Alive(second));
    }

    sealed class Crate : Component, IPointerDown, IPointerClicked
    {
        public string heard = "";
        public void OnPointerDown(PointerEvent e) => heard += "down ";
        public void OnPointerClicked(PointerEvent e) => heard += "clicked ";
    }

    [Fact]
    public void Things_in_the_world_hear_what_no_graphic_catches()
    {
        var crate = new SceneObject("Crate").Add<Crate>();
        EventSystem.WorldTarget = _ => crate.Object;
        try
        {
            Key(Canvas, 0, 0, 300, 300, "key");
            Tap(100, 100);
            Assert.Equal("", crate.heard);
            Tap(600, 600);
            Assert.Equal("down clicked ", crate.heard);
        }
        finally
        {
            // The target is static and would otherwise still catch touches in later tests.
            EventSystem.WorldTarget = null;
        }
    }

    [Fact]
    public void A_toggle_tells_its_new_value()
    {
        var toggle = Box(Canvas, 0, 0, 176, 96).Object.Add<Toggle>();
        var knob = toggle.Object.Add<Switch>();
        toggle.knob = knob;
        toggle.changed.Add(value => heard.Add($"{value}"));
        Tap(50, 50);
        Tap(50, 50);
        toggle.Value = false;   // no change
        toggle.SetQuietly(true);
        // Two taps turn the toggle on and off, so setting false changes nothing. SetQuietly tells
        // no listener but still moves the knob, hence two entries and a knob that is on.
        Assert.Equal(["True", "False"], heard);
        Assert.True(knob.Value);
    }
}
