/*
 * Empties the parameters of a neighbouring label while the active language is in a list, and puts
 * the authored ones back for other languages. It waits for the localization core, then follows its
 * language changes until the component is destroyed.
 */
using Talvori;
using Talvori.Localization;
using Talvori.UI;

namespace Utils.Localizations;

/// <summary>Shows the label beside it without its parameters in some languages, whose translations say the value in words.</summary>
public sealed class IgnoreLabelParameters : Component
{
    /// <summary>Languages by their English names, such as "German".</summary>
    public List<string> ignoreLanguages = [];

    ILocalizationService? service;
    Label? label;
    List<string> defaultParameters = [];

    protected override void OnCreated()
    {
        label = Get<Label>();
        if (!Alive(label))
        {
            Log.ErrorFormat(Object, "{0} expects a label beside it, but there is none on {1}", nameof(IgnoreLabelParameters), Object.Name);
            return;
        }
        // Taken before Follow can run, because Apply may replace the label's list with an empty
        // one and the authored values would be lost.
        defaultParameters = label.Parameters;
        Core.InitializationSucceeded += Follow;
        if (Core.IsInitialized)
            Follow();
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= Follow;
        Leave();
    }

    void Follow()
    {
        // Leaving first keeps Apply from being subscribed twice if initialization succeeds again.
        Leave();
        service = Core.Localization;
        if (service is null)
            return;
        service.LanguageChanged += Apply;
        if (service.ActiveLanguage is { } language)
            Apply(language);
    }

    void Leave()
    {
        if (service is not null)
            service.LanguageChanged -= Apply;
    }

    void Apply(ILanguage language) => label!.Parameters = ignoreLanguages.Contains(language.Name) ? [] : defaultParameters;
}
