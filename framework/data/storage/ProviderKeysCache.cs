namespace Talvori.Data;

/// <summary>The keys that a container has in the store, without the profile's part; stored as one text with ';' between them.</summary>
sealed class ProviderKeysCache(string stored)
{
    /// <summary>The key of the list itself; the container's data identifier follows.</summary>
    public const string MetadataKey = "dict_formatter_meta_";

    const char Separator = ';';

    readonly HashSet<string> keys = stored.Length == 0 ? [] : [.. stored.Split(Separator)];

    public IEnumerable<string> All => keys;
    public bool IsEmpty => keys.Count == 0;

    /// <summary>Whether it differs from the stored list.</summary>
    public bool IsChanged { get; private set; }

    /// <summary>Notes a key. False, with an error, for one that the list can't hold.</summary>
    public bool Add(string key)
    {
        if (key.Contains(Separator))
        {
            Log.Error($"\"{key}\" can't be stored: its key holds a '{Separator}'");
            return false;
        }
        IsChanged |= keys.Add(key);
        return true;
    }

    public void Remove(string key) => IsChanged |= keys.Remove(key);

    public string Write()
    {
        IsChanged = false;
        return string.Join(Separator, keys);
    }
}
