/*
 * Tests what UiPainter makes of the canvases: a flat list of shapes from the lowest to the
 * uppermost. Paint runs a frame first, so that layout and movement are up to date, then copies the
 * shapes into an array, which lets a test compare an earlier picture with a later one. Telltale
 * colours and round sizes make order, place, opacity and clip easy to check. Shapes count Y from
 * the bottom of a canvas of 1080 by 1920, while Box takes its place from the top.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;
using Button = Tumble.UI.Button;

namespace Tumble.Tests.UI;

public class PainterTests : UiTest
{
    readonly UiPainter painter = new();

    UiShape[] Paint()
    {
        Frames(1);
        painter.Paint();
        return painter.Shapes.ToArray();
    }

    static Panel Panel(RectTransform rect, string colour)
    {
        var panel = rect.Object.Add<Panel>();
        (panel.look, panel.colour) = (PanelLook.Plain, Colour.Parse(colour));
        return panel;
    }

    [Fact]
    public void Shapes_come_in_tree_order_with_children_above()
    {
        var first = Box(Canvas, 0, 0, 500, 500);
        Panel(first, "010000");
        Panel(Box(first, 0, 0, 10, 10), "020000");
        Panel(Box(Canvas, 0, 0, 10, 10), "030000");
        Panel(Box(AddCanvas(order: -1), 0, 0, 10, 10), "040000");
        // The lowest byte of Top is red, so these are the first two digits of each colour. The
        // canvas of order -1 comes first although it was made last.
        Assert.Equal([4u, 1u, 2u, 3u], Paint().Select(s => s.Top & 255));

        // Takes its child along, so 2 goes missing together with 1.
        first.Object.SetActive(false);
        Assert.Equal([4u, 3u], Paint().Select(s => s.Top & 255));
    }

    [Fact]
    public void What_cant_be_drawn_is_told_and_the_rest_is_drawn()
    {
        var bare = new SceneObject("bare");
        bare.SetParent(Canvas.Object);
        bare.Add<Panel>();
        Panel(Box(Canvas, 0, 0, 10, 10), "FFFFFF");

        Assert.Single(Paint());
        // Child 0 is the bare object, so finding child 1 shows that the search under the pointer
        // gets past it too.
        Assert.True(EventSystem.UiAt(Point(5, 5)) == Canvas.Object.Children[1]);
        ExpectError("Panel failed");
    }

    [Fact]
    public void Groups_fade_what_is_in_them_and_masks_cut_it()
    {
        var outer = Box(Canvas, 100, 100, 400, 400);
        outer.Object.Add<CanvasGroup>().alpha = 0.5f;
        outer.Object.Add<Mask>();
        var inner = Box(outer, 300, 0, 400, 400);
        inner.Object.Add<CanvasGroup>().alpha = 0.5f;
        Panel(inner, "FFFFFF");
        Panel(Box(outer, 500, 0, 100, 100), "FFFFFF");   // beyond the mask

        var shape = Assert.Single(Paint());
        // Both groups count: 0.5 * 0.5 * 255 is 63.75, rounded to 64 in the alpha byte.
        Assert.Equal(64u, shape.Top >> 24);
        // This is the mask's box, not the panel's: 100 to 500 across, and 100 to 500 from the top
        // becomes 1420 to 1820 from the bottom.
        Assert.Equal(new Vector4(100, 1420, 500, 1820), shape.Clip);

        // Leaves only the inner group's own half, 127.5, rounded to 128.
        inner.Object.Get<CanvasGroup>()!.ignoresParents = true;
        Assert.Equal(128u, Paint()[0].Top >> 24);
    }

    [Fact]
    public void The_world_out_of_focus_fades_in_as_a_whole()
    {
        var box = Box(Canvas, 0, 0, 1080, 1920);
        var group = box.Object.Add<CanvasGroup>();
        Panel(box, "FFFFFF").look = PanelLook.Veil;
        var there = Assert.Single(Paint());
        group.alpha = 0.25f;

        var comes = Assert.Single(Paint());

        // A veil carries the fade in Opacity and keeps its colour as it was, unlike a plain panel,
        // whose fade goes into Top.
        Assert.Equal((0.25f, there.Top), (comes.Opacity, comes.Top));
    }

    /// <summary>
    /// Cover is the index of the shape that hides those before it, here the box at 1, or -1 if
    /// there is none. Each of the other cases misses by one thing: a half clear colour, 20 units of
    /// height, or a group at 0.9.
    /// </summary>
    [Theory]
    [InlineData("FFFFFF", 1080, 1920, 1, 1)]
    [InlineData("FFFFFF80", 1080, 1920, 1, -1)]
    [InlineData("FFFFFF", 1080, 1900, 1, -1)]
    [InlineData("FFFFFF", 1080, 1920, 0.9f, -1)]
    public void What_fills_the_canvas_hides_all_below(string colour, float width, float height, float alpha, int cover)
    {
        Panel(Box(Canvas, 0, 0, 100, 100), "010000");
        var box = Box(Canvas, 0, 0, width, height);
        box.Object.Add<CanvasGroup>().alpha = alpha;
        Panel(box, colour);
        Panel(Box(box, 0, 0, 100, 100), "030000");
        Paint();
        Assert.Equal(cover, painter.Cover);
    }

    [Fact]
    public void A_pressed_key_sinks_with_all_that_lies_on_it()
    {
        var key = Box(Canvas, 100, 100, 300, 150);
        var face = key.Object.Add<KeyFace>();
        Text(Box(key, 0, 0, 300, 150), "I");
        var before = Paint();
        face.IsPressed = true;
        Seconds(0.1f);
        var after = Paint();
        // Sinking makes Y smaller, so the difference is positive, and the letter must lose the
        // same 10 as the face under it.
        Assert.Equal(10, before[0].Centre.Y - after[0].Centre.Y, 0.01);
        Assert.Equal(10, before[1].Centre.Y - after[1].Centre.Y, 0.01);
        Assert.Equal(4, after[0].Depths.X, 0.01);

        face.IsPressed = false;
        Seconds(0.2f);
        Assert.Equal(before[0].Centre.Y, Paint()[0].Centre.Y, 0.01);
        face.IsPressed = true;
        face.IsPressed = false;   // a tap within one frame is seen too
        // No frame ran between press and release, yet the key must go down all the way before it
        // comes up.
        Frames(3);
        Assert.Equal(after[0].Centre.Y, Paint()[0].Centre.Y, 0.01);
        Seconds(0.2f);
        Assert.Equal(before[0].Centre.Y, Paint()[0].Centre.Y, 0.01);
    }

    [Fact]
    public void A_picture_is_cut_to_what_can_be_seen_of_it()
    {
        var icon = Box(Canvas, 0, 0, 200, 200).Object.Add<Image>();
        byte[] pixels = new byte[100 * 100 * 4];
        // Draws a bar of full pixels into a clear picture: rows 50 to 59, columns 20 to 59, four
        // bytes a pixel.
        for (int y = 50; y < 60; y++)
            pixels.AsSpan((y * 100 + 20) * 4, 40 * 4).Fill(255);
        icon.picture = new Picture("line", 100, 100, pixels) { IsLasting = true };

        var shape = Assert.Single(Paint());
        // With its clear rim the bar is 42 by 12 pixels. A pixel is shown two units wide, so half
        // the size in units equals the count of pixels.
        Assert.Equal(new Vector2(42, 12), shape.Half);   // a clear pixel more at each side, so that the edge is soft
        // The bar's middle is at pixel 40 across and 55 down, which is 80 and 110 in units.
        Assert.Equal(new Vector2(80, 1920 - 110), shape.Centre);

        icon.fill = FillDirection.ToRight;
        icon.fillAmount = 0.4f;
        // The fill is measured over the whole picture, 0.4 * 200 = 80, not over the cut shape,
        // which reaches from 38 to 122.
        Assert.Equal(80, Paint()[0].Centre.X + Paint()[0].Half.X, 0.01);
    }

    [Fact]
    public void A_sliced_picture_keeps_its_corners()
    {
        var frame = Box(Canvas, 0, 0, 600, 200).Object.Add<Image>();
        byte[] pixels = new byte[50 * 50 * 4];
        pixels.AsSpan().Fill(255);
        frame.picture = new Picture("frame", 50, 50, pixels);
        // In the order left, bottom, right, top, as the sizes and places below show.
        frame.slices = new Vector4(10, 20, 15, 5);

        var shapes = Paint();
        // Rows come from the bottom up. The lower corners stay 10 and 15 wide and 20 high, the
        // edge between them takes 600 - 25 = 575, and the left side 200 - 25 = 175. Half holds
        // half of each.
        Assert.Equal([new(5, 10), new(287.5f, 10), new(7.5f, 10), new(5, 87.5f)], shapes.Take(4).Select(s => s.Half));
        // The last one is the upper right corner, 15 by 5, so its middle is 7.5 from the right and
        // 2.5 from the top.
        Assert.Equal(new Vector2(592.5f, 1917.5f), shapes[^1].Centre);
    }

    [Fact]
    public void Pictures_that_come_and_go_leave_nothing_behind()
    {
        var image = Box(Canvas, 0, 0, 200, 200).Object.Add<Image>();
        var gone = Enumerable.Range(0, 20).Select(_ => Show(image)).ToArray();
        // Paints once without a picture, so that the last one shown is not still held by the
        // shapes of the paint before.
        Paint();
        GC.Collect();
        Assert.DoesNotContain(gone, static g => g.IsAlive);

        // A method of its own, so that no local of the test still refers to a picture when the
        // collector runs.
        WeakReference Show(Image on)
        {
            on.picture = new Picture("photo", 64, 64, new byte[64 * 64 * 4]);
            Paint();
            var shown = new WeakReference(on.picture);
            EngineObject.Destroy(on.picture);
            on.picture = null;
            return shown;
        }
    }

    [Fact]
    public void Pixels_of_odd_width_and_height_halve_too()
    {
        uint[] pixels = [0x04040404, 0x08080808, 9, 0x0C0C0C0C, 0x10101010, 9, 9, 9, 9];
        PictureCell.Halve(pixels, 3, 3);
        // Only the whole block of 2 by 2 counts: (4 + 8 + 12 + 16) / 4 = 10 in each byte. The
        // nines in the odd column and row drop out.
        Assert.Equal(0x0A0A0A0Au, pixels[0]);
    }

    [Fact]
    public void A_steady_picture_allocates_nothing()
    {
        var list = Box(Canvas, 0, 0, 1000, 1500);
        var group = list.Object.Add<LayoutGroup>();
        group.direction = LayoutDirection.Down;
        for (int i = 0; i < 10; i++)
        {
            var card = Box(list, 0, 0, 900, 140);
            card.Object.Add<Panel>();
            card.Object.Add<Button>();
            card.Object.Add<LayoutGroup>();
            Box(card, 0, 0, 300, 92).Object.Add<KeyFace>().role = KeyRole.Green;
            Text(Box(card, 0, 0, 1, 1), "Price <b>1,250</b>").look = TextLook.World;
            Box(card, 0, 0, 80, 80).Object.Add<Image>().picture = Picture.Load("icons/coin");
            Box(card, 0, 0, 100, 24).Object.Add<Bar>().value = 0.5f;
        }
        // Calls the painter directly, because the Paint helper would allocate an array for its
        // result.
        Assert.Equal(0, Allocated(() =>
        {
            Loop.RunFrame();
            painter.Paint();
        }));
    }
}
