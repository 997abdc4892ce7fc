namespace Talvori.Data;

/// <summary>Two differing copies of a container's data. One of the three answers ends it; later ones do nothing.</summary>
public interface IDataContainerConflict
{
    bool IsResolved { get; }
    void UseCurrentData();
    void UseAlternativeData();
    void ConflictResolutionFailed();

    /// <summary>The copies, to compare. Without a profile's key, those of the first profile.</summary>
    IReadonlyDataContainer? GetCurrentReadOnlyDataContainer(string? profileKey = null);
    IReadonlyDataContainer? GetAlternativeReadOnlyDataContainer(string? profileKey = null);

    bool ProfileConflictExists(string profileKey);
}

public sealed record ConflictingDataContainers(DataContainer CurrentDataContainer, DataContainer AlternativeDataContainer);

/// <param name="containers">By the profile's identifier.</param>
sealed class DataContainerConflict(Profiles profiles, DataUpdateConflict conflict, IReadOnlyDictionary<string, ConflictingDataContainers> containers) : IDataContainerConflict
{
    public IEnumerable<DataContainer> Containers => containers.Values.SelectMany(pair => new[] { pair.AlternativeDataContainer, pair.CurrentDataContainer });

    public bool IsResolved { get; private set; }

    public void UseCurrentData() => Resolve(conflict.UseCurrent);
    public void UseAlternativeData() => Resolve(conflict.UseAlternative);
    public void ConflictResolutionFailed() => Resolve(conflict.ResolutionFailed);

    public IReadonlyDataContainer? GetCurrentReadOnlyDataContainer(string? profileKey = null) => Find(profileKey)?.CurrentDataContainer;
    public IReadonlyDataContainer? GetAlternativeReadOnlyDataContainer(string? profileKey = null) => Find(profileKey)?.AlternativeDataContainer;
    public bool ProfileConflictExists(string profileKey) => Find(profileKey) is not null;

    void Resolve(Action answer)
    {
        if (IsResolved)
            return;
        IsResolved = true;
        answer();
    }

    ConflictingDataContainers? Find(string? profileKey)
    {
        var profile = profileKey is null ? null : profiles.GetProfile(profileKey);
        if (profileKey is not null && profile is null)
        {
            Log.ErrorFormat("Profile with id '{0}' not found. Unable to get container.", profileKey);
            return null;
        }
        return containers.GetValueOrDefault(profile?.UniqueIdentifier ?? "");
    }
}
