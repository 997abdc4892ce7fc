namespace Talvori.Data;

/// <summary>How the answers to a conflict were carried out.</summary>
public interface IDataConflictResolutionStatus
{
    /// <summary>Whether the chosen data arrives only with a restart of the framework.</summary>
    bool IsCoreRestartRequired { get; }

    bool IsSuccessful { get; }
    IReadOnlyCollection<string> ConflictingDataContainersKeys { get; }
    bool IsDataContainerConflictResolutionSuccessful(string containerKey);

    /// <summary>Null if there was none.</summary>
    string? GetDataContainerConflictResolutionError(string containerKey);
}

sealed class DataConflictResolutionStatus(IEnumerable<string> containerKeys) : IDataConflictResolutionStatus
{
    readonly Dictionary<string, string> errors = [];

    public int ResolvedConflictsCount { get; private set; }
    public bool IsCoreRestartRequired { get; private set; }
    public IReadOnlyCollection<string> ConflictingDataContainersKeys { get; } = [.. containerKeys];

    public bool IsComplete => ResolvedConflictsCount == ConflictingDataContainersKeys.Count;
    public bool IsSuccessful => errors.Count == 0 && IsComplete;
    public bool IsDataContainerConflictResolutionSuccessful(string containerKey) => !errors.ContainsKey(containerKey);
    public string? GetDataContainerConflictResolutionError(string containerKey) => errors.GetValueOrDefault(containerKey);

    public void Add(string containerKey, bool requiresRestart, string? error)
    {
        ResolvedConflictsCount++;
        IsCoreRestartRequired |= requiresRestart;
        if (!string.IsNullOrEmpty(error))
            errors[containerKey] = error;
    }
}
