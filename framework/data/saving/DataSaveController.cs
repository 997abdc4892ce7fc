/*
 * Decides for each save request whether it runs now or joins a batch, runs it and reports through
 * events. SaveContainer and SaveProperty look up the controller, then ask MustWait: a busy
 * container, or one with batching on, goes to the SaveRequestBatcher, which calls
 * SaveContainerExplicit or SavePropertiesExplicit back; others go there directly. The counts in
 * runningSaves are what makes a container busy. When properties have moved between containers,
 * both explicit methods save the containers involved as a group. Initialize comes first, since
 * without a batcher nothing waits.
 */
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Data;

/// <summary>
/// Saves containers and properties when they are asked to be saved. While a container is being saved, further requests for it wait and then
/// run together. Immediate saves wait for nothing and are done when the call returns.
/// </summary>
public sealed class DataSaveController(Properties properties, DataContainerControllers dataContainerControllers)
{
    /// <summary>
    /// Saves under way by container key. It is a count because SaveMovedProperties holds one for
    /// its whole run and the container's own save adds another: 1, 2, 1, 0. Ended saves leave a 0
    /// behind, so a key's presence means nothing.
    /// </summary>
    readonly Dictionary<string, int> runningSaves = [];
    SaveRequestBatcher? saveRequestBatcher;
    string? internalContainerKey;

    /// <summary>Each sends the container's key.</summary>
    public event Action<string>? WillSaveContainer, SavingContainerSucceeded, SavingContainerFailed;

    /// <summary>Each sends the property's key.</summary>
    public event Action<string>? WillSaveProperty, SavingPropertySucceeded, SavingPropertyFailed;

    /// <summary>Sends a message that says what and why.</summary>
    public event Action<string>? DataSaveError;

    public void Initialize(string? internalKey, string batcherTypeName)
    {
        internalContainerKey = internalKey;
        var type = ReflectionUtility.GetTypeIncludingFormerNames(batcherTypeName);
        if (type is null)
            Exceptions.Throw(new TypeLoadException($"Could not find type '{batcherTypeName}'."));
        else if (type.IsAssignableTo(typeof(SaveRequestBatcher)))
            saveRequestBatcher = (SaveRequestBatcher)ReflectionUtility.CreateInstance(type)!;
        else
            Exceptions.Throw(new InvalidCastException($"Could not create instance of save request batcher of type '{type.Name}'."));
        // Still null if Exceptions.Throw comes back instead of throwing; then a batcher that waits
        // in a task stands in.
        saveRequestBatcher ??= new TaskSaveRequestBatcher();
        saveRequestBatcher.Controller = this;
    }

    /// <summary>Runs all that still waits, and comes back once everything is stored.</summary>
    public async Task Deinitialize()
    {
        saveRequestBatcher?.SaveAllBatchedRequests();
        // The batched saves were started above but their tasks aren't awaited, so the counts tell
        // when they have ended.
        while (runningSaves.Values.Any(count => count > 0))
            await Task.Yield();   // a frame
    }

    public bool IsSavingContainer(string containerKey) => runningSaves.GetValueOrDefault(containerKey) > 0;

    /// <summary>Saves every container but the service's own.</summary>
    public async Task<bool> SaveAll(bool isImmediate)
    {
        Log.Info("Save all properties");
        var saves = dataContainerControllers.Controllers.Values
            .Where(controller => controller.Key != internalContainerKey)
            .Select(controller => SaveContainer(controller, isImmediate)).ToList();
        bool succeeded = true;
        // ToList has already started the saves. Each is awaited even after a failure, as &= always
        // evaluates its right side; && would leave the later ones unawaited.
        foreach (var save in saves)
            succeeded &= await save;
        return succeeded;
    }

    public async Task<bool> SaveContainer(string containerKey, bool isImmediate)
    {
        Log.InfoFormat("Save Data Container '{0}'", containerKey);
        if (dataContainerControllers.Get(containerKey) is { } controller)
            return await SaveContainer(controller, isImmediate);
        Log.ErrorFormat("Unknown Data Container '{0}'", containerKey);
        return false;
    }

    public async Task<bool> SaveProperty(string propertyKey, bool isImmediate)
    {
        Log.InfoFormat("Save Data Property '{0}'", propertyKey);
        if (properties.GetPropertyData(propertyKey) is not { } data)
            Log.WarningFormat("Property '{0}' not found.", propertyKey);
        else if (string.IsNullOrEmpty(data.CurrentDataContainerKey))
            Log.WarningFormat("Property '{0}' is a temporary property and as such cannot be saved.", propertyKey);
        else if (dataContainerControllers.Get(data.CurrentDataContainerKey) is not { } controller)
            Log.ErrorFormat("Cannot save property '{0}' because data container '{1}' does not exist.", propertyKey, data.CurrentDataContainerKey);
        else if (MustWait(controller))
            return await saveRequestBatcher!.SaveProperty(controller, data, isImmediate);
        else
            return await SavePropertiesExplicit(controller, [data], isImmediate);
        return false;
    }

    /// <summary>Saves without waiting for others, then runs what waited for this.</summary>
    internal async Task<bool> SaveContainerExplicit(DataContainerController controller, bool isImmediate)
    {
        bool succeeded = properties.WasPropertyMovedToOrFromContainer(controller.Key)
            ? await SaveMovedProperties(controller, isImmediate)
            : await SaveAllContainerProperties(controller, isImmediate);
        // Comes after this save's count has dropped. The batch is taken out before it runs and its
        // save ends here again, so requests that came meanwhile run in turn until none waits.
        saveRequestBatcher?.SaveBatchedRequestsForContainer(controller, isImmediate);
        return succeeded;
    }

    /// <summary>Saves some properties of one container.</summary>
    internal async Task<bool> SavePropertiesExplicit(DataContainerController controller, IReadOnlyCollection<PropertyData> entries, bool isImmediate)
    {
        foreach (var data in entries)
            Events.Raise(WillSaveProperty, data.Key);
        SaveResult result;
        // After a move the given entries aren't stored alone: the containers involved are saved
        // whole and in order, and the requested one's outcome counts for each entry.
        if (properties.WasPropertyMovedToOrFromContainer(controller.Key))
            result = await SaveMovedProperties(controller, isImmediate) ? new SaveResult() : new SaveResult("Their container can't be saved");
        else
            result = await Count(controller, controller.SaveProperties(entries, isImmediate));
        foreach (var data in entries)
        {
            Events.Raise(result.IsSuccess ? SavingPropertySucceeded : SavingPropertyFailed, data.Key);
            if (!result.IsSuccess)
                Events.Raise(DataSaveError, $"DataService failed to save property '{data.Key}' with error:\n{result.Error}.");
        }
        saveRequestBatcher?.SaveBatchedRequestsForContainer(controller, isImmediate);
        return result.IsSuccess;
    }

    Task<bool> SaveContainer(DataContainerController controller, bool isImmediate) =>
        MustWait(controller) ? saveRequestBatcher!.SaveContainer(controller, isImmediate) : SaveContainerExplicit(controller, isImmediate);

    /// <summary>
    /// Immediate requests can come out true here as well; the batcher then runs them at once, along
    /// with what already waits. A container that is merely busy, with batching off, gets no timer:
    /// its batch runs when a save of it ends.
    /// </summary>
    bool MustWait(DataContainerController controller) =>
        saveRequestBatcher is not null && (controller.Configuration.enableSaveBatching || IsSavingContainer(controller.Key));

    async Task<bool> SaveAllContainerProperties(DataContainerController controller, bool isImmediate)
    {
        Events.Raise(WillSaveContainer, controller.Key);
        var result = await Count(controller, controller.SaveAllProperties(isImmediate));
        Events.Raise(result.IsSuccess ? SavingContainerSucceeded : SavingContainerFailed, controller.Key);
        if (!result.IsSuccess)
            Events.Raise(DataSaveError, $"DataService failed to save data container '{controller.Key}' with error:\n{result.Error}.");
        return result.IsSuccess;
    }

    /// <summary>
    /// Saves all containers between which properties moved, those that got some before those that gave them: at no moment is a property in
    /// neither. If one can't be saved, the others still are, and keep what was to go there.
    /// </summary>
    async Task<bool> SaveMovedProperties(DataContainerController requested, bool isImmediate)
    {
        // For a property loaded from A that now belongs to B, NewContainersOf(A) yields B, so the
        // sort puts B before A.
        var controllers = dataContainerControllers.Controllers.Values
            .Where(controller => properties.WasPropertyMovedToOrFromContainer(controller.Key))
            .TopologicalSort(NewContainersOf);
        bool succeeded = false;
        // Marks the whole group busy before the first await, so that a request that may wait does
        // so, rather than saving a container whose turn is yet to come out of order.
        controllers.ForEach(controller => Count(controller, 1));
        try
        {
            foreach (var controller in controllers)
            {
                // Without a Container, or with a provider that can't save now, this counts as not
                // saved and SavingContainerFailed isn't raised; the loop goes on to the rest.
                bool isSaved = controller.Container is { } container && await container.Provider.CanSave()
                    && await SaveAllContainerProperties(controller, isImmediate);
                if (controller == requested)
                    succeeded = isSaved;
            }
        }
        finally
        {
            controllers.ForEach(controller => Count(controller, -1));
        }
        // Runs what came for the others while they were held busy. The requested one is left out
        // because the calling method runs its batch after this returns.
        foreach (var controller in controllers)
            if (controller != requested)
                saveRequestBatcher?.SaveBatchedRequestsForContainer(controller, isImmediate);
        return succeeded;
    }

    IEnumerable<DataContainerController> NewContainersOf(DataContainerController old) => properties.MovedProperties
        .Where(data => data.LoadingDataContainerKey == old.Key)
        .Select(data => dataContainerControllers.Get(data.CurrentDataContainerKey)).OfType<DataContainerController>();

    async Task<SaveResult> Count(DataContainerController controller, Task<SaveResult> save)
    {
        Count(controller, 1);
        try
        {
            return await save;
        }
        finally
        {
            // In a finally, since a count left up by a throwing save would keep the container busy
            // for good and Deinitialize from ending.
            Count(controller, -1);
        }
    }

    void Count(DataContainerController controller, int change) => runningSaves[controller.Key] = runningSaves.GetValueOrDefault(controller.Key) + change;
}
