/*
 * Checks in which order ReadingOrder lists what can be pressed, and where its steps Next and Below
 * lead. The tests lay out named keys with Key, let a frame run and compare the names that Read
 * joins. Read and Named build a new ReadingOrder per call, so they answer for the screen as it is
 * at that moment.
 */
using Tumble.Objects;
using Tumble.UI;
using Button = Tumble.UI.Button;

namespace Tumble.Tests.UI;

public class ReadingOrderTests : UiTest
{
    static Button Key(RectTransform parent, float left, float top, string name, float width = 200, float height = 100)
    {
        var o = Box(parent, left, top, width, height, name).Object;
        o.Add<KeyFace>();
        return o.Add<Button>();
    }

    static string Read() => string.Join(" ", new ReadingOrder().All.Select(static p => p.Object.Name));

    static Pressable Named(string name) => new ReadingOrder().All.First(p => p.Object.Name == name);

    [Fact]
    public void Rows_go_down_the_screen_and_each_in_the_language_s_direction()
    {
        // Made in another order than they are read, with tops a few units apart: 1490 and 1500
        // still count as one row, as do 40 and 44.
        Key(Canvas, 800, 1490, "c", height: 380);
        Key(Canvas, 40, 1500, "a", height: 360);
        Key(Canvas, 420, 1490, "b");
        Key(Canvas, 800, 40, "wallet");
        Key(Canvas, 40, 44, "back");
        Frames(1);
        Assert.Equal("back wallet a b c", Read());

        var order = new ReadingOrder();
        // Next goes round at both ends. Below keeps to the column: wallet and c start at 800, back
        // and a at 40.
        Assert.Equal("back", order.Next(Named("c"), back: false)!.Value.Object.Name);
        Assert.Equal("c", order.Next(Named("back"), back: true)!.Value.Object.Name);
        Assert.Equal("c", order.Below(Named("wallet"), back: false)!.Value.Object.Name);
        Assert.Equal("back", order.Below(Named("a"), back: true)!.Value.Object.Name);

        Tumble.UI.Canvas.RightToLeft = true;
        Assert.Equal("wallet back c b a", Read());
    }

    [Fact]
    public void What_is_covered_beyond_the_edge_or_can_t_be_pressed_is_left_out()
    {
        Key(Canvas, 40, 100, "free");
        Key(Canvas, 40, 300, "off").interactable = false;
        Key(Canvas, -300, 500, "parked");
        // The panel made after this key covers 600 to 1200. "before it" is made later still and so
        // lies in front, and the panel over that one lets the pointer through.
        Key(Canvas, 40, 700, "under the dusk");
        Box(Canvas, 0, 600, 1080, 600).Object.Add<Panel>();
        Key(Canvas, 40, 900, "before it");
        Box(Canvas, 20, 880, 400, 200).Object.Add<Panel>().catchesPointer = false;
        Frames(1);
        Assert.Equal("free before it", Read());
    }

    [Fact]
    public void A_list_is_read_as_a_whole_and_scrolls_to_what_is_wanted()
    {
        var view = Box(Canvas, 0, 300, 1080, 1000);
        view.Object.Add<Mask>();
        var scroll = view.Object.Add<ScrollView>();
        scroll.content = Box(view, 0, 0, 1080, 3000);
        // Key 4 lies at 300 + 4 * 300 = 1500, level with "below the list"; by place alone the two
        // would share a row.
        for (int i = 0; i < 10; i++)
            Key(scroll.content, 40, i * 300, $"{i}", width: 1000, height: 280);
        Key(Canvas, 40, 1500, "below the list");
        Key(Canvas, 40, 100, "above it");
        Frames(1);
        Assert.Equal("above it 0 1 2 3 4 5 6 7 8 9 below the list", Read());

        var last = Named("9");
        Assert.Null(last.Place);
        scroll.Reveal(last.Shape);
        Frames(60);
        Assert.NotNull(last.Place);
        // The content is 3000 high in a view of 1000, so 0 means scrolled by 2000. Key 8, from
        // 2400 to 2680, then lies within the visible 2000 to 3000.
        Assert.Equal(0, scroll.VerticalPosition, 0.001f);
        scroll.Reveal(Named("8").Shape);   // is in view already
        Frames(60);
        Assert.Equal(0, scroll.VerticalPosition, 0.001f);

        Box(Canvas, 0, 0, 1080, 1920).Object.Add<Panel>();
        Assert.Equal("", Read());
    }
}
