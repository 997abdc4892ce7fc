/*
 * Compares what VisualOrder.Of makes of mixed Hebrew, Arabic and Latin texts with the expected
 * order of characters on the screen. All cases go through Check, which leaves direction marks out
 * of the comparison.
 */
using Talvori.Localization.Direction;

namespace Talvori.Tests.Localization;

/// <summary>Written order on the left, the order on the screen on the right (as escapes, since an editor would turn it round again).</summary>
public class DirectionTests
{
    /// <summary>
    /// The first words set the direction of the whole: a text that begins in Hebrew has its closing
    /// exclamation mark at the left end, one that begins with Level does not.
    /// </summary>
    [Theory]
    [InlineData("Level 5: שלום", "Level 5: \u05DD\u05D5\u05DC\u05E9")]
    [InlineData("שלום, level 5!", "!level 5 ,\u05DD\u05D5\u05DC\u05E9")]
    [InlineData("המחיר: 12.50 ₪ (כולל מע\"מ)", "(\u05DE\"\u05E2\u05DE \u05DC\u05DC\u05D5\u05DB) \u20AA 12.50 :\u05E8\u05D9\u05D7\u05DE\u05D4")]
    [InlineData("מהירות {0} km/h", "km/h {0} \u05EA\u05D5\u05E8\u05D9\u05D4\u05DE")]
    [InlineData("צבע [RGB] (אדום)", "(\u05DD\u05D5\u05D3\u05D0) [RGB] \u05E2\u05D1\u05E6")]
    [InlineData("12 - 5 = 7", "12 - 5 = 7")]
    public void Words_of_each_direction_keep_it_and_numbers_stay_whole(string written, string shown) => Check(written, shown);

    /// <summary>
    /// Letters become the shapes for their place in the word. Lam and alef merge into one sign, so
    /// the four letters of the last case give three.
    /// </summary>
    [Theory]
    [InlineData("الهدف 3/10", "3/10 \uFED1\uFEAA\uFEEC\uFEDF\uFE8D")]
    [InlineData("السرعة القصوى: 120 كم/س", "\uFEB1/\uFEE2\uFEDB 120 :\uFEEF\uFEEE\uFEBC\uFED8\uFEDF\uFE8D \uFE94\uFECB\uFEAE\uFEB4\uFEDF\uFE8D")]
    [InlineData("لاعب", "\uFE90\uFECB\uFEFB")]
    public void Arabic_letters_join(string written, string shown) => Check(written, shown);

    /// <summary>
    /// The points follow their letter even in the turned text; reversing character by character
    /// would put them on the neighbour.
    /// </summary>
    [Theory]
    [InlineData("הַבּוֹנוּס x2", "x2 \u05E1\u05D5\u05BC\u05E0\u05D5\u05B9\u05D1\u05BC\u05D4\u05B7")]
    [InlineData("حطّم 50% من الأهداف!", "!\uFED1\uFE8D\uFEAA\uFEEB\uFEF7\uFE8D \uFEE6\uFEE3 %50 \uFEE2\uFEC4\u0651\uFEA3")]
    public void Vowel_points_stay_on_their_letters(string written, string shown) => Check(written, shown);

    static void Check(string written, string shown) => Assert.Equal(shown, VisualOrder.Of(written).Replace("\u200F", ""));
}
