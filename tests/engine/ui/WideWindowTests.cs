/*
 * Checks what happens when the window is wider or higher than the canvas: Canvas.Margin is the
 * room at each side and Canvas.MarginAbove that above and below, both in canvas units. The first
 * tests cover where rectangles with Aside go, what UiPainter draws out there and what a press
 * there reaches. The later ones cover SideBySide, which moves a screen to one side and shifts and
 * zooms the static Camera so that the world shows beside it. Margins are set after the layout is
 * built, as when a window is resized, and places follow at once, while painting and the camera
 * need frames.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI;
using Button = Tumble.UI.Button;

namespace Tumble.Tests.UI;

public class WideWindowTests : UiTest
{
    readonly UiPainter painter = new();

    /// <summary>
    /// Aside is the side it goes to: -1 the left edge of the window, 1 the right, 0 stays on the
    /// canvas.
    /// </summary>
    RectTransform Panel(float left, float width, float aside = 0, string name = "", float height = 100)
    {
        var rect = Box(Canvas, left, 0, width, height, name);
        rect.Object.Add<Panel>().look = PanelLook.Plain;
        rect.Aside = aside;
        return rect;
    }

    UiShape[] Paint()
    {
        Frames(1);
        painter.Paint();
        // A copy, so that a later Paint can't change what a test still compares.
        return painter.Shapes.ToArray();
    }

    /// <summary>
    /// The centres are 100 and 980 on the canvas and move outwards by the margin: 100 - 500 = -400
    /// and 980 + 500 = 1480. With 2000 they stop after 1764.
    /// </summary>
    [Theory]
    [InlineData(0, 100, 980)]
    [InlineData(500, -400, 1480)]
    [InlineData(2000, 100 - 1764, 980 + 1764)]   // no further than the edges of 21:9
    public void What_belongs_to_the_edges_goes_there(float margin, float left, float right)
    {
        var (speed, skip) = (Panel(50, 100, aside: -1), Panel(930, 100, aside: 1));
        var child = Box(speed, 0, 0, 20, 20);
        Tumble.UI.Canvas.Margin = margin;
        Assert.Equal(left, speed.Position.X, 0.01f);
        // The child asks for no side of its own and goes along with its parent: its centre is 60
        // where the parent's is 100.
        Assert.Equal(left - 40, child.Position.X, 0.01f);
        Assert.Equal(right, skip.Position.X, 0.01f);

        // Who moves it, in its parent or in the world, needn't know.
        speed.LocalPosition += new Vector3(-30, 0, 0);
        Assert.Equal(left - 30, speed.Position.X, 0.01f);
        // The setter has to take the shift to the side into account, so that reading gives back
        // what was written.
        speed.Position = speed.Position with { X = 7 };
        Assert.Equal(7, speed.Position.X, 0.01f);
    }

    [Fact]
    public void They_change_sides_with_the_language()
    {
        var speed = Panel(50, 100, aside: -1);
        speed.Mirrors = true;
        Tumble.UI.Canvas.Margin = 500;
        Tumble.UI.Canvas.RightToLeft = true;
        // Mirrored, the centre at 100 becomes 980, and the left edge it belongs to becomes the
        // right one, 500 further out.
        Assert.Equal(1080 - 100 + 500, speed.Position.X, 0.01f);
        speed.Position = speed.Position with { X = 900 };
        Assert.Equal(900, speed.Position.X, 0.01f);
    }

    [Fact]
    public void Colour_fills_the_window_and_what_waits_beside_the_canvas_is_unseen()
    {
        Panel(0, 1080, height: 1920);
        Panel(1200, 100);                   // parked
        Panel(900, 100, aside: 1);
        Panel(300, 100);
        Tumble.UI.Canvas.Margin = 1000;
        var shapes = Paint();
        // The full-width panel grows by 1000 on both sides, from 540 to 1540 in half width. The
        // one with Aside moves from 950 to 1950, the plain one stays at 350 with a Reach of 0, and
        // the parked one is not drawn at all.
        Assert.Equal([(540, 1540, 1000), (1950, 50, 1000), (350, 50, 0)], shapes.Select(s => ((int)s.Centre.X, (int)s.Half.X, (int)s.Reach)));
        Assert.Equal(0, painter.Cover);

        Canvas.Object.Add<CanvasGroup>().isOpen = true;
        // In an open group the parked panel is drawn as well, since 1200 to 1300 lies within the
        // margin.
        Assert.Equal(4, Paint().Length);
    }

    [Fact]
    public void In_a_high_window_colour_goes_on_above_and_below_the_canvas_and_nothing_else_does()
    {
        Panel(0, 1080, height: 1920);
        var floor = Box(Canvas, 0, 1420, 1080, 500).Object.Add<Panel>();
        (floor.look, floor.lower) = (PanelLook.Plain, Colour.White);
        Box(Canvas, 48, 1800, 984, 300).Object.Add<Panel>();    // a card whose shadow is wider than the canvas
        Box(Canvas, 0, 1920, 1080, 1920).Object.Add<Panel>();   // parked
        Tumble.UI.Canvas.MarginAbove = 500;
        var shapes = Paint();
        // Lower and upper end of each shape, then of its clip, with y going up. The full panel
        // grows by 500 at both ends and the floor, which touches only the lower edge, just
        // downwards. The card overhangs the edge by 180 but is cut off at 0, and the parked panel
        // is clipped away whole.
        Assert.Equal([(-500, 2420, -500, 2420), (-500, 500, -500, 2420), (-180, 120, 0, 1920), (-1920, 0, 0, 1920)],
            shapes.Select(s => ((int)(s.Centre.Y - s.Half.Y), (int)(s.Centre.Y + s.Half.Y), (int)s.Clip.Y, (int)s.Clip.W)));
        // The floor is now 1000 high instead of 500 and its old area is the upper half, so the
        // colours run over the first half only.
        Assert.Equal((0, 0.5f), (shapes[1].RunFrom, shapes[1].RunTo));   // its colours run where they do without that
        Assert.Equal(0, painter.Cover);
    }

    [Fact]
    public void A_film_that_fills_the_canvas_lies_in_the_dusk_beside_it()
    {
        var image = Box(Canvas, 0, 0, 1080, 1920).Object.Add<Image>();
        (image.covers, image.picture) = (true, new Picture("film", 9, 16, new byte[9 * 16 * 4]));
        Assert.Single(Paint());
        Tumble.UI.Canvas.Margin = 1000;
        // Two shapes now: first one as wide as the window, then the film at the canvas's own width
        // in front of it.
        Assert.Equal([1540, 540], Paint().Select(s => (int)s.Half.X));
    }

    [Fact]
    public void A_press_at_the_sides_reaches_what_fills_the_canvas_and_what_went_there()
    {
        var all = Panel(0, 1080, name: "all", height: 1920);
        Panel(1200, 100, name: "parked");
        Panel(900, 100, aside: 1, name: "key");
        Tumble.UI.Canvas.Margin = 1000;
        string At(float x) => EventSystem.UiAt(Point(x, 50))?.Name ?? "";
        // The key is gone from 950, where it was laid out, and answers at 1950. At 1250 the parked
        // panel is hit no more than it is seen, so the press goes to what fills the canvas.
        Assert.Equal(["all", "all", "key", "all", "all"], new[] { -900f, 950, 1950, 1250, 1600 }.Select(At));

        Assert.False(all.Object.IsGone);
        Tumble.UI.Canvas.Margin = 0;
        Assert.Equal("", At(-900));
    }

    /// <summary>
    /// The card moves by the margin, but by no more than 640, and not at all while the margin is
    /// too small. The rest follows from that: with room the world leaves its place above the card,
    /// and what ByRoom lists as narrow is switched off.
    /// </summary>
    [Theory]
    [InlineData(200, 0)]      // too little room
    [InlineData(300, 300)]    // all there is
    [InlineData(1000, 640)]
    public void A_screen_goes_aside_once_there_is_room_and_never_hides_what_was_in_the_middle(float margin, float away)
    {
        var (card, night, stage) = (Panel(48, 984), Panel(0, 1080), Box(Canvas, 0, 0, 10, 10));
        // Off while the components are added and filled in, so that they start with their settings
        // complete.
        stage.Object.SetActive(false);
        var sides = stage.Object.Add<SideBySide>();
        (sides.screen, sides.aboveUp, sides.aboveZoom) = ([card], 0.4f, 0.75f);
        stage.Object.Add<ByRoom>().narrow = [night.Object];
        stage.Object.SetActive(true);
        Seconds(1);
        Assert.Equal((540, true, new Vector2(0, 0.4f), 0.75f), (card.Position.X, night.Object.ActiveSelf, Camera.Shift, Camera.Zoom));

        Tumble.UI.Canvas.Margin = margin;   // the window is widened meanwhile
        Seconds(1);
        Assert.Equal((540 + away, away == 0), (card.Position.X, night.Object.ActiveSelf));
        Assert.Equal(away == 0 ? (0.4f, 0.75f) : (sides.worldUp, 1), (Camera.Shift.Y, Camera.Zoom));
        // Shift counts in half canvas heights, so this is the world's middle in canvas units. It
        // must keep 250 from the window's edge and from the card: with a margin of 1000 the card
        // begins at 1180 - 492 = 688, so the middle lies between -750 and 438.
        float middle = 540 + Camera.Shift.X * Tumble.UI.Canvas.Height / 2;
        Assert.True(away == 0 ? middle == 540 : middle > -margin + 250 && middle < Corners(card)[0].X - 250);

        stage.Object.SetActive(false);
        // No frame runs here: switching the stage off puts card and camera back at once.
        Assert.Equal((540, Vector2.Zero, 1), (card.Position.X, Camera.Shift, Camera.Zoom));
    }

    [Fact]
    public void The_world_goes_aside_only_with_the_screen()
    {
        Tumble.UI.Canvas.Margin = 1000;
        var sides = Box(Canvas, 0, 0, 10, 10).Object.Add<SideBySide>();
        sides.hasScreen = false;
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            Assert.Equal(Vector2.Zero, Camera.Shift);
        }
        sides.hasScreen = true;
        Frames(2);
        // Epsilon is the smallest number above 0, so the shift must have begun, yet still be far
        // from its end.
        Assert.InRange(Camera.Shift.X, -0.1f, -float.Epsilon);   // softly
    }

    /// <summary>
    /// The card begins at 688 and the window at -1000, which leaves 1688. A subject from -1.1 to
    /// 1.1 is 2.2 * 960 = 2112 wide, so the zoom has to fall to just under 0.8; the others fit at 1
    /// and need at most a shift.
    /// </summary>
    [Theory]
    [InlineData(-0.2f, 0.2f, 1)]     // small: nothing changes for it
    [InlineData(-1.2f, 0.2f, 1)]     // one side would be cut off
    [InlineData(-0.4f, 0.9f, 1)]     // or behind the card
    [InlineData(-1.1f, 1.1f, 0.8f)]
    public void What_is_to_be_seen_beside_a_screen_is_whole_between_the_windows_edge_and_a_card(float min, float max, float most)
    {
        var card = Panel(48, 984);
        var sides = Box(Canvas, 0, 0, 10, 10).Object.Add<SideBySide>();
        sides.screen = [card];
        Tumble.UI.Canvas.Margin = 1000;
        Seconds(1);
        float usual = Camera.Shift.X;
        sides.subject = (new(min, 0), new(max, 1));
        Seconds(1);
        float half = Tumble.UI.Canvas.Height / 2;
        Assert.InRange(540 + half * (Camera.Zoom * min + Camera.Shift.X), -1000, 540);
        Assert.InRange(540 + half * (Camera.Zoom * max + Camera.Shift.X), -1000, Corners(card)[0].X);
        Assert.InRange(Camera.Zoom, 0.6f, most);
        // Only the small subject leaves the shift exactly as it was; each of the others must move
        // it.
        Assert.Equal(min == -0.2f, Camera.Shift.X == usual);
    }

    [Fact]
    public void The_world_beside_lists_comes_and_goes_with_their_veil()
    {
        var veil = Panel(0, 1080, height: 1920).Object.Get<Panel>()!;
        var stage = veil.Object.Add<SideBySide>();
        (stage.veil, stage.worldZoom) = (veil, 3);
        Tumble.UI.Canvas.Margin = 1000;
        // The zoom runs evenly with the veil's alpha, from 1 to worldZoom: at 0.5 it is 1 + 0.5 *
        // (3 - 1) = 2. One frame is enough, so nothing is smoothed on top of the veil's own
        // fading.
        foreach (var (alpha, zoom) in new[] { (0f, 1f), (1, 3), (0.5f, 2), (0, 1) })
        {
            veil.colour = Colour.White.WithAlpha(alpha);
            Frames(1);
            Assert.Equal((zoom, alpha == 0), (Camera.Zoom, Camera.Shift == Vector2.Zero));
        }

        veil.colour = Colour.White;
        Frames(1);
        Tumble.UI.Canvas.RightToLeft = true;
        // Taken before the veil mirrors and before another frame, so it is still the shift to the
        // usual side.
        float aside = Camera.Shift.X;
        veil.Rect.Mirrors = true;
        Frames(1);
        Assert.Equal(-aside, Camera.Shift.X);

        veil.Object.SetActive(false);
        Assert.Equal((1, Vector2.Zero), (Camera.Zoom, Camera.Shift));
    }
}
