/*
 * Because the store holds a single text, saving one property means writing them all, so a cache of
 * the entries serves as the base for partial saves and single lookups. Serialization may run
 * asynchronously, so saves can overlap; they are numbered, and one that finishes after a newer one
 * is dropped.
 */
using Talvori.Serialization;

namespace Talvori.Data;

/// <summary>Stores all properties together, in one text.</summary>
public sealed class StringSerializedDataContainer(IDataProvider provider, StringContainerToDictionaryProviderFormatter formatter) : DataContainer(provider)
{
    /// <summary>What the store holds, or will hold once running saves are done; null until it is needed.</summary>
    OrderedDictionary<string, PropertyData>? cache;

    /// <summary>
    /// The number given to the latest save, and that of the newest one handed to the formatter. If
    /// save 1 is still serializing while save 2 is written, save 1 then finds 1 &lt; 2 and ends as
    /// a success without writing.
    /// </summary>
    int startedSaves, writtenSave;

    public override LoadResult LoadAll()
    {
        Provider.LoadAll();
        string text = formatter.PullData();
        try
        {
            // An empty text keeps what is cached, such as the entries of a save that hasn't
            // reached the store yet.
            var stored = text.Length == 0 ? cache ?? [] : Deserialize<OrderedDictionary<string, PropertyData>>(text);
            foreach (var data in stored.Values)
                Check(data);
            cache = stored;
            return new LoadResult(cache, IsComplete: true, []);
        }
        catch (Exception e)
        {
            // With no cache, the next access through Cache reads the store again.
            cache = null;
            return new LoadResult([], IsComplete: false, [(text, e)]);
        }
    }

    public override PropertyData? TryLoad(string key) => Cache.GetValueOrDefault(key);

    public override async Task<SaveResult> SaveAll(OrderedDictionary<string, PropertyData> entries, bool isImmediate)
    {
        // Set before the first await, so a partial save that starts meanwhile builds on these
        // entries. The dictionary is kept, not copied: later changes by the caller show up in the
        // cache.
        cache = entries;
        int save = ++startedSaves;
        string text;
        try
        {
            // An immediate save awaits nothing before its text is pushed. Json is serialized in
            // place too, whatever SerializeOnThread says.
            text = isImmediate || !SerializeOnThread || Provider.SerializationFormat == SerializationFormat.Json
                ? Serialize(entries)
                : await BinarySerializer.SerializeToStringAsync(entries);
        }
        catch (Exception e)
        {
            Log.Error("Unable to serialize data.");
            Log.Error(e);
            return new SaveResult(e.ToString());
        }
        if (save < writtenSave)
            return new SaveResult();   // a newer save overtook this one, and stored all that it would have
        writtenSave = save;
        formatter.PushData(text, Provider.DataIdentifier);
        return await ResultOf(Provider.SaveAll());
    }

    public override Task<SaveResult> SaveProperties(IReadOnlyCollection<PropertyData> entries, bool isImmediate)
    {
        // Works on a copy, since a running save may still be reading the cached dictionary. A
        // cache of a and b with entries b and c gives a, the new b, and c.
        var all = new OrderedDictionary<string, PropertyData>(Cache);
        foreach (var data in entries)
            all[data.Key] = data;
        return SaveAll(all, isImmediate);
    }

    public override DataContainer CreateFor(IDataProvider otherProvider) => new StringSerializedDataContainer(otherProvider, Prepare<StringContainerToDictionaryProviderFormatter>(otherProvider));

    public override Task<bool> DeleteAll()
    {
        // Empty instead of null, so that a lookup doesn't read the store while the deletion is
        // still running.
        cache = [];
        writtenSave = ++startedSaves;   // running saves must not bring the data back
        return Provider.DeleteAll();
    }

    OrderedDictionary<string, PropertyData> Cache => cache ?? LoadAll().Entries;
}
