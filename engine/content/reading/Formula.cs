/*
 * Parses and calculates in one pass: Sum calls Product, Product calls Factor, and Factor returns
 * to Sum for brackets, all moving the shared position. A null from any of them spreads through the
 * arithmetic to Solve, which also refuses leftover text and results such as 1 / 0. An instance
 * solves only once, as the position is never set back.
 */
using System.Globalization;

namespace Tumble.Content.Reading;

/// <summary>Works out what stands in "$(...)": numbers, names of parameters, + - * / and brackets.</summary>
ref struct Formula(ReadOnlySpan<char> text, Func<string, double?> find)
{
    readonly ReadOnlySpan<char> text = text;
    int at;

    /// <summary>The result, or null if it can't be understood.</summary>
    public double? Solve() => Sum() is { } result && double.IsFinite(result) && Next == '\0' ? result : null;

    char Next
    {
        get
        {
            while (at < text.Length && text[at] == ' ')
                at++;
            return at < text.Length ? text[at] : '\0';
        }
    }

    double? Sum()
    {
        var sum = Product();
        // Works from left to right, so 10 - 4 - 3 is 3.
        while (Next is '+' or '-')
            sum = text[at++] == '+' ? sum + Product() : sum - Product();
        return sum;
    }

    double? Product()
    {
        var product = Factor();
        while (Next is '*' or '/')
            product = text[at++] == '*' ? product * Factor() : product / Factor();
        return product;
    }

    double? Factor()
    {
        switch (Next)
        {
            case '-':
                at++;
                return -Factor();
            case '(':
                at++;
                var inner = Sum();
                // The comparison holds whenever it is reached; it is there to step over the
                // bracket.
                return Next == ')' && ++at > 0 ? inner : null;
        }
        int start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.'))
            at++;
        string word = text[start..at].ToString();
        if (word.Length == 0)
            return null;
        return double.TryParse(word, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double number) ? number : find(word);
    }
}
