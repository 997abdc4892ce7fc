/*
 * Tests how layout groups place and size their items. A test puts boxes into a group, and Places
 * lets a frame run so that the layout is done, then measures the active children from the group's
 * upper left corner. The expected pairs can thus be worked out by hand from padding, gap and
 * widths. Two small text classes disturb the measuring: one changes itself while it is asked, the
 * other throws.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.UI;

namespace Tumble.Tests.UI;

public class LayoutTests : UiTest
{
    LayoutGroup Group(float width, float height, LayoutDirection direction = LayoutDirection.Across, float gap = 10)
    {
        var group = Box(Canvas, 0, 0, width, height).Object.Add<LayoutGroup>();
        (group.direction, group.gap, group.spread) = (direction, gap, LayoutSpread.Start);
        return group;
    }

    /// <summary>Each item's left and right side, or upper and lower one, from the group's.</summary>
    static (float, float)[] Places(LayoutGroup group)
    {
        Frames(1);
        bool across = group.direction == LayoutDirection.Across;
        // Corner 1 is the upper left and corner 3 the lower right. Y grows upwards, so it is
        // subtracted the other way round to count down from the top.
        var own = Corners(group.Rect)[1];
        // The pairs come in child order, not by place, and the index of later items drops by one
        // when an item before them is switched off.
        return [.. group.Object.Children.Where(c => c.ActiveSelf).Select(c =>
        {
            var corners = Corners((RectTransform)c.Transform);
            return across ? (corners[1].X - own.X, corners[3].X - own.X) : (own.Y - corners[1].Y, own.Y - corners[3].Y);
        })];
    }

    /// <summary>
    /// The items need 100 + 10 + 70 = 180 of the 440 between the paddings, so 260 are free. Centre
    /// puts half of that before them, 20 + 130 = 150, End puts all of it there, 280, and Between
    /// widens the gap instead.
    /// </summary>
    [Theory]
    [InlineData(LayoutSpread.Start, 20, 200)]
    [InlineData(LayoutSpread.Centre, 150, 330)]
    [InlineData(LayoutSpread.End, 280, 460)]
    [InlineData(LayoutSpread.Between, 20, 460)]
    public void Items_line_up_within_the_padding(LayoutSpread spread, float start, float end)
    {
        foreach (var direction in Enum.GetValues<LayoutDirection>())
        {
            var group = direction == LayoutDirection.Across ? Group(500, 500) : Group(500, 500, direction);
            // The near sides get 20 and the far sides 40 in both directions, so the same expected
            // numbers serve across and down.
            group.padding = new Vector4(20, 20, 40, 40);
            group.spread = spread;
            Box(group.Rect, 0, 0, 100, 100);
            Box(group.Rect, 0, 0, 70, 70);
            var places = Places(group);
            Assert.Equal((start, end), (places[0].Item1, places[1].Item2));
        }
    }

    [Fact]
    public void An_inactive_item_takes_no_room_and_one_that_stands_outside_is_left_alone()
    {
        var group = Group(500, 100);
        Box(group.Rect, 0, 0, 100, 50);
        var middle = Box(group.Rect, 0, 0, 70, 50).Object;
        var badge = Box(group.Rect, 450, -20, 50, 50);
        badge.Object.Add<LayoutElement>().isOutside = true;
        Box(group.Rect, 0, 0, 80, 50);
        // The badge keeps its own 450 and costs no gap, so the item after it starts at 180 + 10 =
        // 190.
        Assert.Equal([(0, 100), (110, 180), (450, 500), (190, 270)], Places(group));

        middle.SetActive(false);
        Assert.Equal([(0, 100), (450, 500), (110, 190)], Places(group));
    }

    [Fact]
    public void Room_that_is_left_goes_to_those_with_a_share()
    {
        var group = Group(500, 100);
        Box(group.Rect, 0, 0, 100, 50).Object.Add<LayoutElement>().width = 170;
        Box(group.Rect, 0, 0, 0, 24).Object.Add<LayoutElement>().share = 1;
        Box(group.Rect, 0, 0, 10, 24).Object.Add<LayoutElement>().share = 3;
        // Widths of 170, 0 and 10 and two gaps take 200, which leaves 300. One share is 75, so the
        // second item gets 75 and the third 225 on top of its own 10.
        Assert.Equal([(0, 170), (180, 255), (265, 500)], Places(group));
    }

    [Fact]
    public void A_group_that_fits_its_items_grows_with_a_text_in_it()
    {
        var column = Group(600, 600, LayoutDirection.Down);
        var key = Box(column.Rect, 0, 0, 1, 112).Object;
        var row = key.Add<LayoutGroup>();
        (row.padding, row.gap) = (new Vector4(30, 0, 40, 0), 16);
        // Only the width follows the content; the height of 112 has to stand while the text
        // changes.
        key.Add<SizeFitter>().fitsHeight = false;
        Box(row.Rect, 0, 0, 92, 92);
        var text = Text(Box(row.Rect, 0, 0, 1, 1), "Go");
        Frames(1);
        float narrow = row.Rect.Size.X;
        Assert.Equal(30 + 92 + 16 + text.WidthOf("Go") + 40, narrow, 0.01);

        text.Text = "Go on";
        // The full name is needed because Canvas alone means the test's own RectTransform here.
        Tumble.UI.Canvas.ForceLayout();   // needed now, not at the frame's end
        Assert.Equal(narrow + text.WidthOf("Go on") - text.WidthOf("Go"), row.Rect.Size.X, 0.01);
        Assert.Equal(112, row.Rect.Size.Y);

        // Allows 10 less than the row needed for "Go". Paddings, gap and box keep their 178, so
        // the text alone bears the loss.
        row.Get<SizeFitter>()!.most = new Vector2(narrow - 10, 999);
        text.Text = "Go on and on";
        Frames(1);
        Assert.Equal(narrow - 10, row.Rect.Size.X, 0.01);
        Assert.Equal(text.WidthOf("Go") - 10, text.Rect.Size.X, 0.01);   // the text gave way
    }

    [Fact]
    public void Texts_give_way_when_a_row_is_too_narrow()
    {
        var group = Group(300, 100);
        Box(group.Rect, 0, 0, 84, 84);
        var text = Text(Box(group.Rect, 0, 0, 1, 1), "Geschwindigkeit", 60);
        text.BestFit = true;
        // The box and the gap take 94 of the 300, which leaves 206 for the text. Its letters must
        // shrink below 60 to fit, and the lower bound of 150 catches a text that shrank much
        // further than it had to.
        Assert.Equal(300, Places(group)[1].Item2, 0.01);
        Assert.InRange(text.ShownFontSize, 20, 59);
        Assert.InRange(text.ShownWidth, 150, 206.5);
    }

    [Fact]
    public void A_key_keeps_its_size_whatever_is_written_on_it()
    {
        var group = Group(500, 100);
        var key = Box(group.Rect, 0, 0, 300, 80);
        key.Object.Add<KeyFace>();
        Text(key, "Ok");
        Assert.Equal([(0, 300)], Places(group));
    }

    [Fact]
    public void A_slide_of_an_item_is_not_undone_by_its_group()
    {
        var group = Group(500, 100);
        var item = Box(group.Rect, 0, 0, 100, 50);
        // Lets the first layout pass, which could otherwise still overwrite the slide.
        Frames(2);
        var away = item.LocalPosition += new Vector3(0, 300, 0);
        Frames(2);
        Assert.Equal(away, item.LocalPosition);
    }

    /// <summary>Sizes its own letters whenever it is asked how large it is, as labels do that shrink to their box.</summary>
    sealed class SelfSizing : UiText
    {
        public int Asked;

        public override void MeasureWidth()
        {
            Asked++;
            // Gives another size at each call. If this change asked for a new layout, each layout
            // would cause the next and the count would rise frame by frame.
            FontSize = 20 + Asked;
            base.MeasureWidth();
        }
    }

    [Fact]
    public void What_a_text_changes_while_it_is_asked_starts_no_new_layout()
    {
        var group = Group(500, 100);
        var text = Box(group.Rect, 0, 0, 1, 1).Object.Add<SelfSizing>();
        text.Text = "12";
        Frames(1);
        int asked = text.Asked;
        Frames(5);
        Assert.Equal(asked, text.Asked);
    }

    class FailingText : UiText
    {
        public override void MeasureWidth() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void One_layout_that_cannot_work_is_told_once_and_the_others_go_on()
    {
        new SceneObject("In the world").Add<LayoutGroup>();
        // Expected before any frame has run, so adding the group is what reports it.
        ExpectError("A LayoutGroup needs a RectTransform");
        // This group's only item throws when measured, while the group made after it must still be
        // laid out in the same frame.
        Box(Group(500, 100).Rect, 0, 0, 100, 50).Object.Add<FailingText>();
        var group = Group(500, 100);
        Box(group.Rect, 0, 0, 100, 50);
        Box(group.Rect, 0, 0, 70, 50);

        Assert.Equal([(0, 100), (110, 180)], Places(group));
        ExpectError("FailingText failed");
        // Gives the failure two more frames in which it must not be told again.
        Frames(2);
    }
}
