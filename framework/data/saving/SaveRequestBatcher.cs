namespace Talvori.Data;

/// <summary>
/// Collects saves that can't run at once, because their container is being saved or its configuration wants them to wait for others, and runs
/// them as one. How the waiting is done is up to the derived ones.
/// </summary>
public abstract class SaveRequestBatcher
{
    readonly OrderedDictionary<DataContainerController, Batch> batches = [];

    internal DataSaveController Controller { get; set; } = null!;

    /// <summary>Calls back on the main thread after some seconds of real time, unless the returned action is called before.</summary>
    protected abstract Action CallAfter(float seconds, Action callback);

    internal Task<bool> SaveContainer(DataContainerController container, bool isImmediate)
    {
        Log.InfoFormat("Batching save container request for container '{0}'", container.Key);
        var batch = Get(container);
        batch.SavesAll = true;
        return Join(container, batch, isImmediate);
    }

    internal Task<bool> SaveProperty(DataContainerController container, PropertyData data, bool isImmediate)
    {
        Log.InfoFormat("Batching save property request for property '{0}'", data.Key);
        var batch = Get(container);
        batch.Properties.Add(data);
        return Join(container, batch, isImmediate);
    }

    /// <summary>Called whenever a save of the container has ended.</summary>
    internal async void SaveBatchedRequestsForContainer(DataContainerController container, bool isImmediate)
    {
        if (!batches.Remove(container, out var batch))
            return;
        batch.CancelWait?.Invoke();
        Log.InfoFormat("Executing batched save call for container '{0}'", container.Key);
        bool succeeded = false;
        try
        {
            succeeded = batch.SavesAll
                ? await Controller.SaveContainerExplicit(container, isImmediate)
                : await Controller.SavePropertiesExplicit(container, batch.Properties, isImmediate);
        }
        finally
        {
            batch.Result.SetResult(succeeded);
        }
    }

    internal void SaveAllBatchedRequests()
    {
        foreach (var container in batches.Keys.ToList())
            SaveBatchedRequestsForContainer(container, isImmediate: true);
    }

    Task<bool> Join(DataContainerController container, Batch batch, bool isImmediate)
    {
        var configuration = container.Configuration;
        if (isImmediate)
            SaveBatchedRequestsForContainer(container, isImmediate: true);
        else if (configuration.enableSaveBatching && batch.CancelWait is null)
        {
            float seconds = configuration.saveBatchingDuration is > 0 and < 3600 ? configuration.saveBatchingDuration : 0;
            batch.CancelWait = CallAfter(seconds, () => SaveBatchedRequestsForContainer(container, isImmediate: false));
        }
        return batch.Result.Task;
    }

    Batch Get(DataContainerController container)
    {
        if (!batches.TryGetValue(container, out var batch))
            batches[container] = batch = new Batch();
        return batch;
    }

    sealed class Batch
    {
        public bool SavesAll { get; set; }
        public HashSet<PropertyData> Properties { get; } = [];
        public TaskCompletionSource<bool> Result { get; } = new();
        public Action? CancelWait { get; set; }
    }
}
