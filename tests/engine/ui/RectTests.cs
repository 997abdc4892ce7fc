/*
 * Checks how RectTransform turns boxes, anchors and pivots into places and sizes, and what
 * parents, clones, right-to-left languages and slides do to them. Boxes are given from the upper
 * left corner with y going down, while world corners and positions have y going up from the lower
 * left, so the expected numbers often start from 1920 or 1080. Most checks need no frame: a change
 * to a parent or a static setting shows in the next value read.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.UI;

namespace Tumble.Tests.UI;

public class RectTests : UiTest
{
    [Fact]
    public void A_canvas_fills_the_screen_in_pointer_units()
    {
        var corners = Corners(Canvas);
        Assert.Equal(Vector3.Zero, corners[0]);
        Assert.Equal(new Vector3(1080, 1920, 0), corners[2]);
    }

    [Fact]
    public void A_box_counts_from_the_upper_left_corner_whatever_its_pivot_and_anchors()
    {
        foreach (var pivot in new Vector2[] { new(0.5f), new(0, 1), new(1, 0.2f) })
        {
            var panel = Box(Canvas, 100, 200, 500, 400);
            panel.Pivot = pivot;
            // The same box is set again under the new pivot, so the numbers must mean the same
            // place as before.
            panel.SetBox(100, 200, 500, 400);
            var inner = Box(panel, 10, 20, 50, 60);
            inner.AnchorMin = inner.AnchorMax = new Vector2(0, 1);
            inner.SetBox(10, 20, 50, 60);

            var corners = Corners(inner);
            // Left is 100 + 10 = 110, and the top is 1920 - 200 - 20 = 1700. The lower right
            // corner is 50 further right and 60 further down.
            Assert.Equal(new Vector3(110, 1700, 0), corners[1]);
            Assert.Equal(new Vector3(160, 1640, 0), corners[3]);
        }
    }

    [Fact]
    public void The_local_position_is_the_pivot_relative_to_the_parents_pivot()
    {
        var panel = Box(Canvas, 0, 0, 400, 200);
        panel.Pivot = new Vector2(0, 0);
        var item = Box(panel, 0, 0, 100, 50);
        item.AnchorMin = item.AnchorMax = new Vector2(1, 1);
        item.AnchoredPosition = new Vector2(-30, -20);
        // The anchor is the panel's upper right corner, (400, 200) from its pivot at the lower
        // left; less (30, 20) that is (370, 180). Setting the local position runs the sum
        // backwards: 10 - 400 = -390 and 20 - 200 = -180.
        Assert.Equal(new Vector3(370, 180, 0), item.LocalPosition);

        item.LocalPosition = new Vector3(10, 20, 0);
        Assert.Equal(new Vector2(-390, -180), item.AnchoredPosition);
    }

    [Fact]
    public void What_hangs_on_a_rectangle_follows_its_size()
    {
        var panel = Box(Canvas, 0, 0, 400, 200);
        var filling = Box(panel, 0, 0, 1, 1);
        filling.Fill(10, 20, 30, 40);
        var deep = Box(filling, 0, 0, 1, 1);
        deep.Fill();
        var corner = Box(panel, 300, 0, 100, 50);
        corner.AnchorMin = corner.AnchorMax = new Vector2(1, 1);
        corner.SetBox(300, 0, 100, 50);

        panel.Size = new Vector2(600, 300);

        // The insets stay fixed while the panel grows: 600 - 10 - 30 = 560 and 300 - 20 - 40 =
        // 240. It is read two levels down, so the change has to pass through filling.
        Assert.Equal(new Vector2(560, 240), deep.Size);
        Assert.Equal(Corners(panel)[2], Corners(corner)[2]);
    }

    [Fact]
    public void A_new_parent_keeps_either_the_place_in_the_world_or_the_place_at_the_anchors()
    {
        var small = Box(Canvas, 0, 0, 200, 200);
        var large = Box(Canvas, 500, 500, 400, 400);
        var item = Box(small, 0, 0, 50, 50);
        item.AnchorMin = item.AnchorMax = new Vector2(1, 1);
        item.AnchoredPosition = new Vector2(-5, -5);
        var before = item.Position;

        item.Object.SetParent(large.Object);
        Assert.Equal(before, item.Position);

        item.Object.SetParent(small.Object, keepWorld: false);
        // Keeping the world position has changed the offset from the anchor, so it is set anew
        // before the second move.
        item.AnchoredPosition = new Vector2(-5, -5);
        item.Object.SetParent(large.Object, keepWorld: false);
        Assert.Equal(new Vector2(-5, -5), item.AnchoredPosition);
        // The large box is 400 wide and has its pivot in the middle, so its corner is 200 away,
        // less the 5.
        Assert.Equal(new Vector3(195, 195, 0), item.LocalPosition);
    }

    [Fact]
    public void A_clone_lies_where_its_original_lies()
    {
        var panel = Box(Canvas, 100, 100, 400, 300);
        panel.Pivot = new Vector2(0, 1);
        var item = Box(panel, 20, 30, 100, 50);
        // Moving just one anchor ties the item's size to that of its panel, which the copy has to
        // reproduce under its own parent.
        item.AnchorMax = new Vector2(0.9f, 0.7f);

        var copy = panel.Object.Clone(Canvas.Object).Transform;

        Assert.Equal(panel.World, copy.World);
        Assert.Equal(item.World, copy.Object.Children[0].Transform.World);
        Assert.Equal(item.Size, ((RectTransform)copy.Object.Children[0].Transform).Size);
    }

    [Fact]
    public void Marked_rectangles_change_sides_for_right_to_left_languages()
    {
        var bar = Box(Canvas, 40, 50, 300, 100);
        bar.Mirrors = true;
        var first = Box(bar, 10, 0, 50, 50);
        var logo = Box(bar, 200, 0, 60, 50);
        logo.Mirrors = false;

        Tumble.UI.Canvas.RightToLeft = true;

        // The bar spans 40 to 340 and lands on 740 to 1040. What is in it mirrors along without
        // being marked, while the logo, told not to, keeps its 230 from the bar's left side.
        Assert.Equal(1080 - 40 - 150, bar.Position.X, 0.01);
        Assert.Equal(1080 - 40 - 10 - 25, first.Position.X, 0.01);
        Assert.Equal(1080 - 40 - 300 + 230, logo.Position.X, 0.01);

        // Who slides it needn't know.
        var place = first.Position;
        // Local positions stay those of the unmirrored layout, so 100 to the left there is 100 to
        // the right on screen. World positions are taken as they are seen.
        first.LocalPosition += new Vector3(-100, 0, 0);
        Assert.Equal(place.X + 100, first.Position.X, 0.01);
        first.Position = place;
        Assert.Equal(place.X, first.Position.X, 0.01);

        Tumble.UI.Canvas.RightToLeft = false;
        Assert.Equal(40 + 10 + 25, first.Position.X, 0.01);
    }

    [Fact]
    public void A_slide_ends_in_its_place_and_begins_beyond_the_edge()
    {
        var panel = Box(Canvas, 100, 100, 400, 300);
        var place = panel.LocalPosition;
        var runner = panel.Object.Add<Panel>();

        runner.Run(Motion.SlideIn(panel, Edge.Left));
        // No frame has run since Run, so the start position is set at once. In its place the
        // panel's right side is at 500; below 100 it is more than its own width away.
        Assert.True(Corners(panel)[2].X < 100, "it has hardly begun");

        Seconds(0.5f);
        Assert.Equal(place, panel.LocalPosition);
        Assert.Equal(Vector3.One, panel.LocalScale);
    }
}
