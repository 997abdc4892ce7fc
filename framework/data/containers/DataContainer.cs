using System.Globalization;
using Talvori.Serialization;
using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Time;

namespace Talvori.Data;

/// <summary>Turns properties into the text that a provider stores, and back.</summary>
public abstract class DataContainer(IDataProvider provider) : IReadonlyDataContainer
{
    const string DumpFolder = "DataContainerDump/";

    public IDataProvider Provider => provider;
    public bool IsInitialized => provider.IsInitialized;

    /// <summary>Whether a save may leave a part of its work to another thread, and then takes some frames.</summary>
    public bool SerializeOnThread { get; set; }

    Task<bool> IReadonlyDataContainer.Initialize() => provider.Initialize(readOnly: true);

    public T? GetPropertyValue<T>(string key, T? defaultValue = default)
    {
        if (TryLoad(key) is { } data)
            return (T?)data.Property.Value;
        Log.Error("Property not found: " + key);
        return defaultValue;
    }

    public abstract LoadResult LoadAll();

    /// <summary>The stored form of one property; null if there is none.</summary>
    public abstract PropertyData? TryLoad(string key);

    /// <summary>Stores these properties and no others.</summary>
    /// <param name="isImmediate">Whether all work is done when the call returns.</param>
    public abstract Task<SaveResult> SaveAll(OrderedDictionary<string, PropertyData> entries, bool isImmediate);

    /// <summary>Stores these beside the others.</summary>
    public abstract Task<SaveResult> SaveProperties(IReadOnlyCollection<PropertyData> entries, bool isImmediate);

    public abstract Task<bool> DeleteAll();

    /// <summary>What is in memory stays, also for the profile in use, and is stored by the next save.</summary>
    public Task<bool> ClearProfileData(string profileIdentifier) =>
        profileIdentifier == provider.ProfileIdentifier ? DeleteAll() : provider.DeleteProfileData(profileIdentifier);

    /// <summary>A container of the same kind for another copy of the data.</summary>
    public abstract DataContainer CreateFor(IDataProvider otherProvider);

    /// <summary>Keeps texts that can't be read in files, so that a player's data can be rescued by hand.</summary>
    public void DumpInvalidData(IEnumerable<(string Text, Exception Reason)> unreadable)
    {
        foreach (var (text, reason) in unreadable)
        {
            Log.Error(reason);
            try
            {
                if (IsKept(text))
                    continue;
                string file = NameDump();
                FileUtility.WriteTextFile(file, text, TargetDirectory.PersistentDataPath);
                Log.ErrorFormat("Saved invalid data dump at '{0}'", FileUtility.GetGlobalPathToFile(file, TargetDirectory.PersistentDataPath));
            }
            catch (Exception e)
            {
                Log.Error("Unable to save data dump. Exception:\n" + e);
            }
        }
    }

    /// <summary>What can't be read is found again at each start.</summary>
    static bool IsKept(string text)
    {
        string folder = FileUtility.GetGlobalPathToFile(DumpFolder, TargetDirectory.PersistentDataPath);
        return Directory.Exists(folder) && Directory.EnumerateFiles(folder).Any(file => File.ReadAllText(file) == text);
    }

    /// <summary>A name of its own for each text, also of those that are found in the same second.</summary>
    string NameDump()
    {
        string time = Clock.Provider.GetLocalNow().DateTime.ToString("s", CultureInfo.InvariantCulture);
        string name = $"{DumpFolder}{GetType().Name}_{(OperatingSystem.IsWindows() ? time.Replace(':', '-') : time)}";
        string file = name + ".txt";
        for (int i = 2; FileUtility.FileExists(file, TargetDirectory.PersistentDataPath); i++)
            file = $"{name}_{i}.txt";
        return file;
    }

    protected string Serialize(object data) =>
        provider.SerializationFormat == SerializationFormat.Json ? Json.SerializeToString(data) : BinarySerializer.SerializeToString(data);

    protected T Deserialize<T>(string text) where T : class =>
        (provider.SerializationFormat == SerializationFormat.Json ? Json.DeserializeFromString<T>(text) : BinarySerializer.Deserialize<T>(text))
            ?? throw new InvalidDataException("The text holds nothing");

    /// <summary>Damage can leave the value out of a property that else looks sound.</summary>
    protected static PropertyData Check(PropertyData? data) => data?.Property is null ? throw new InvalidDataException("A property has no value") : data;

    protected TFormatter Prepare<TFormatter>(IDataProvider otherProvider) where TFormatter : new()
    {
        var formatter = new TFormatter();
        otherProvider.FormatterObject = formatter;
        otherProvider.SerializationFormat = provider.SerializationFormat;
        return formatter;
    }

    protected static async Task<SaveResult> ResultOf(Task<bool> providerSave) =>
        await providerSave ? new SaveResult() : new SaveResult("Save failed becase of provider error.");
}
