/*
 * Checks the small helpers for text, digests, identifiers, lists, sorting by dependency and the
 * raising of errors. The cases are independent of each other, apart from the static state of
 * Exceptions, which decides whether a fault is thrown or only logged.
 */
using System.Globalization;
using Talvori.Utility;

namespace Talvori.Tests.Utilities;

public class UtilityTests : FrameworkTest
{
    /// <summary>
    /// Passed explicitly, so that the culture of the machine does not change the results.
    /// </summary>
    static readonly CultureInfo english = CultureInfo.GetCultureInfo("en-US");

    /// <summary>
    /// Space at both ends goes while the gap between sentences stays. Each full stop begins a
    /// sentence, even without a space behind it, and a sentence of nothing but space is dropped:
    /// "one. . two" becomes "One.. Two".
    /// </summary>
    [Theory]
    [InlineData("  HELLO there.  HOW are YOU. ", "Hello there.  How are you.")]
    [InlineData("one..two", "One..Two")]
    [InlineData("one. ", "One.")]
    [InlineData("one. . two", "One.. Two")]
    [InlineData("éa", "Éa")]
    [InlineData("", "")]
    public void Sentences_begin_with_a_capital(string text, string expected) => Assert.Equal(expected, TextUtility.ToSentenceCase(text, culture: english));

    [Fact]
    public void Other_cases_follow_the_culture()
    {
        // The title casing of .NET leaves words in capitals alone, so "CD" becomes "Cd" only if
        // the text is lowered first.
        Assert.Equal("Ab Cd", TextUtility.ToCase("aB CD", TextCaseFormat.TitleCase, english));
        Assert.Equal("aB", TextUtility.ToCase("aB", TextCaseFormat.Raw));
        Assert.Throws<ArgumentOutOfRangeException>(() => TextUtility.ToCase("a", (TextCaseFormat)9));
    }

    /// <summary>
    /// U+10A60 takes two chars in a string, so the check must go by code points. The emoji is such
    /// a pair too but not right to left.
    /// </summary>
    [Theory]
    [InlineData("Hello 123", false)]
    [InlineData("Hello \u05D0", true)]
    [InlineData("مرحبا", true)]
    [InlineData("\U00010A60", true)]
    [InlineData("😀", false)]
    [InlineData(null, false)]
    public void Right_to_left_letters_are_seen_anywhere(string? text, bool expected) => Assert.Equal(expected, TextUtility.IsAnyCharacterRightToLeft(text));

    [Fact]
    public void Half_a_character_is_reported()
    {
        // The text ends in the first half of a surrogate pair. The message lists the chars in
        // hexadecimal, 61 being the "a". After the reset the same input gives false and a logged
        // error.
        Assert.Contains("Hex string dump:\n61 D83D\n", Assert.Throws<ArgumentException>(() => TextUtility.IsAnyCharacterRightToLeft("a\uD83D")).Message);
        Exceptions.Reset();
        Assert.False(TextUtility.IsAnyCharacterRightToLeft("a\uD83D"));
        ExpectError("Right-To-Left");
    }

    [Fact]
    public void Digests_are_lower_case_hexadecimal() => Assert.Equal("900150983cd24fb0d6963f7d28e17f72", CryptographyUtility.MD5("abc"));

    /// <summary>
    /// The digits run from 0 to 9, A to Z and a to z. The last one carries: "0z" becomes "10", and
    /// "z" has no digit left to raise, so it grows to "00". An unknown character counts as lying
    /// before the first digit: "a?" becomes "a0".
    /// </summary>
    [Theory]
    [InlineData("", "0")]
    [InlineData("0", "1")]
    [InlineData("9", "A")]
    [InlineData("Z", "a")]
    [InlineData("z", "00")]
    [InlineData("0z", "10")]
    [InlineData("a?", "a0")]
    public void Identifiers_count_up(string previous, string next) => Assert.Equal(next, SimpleGuid.NextGuid(previous));

    [Fact]
    public void Identifiers_of_a_length_run_out()
    {
        // What follows "zz" is "000", which fits a length of 3 but not of 2.
        Assert.Equal("000", SimpleGuid.NextGuidOfLength("zz", 3));
        Assert.Throws<InvalidOperationException>(() => SimpleGuid.NextGuidOfLength("zz", 2));
        Assert.Matches("^[0-9A-Za-z]{8}$", SimpleGuid.NewGuid(8));
    }

    [Fact]
    public void Lists_are_picked_from_shuffled_and_sorted()
    {
        // Called by its class, since the Last of LINQ throws on an empty list where this one
        // returns null.
        Assert.Null(ExtensionMethods.Last(new List<string>()));
        Assert.Equal(0, new List<int>().PickRandom());
        List<int> list = [1, 2, 3, 4, 5];
        // Index 5 lies just behind the end, and the list stays as it is.
        list.Swap(0, 5);
        Assert.Equal([1, 2, 3, 4, 5], list);
        var first = new HashSet<int>();
        for (int i = 0; i < 200; i++)
        {
            list.Shuffle();
            first.Add(list[0]);
            Assert.Equal([1, 2, 3, 4, 5], list.Order());
        }
        // Each of the five values must have come first at least once in 200 shuffles. A fair
        // shuffle misses one with a chance of about 2 in 10^19.
        Assert.Equal(5, first.Count);
    }

    [Fact]
    public void What_depends_on_others_comes_behind_them()
    {
        var needs = new Dictionary<char, string> { ['a'] = "", ['b'] = "d", ['c'] = "", ['d'] = "e", ['e'] = "" };
        // Each item is preceded by what it needs: a is free, b needs d and d needs e, which gives
        // e, d, b, and then c.
        Assert.Equal("aedbc", string.Concat("abcde".TopologicalSort(x => needs[x], throwOnCycle: true)));

        needs['e'] = "b";
        // Now b needs d, d needs e and e needs b. Without throwOnCycle the way back to b is
        // ignored, so the order stays the same.
        Assert.Equal("aedbc", string.Concat("abcde".TopologicalSort(x => needs[x])));
        Assert.Equal("Cyclic dependency found on item 'b'",
            Assert.Throws<InvalidOperationException>(() => "abcde".TopologicalSort(x => needs[x], throwOnCycle: true)).Message);
    }

    [Theory]
    [InlineData("True", true)]
    [InlineData("TRUE", true)]
    [InlineData("1", false)]
    [InlineData("", false)]
    public void Errors_are_raised_as_the_configuration_says(string value, bool raises)
    {
        var diagnostics = new PropertyTree();
        diagnostics.AddProperty("throwExceptions", "other");
        Exceptions.Initialize(diagnostics);
        // The value changes after Initialize, so Exceptions has to follow the property and not
        // keep what it read at first.
        diagnostics.GetProperty("throwExceptions")!.Value = value;   // a patch
        var error = new InvalidDataException("!");
        Exception? heard = null;
        Exceptions.WouldThrow += e => heard = e;
        Assert.Same(raises ? error : null, Record.Exception(() => Exceptions.Throw(error)));
        Assert.Same(raises ? null : error, heard);
        if (!raises)
            ExpectError("Exception has not been thrown! System.IO.InvalidDataException: !");
    }
}
