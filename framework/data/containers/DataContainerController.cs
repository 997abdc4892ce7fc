using Talvori.Data.Configuration;
using Tumble.Objects;

namespace Talvori.Data;

/// <summary>
/// Answers for one container: loads its properties, also from the ways in which older releases stored them, and lets nothing overwrite data
/// that it couldn't read.
/// </summary>
public sealed partial class DataContainerController(DataContainerConfiguration configuration, string? profileIdentifier, Properties properties) : IDataContainerController
{
    readonly HashSet<PropertyData> propertiesQueuedForDelete = [];
    DataContainer? dataContainer;
    bool isSettingProperties, isLoadingProperties;

    public event Action<DataContainerController>? WillInitialize, InitializationSucceeded, InitializationFailed;

    /// <summary>Raised once, when the container is made at its first use.</summary>
    internal event Action<DataContainerController>? ContainerCreated;

    /// <summary>The stored data can't be read.</summary>
    public event Action<DataContainerController>? DataFormatError;

    public string Key => configuration.key;
    public DataContainerConfiguration Configuration => configuration;
    public DataContainer? Container => dataContainer;

    public bool IsInitializing { get; private set; }
    public bool IsInitialized => dataContainer is { IsInitialized: true } && !IsDataCorrupted && !isLoadingProperties;

    /// <summary>The stored data can't be read. It is left as it is, and nothing is saved over it.</summary>
    public bool IsDataCorrupted { get; private set; }

    /// <summary>Whether the preferences stand in for a store that the build can't use.</summary>
    public bool IsFallbackProvider { get; private set; }

    /// <summary>Whether each profile has data of its own here.</summary>
    bool KeepsProfilesApart => IsFallbackProvider || configuration.CurrentDataContainerDefinition is { enableProfileSupport: true };

    public async Task<bool> Initialize()
    {
        if (IsInitializing || IsInitialized)
            return false;
        Log.InfoFormat("Initialize Data Container Controller for Data Container '{0}'", Key);
        Events.Raise(WillInitialize, this);
        IsInitializing = true;
        var container = GetOrCreateContainer();
        bool succeeded = await container.Provider.Initialize();
        IsInitializing = false;

        isLoadingProperties = true;
        succeeded &= await LoadProperties(container);
        isLoadingProperties = false;
        if (succeeded && container.Provider is IDataContainerControllerPropertiesLoadedCallback callback && !await callback.OnPropertiesLoaded(this))
        {
            container.Provider.Deinitialize();   // else it would count as started
            succeeded = false;
        }
        if (succeeded)
        {
            container.Provider.DataUpdated += OnDataUpdated;
            container.Provider.PropertyDataUpdated += OnPropertyDataUpdated;
        }
        Log.InfoFormat("Data container controller '{0}' initialization {1}", Key, succeeded ? "succeeded" : "failed");
        Events.Raise(succeeded ? InitializationSucceeded : InitializationFailed, this);
        return succeeded;
    }

    public void Deinitialize()
    {
        if (IsInitializing || !IsInitialized)
            return;
        dataContainer!.Provider.DataUpdated -= OnDataUpdated;
        dataContainer.Provider.PropertyDataUpdated -= OnPropertyDataUpdated;
        dataContainer.Provider.Deinitialize();
    }

    /// <summary>What a save of the whole container stores. What moved to another container stays until that one stores it.</summary>
    public OrderedDictionary<string, PropertyData> GetContainerProperties() =>
        new(properties.PropertyData.Where(entry =>
            (entry.Value.CurrentDataContainerKey == Key || entry.Value.LoadingDataContainerKey == Key) && !propertiesQueuedForDelete.Contains(entry.Value)));

    public async Task<SaveResult> SaveAllProperties(bool isImmediate)
    {
        Log.InfoFormat("Saving data container '{0}'", Key);
        if (RefusesToSave() is { } reason)
            return new SaveResult(reason);
        PropertyData[] leaving = [.. propertiesQueuedForDelete];
        var entries = GetContainerProperties();
        PropertyData[] arriving = [.. entries.Values.Where(data => data.IsMoved && data.CurrentDataContainerKey == Key)];
        var result = await dataContainer!.SaveAll(entries, isImmediate);
        if (!result.IsSuccess)
            return result;
        foreach (var data in arriving)
            data.LoadingDataContainerKey = Key;
        foreach (var data in leaving)
            if (propertiesQueuedForDelete.Remove(data))
                properties.RemoveProperty(data.Key);
        return result;
    }

    public async Task<SaveResult> SaveProperties(IReadOnlyCollection<PropertyData> entries, bool isImmediate)
    {
        if (RefusesToSave() is { } reason)
            return new SaveResult(reason);
        var own = entries.Where(data => data.CurrentDataContainerKey == Key && properties.GetPropertyData(data.Key) == data).ToList();   // some may be gone by now
        return await dataContainer!.SaveProperties(own, isImmediate);
    }

    SmartProperty<T>? IDataContainerController.GetProperty<T>(string key) => properties.GetProperty<T>(key, default!, Key);

    async Task<bool> IDataContainerController.SaveProperty(string propertyKey)
    {
        if (properties.GetPropertyData(propertyKey) is not { } data)
            return false;
        var result = await SaveProperties([data], isImmediate: true);
        if (!result.IsSuccess)
            Log.ErrorFormat("Failed to save property. Error: {0}", result.Error);
        return result.IsSuccess;
    }

    /// <summary>Leaves properties out of the next save of all, and then forgets them.</summary>
    public void SetPropertiesToDelete(IEnumerable<PropertyData> entries) => propertiesQueuedForDelete.UnionWith(entries);

    public void ResetPropertiesToDelete(IEnumerable<PropertyData> entries) => propertiesQueuedForDelete.ExceptWith(entries);

    public async Task<bool> DeleteAllProperties()
    {
        if (isSettingProperties)
        {
            Log.Warning("Deleting properties is not possible while properties are being set up.");
            return false;
        }
        ForgetProperties();
        if (!await GetOrCreateContainer().DeleteAll())
            return false;
        ForgetProperties();   // those that were made meanwhile
        return true;
    }

    /// <summary>Deletes what is stored for a profile; what all profiles share stays.</summary>
    public async Task<bool> ClearProfileData(string identifier)
    {
        var container = GetOrCreateContainer();
        return !KeepsProfilesApart || await container.ClearProfileData(identifier);
    }

    public async Task<(bool Success, bool IsEmpty)> IsProfileEmpty(string identifier)
    {
        var container = GetOrCreateContainer();
        if (KeepsProfilesApart)
            return await container.Provider.IsProfileEmpty(identifier);
        Log.InfoFormat("Is Profile Empty Profile support disabled for container '{0}'.", Key);
        return (true, true);
    }

    /// <summary>What is stored may be asked for, and deleted, before the container starts.</summary>
    DataContainer GetOrCreateContainer()
    {
        if (dataContainer is null)
        {
            dataContainer = DataContainerUtility.CreateDataContainer(configuration, profileIdentifier, out bool isFallback);
            IsFallbackProvider = isFallback;
            Events.Raise(ContainerCreated, this);
        }
        return dataContainer;
    }

    /// <summary>Null if saving may go on.</summary>
    string? RefusesToSave()
    {
        string? reason =
            IsDataCorrupted ? $"Trying to save properties of data container '{Key}'. Saving is not possible after data has been corrupted."
            : !IsInitialized ? $"Trying to save data container '{Key}' before it is initialized."
            : isSettingProperties ? $"Trying to save properties of data container '{Key}'. Saving is not possible while properties are being set up."
            : null;
        if (IsDataCorrupted)
            Log.Error(reason);
        else if (reason is not null)
            Log.Warning(reason);
        return reason;
    }

    void ForgetProperties()
    {
        foreach (var data in properties.PropertyData.Values.Where(data => data.CurrentDataContainerKey == Key).ToList())
        {
            Log.InfoFormat("Remove property '{0}' of container '{1}'.", data.Key, Key);
            properties.RemoveProperty(data.Key);
        }
    }
}
