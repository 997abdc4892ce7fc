using System.Globalization;
using Tumble.UI;

namespace Utils.Localizations;

/// <summary>Writes a value into a text, with what stands round it.</summary>
public static class SetTextParameter
{
    public static void SetValueTxt(UiText? text, int value, string defaultPrefix, string defaultSuffix) =>
        SetValueTxt(text, value.ToString(CultureInfo.InvariantCulture), defaultPrefix, defaultSuffix);

    public static void SetValueTxt(UiText? text, string value, string defaultPrefix, string defaultSuffix)
    {
        if (EngineObject.Alive(text))
            text.Text = defaultPrefix + value + defaultSuffix;
    }

    public static void ClearValueTxt(UiText? text)
    {
        if (EngineObject.Alive(text))
            text.Text = "";
    }
}
