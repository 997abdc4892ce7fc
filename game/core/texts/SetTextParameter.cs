using System.Globalization;
using Talvori.Localization;
using Tumble.UI;

namespace Utils.Localizations;

/// <summary>Writes a value into a text: a label puts it where its translation says, any other text gets it with what stands round it.</summary>
public static class SetTextParameter
{
    public static void SetValueTxt(UiText? text, int value, string defaultPrefix, string defaultSuffix) =>
        Set(text, value.ToString("N0", CultureInfo.InvariantCulture), value.ToString(CultureInfo.InvariantCulture), defaultPrefix, defaultSuffix);

    public static void SetValueTxt(UiText? text, string value, string defaultPrefix, string defaultSuffix) =>
        Set(text, value, value, defaultPrefix, defaultSuffix);

    public static void ClearValueTxt(UiText? text)
    {
        if (!EngineObject.Alive(text))
            return;
        if (text is Label label)
            label.SetTextDirectly("");
        else
            text.Text = "";
    }

    static void Set(UiText? text, string inLabel, string plain, string prefix, string suffix)
    {
        if (!EngineObject.Alive(text))
            return;
        if (text is Label label)
        {
            label.UseNonLocalizedTextInput = false;
            label.SetParameter(0, inLabel);
        }
        else
            text.Text = prefix + plain + suffix;
    }
}
