using Talvori.UI;
using Talvori.Utility;
using Tumble.UI;

namespace UI.Languages;

/// <summary>A language in the list, under its own name.</summary>
public sealed class LanguageButton : Component
{
    /// <summary>The button; if none is named, the one on this object.</summary>
    public Button? button;

    /// <summary>Marks the language that is chosen.</summary>
    public SceneObject? toggle;

    public UiText title = null!;
    public bool toUpper = true;

    bool selectedState;

    /// <summary>Pressed; with the language's English name.</summary>
    public event Action<string>? ClickedAction;

    public string languageName { get; private set; } = "";

    public void Init(string langName, string translatedLangName)
    {
        Object.Name = languageName = langName;
        if (title is Label label)
        {
            label.CaseFormat = toUpper ? TextCaseFormat.UpperCase : TextCaseFormat.Raw;
            label.Text = translatedLangName;
        }
        else
            title.Text = toUpper ? translatedLangName.ToUpperInvariant() : translatedLangName;
        (button ?? Get<Button>())?.clicked.Add(Clicked);
        toggle.OrNull()?.SetActive(false);
    }

    public void Clicked()
    {
        Core.Localization?.SetActiveLanguage(languageName);
        Events.Raise(ClickedAction, languageName);
    }

    public void RefreshButton(string lang)
    {
        if (languageName == lang == selectedState)
            return;
        selectedState = !selectedState;
        toggle.OrNull()?.SetActive(selectedState);
    }
}
