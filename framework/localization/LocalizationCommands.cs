using Tumble.Objects;

namespace Talvori.Localization;

/// <summary>Lets buttons and other events of a scene choose the language.</summary>
public sealed class LocalizationCommands : Component
{
    /// <param name="language">Its English name.</param>
    [EventMethod] public void SetActiveLanguage(string language) => Core.Localization?.SetActiveLanguage(language);
}
