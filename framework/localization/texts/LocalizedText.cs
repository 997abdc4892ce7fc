/*
 * Resolves an entry to text, fills its placeholders with the resolved parameters and keeps the
 * result until the next change. The setters go through MarkDirty, which works the text out at
 * once, or leaves that to EndBatchEdit while a batch is open. Reading Value while the text is
 * dirty works it out too, so a mere read can call the listeners of ValueUpdated. Writing to the
 * public fields directly tells nobody; call MarkDirty afterwards.
 */
using Tumble.Objects;

namespace Talvori.Localization;

/// <summary>
/// A text with parameters for objects that show it in their own way. It is worked out when it changes; on a change of language its holder
/// calls <see cref="MarkDirty"/>.
/// </summary>
public class LocalizedText
{
    /// <summary>The text, or the key of its translation.</summary>
    public LocalizedEntry localizedEntry;

    /// <summary>What {0}, {1} ... in it stand for.</summary>
    public List<LocalizedEntry> localizedTextParams;

    readonly Semaphore batchEditingSemaphore = new();
    string value = "";
    bool isDirty = true;

    public LocalizedText() : this(new LocalizedEntry()) { }
    public LocalizedText(string text, bool isKey = true, List<LocalizedEntry>? parameters = null) : this(new LocalizedEntry(text, isKey), parameters) { }

    public LocalizedText(LocalizedEntry entry, List<LocalizedEntry>? parameters = null)
    {
        localizedEntry = entry;
        // The caller's list is kept, not copied, so setting a parameter here changes that list
        // too.
        localizedTextParams = parameters ?? [];
    }

    public event Action? BecameDirty;

    /// <summary>The text was worked out anew.</summary>
    public event Action? ValueUpdated;

    public string Value
    {
        get
        {
            if (isDirty)
                UpdateValue();
            return value;
        }
    }

    public string[] Parameters => [.. localizedTextParams.Select(parameter => parameter.Value)];

    public void SetLocalizedStringKey(string? key)
    {
        if (key is null)
            Log.Warning("Setting null reference as a key. Make sure this was intended!");
        localizedEntry = new LocalizedEntry(key ?? "");
        MarkDirty();
    }

    public void SetRawString(string? text)
    {
        if (text is null)
            Log.Warning("Setting null reference as a text. Make sure this was intended!");
        localizedEntry = new LocalizedEntry(text ?? "", isKey: false);
        MarkDirty();
    }

    public void SetLocalizedStringParameter(int index, string key) => SetParameter(index, new LocalizedEntry(key));
    public void SetRawStringParameter(int index, string text) => SetParameter(index, new LocalizedEntry(text, isKey: false));

    /// <summary>Several changes until <see cref="EndBatchEdit"/> count as one.</summary>
    public void BeginBatchEdit() => batchEditingSemaphore.Raise();

    public void EndBatchEdit()
    {
        batchEditingSemaphore.Release();
        // A read of Value during the batch may have worked out the last change already; then
        // nothing is left to do.
        if (isDirty && batchEditingSemaphore.IsUnlocked)
            UpdateValue();
    }

    public void MarkDirty()
    {
        isDirty = true;
        Events.Raise(BecameDirty);
        if (batchEditingSemaphore.IsUnlocked)
            UpdateValue();
    }

    /// <summary>The text as it was worked out last.</summary>
    public override string ToString() => value;

    void SetParameter(int index, LocalizedEntry entry)
    {
        if (index < 0)
            Exceptions.Throw(new ArgumentException("Index has to be greater than 0"));
        else
        {
            // With one parameter and index 3, three entries with an empty key are added and the
            // last of them is replaced, so that {1} and {2} have something to stand for.
            while (localizedTextParams.Count <= index)
                localizedTextParams.Add(new LocalizedEntry());
            localizedTextParams[index] = entry;
        }
        MarkDirty();
    }

    void UpdateValue()
    {
        string unfilled = localizedEntry.Value;
        string[] parameters = Parameters;
        try
        {
            // Without parameters the formatting is skipped, so braces show as they are. "{0} of
            // {1}" with one parameter throws, and the text then shows unfilled.
            value = parameters.Length == 0 || Core.Localization is null ? unfilled : string.Format(unfilled, parameters);
        }
        catch (FormatException e)
        {
            value = unfilled;
            Log.ErrorFormat("Incorrect parameters count ({0}) in LocalizedText using localized string key \"{1}\". FormatException message: {2}",
                parameters.Length, localizedEntry.localizedStringKey, e.Message);
        }
        // Cleared before the event: a listener that reads Value would otherwise start another
        // update, without end.
        isDirty = false;
        Events.Raise(ValueUpdated);
    }
}
