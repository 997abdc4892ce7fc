using System.Globalization;
using Talvori.UI;
using Tumble.UI;

namespace Utils.Localizations;

/// <summary>Writes a value into a text. A label's own translation says what stands round it; a plain text gets that from the caller.</summary>
public static class SetTextParameter
{
    public static void SetValueTxt(UiText? text, long value, string defaultPrefix, string defaultSuffix) =>
        SetValueTxt(text, text is Label ? Digits.Grouped(value) : value.ToString(CultureInfo.InvariantCulture), defaultPrefix, defaultSuffix);

    public static void SetValueTxt(UiText? text, string value, string defaultPrefix, string defaultSuffix)
    {
        if (!EngineObject.Alive(text))
            return;
        if (text is not Label label)
        {
            text.Text = defaultPrefix + value + defaultSuffix;
            return;
        }
        label.UseNonLocalizedTextInput = false;
        label.SetParameter(0, value);
    }

    public static void ClearValueTxt(UiText? text)
    {
        if (EngineObject.Alive(text))
            text.Text = "";
    }
}
