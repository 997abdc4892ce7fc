/*
 * Moves a container's entries between its formatter and a shared store, whose access the derived
 * class supplies. Loading walks the key list and hands the texts to the formatter; saving writes
 * the formatter's entries, then the list, then calls Persist. For profile "p1" and data identifier
 * "game", the property "gold" lies under "p1#gold" and the list under
 * "p1#dict_formatter_meta_game", as in "gold;level". Entries don't carry the data identifier, so
 * the lists alone tell whose they are. Identifiers and formatter are to be set before loading or
 * saving.
 */
using Talvori.Data.Configuration;

namespace Talvori.Data;

/// <summary>
/// Keeps a container's data as texts under keys in a store that many containers share. The profile's identifier and a '#' stand before each
/// key, and a list of the keys tells which are this container's.
/// </summary>
public abstract class DictionaryDataProvider : IDataProvider
{
    const string ProfileStringSeparator = "#";

    /// <summary>
    /// Belongs to the profile and data identifier in force at the first use of Keys; setting either
    /// later doesn't read another list.
    /// </summary>
    ProviderKeysCache? keys;

    // Such a store never changes by itself and never holds two copies.
    public event Action? DataUpdated { add { } remove { } }
    public event Action<string>? PropertyDataUpdated { add { } remove { } }
    public event Action? WillCheckDataConflict { add { } remove { } }
    public event Action? DataConflictChecked { add { } remove { } }
    public event Action<DataUpdateConflict>? DataUpdateConflict { add { } remove { } }
    public event Action<bool, string?>? DataConflictResolutionFinished { add { } remove { } }

    public bool IsInitialized { get; private set; }
    public abstract bool IsAvailable { get; }

    public DictionaryProviderFormatter? Formatter { get; private set; }

    public object? FormatterObject
    {
        get => Formatter;
        set
        {
            // Assigned before the check, so an object of another type leaves it null: loads then
            // fill nothing and SaveAll returns false.
            Formatter = value as DictionaryProviderFormatter;
            if (Formatter is null)
                Exceptions.Throw(new ArgumentException("Invalid formatter type. Formatter has to implement IDictionaryProviderFormatter interface"));
        }
    }

    public string DataIdentifier { get; set; } = "";
    public string ProfileIdentifier { get; set; } = "";
    public SerializationFormat SerializationFormat { get; set; }

    /// <summary>Read from the store at its first use, then kept.</summary>
    ProviderKeysCache Keys => keys ??= new ProviderKeysCache(GetString(KeyListOf(ProfileIdentifier)));

    public Task<bool> Initialize(bool readOnly = false)
    {
        Log.InfoFormat("Initialize Dictionary Data Provider with identifier '{0}' and profile '{1}'", DataIdentifier, ProfileIdentifier);
        IsInitialized = true;
        return Task.FromResult(true);
    }

    public void Deinitialize() => IsInitialized = false;

    /// <summary>
    /// WriteKeyList deletes an empty list rather than storing it, so no text means no entries.
    /// </summary>
    public Task<(bool Success, bool IsEmpty)> IsProfileEmpty(string profileIdentifier) =>
        Task.FromResult((true, GetString(KeyListOf(profileIdentifier)).Length == 0));

    public Task<bool> DeleteProfileData(string profileIdentifier)
    {
        // Goes by the stored list of the given profile, not by Keys, so the profile needn't be the
        // current one.
        string list = KeyListOf(profileIdentifier);
        foreach (string key in new ProviderKeysCache(GetString(list)).All)
            DeleteKey(CreateProfileString(key, profileIdentifier));
        DeleteKey(list);
        return Task.FromResult(true);
    }

    public void LoadAll()
    {
        var data = new OrderedDictionary<string, string>();
        foreach (string key in Keys.All)
            data[key] = Read(key);
        Formatter?.SetAllData(data);
    }

    public void Load(string key) => Formatter?.SetData(key, Read(key));

    public abstract Task<bool> CanSave();

    public Task<bool> SaveAll()
    {
        if (Formatter is null)
            return Task.FromResult(false);
        foreach (var (key, value) in Formatter.GetAllData())
            Write(key, value);
        // Entries that the formatter no longer has. A text cut at 262139 characters that shrinks
        // from 600000 to 500000 goes from three chunks to two, and the third must not be read
        // back.
        foreach (string key in Formatter.KeysToRemove)
            Delete(key);
        Formatter.KeysToRemove.Clear();
        WriteKeyList();
        return Persist();
    }

    public Task<bool> SaveProperties(IReadOnlyCollection<string> propertyKeys)
    {
        // A key that the formatter lacks is stored as an empty text. KeysToRemove is left for the
        // next SaveAll.
        foreach (string key in propertyKeys)
            Write(key, Formatter?.GetData(key) ?? "");
        WriteKeyList();
        return Persist();
    }

    public Task<bool> SaveProperty(string key) => SaveProperties([key]);

    public Task<bool> DeleteAll()
    {
        // Walks a copy, since Delete takes keys out of the same set.
        foreach (string key in Keys.All.ToList())
            Delete(key);
        WriteKeyList();
        Formatter?.Clear();
        return Persist();
    }

    /// <summary>The key under which the store holds something of a profile.</summary>
    public static string CreateProfileString(string key, string profileIdentifier) =>
        profileIdentifier.Length == 0 ? key : profileIdentifier + ProfileStringSeparator + key;

    /// <summary>Empty if there is none.</summary>
    protected abstract string GetString(string key);
    protected abstract void SetString(string key, string value);
    protected abstract void DeleteKey(string key);

    /// <summary>Brings all that was set and deleted to the disk, together.</summary>
    protected abstract Task<bool> Persist();

    string Read(string key) => GetString(CreateProfileString(key, ProfileIdentifier));

    void Write(string key, string value)
    {
        // A key that the list refuses, one with a ';', isn't written either: unlisted, LoadAll and
        // DeleteAll would not find it.
        if (Keys.Add(key))
            SetString(CreateProfileString(key, ProfileIdentifier), value);
    }

    void Delete(string key)
    {
        Keys.Remove(key);
        // When "gold" moves to another container, the new one is saved first and stores it under
        // the same key. Deleting it with the old one's save would lose that value, so then it
        // leaves just the old list.
        if (!IsListedByAnother(key))
            DeleteKey(CreateProfileString(key, ProfileIdentifier));
    }

    /// <summary>A property that has moved to another container lies there under the same key.</summary>
    bool IsListedByAnother(string key) =>
        Core.Config.GetDeserializedPropertyTree<DataConfigNode>(DataConfigNode.ConfigKey).GetAllDataContainers()
            .Select(container => container.uniqueDataIdentifier).Where(identifier => identifier != DataIdentifier)
            .Any(identifier => new ProviderKeysCache(GetString(KeyListOf(ProfileIdentifier, identifier))).All.Contains(key));

    void WriteKeyList()
    {
        string list = KeyListOf(ProfileIdentifier);
        // Unchanged keys need no write unless the stored list is gone; then it is written again so
        // that the values just set can be found.
        if (!Keys.IsChanged && GetString(list).Length > 0)   // the game may have emptied the whole store
            return;
        if (Keys.IsEmpty)
            DeleteKey(list);
        else
            SetString(list, Keys.Write());
    }

    string KeyListOf(string profileIdentifier) => KeyListOf(profileIdentifier, DataIdentifier);

    static string KeyListOf(string profileIdentifier, string dataIdentifier) =>
        CreateProfileString(ProviderKeysCache.MetadataKey + dataIdentifier, profileIdentifier);
}
