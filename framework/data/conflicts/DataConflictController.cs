using Tumble.Objects;

namespace Talvori.Data;

/// <summary>
/// Gathers what providers say about differing copies of their data, and asks the game once, for all containers together, which to keep. The
/// preferences hold one copy only, so with them nothing of this ever happens.
/// </summary>
public sealed class DataConflictController(Profiles profiles)
{
    // What the log calls the two steps.
    const string Signalling = "SignalPendingDataConflict";
    const string ResolutionFinished = "DataContainerControllerOnDataConflictResolutionFinished";

    readonly Semaphore dataConflictCheck = new();
    readonly Dictionary<DataContainerController, Action> detach = [];
    DataConflict? pendingDataConflict;
    DataConflictResolutionStatus? pendingStatus;

    public event Action<IDataConflict>? DataConflict;
    public event Action<IDataConflictResolutionStatus>? DataConflictResolutionFinished;

    /// <summary>Whether the game was asked and not all containers have carried out its answer.</summary>
    public bool IsResolvingConflict => pendingStatus is not null;

    public void InitializeConflictResolution(DataContainerController controller) => controller.ContainerCreated += Attach;

    public void DeinitializeConflictResolution(DataContainerController controller)
    {
        controller.ContainerCreated -= Attach;
        if (detach.Remove(controller, out var remove))
            remove();
    }

    void Attach(DataContainerController controller)
    {
        var container = controller.Container!;
        var provider = container.Provider;
        provider.WillCheckDataConflict += dataConflictCheck.Raise;
        provider.DataConflictChecked += OnChecked;
        provider.DataUpdateConflict += OnConflict;
        provider.DataConflictResolutionFinished += OnResolved;
        detach[controller] = () =>
        {
            provider.WillCheckDataConflict -= dataConflictCheck.Raise;
            provider.DataConflictChecked -= OnChecked;
            provider.DataUpdateConflict -= OnConflict;
            provider.DataConflictResolutionFinished -= OnResolved;
        };

        void OnConflict(DataUpdateConflict conflict)
        {
            var containers = conflict.Providers.ToDictionary(entry => entry.Key, entry => new ConflictingDataContainers(
                entry.Value.CurrentDataProvider == provider ? container : container.CreateFor(entry.Value.CurrentDataProvider),
                container.CreateFor(entry.Value.AlternativeDataProvider)));
            pendingDataConflict ??= new DataConflict();
            pendingDataConflict.Set(controller.Key, new DataContainerConflict(profiles, conflict, containers));
        }

        void OnResolved(bool requiresRestart, string? error) => AddResolved(controller.Key, requiresRestart, error);

        async void OnChecked()
        {
            dataConflictCheck.Release();
            if (dataConflictCheck.IsUnlocked && pendingDataConflict is { } conflict)
                await Signal(conflict);
        }
    }

    async Task Signal(DataConflict conflict)
    {
        pendingStatus = new DataConflictResolutionStatus(conflict.DataContainersConflicts.Keys);
        if (!await OpenCopies(conflict))
        {
            Log.Error("Failed to initialize container during conflict resolution.");
            conflict.ConflictResolutionFailed();
            return;
        }
        pendingDataConflict = null;
        if (DataConflict is null)
            LogUnheard(Signalling, nameof(DataConflict));
        Events.Raise(DataConflict, conflict);
    }

    /// <summary>Opens those copies that the configuration wants to be readable when the game is asked.</summary>
    async Task<bool> OpenCopies(DataConflict conflict)
    {
        foreach (var (key, containerConflict) in conflict.DataContainersConflicts)
        {
            if (detach.Keys.FirstOrDefault(controller => controller.Key == key) is not { Configuration.initializeConflictingContainers: true })
                continue;
            foreach (var copy in ((DataContainerConflict)containerConflict).Containers)
                if (!copy.IsInitialized && !await copy.Provider.Initialize(readOnly: true))
                    return false;
        }
        return true;
    }

    void AddResolved(string containerKey, bool requiresRestart, string? error)
    {
        if (pendingStatus is not { } status)
        {
            Log.ErrorFormat("{0} status object is null. This should never happen", ResolutionFinished);
            return;
        }
        status.Add(containerKey, requiresRestart, error);
        if (!status.IsComplete)
            return;
        pendingStatus = null;
        if (DataConflictResolutionFinished is null)
            LogUnheard(ResolutionFinished, nameof(DataConflictResolutionFinished));
        Events.Raise(DataConflictResolutionFinished, status);
    }

    static void LogUnheard(string step, string eventName) =>
        Log.ErrorFormat("{0} {1} Data Conflict occured, but {2} event is not subscribed to. This will cause unexpected behaviour of data. " +
            "Make sure you subscribe to {2} event at initialization.", nameof(DataService), step, eventName);
}
