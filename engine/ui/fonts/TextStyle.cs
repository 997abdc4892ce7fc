using System.Globalization;
using Tumble.Maths;

namespace Tumble.UI.Fonts;

/// <summary>How the next letter is set.</summary>
record struct TextStyle(float Size, FontStyle Style, Colour? Colour);

/// <summary>
/// Reads the marks that may stand in a text: <c>&lt;b&gt;</c>, <c>&lt;i&gt;</c>, <c>&lt;size=40&gt;</c> and <c>&lt;color=#FFC61A&gt;</c>, each
/// closed by its like. Anything else in angle brackets is text.
/// </summary>
sealed class RichText
{
    readonly List<(char Mark, TextStyle Before)> open = [];

    public void Reset() => open.Clear();

    /// <summary>If a mark begins here, applies it and steps behind it.</summary>
    public bool TryRead(string text, ref int at, ref TextStyle style)
    {
        int length = text.AsSpan(at).IndexOf('>');
        if (length < 2)
            return false;
        var mark = text.AsSpan(at + 1, length - 1);
        if (mark[0] == '/' ? !Close(mark[1..], ref style) : !Open(mark, ref style))
            return false;
        at += length + 1;
        return true;
    }

    bool Open(ReadOnlySpan<char> mark, ref TextStyle style)
    {
        var before = style;
        if (mark is "b")
            style.Style |= FontStyle.Bold;
        else if (mark is "i")
            style.Style |= FontStyle.Italic;
        else if (mark.StartsWith("size=") && float.TryParse(mark[5..], CultureInfo.InvariantCulture, out float size))
            style.Size = size;
        else if (mark.StartsWith("color=") && Colour.TryParse(mark[6..].Trim('"'), out var colour))
            style.Colour = colour;
        else
            return false;
        open.Add((mark[0], before));
        return true;
    }

    bool Close(ReadOnlySpan<char> mark, ref TextStyle style)
    {
        if (mark is not ("b" or "i" or "size" or "color") || open.Count == 0 || open[^1].Mark != mark[0])
            return false;
        style = open[^1].Before;
        open.RemoveAt(open.Count - 1);
        return true;
    }
}
