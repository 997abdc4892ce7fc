using Talvori.Data.Configuration;
using Tumble.Objects;

namespace Talvori.Data;

// What the store holds becomes the properties' values.
public sealed partial class DataContainerController
{
    async Task<bool> LoadProperties(DataContainer container)
    {
        var loaded = container.LoadAll();
        if (!loaded.IsComplete || loaded.Entries.Count == 0)
        {
            if (await DataContainerUtility.LoadOlder(configuration, profileIdentifier) is { } older)
            {
                await container.SaveAll(older, isImmediate: true);
                SetProperties(older);
                return true;
            }
            if (!loaded.IsComplete)
            {
                container.DumpInvalidData(loaded.Unreadable);
                MarkCorrupted("Unable to load data from container '{0}'. Marking container as corrupted.", Key);
                return false;
            }
        }
        SetProperties(loaded.Entries);
        return true;
    }

    void SetProperties(OrderedDictionary<string, PropertyData> entries)
    {
        isSettingProperties = true;
        foreach (var (key, data) in entries.ToList())
        {
            try
            {
                SetProperty(key, data);
            }
            catch (Exception e)
            {
                Log.Error($"A listener of \"{key}\" failed on its stored value: {e}");   // the others still get theirs
            }
        }
        isSettingProperties = false;
    }

    void SetProperty(string key, PropertyData data)
    {
        data.Key = key;
        data.LoadingDataContainerKey = Key;
        var (configured, definition) = properties.Configuration.FindProperty(key);
        if (configured is not null && configured.key != Key)
        {
            Log.InfoFormat("Changing dataContainerKey for Property '{0}' from '{1}' to '{2}' based on change in config.", key, Key, configured.key);
            data.RequestDataContainerKey = configured.key;
        }
        if (definition is not null)
            PropertyUpgrade.Apply(data, definition);
        properties.SetPropertyData(data);
    }

    void OnPropertyDataUpdated(string key)
    {
        if (dataContainer!.TryLoad(key) is { } data)
            SetProperty(key, data);
        else
            MarkCorrupted("Unable to load data of property '{1}' from container '{0}'. Marking container as corrupted.", Key, key);
    }

    void OnDataUpdated()
    {
        var loaded = dataContainer!.LoadAll();
        if (loaded.IsComplete)
            SetProperties(loaded.Entries);
        else
            MarkCorrupted("Unable to load data from container '{0}' on data update. Marking container as corrupted.", Key);
    }

    void MarkCorrupted(string message, params ReadOnlySpan<object?> arguments)
    {
        IsDataCorrupted = true;
        Log.ErrorFormat(message, arguments);
        Events.Raise(DataFormatError, this);
    }
}
