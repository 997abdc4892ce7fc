namespace Talvori.Data;

/// <summary>A provider holds two differing copies of a container's data, and waits for one of the three answers.</summary>
/// <param name="Providers">The two copies of each profile, by its identifier.</param>
public sealed record DataUpdateConflict(
    IReadOnlyDictionary<string, ConflictingDataProviders> Providers, Action UseCurrent, Action UseAlternative, Action ResolutionFailed);

public sealed record ConflictingDataProviders(IDataProvider CurrentDataProvider, IDataProvider AlternativeDataProvider);
