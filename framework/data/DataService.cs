/*
 * Holds the parts that manage properties, profiles, containers, saving and conflicts, and passes
 * calls on to them. The constructor links the parts, Initialize fills them from the configuration
 * and sets up the containers, and Deinitialize saves if configured and takes them down in turn.
 * Methods that save or delete stored data mostly ask IsReady first and return false if it is too
 * early. The internal container comes before all others, since it holds the choice of profile that
 * they need.
 */
using Talvori.Data.Configuration;
using Talvori.Engine;
using Talvori.Logging;
using Talvori.Utility;

namespace Talvori.Data;

/// <summary>The door to the player's settings. What it does itself is to put the parts together and to refuse what comes too early.</summary>
[RequiredServices(typeof(IRuntimeHostService))]
[InitializeAfterServices("Talvori.Logging.ILoggerConfiguratorService", "Talvori.CloudSaveInterface.ICloudSaveService")]
[FormerlyKnownAs("Talvori.Data.Data")]
public sealed partial class DataService : AsyncCoreService, IDataService
{
    /// <summary>
    /// SwitchProfile writes under this key and CurrentProfile reads it, so a change would lose the
    /// choice stored so far.
    /// </summary>
    const string CurrentProfileIdentifierPropertyKey = "dataServiceCurrentProfileId";

    readonly Properties properties = new();
    readonly Profiles profiles = new();
    readonly DataConflictController dataConflictController;
    readonly DataContainerControllers dataContainerControllers;
    readonly DataSaveController dataSaveController;
    readonly AutomaticSaveController automaticSaveController;
    /// <summary>
    /// Null until Initialize has run; the keys below are null until then too.
    /// </summary>
    DataConfigNode? dataConfigNode;

    public DataService()
    {
        // The order counts, as each part takes earlier ones: containers need the conflict
        // controller, saving needs the containers, and automatic saving needs both.
        dataConflictController = new(profiles);
        dataContainerControllers = new(properties, dataConflictController);
        dataSaveController = new(properties, dataContainerControllers);
        automaticSaveController = new(properties, dataContainerControllers, dataSaveController);
    }

    /// <summary>
    /// Null before the configuration is read, and also if no profile has the stored identifier.
    /// </summary>
    public string? CurrentProfileKey => dataConfigNode is null ? null : profiles.GetProfileByIdentifier(CurrentProfile.Value)?.Key;
    public string? DefaultContainerKey => dataConfigNode?.defaultDataContainerKey;
    public string? DefaultLocalContainerKey => dataConfigNode?.defaultLocalDataContainerKey;
    public string? DefaultCloudContainerKey => dataConfigNode?.defaultCloudDataContainerKey;
    public string? InternalContainerKey => dataConfigNode?.internalDataContainer?.key;
    public bool IsResolvingConflict => dataConflictController.IsResolvingConflict;

    /// <summary>
    /// An unknown container gives false here and in the next two, without a warning.
    /// </summary>
    public bool IsContainerInitialized(string containerKey) => dataContainerControllers.Get(containerKey) is { IsInitialized: true };
    public bool IsContainerInitializing(string containerKey) => dataContainerControllers.Get(containerKey) is { IsInitializing: true };
    public bool IsContainerAvailable(string containerKey) => dataContainerControllers.Get(containerKey) is { IsFallbackProvider: false };
    /// <summary>
    /// The negated pattern makes an unknown container count as correct: only one known to be
    /// corrupted gives false.
    /// </summary>
    public bool IsDataFormatCorrect(string containerKey) => dataContainerControllers.Get(containerKey) is not { IsDataCorrupted: true };
    /// <summary>
    /// Asks the configuration, not the controllers, so a container counts whether or not it is
    /// initialized.
    /// </summary>
    public bool HasContainer(string containerKey) => dataConfigNode.FindContainer(containerKey) is not null;

    public async Task<bool> InitializeDataContainer(string containerKey) =>
        IsReady("Cannot initialize data container '{0}'. Data module is not yet initialized.", containerKey)
        && await dataContainerControllers.InitializeDataContainer(containerKey);

    /// <summary>
    /// The work is done before the method returns; the task is already complete.
    /// </summary>
    public Task<bool> DeinitializeDataContainer(string containerKey) => Task.FromResult(
        IsReady("Cannot deinitialize data container '{0}'. Data module is not initialized.", containerKey)
        && dataContainerControllers.DeinitializeDataContainer(containerKey));

    /// <summary>
    /// The property getters don't ask IsReady, as the service itself reads CurrentProfile while it
    /// is still initializing.
    /// </summary>
    public SmartProperty<T>? GetProperty<T>(string key, T defaultValue = default!) => properties.GetProperty(key, defaultValue);
    public SmartProperty<T>? GetProperty<T>(string key, T defaultValue, string? dataContainerKey) => properties.GetProperty(key, defaultValue, dataContainerKey);
    public SmartProperty<T>? GetTemporaryProperty<T>(string key, T defaultValue = default!) => properties.GetTemporaryProperty(key, defaultValue);
    public Dictionary<string, ISmartProperty> GetProperties(string dataContainerKey) => properties.GetProperties(dataContainerKey);
    public bool ContainsPropertyKey(string key) => properties.ContainsPropertyKey(key);
    public Type? GetPropertyValueType(string key) => properties.GetPropertyValueType(key);

    public ISmartProperty? GetProperty(string key, Type propertyType, object? defaultValue, string? dataContainerKey) =>
        properties.GetProperty(key, propertyType, defaultValue, dataContainerKey);

    /// <summary>
    /// False for an unknown container or one without a loaded Container; otherwise its provider
    /// decides.
    /// </summary>
    public async Task<bool> CanSave(string containerKey) =>
        IsReady("Cannot save data of data container '{0}' until all data containers are initialized", containerKey)
        && dataContainerControllers.Get(containerKey)?.Container is { } container && await container.Provider.CanSave();

    public Task<bool> SaveAll() => SaveAll(isImmediate: false);
    public Task<bool> SaveAllImmediately() => SaveAll(isImmediate: true);
    public Task<bool> Save(string containerKey) => Save(containerKey, isImmediate: false);
    public Task<bool> SaveImmediately(string containerKey) => Save(containerKey, isImmediate: true);
    public Task<bool> SaveProperty(string propertyKey) => SaveProperty(propertyKey, isImmediate: false);
    public Task<bool> SavePropertyImmediately(string propertyKey) => SaveProperty(propertyKey, isImmediate: true);

    public async Task<bool> MoveProperties(string sourceContainerKey, string targetContainerKey)
    {
        // Moves in memory first, so that the save below includes the moved properties. The result
        // tells only of the save of the target.
        properties.MoveProperties(sourceContainerKey, targetContainerKey);
        return await dataSaveController.SaveContainer(targetContainerKey, isImmediate: false);
    }

    protected override void Initialize(Action<bool> finished)
    {
        // Read first: InternalContainerKey and CurrentProfile below depend on it.
        dataConfigNode = Core.Config.GetDeserializedPropertyTree<DataConfigNode>(DataConfigNode.ConfigKey);
        // Done before any container is set up, so that former type names are known when containers
        // are initialized. A definition whose type can't be found is skipped with a warning.
        foreach (var definition in dataConfigNode.formerTypeNameDefinitions ?? [])
        {
            if (ReflectionUtility.GetTypeIncludingFormerNames(definition.typeName) is { } type)
                ReflectionUtility.AddFormerTypeName(type, definition.formerTypeName);
            else
                Log.WarningFormat("Data Service unable to load type '{0}' from former type name definition. Check '{1}'.", definition.typeName, nameof(DataConfigNode));
        }
        // Attached before the containers are set up, so that properties created during that are
        // reported too.
        properties.PropertyCreated += OnPropertyCreated;
        properties.PropertyRemoved += OnPropertyRemoved;
        properties.Configuration = dataConfigNode;
        // Profiles must be known before the stored identifier can be looked up below.
        profiles.Initialize(dataConfigNode.profiles);

        // The service's own container is the same for all profiles, and tells which one counts for the others.
        var containers = dataConfigNode.GetAllDataContainers();
        var own = containers.FirstOrDefault(container => container.key == InternalContainerKey);
        // The empty identifier stands for no profile. If the configuration has no internal
        // container, this step is left out.
        if (own is not null)
            dataContainerControllers.InitializeDataContainerController(own, "");
        // Only works after the step above, since CurrentProfile lives in the internal container.
        // An identifier that fits no profile gives null, which is then passed to the other
        // containers.
        string? profileIdentifier = profiles.GetProfileByIdentifier(CurrentProfile.Value)?.UniqueIdentifier;
        foreach (var container in containers.Where(container => container != own))
            dataContainerControllers.InitializeDataContainerController(container, profileIdentifier);

        dataSaveController.Initialize(own?.key, dataConfigNode.saveRequestBatcherTypeName);
        // Comes after containers and save controller are set up, because automatic saving uses
        // both.
        automaticSaveController.AttachSaveEvents();
        // Says that the service has started, not that each container has loaded;
        // IsContainerInitialized tells that for one container.
        finished(true);
    }

    /// <summary>
    /// Returns at the first await that has to wait, so only the callback tells that the service has
    /// stopped.
    /// </summary>
    protected override async void Deinitialize(Action finished)
    {
        properties.PropertyCreated -= OnPropertyCreated;
        properties.PropertyRemoved -= OnPropertyRemoved;
        // Waited for while the containers are still there; without the setting, unsaved changes
        // aren't written by this step.
        if (dataConfigNode is { saveAllDataOnDeinitialization: true })
            await dataSaveController.SaveAll(isImmediate: true);
        automaticSaveController.DetachSaveEvents();
        // Saving is shut down before the containers that it writes to.
        await dataSaveController.Deinitialize();
        dataContainerControllers.DeinitializeDataContainerControllers();
        finished();
    }

    /// <summary>The identifier of the profile whose data is in use after the next start.</summary>
    SmartProperty<string> CurrentProfile => properties.GetProperty(CurrentProfileIdentifierPropertyKey, "", InternalContainerKey) ?? new("");

    /// <summary>
    /// The test stands left of the operator, so an early call returns false and never reaches the
    /// save controller. The two methods below work alike.
    /// </summary>
    async Task<bool> SaveAll(bool isImmediate) =>
        IsReady("Cannot save all data until '{0}' is initialized.", nameof(DataService)) && await dataSaveController.SaveAll(isImmediate);

    async Task<bool> Save(string containerKey, bool isImmediate) =>
        IsReady("Cannot save data container '{0}' until '{1}' is initialized.", containerKey, nameof(DataService))
        && await dataSaveController.SaveContainer(containerKey, isImmediate);

    async Task<bool> SaveProperty(string propertyKey, bool isImmediate) =>
        IsReady("Cannot save property '{0}' until '{1}' is initialized.", propertyKey, nameof(DataService))
        && await dataSaveController.SaveProperty(propertyKey, isImmediate);

    /// <summary>Warns if the service hasn't started, or has stopped.</summary>
    bool IsReady(string warning, params ReadOnlySpan<object?> arguments)
    {
        // Logs on the way and hands the state back, so that callers can use it as the first part
        // of a condition.
        if (!IsInitialized)
            Log.WarningFormat(warning, arguments);
        return IsInitialized;
    }
}
