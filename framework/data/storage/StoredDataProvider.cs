using Tumble.Storage;

namespace Talvori.Data;

/// <summary>Keeps data among the preferences. A save is on its way to the disk when it reports; it arrives there whole or not at all.</summary>
public sealed class StoredDataProvider : DictionaryDataProvider
{
    static readonly Task<bool> done = Task.FromResult(true);

    public override bool IsAvailable => true;
    public override Task<bool> CanSave() => done;

    protected override string GetString(string key) => Prefs.GetString(key);
    protected override void SetString(string key, string value) => Prefs.SetString(key, value);
    protected override void DeleteKey(string key) => Prefs.Delete(key);

    protected override Task<bool> Persist()
    {
        Prefs.Save();
        return done;
    }
}
