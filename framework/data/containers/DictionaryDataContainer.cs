/*
 * Each property is turned into a text of its own, and the formatter holds these texts by key
 * between this container and the provider. Loading lets the provider fill the formatter first and
 * then reads the texts from it; saving puts texts into the formatter first and then tells the
 * provider to store them. One unreadable text therefore costs one property when loading, whereas
 * one property that can't be written stops the whole save.
 */
namespace Talvori.Data;

/// <summary>Stores each property by itself, under its own key.</summary>
public sealed class DictionaryDataContainer(IDataProvider provider, DictionaryContainerFormatter formatter) : DataContainer(provider)
{
    public override LoadResult LoadAll()
    {
        Provider.LoadAll();
        var entries = new OrderedDictionary<string, PropertyData>();
        var unreadable = new List<(string, Exception)>();
        foreach (var (key, text) in formatter.GetAllData())
            if (Read(text, unreadable) is { } data)
                entries[key] = data;
        // An empty text makes the load incomplete without being listed as unreadable: three texts
        // of which one is empty give two entries, IsComplete false and an empty list.
        return new LoadResult(entries, entries.Count == formatter.GetAllData().Count, unreadable);
    }

    public override PropertyData? TryLoad(string key)
    {
        Provider.Load(key);
        var unreadable = new List<(string, Exception)>();
        // A missing key is treated like an empty text and gives null without a report. A text that
        // can't be read gives null as well, so it goes to DumpInvalidData.
        var data = Read(formatter.GetData(key) ?? "", unreadable);
        DumpInvalidData(unreadable);
        return data;
    }

    public override Task<SaveResult> SaveAll(OrderedDictionary<string, PropertyData> entries, bool isImmediate)
    {
        var texts = new OrderedDictionary<string, string>();
        // All texts are made before the formatter is touched, so a failure leaves its content as
        // it was.
        if (TryWrite(entries.Values, texts) is { } error)
            return Task.FromResult(new SaveResult(error));
        formatter.SetAllData(texts);
        return ResultOf(Provider.SaveAll());
    }

    public override Task<SaveResult> SaveProperties(IReadOnlyCollection<PropertyData> entries, bool isImmediate)
    {
        var texts = new OrderedDictionary<string, string>();
        if (TryWrite(entries, texts) is { } error)
            return Task.FromResult(new SaveResult(error));
        foreach (var (key, text) in texts)
            formatter.SetData(key, text);
        // The provider gets just the keys written here. If a key occurs twice among the entries,
        // the later one wins.
        return ResultOf(Provider.SaveProperties(texts.Keys));
    }

    public override DataContainer CreateFor(IDataProvider otherProvider) => new DictionaryDataContainer(otherProvider, Prepare<DictionaryContainerFormatter>(otherProvider));

    public override Task<bool> DeleteAll() => Provider.DeleteAll();

    /// <summary>An error if one of them can't be written.</summary>
    string? TryWrite(IEnumerable<PropertyData> entries, OrderedDictionary<string, string> texts)
    {
        // Stops at the first failure. The texts made until then remain in the dictionary, which
        // the callers drop on an error.
        foreach (var data in entries)
        {
            try
            {
                texts[data.Key] = Serialize(data);
            }
            catch (Exception e)
            {
                Log.ErrorFormat("Unable to serialize property '{0}'. Data save will fail.", data.Key);
                return e.ToString();
            }
        }
        return null;
    }

    /// <summary>Null for an empty text, and for one that can't be read.</summary>
    PropertyData? Read(string text, List<(string, Exception)> unreadable)
    {
        if (text.Length == 0)
            return null;
        try
        {
            return Check(Deserialize<PropertyData>(text));
        }
        catch (Exception e)
        {
            unreadable.Add((text, e));
            return null;
        }
    }
}
