using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Talvori.Localization.Configuration;
using Talvori.Localization.Direction;
using Talvori.Utility;

namespace Talvori.Localization.Internal;

public enum WrapMode { NotAllowed, Allowed }

/// <summary>
/// Breaks a text so that it fills its label's box with the largest letters. All is measured at the full font size, in units of the font;
/// only the outcome is scaled.
/// </summary>
sealed partial class LabelTypesetter(ILocalizedLabel label)
{
    /// <summary>Wrapping tries lines that are this much shorter each time.</summary>
    const float Step = 6;

    /// <summary>The part of a line's height that is air: above the first and below the last it may stand out of the box.</summary>
    const float Air = 0.15f;

    const string WordEnds = "，。、";
    const string Gaps = " \n\r\f";

    [GeneratedRegex("""(<\/?\w+>)|(<\w+=(\"?#\w+\"?|\d+)>)""")]
    private static partial Regex RichTextRegex { get; }

    /// <summary>Words in the order in which they are read. Some scripts have no space between them.</summary>
    public Paragraph Read(string text)
    {
        var paragraph = new Paragraph();
        paragraph.Clear();
        bool isFirst = true;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            if (!isFirst)
                paragraph.EndLine();
            isFirst = false;
            int start = 0;
            for (int i = 0; i < line.Length; i++)
            {
                bool endsWord = WordEnds.Contains(line[i]), isGap = Gaps.Contains(line[i]);
                if (!endsWord && !isGap && i < line.Length - 1)
                    continue;
                string word = line[start..(isGap ? i : i + 1)].ToString();
                if (!string.IsNullOrWhiteSpace(word))
                    paragraph.Add(new Word(word, Measure(word), !endsWord), label.SpaceWidth);
                start = i + 1;
            }
        }
        return paragraph;
    }

    /// <summary>The size that the paragraph takes in the box.</summary>
    public Vector2 Measure(Paragraph paragraph)
    {
        float lineHeight = (label.Font.LineHeight + LineHeightOffset) / label.Font.Size * label.FontSize;
        return new Vector2(paragraph.longestLine, lineHeight * paragraph.lines * label.LineSpacing) * label.FontPixelScale;
    }

    /// <summary>The paragraph as it fits best, and how large its letters are then: 1 is the full size.</summary>
    public (Paragraph Paragraph, float Scale) Fit(Paragraph logical, WrapMode mode, int maximumLines)
    {
        float scale = ScaleOf(logical), longestWord = logical.longestWord;
        var best = logical;
        if (scale >= 1 || mode == WrapMode.NotAllowed)
            return (best, scale);

        Paragraph tried = new(), spare = new();
        int missesLeft = AllowedMisses();
        for (float length = logical.longestLine - Step; length > longestWord + Step;)
        {
            Wrap(logical, length, tried);
            if (maximumLines > 0 && tried.lines > maximumLines)
                break;
            float triedScale = ScaleOf(tried);
            length = Math.Min(tried.longestLine, length) - Step;
            if (triedScale < scale && --missesLeft < 0)
                break;
            if (triedScale <= scale)
                continue;
            best = tried;
            (tried, spare) = (spare, tried);   // the best must not be overwritten
            scale = triedScale;
            missesLeft = AllowedMisses();
            if (scale >= 1)
                break;
        }
        return (best, scale);

        int AllowedMisses() => (int)longestWord / (int)Step + 1;
    }

    /// <summary>Writes the paragraph as one text, with one space where there were any.</summary>
    public static string Write(Paragraph paragraph)
    {
        var text = new StringBuilder();
        bool isRightToLeft = paragraph.words is [{ Text.Length: > 0 } first, ..] && TextUtility.IsCharacterRAndAlCat(first.Text, 0);
        Word? before = null;
        foreach (var word in paragraph.words)
        {
            if (word == Word.NewLine)
                text.Append(isRightToLeft ? "\n\u200F" : "\n");
            else
                text.Append(before is { AppendSpace: true } ? " " : "").Append(word.Text);
            before = word;
        }
        return text.ToString();
    }

    float ScaleOf(Paragraph paragraph)
    {
        var size = Measure(paragraph);
        float filled = size.Y * (1 - Air / paragraph.lines);
        return Math.Min(1, Math.Min(Ratio(label.MaximumWidth, size.X), Ratio(label.MaximumHeight, filled)));

        static float Ratio(float room, float needed) => needed > 0 ? room / needed : 1;
    }

    void Wrap(Paragraph logical, float length, Paragraph into)
    {
        into.Clear();
        foreach (var word in logical.words)
            if (word == Word.NewLine)
                into.EndLine();
            else
                into.Add(word, label.SpaceWidth, length);
    }

    float Measure(string word)
    {
        if (label.SupportRichText)
            word = RichTextRegex.Replace(word, "");
        if (TextUtility.IsAnyCharacterRightToLeft(word))
            word = VisualOrder.Of(word);   // joined letters have widths of their own
        float advance = 0;
        foreach (var rune in word.EnumerateRunes())
            advance += label.Font.Advance(rune.Value, label.FontSize, label.FontStyle);
        return advance;
    }

    float LineHeightOffset =>
        Core.Config.GetDeserializedPropertyTree<LocalizationConfigNode>(LocalizationConfigNode.ConfigKey)
            .fontsConfiguration.Find(f => f.fontName == label.Font.Name)?.lineHeightOffset ?? 1;
}
