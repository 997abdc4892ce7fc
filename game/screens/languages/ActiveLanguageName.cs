using Talvori.UI;

namespace UI.Languages;

/// <summary>Shows in the label beside it which language the player reads, in that language.</summary>
public sealed class ActiveLanguageName : Component
{
    protected override void OnEnabled()
    {
        if (Core.Localization?.ActiveLanguage is { } language && Get<Label>() is { } label)
            label.Text = language.TranslatedName;
    }
}
