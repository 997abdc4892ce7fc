namespace Talvori.Localization;

/// <summary>Shows texts, and shows them anew in another language.</summary>
public interface ILanguageChangeObserver
{
    void OnRegisteredToLanguageChanges();
    void OnUnregisteredFromLanguageChanges();
    void OnLanguageChanged(ILanguage language);
}
