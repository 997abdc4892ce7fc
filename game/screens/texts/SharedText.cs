using System.Globalization;
using Tumble.UI;
using Utils.Localizations;

namespace Hurtle.Screens;

/// <summary>
/// Shows nothing itself, but hands its text on to others: with something round it, or to several forms of the same thing, of which one is
/// there at a time.
/// </summary>
public sealed class SharedText : UiText
{
    /// <summary>Texts that get all of it, in this form.</summary>
    public List<UiText> whole = [];
    public string format = "{0}";

    /// <summary>The key of the unit that stands in the form as {1}.</summary>
    public string unit = "";

    /// <summary>The text that gets the last word, and the one for what stands before it.</summary>
    public UiText? lastWord, firstWords;

    public override string Text
    {
        get => base.Text;
        set
        {
            base.Text = value;
            foreach (var text in whole)
                text.Text = value.Length == 0 ? "" : string.Format(CultureInfo.InvariantCulture, format, value, unit.Length > 0 ? LocalizeString.Unit(unit, unit) : "");
            int gap = value.TrimEnd().LastIndexOf(' ');
            if (Alive(firstWords))
                firstWords.Text = gap > 0 ? value[..gap] : "";
            if (Alive(lastWord))
                lastWord.Text = value[(gap + 1)..];
        }
    }

    protected override void Draw(UiPainter painter) { }
}
