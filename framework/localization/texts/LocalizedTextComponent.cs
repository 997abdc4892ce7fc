using Tumble.Objects;

namespace Talvori.Localization;

/// <summary>Keeps a text in the player's language for others than labels.</summary>
public abstract class LocalizedTextComponent : Component, ILanguageChangeObserver
{
    public LocalizedText localizedText = new();

    /// <summary>The text is another one.</summary>
    protected abstract void TextUpdated();

    protected override void OnFirstFrame()
    {
        localizedText.ValueUpdated += TextUpdated;
        if (Core.IsInitialized)
            Register();
        else
            localizedText.MarkDirty();
        Core.InitializationSucceeded += Register;   // also after a restart of the framework
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= Register;
        localizedText.ValueUpdated -= TextUpdated;
        Core.Localization?.UnregisterILanguageChangeObserver(this);
    }

    void Register()
    {
        Core.Localization?.RegisterILanguageChangeObserver(this);
        localizedText.MarkDirty();
    }

    void ILanguageChangeObserver.OnRegisteredToLanguageChanges() { }
    void ILanguageChangeObserver.OnUnregisteredFromLanguageChanges() { }
    void ILanguageChangeObserver.OnLanguageChanged(ILanguage language) => localizedText.MarkDirty();
}

/// <summary>Sends the text to whom the scene says, such as the title of a window.</summary>
public sealed class LocalizedTextSetter : LocalizedTextComponent
{
    public AuthoredEvent<string> textChanged = new();

    protected override void TextUpdated() => textChanged.Invoke(localizedText.Value);
}
