namespace Talvori.Data;

/// <summary>The conflicts of all containers at one moment. An answer here counts for all that have none yet.</summary>
public interface IDataConflict
{
    bool IsResolved { get; }

    /// <summary>The conflicts of all containers, by the container's key.</summary>
    IReadOnlyDictionary<string, IDataContainerConflict> DataContainersConflicts { get; }

    void UseCurrentData();
    void UseAlternativeData();
    void ConflictResolutionFailed();

    IReadonlyDataContainer? GetCurrentReadOnlyDataContainer(string containerKey, string? profileKey = null);
    IReadonlyDataContainer? GetAlternativeReadOnlyDataContainer(string containerKey, string? profileKey = null);
}

sealed class DataConflict : IDataConflict
{
    readonly OrderedDictionary<string, IDataContainerConflict> conflicts = [];

    public bool IsResolved => conflicts.Values.All(conflict => conflict.IsResolved);
    public IReadOnlyDictionary<string, IDataContainerConflict> DataContainersConflicts => conflicts;

    public void Set(string containerKey, DataContainerConflict conflict) => conflicts[containerKey] = conflict;

    public void UseCurrentData() => ForEach(conflict => conflict.UseCurrentData());
    public void UseAlternativeData() => ForEach(conflict => conflict.UseAlternativeData());
    public void ConflictResolutionFailed() => ForEach(conflict => conflict.ConflictResolutionFailed());

    public IReadonlyDataContainer? GetCurrentReadOnlyDataContainer(string containerKey, string? profileKey = null) =>
        conflicts.GetValueOrDefault(containerKey)?.GetCurrentReadOnlyDataContainer(profileKey);

    public IReadonlyDataContainer? GetAlternativeReadOnlyDataContainer(string containerKey, string? profileKey = null) =>
        conflicts.GetValueOrDefault(containerKey)?.GetAlternativeReadOnlyDataContainer(profileKey);

    void ForEach(Action<IDataContainerConflict> answer)
    {
        foreach (var conflict in conflicts.Values.ToList())
            answer(conflict);
    }
}
