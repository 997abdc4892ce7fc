namespace Talvori.Data;

/// <summary>
/// Where a container's data lies. It reads the stored entries into its formatter and writes them from there; nothing is stored before one of
/// the saves. The configuration names the class.
/// </summary>
public interface IDataProvider
{
    /// <summary>The stored data changed by itself, as a whole or that of one property.</summary>
    event Action? DataUpdated;
    event Action<string>? PropertyDataUpdated;

    /// <summary>The provider is about to look whether it holds two differing copies of the data, and has looked.</summary>
    event Action? WillCheckDataConflict;
    event Action? DataConflictChecked;

    /// <summary>Raised for each profile of which the provider holds two differing copies.</summary>
    event Action<DataUpdateConflict>? DataUpdateConflict;

    /// <summary>Whether the framework must restart, and an error or null.</summary>
    event Action<bool, string?>? DataConflictResolutionFinished;

    bool IsInitialized { get; }

    /// <summary>Whether the build and the machine can use it at all.</summary>
    bool IsAvailable { get; }

    /// <summary>What stands between the container's view of its data and the entries.</summary>
    object? FormatterObject { get; set; }

    /// <summary>Whose data it is: a part of the stored keys.</summary>
    string DataIdentifier { get; set; }

    /// <summary>Empty for data that all profiles share.</summary>
    string ProfileIdentifier { get; set; }

    SerializationFormat SerializationFormat { get; set; }

    Task<bool> Initialize(bool readOnly = false);
    void Deinitialize();

    Task<(bool Success, bool IsEmpty)> IsProfileEmpty(string profileIdentifier);
    Task<bool> DeleteProfileData(string profileIdentifier);

    void LoadAll();
    void Load(string key);

    Task<bool> CanSave();
    Task<bool> SaveAll();
    Task<bool> SaveProperties(IReadOnlyCollection<string> keys);
    Task<bool> SaveProperty(string key);
    Task<bool> DeleteAll();
}
