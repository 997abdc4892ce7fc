namespace Talvori.Data;

/// <summary>The entries of a container between its view of them and the store's.</summary>
public class DictionaryProviderFormatter
{
    OrderedDictionary<string, string> cache = [];

    /// <summary>Entries that the next save of all must delete.</summary>
    public List<string> KeysToRemove { get; } = [];

    public void SetAllData(OrderedDictionary<string, string> data)
    {
        KeysToRemove.AddRange(cache.Keys.Where(key => !data.ContainsKey(key)));
        KeysToRemove.RemoveAll(data.ContainsKey);
        cache = data;
    }

    public void SetData(string key, string value) => cache[key] = value;

    public OrderedDictionary<string, string> GetAllData() => cache;

    public string? GetData(string key) => cache.GetValueOrDefault(key);

    /// <summary>Deletes all that the store holds of this container.</summary>
    public void Clear()
    {
        cache = [];
        KeysToRemove.Clear();
    }
}
