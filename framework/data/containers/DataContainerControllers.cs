/*
 * Keeps one controller per container key and forwards calls for a single container, or for the
 * whole set, to them. InitializeDataContainerController has to register a container before the
 * other methods can find it by key. Registration hooks up the controller's events, which are
 * passed on with the key alone, and conflict resolution before a start can run. The methods that
 * work on the whole set differ in how they treat a failure: clearing a profile stops at it, while
 * ClearAll carries on and reports it at the end.
 */
using Talvori.Data.Configuration;
using Tumble.Objects;

namespace Talvori.Data;

/// <summary>All containers by key, in the order of their start. They read and write the data of one profile.</summary>
public sealed class DataContainerControllers(Properties properties, DataConflictController dataConflictController)
{
    readonly OrderedDictionary<string, DataContainerController> dataContainerControllers = [];

    /// <summary>Each sends the container's key.</summary>
    public event Action<string>? WillInitializeContainer, ContainerInitializationSucceeded, ContainerInitializationFailed, DataFormatError;

    public IReadOnlyDictionary<string, DataContainerController> Controllers => dataContainerControllers;

    /// <param name="profileIdentifier">Null if the stored profile is none of the configured ones.</param>
    public void InitializeDataContainerController(DataContainerConfiguration configuration, string? profileIdentifier)
    {
        // The handlers and the conflict resolution are attached before the possible start below,
        // so that events raised during initialization already find their listeners. That start
        // isn't awaited: its result is dropped here, and the caller gets control back without
        // knowing the outcome.
        var controller = new DataContainerController(configuration, profileIdentifier, properties);
        dataContainerControllers[configuration.key] = controller;
        controller.InitializationSucceeded += OnSucceeded;
        controller.InitializationFailed += OnFailed;
        controller.DataFormatError += OnDataFormatError;
        dataConflictController.InitializeConflictResolution(controller);
        if (configuration.initializeAutomatically)
            _ = Initialize(controller);
    }

    public void DeinitializeDataContainerControllers()
    {
        // Undoes the registration in the same order, with the handlers gone before Deinitialize,
        // so what a controller raises while it shuts down is not passed on. The controllers stay
        // in the dictionary and can still be looked up.
        foreach (var controller in dataContainerControllers.Values)
        {
            controller.InitializationSucceeded -= OnSucceeded;
            controller.InitializationFailed -= OnFailed;
            controller.DataFormatError -= OnDataFormatError;
            dataConflictController.DeinitializeConflictResolution(controller);
            controller.Deinitialize();
        }
    }

    /// <summary>
    /// False also stands for an unknown key or a container that is already initializing; in both
    /// cases WillInitializeContainer is not raised.
    /// </summary>
    public Task<bool> InitializeDataContainer(string containerKey) =>
        Find(containerKey, "initialize") is { } controller ? Initialize(controller) : Task.FromResult(false);

    /// <summary>
    /// True means that a controller was found and told to stop; an unknown or initializing one
    /// gives false and is left alone.
    /// </summary>
    public bool DeinitializeDataContainer(string containerKey)
    {
        var controller = Find(containerKey, "deinitialize");
        controller?.Deinitialize();
        return controller is not null;
    }

    /// <summary>
    /// A null key is answered here because a dictionary lookup would throw on it. It occurs for
    /// properties without a container, whose CurrentDataContainerKey is null.
    /// </summary>
    public DataContainerController? Get(string? containerKey) => containerKey is null ? null : dataContainerControllers.GetValueOrDefault(containerKey);

    /// <summary>Whether any container holds something of the profile.</summary>
    public async Task<(bool Success, ProfileState State)> GetProfileState(IProfile profile)
    {
        // Asks one container after the other and stops at the first that isn't empty, so later
        // ones are not queried. Without containers the profile counts as empty.
        foreach (var controller in dataContainerControllers.Values)
        {
            var (success, isEmpty) = await controller.IsProfileEmpty(profile.UniqueIdentifier);
            if (!isEmpty)
                return (success, new ProfileState(profile.Key, IsEmpty: false));
        }
        return (true, new ProfileState(profile.Key, IsEmpty: true));
    }

    /// <summary>
    /// The container is asked by the profile's UniqueIdentifier, while the result carries its Key.
    /// An unknown container gives Success false, so IsEmpty says nothing about the data then.
    /// </summary>
    public async Task<(bool Success, ProfileState State)> GetProfileState(IProfile profile, string containerKey)
    {
        if (FindOrWarn(containerKey) is not { } controller)
            return (false, new ProfileState(profile.Key, IsEmpty: true));
        var (success, isEmpty) = await controller.IsProfileEmpty(profile.UniqueIdentifier);
        return (success, new ProfileState(profile.Key, isEmpty));
    }

    /// <summary>The first failure ends it.</summary>
    public async Task<bool> ClearProfileData(IProfile profile)
    {
        // Containers cleared before the failure stay cleared, and those after it are not touched.
        // With no containers the result is true, unlike in ClearAll.
        foreach (var controller in dataContainerControllers.Values)
            if (!await controller.ClearProfileData(profile.UniqueIdentifier))
                return false;
        return true;
    }

    public async Task<bool> ClearProfileData(IProfile profile, string containerKey) =>
        FindOrWarn(containerKey) is { } controller && await controller.ClearProfileData(profile.UniqueIdentifier);

    public async Task<bool> ClearAll()
    {
        // ToList runs the query at once, so each deletion has been started before the first is
        // awaited. With three containers of which the second fails, the third is still deleted and
        // awaited, one error is logged and the result is false.
        var deletions = dataContainerControllers.Values.Select(controller => (controller.Key, Deletion: controller.DeleteAllProperties())).ToList();
        // With no containers there was nothing to delete, which counts as failure.
        bool succeeded = deletions.Count > 0;
        foreach (var (key, deletion) in deletions)
        {
            if (await deletion)
                continue;
            succeeded = false;
            Log.ErrorFormat("Failed to delete properties in '{0}'", key);
        }
        return succeeded;
    }

    public async Task<bool> Clear(string containerKey)
    {
        if (Get(containerKey) is { } controller)
            return await controller.DeleteAllProperties();
        Log.WarningFormat("'{0}' clear failed. Data Container '{1}' not found.", nameof(DataService), containerKey);
        return false;
    }

    /// <summary>The containers of the properties, in the order of these; null, with a warning, if one has none.</summary>
    public List<DataContainerController>? ContainersOf(IReadOnlyCollection<PropertyData> entries)
    {
        // Properties in containers A, B and A give A and B. A single property without a known
        // container adds a null, which makes the whole result null; an empty collection gives an
        // empty list.
        var controllers = entries.Select(data => Get(data.CurrentDataContainerKey)).Distinct().ToList();
        if (!controllers.Contains(null))
            return controllers!;
        Log.Warning("Unable to remove all properties. Trying to remove properties from non existing containers.");
        return null;
    }

    Task<bool> Initialize(DataContainerController controller)
    {
        // Raised before the controller begins, so listeners can prepare. Both the automatic and
        // the requested start come through here.
        Events.Raise(WillInitializeContainer, controller.Key);
        return controller.Initialize();
    }

    /// <summary>Null, with a warning, if there is none or it is busy.</summary>
    DataContainerController? Find(string containerKey, string purpose)
    {
        var controller = Get(containerKey);
        if (controller is null)
            Log.WarningFormat("Cannot {0} data container '{1}'. Container with this key not found.", purpose, containerKey);
        else if (controller.IsInitializing)
            Log.WarningFormat("Cannot {0} data container '{1}' while it's being initialized.", purpose, containerKey);
        else
            return controller;
        return null;
    }

    /// <summary>
    /// Unlike Find, this also returns a container that is still initializing.
    /// </summary>
    DataContainerController? FindOrWarn(string containerKey)
    {
        var controller = Get(containerKey);
        if (controller is null)
            Log.WarningFormat("Data Container '{0}' does not exist.", containerKey);
        return controller;
    }

    void OnSucceeded(DataContainerController controller) => Events.Raise(ContainerInitializationSucceeded, controller.Key);
    void OnFailed(DataContainerController controller) => Events.Raise(ContainerInitializationFailed, controller.Key);
    void OnDataFormatError(DataContainerController controller) => Events.Raise(DataFormatError, controller.Key);
}

public interface IProfileState
{
    string Key { get; }

    /// <summary>Whether nothing is stored for the profile.</summary>
    bool IsEmpty { get; }
}

public sealed record ProfileState(string Key, bool IsEmpty) : IProfileState;
