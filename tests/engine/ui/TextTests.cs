/*
 * Checks how UiText measures, breaks, shrinks and marks up its text, and how Font finds files,
 * letters and their outlines. Expected widths are mostly sums of Font.Advance over the letters, so
 * the tests hold for the font's own measures instead of fixed numbers. The texts are read straight
 * after a change, without a frame between, so UiText has to bring its lines and sizes up to date
 * when asked. The last test goes below the text and looks at single pixels of a DistanceField.
 */
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;
using Tumble.UI.Fonts;

namespace Tumble.Tests.UI;

public class TextTests : UiTest
{
    static readonly Font font = Font.Load("Rubik-700")!;

    [Fact]
    public void A_text_is_as_wide_as_the_steps_of_its_letters()
    {
        // Pairs such as AV and TA are often drawn closer together by fonts; here the plain sum
        // must hold.
        const string Line = "AVATAR 1,250 m";
        var text = Text(Box(Canvas, 0, 0, 1000, 100), Line, 50);
        Assert.Equal(Line.Sum(c => font.Advance(c, 50)), text.ShownWidth, 0.01);
        Assert.Equal(font.Advance('m', 31), font.Advance('m', 62) / 2, 0.001);
        Assert.True(font.Advance('m', 50, FontStyle.Bold) > font.Advance('m', 50));
        Assert.Equal(0, font.Advance('\u200F', 50));   // only steers the direction
    }

    [Fact]
    public void A_font_file_that_was_cut_is_told_and_left_alone()
    {
        // Read before the content folder is changed, since afterwards the path would lead into the
        // new, empty folder. Dispose of the base class puts the old folder back.
        byte[] whole = File.ReadAllBytes(Path.Combine(Folders.Content, "common/fonts/Rubik-900.ttf"));
        string folder = Folders.Content = Directory.CreateTempSubdirectory("content").FullName;
        File.WriteAllBytes(Folders.Ready(Path.Combine(folder, "common/fonts/half.ttf")), whole[..900]);
        Assert.Null(Font.Load("half"));
        ExpectError("fonts/half.ttf");
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A box 150 wide at size 50 has room for one short word per line. A word that is too long is
    /// not cut but gets a line to itself, a carriage return adds no line, an empty line counts, and
    /// so does the one line of an empty text.
    /// </summary>
    [Theory]
    [InlineData("one two three", 3)]
    [InlineData("one\ntwo", 2)]
    [InlineData("one\r\n\r\ntwo", 3)]
    [InlineData("Geschwindigkeitsbegrenzung", 1)]
    [InlineData("Geschwindigkeitsbegrenzung ist da", 2)]
    [InlineData("", 1)]
    public void Lines_break_at_spaces_and_where_the_text_says_so(string content, int lines)
    {
        var text = Text(Box(Canvas, 0, 0, 150, 400), content, 50);
        text.anchor = TextAnchor.UpperLeft;
        Assert.Equal(lines, text.LineCount);
        text.Wraps = false;
        // Without wrapping only the line feeds count.
        Assert.Equal(content.Count(c => c == '\n') + 1, text.LineCount);
    }

    [Fact]
    public void Centred_lines_are_about_equally_long()
    {
        const string Sorry = "No video at the moment. Please try again.";
        var text = Text(Box(Canvas, 0, 0, 788, 120), Sorry, 46);
        Assert.Equal(2, text.LineCount);
        // The break has to fall no later than the end of the first sentence: one more word up
        // there would make the line wider than the upper bound, even where the box still has room
        // for it.
        Assert.InRange(text.ShownWidth, text.WidthOf("Please try again."), text.WidthOf("No video at the moment."));
    }

    [Fact]
    public void Best_fit_shrinks_until_all_letters_are_inside()
    {
        var text = Text(Box(Canvas, 0, 0, 300, 60), "Kurz", 50);
        text.BestFit = true;
        // FontSize is the upper limit: a word that fits is not enlarged or shrunk.
        Assert.Equal(50, text.ShownFontSize);

        text.Wraps = false;
        text.Text = "Geschwindigkeit";
        // The lower bound matters too: the text may shrink only as far as it must to fit 300.
        Assert.InRange(text.ShownWidth, 290, 300.5);

        text.Rect.Size = new(600, 60);
        // Back to the full 50 once there is room, so the size is worked out from FontSize and not
        // from the last shrunken one.
        Assert.Equal(50, text.ShownFontSize);
    }

    [Fact]
    public void Marks_change_letters_and_take_no_room()
    {
        var text = Text(Box(Canvas, 0, 0, 1000, 100), "12 m", 50);
        float plain = text.ShownWidth;
        text.Text = "<color=#FFC61A>12</color> <color=\"#FF0000\">m</color>";
        Assert.Equal(plain, text.ShownWidth, 0.01);
        text.Text = "12<size=25> m</size>";
        // The space stands inside the mark and is measured at 25 like the m.
        Assert.Equal(font.Advance('1', 50) + font.Advance('2', 50) + font.Advance(' ', 25) + font.Advance('m', 25), text.ShownWidth, 0.01);
        text.Text = "<b>12 m</b>";
        Assert.True(text.ShownWidth > plain);

        // Signs that form no known mark are shown as letters, and with RichText off the known ones
        // are too.
        text.Text = "1 < 2 > 0 <x>";
        Assert.Equal("1 < 2 > 0 <x>".Sum(c => font.Advance(c, 50)), text.ShownWidth, 0.01);
        text.RichText = false;
        text.Text = "<b>1</b>";
        Assert.Equal("<b>1</b>".Sum(c => font.Advance(c, 50)), text.ShownWidth, 0.01);
    }

    [Fact]
    public void Joined_Arabic_letters_come_from_the_font_itself()
    {
        // Alone, at the end, at the beginning and within a word; lam with alef is one letter.
        for (int code = 0xFE80; code <= 0xFEFC; code++)
        {
            Assert.True(font.HasCharacter(code), $"{code:X}");
            // Being listed in the font is not enough; the glyph must also have something to draw.
            Assert.True(font.GlyphOf(code).IsVisible, $"{code:X}");
        }
        float[] beh = [.. Enumerable.Range(0xFE8F, 4).Select(code => font.Advance(code, 100))];
        // The four forms of beh differ in width, so none merely stands in for another. The plain
        // letter 0x628 is as wide as the form that stands alone.
        Assert.Equal(4, beh.Distinct().Count());
        Assert.Equal(font.Advance(0x628, 100), beh[0]);
    }

    [Fact]
    public void Letters_that_the_font_lacks_come_from_another_and_what_none_has_is_told()
    {
        Assert.True(font.HasCharacter('→'));
        Assert.True(font.GlyphOf('→').IsVisible);
        Assert.False(font.HasCharacter('漢'));
        Assert.True(font.Prepare("Łódź — Ωμέγα, Ёж, שלום", 40));
        // Prepare answers for the text as a whole; the mixed line above succeeds although it needs
        // several scripts.
        Assert.False(font.Prepare("漢字", 40));
    }

    [Fact]
    public void The_built_in_font_answers_to_its_old_file_name_and_a_missing_one_is_one_line()
    {
        Assert.Same(Font.Default, Font.Load("Arial.ttf"));
        Assert.Equal("Arial", Font.Default.Name);
        Assert.Null(Font.Load("No-such-font"));
        Assert.Null(Font.Load("No-such-font"));
        // Two failed loads leave one error, so a missing font has to be remembered.
        Assert.Single(errors);
        ExpectError("No-such-font");
    }

    [Fact]
    public void A_letters_distance_field_knows_inside_from_outside()
    {
        // Two strokes that lie across each other: no edge is left where they meet.
        List<Segment> cross =
        [
            .. Box(0, 20, 60, 40),
            .. Box(20, 0, 40, 60),
        ];
        byte[] pixels = DistanceField.Draw(cross, out int width, out int height, out int left, out int top);
        // Rows run downwards from top while y goes up, hence top - y; left and top place the
        // picture, with its border of Reach, in the outline's coordinates.
        byte At(float x, float y) => pixels[(int)(top - y) * width + (int)(x - left)];
        Assert.Equal((60 + 2 * DistanceField.Reach, 60 + 2 * DistanceField.Reach), (width, height));
        Assert.Equal(255, At(30, 30));
        // One unit from the side of the upright stroke, but within the lying one, so that side is
        // no edge. The same goes for (30, 39.5) with the strokes exchanged.
        Assert.Equal(255, At(21, 30));
        Assert.Equal(255, At(30, 39.5f));
        Assert.True(At(5, 30) > DistanceField.OnEdge);
        // The upright stroke ends at 60, so this point is 5.5 outside and loses a Step for each
        // unit.
        Assert.Equal(DistanceField.OnEdge - 5.5f * DistanceField.Step, At(30, 65.5f), 1f);
        Assert.Equal(0, At(5, -15));

        // Goes round clockwise, with y up, and closes; both strokes run the same way, so they add
        // up where they overlap.
        static Segment[] Box(float x0, float y0, float x1, float y1) => [new(x0, y0, x0, y1), new(x0, y1, x1, y1), new(x1, y1, x1, y0), new(x1, y0, x0, y0)];
    }
}
