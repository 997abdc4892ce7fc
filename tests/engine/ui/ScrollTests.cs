/*
 * Checks ScrollView, and with it Scrollbar, by moving the pointer and the wheel as a player would.
 * The constructor builds the list that most tests share: a view 1000 high with 15 cards of 200, so
 * 3000 of content and 2000 to scroll. Top is the upper edge of the content in world units, 1920 at
 * rest and larger the further the list is scrolled, and clicks counts the presses that reached a
 * card.
 */
using System.Numerics;
using Tumble.Input;
using Tumble.Objects;
using Tumble.UI;
using Button = Tumble.UI.Button;

namespace Tumble.Tests.UI;

public class ScrollTests : UiTest
{
    readonly ScrollView view;
    readonly RectTransform content;
    int clicks;

    public ScrollTests()
    {
        var rect = Box(Canvas, 0, 0, 1000, 1000);
        rect.Object.Add<Panel>();
        view = rect.Object.Add<ScrollView>();
        content = Box(rect, 0, 0, 1000, 100);
        // With the pivot at the upper edge the content grows downwards as the cards come in, and
        // its top stays put.
        content.Pivot = new Vector2(0.5f, 1);
        content.SetBox(0, 0, 1000, 100);
        var list = content.Object.Add<LayoutGroup>();
        list.direction = LayoutDirection.Down;
        content.Object.Add<SizeFitter>().fitsWidth = false;
        view.content = content;
        for (int i = 0; i < 15; i++)
        {
            var card = Box(content, 0, 0, 900, 200).Object;
            card.Add<Panel>();
            card.Add<Button>().clicked.Add(() => clicks++);
        }
    }

    float Top => Corners(content)[1].Y;

    [Fact]
    public void The_position_is_1_at_the_top_and_0_at_the_end_before_any_frame_has_run()
    {
        Assert.Equal(1, view.VerticalPosition);
        view.VerticalPosition = 0;
        // Top is 1920 + (1 - position) * 2000, so 0 gives 2000 more and 0.75 gives 500. The height
        // has to be known here although no frame has laid out the cards.
        Assert.Equal(1920 + 2000, Top, 0.1);
        view.VerticalPosition = 0.75f;
        Assert.Equal(1920 + 500, Top, 0.1);
        Assert.Equal(0.75f, view.VerticalPosition, 0.0001);
        Frames(30);
        Assert.Equal(1920 + 500, Top, 0.1);
    }

    [Fact]
    public void A_drag_moves_the_list_and_presses_no_card()
    {
        Frames(1);   // else no card is where it is drawn
        Press(500, 700);
        DragTo(500, 200);
        Assert.Equal(1920 + 500, Top, 0.1);
        Release();
        Assert.Equal(0, clicks);

        float atRelease = Top;
        Frames(5);
        // The list keeps some of the drag's speed after the release, then comes to a full stop:
        // the second comparison allows no drift at all.
        Assert.True(Top > atRelease + 50, "it runs on");
        Seconds(4);
        float rest = Top;
        Frames(10);
        Assert.Equal(rest, Top);

        // A plain tap still counts, so the drag has not left the cards deaf.
        Tap(500, 500);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_flick_whose_way_and_end_come_in_one_frame_scrolls_too()
    {
        Frames(1);
        Press(500, 550);
        // No frame runs until Release, so the way of 100 and the end of the press are seen
        // together. Comparing only the cards under both points would make this a click.
        Controls.MovePointer(Point(500, 450));   // still the same card
        Release();

        Assert.Equal((1920 + 100, 0), (MathF.Round(Top), clicks));
    }

    [Fact]
    public void A_drag_ends_even_if_the_next_press_comes_in_the_same_frame()
    {
        var drag = Box(Canvas, 0, 0, 500, 500).Object.Add<NotesDrags>();
        drag.Object.Add<Panel>();
        var card = Box((RectTransform)drag.Transform, 0, 0, 100, 100).Object;
        card.Add<Panel>();
        card.Add<Button>();
        Press(50, 50);
        DragTo(50, 200);
        // Up and down again with no frame between: looking at the button's state once per frame
        // would show it held throughout, and the end would be missed.
        Controls.SetPointer(false);
        Controls.SetPointer(true);
        Frames(1);

        Assert.Equal(1, drag.ends);
    }

    class NotesDrags : Component, IDragged, IDragEnded
    {
        public int ends;
        public void OnDragged(PointerEvent e) { }
        public void OnDragEnded(PointerEvent e) => ends++;
    }

    [Fact]
    public void The_list_comes_back_from_beyond_its_ends()
    {
        Press(500, 300);
        DragTo(500, 800);
        // Pulled down by 500 from the very top, the list gives way by only 100 to 400.
        Assert.InRange(Top, 1920 - 400, 1920 - 100);   // it resists
        Release();
        Seconds(1);
        Assert.Equal(1920, Top, 0.1);

        Controls.TurnWheel(-1);
        Frames(1);
        Assert.Equal(1920 + view.wheelStep, Top, 0.1);
        for (int i = 0; i < 30; i++)
        {
            Controls.TurnWheel(-1);
            Frames(1);
        }
        // Turning on past the end stops exactly at 0 instead of overshooting.
        Assert.Equal(0, view.VerticalPosition);
    }

    [Fact]
    public void A_short_list_stays_at_the_top()
    {
        // Three cards make 600, less than the view's 1000, so there is nothing to scroll and the
        // position stays 1 whatever is asked for.
        foreach (var card in content.Object.Children.Skip(3))
            card.SetActive(false);
        view.VerticalPosition = 0;
        Assert.Equal(1920, Top, 0.1);
        Assert.Equal(1, view.VerticalPosition);
    }

    [Fact]
    public void A_scrollbar_follows_the_pointer_and_tells()
    {
        var bar = Box(Canvas, 0, 1100, 1000, 60);
        bar.Object.Add<Panel>();
        var scrollbar = bar.Object.Add<Scrollbar>();
        var handle = Box(bar, 0, 0, 10, 60);
        (scrollbar.handle, scrollbar.size) = (handle, 0.2f);
        float told = -1;
        scrollbar.changed.Add(value => told = value);

        Press(500, 1130);
        Assert.Equal(0.5f, scrollbar.Value, 0.001);
        DragTo(2000, 1130);
        Release();
        Assert.Equal(1, told);
        // The handle takes 0.2 of 1000, which leaves 800 to travel. The pointer at 2000 is far
        // beyond the bar, and the value stops at 1.
        Assert.Equal(800, Corners(handle)[0].X, 0.1);
    }
}
