using Talvori.Initialization;

namespace Talvori.Data;

/// <summary>
/// Keeps the player's settings as typed properties over restarts. Properties lie in containers, which are stored together. What an operation
/// returns tells, at once or some frames later, whether it succeeded.
/// </summary>
/// <remarks>
/// A change of profile restarts the framework: properties of the old service are no longer saved, ask for them again at
/// <see cref="Core.InitializationSucceeded"/>.
/// </remarks>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/dataServiceType", DefaultType = "Talvori.Data.DataService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IDataService : IAsyncCoreService
{
    // Each sends the key of the container or property.
    event Action<string>? WillInitializeContainer, ContainerInitializationSucceeded, ContainerInitializationFailed;
    event Action<string>? WillSaveContainer, SavingContainerSucceeded, SavingContainerFailed;
    event Action<string>? WillSaveProperty, SavingPropertySucceeded, SavingPropertyFailed;
    event Action<string>? PropertyCreated, PropertyRemoved, PropertyDeleted;

    /// <summary>The container's stored data can't be read. It is left as it is, and the container is not saved any more.</summary>
    event Action<string>? DataFormatError;

    /// <summary>Sends what went wrong in a save.</summary>
    event Action<string>? DataSaveError;

    /// <summary>A store holds two differing copies of the data, and the game must choose.</summary>
    event Action<IDataConflict>? DataConflict;
    event Action<IDataConflictResolutionStatus>? DataConflictResolutionFinished;
    bool IsResolvingConflict { get; }

    /// <summary>Null if the stored profile is none of the build's.</summary>
    string? CurrentProfileKey { get; }

    string? DefaultContainerKey { get; }

    /// <summary>The container for settings that stay on this machine.</summary>
    string? DefaultLocalContainerKey { get; }

    /// <summary>The container for what follows the player.</summary>
    string? DefaultCloudContainerKey { get; }

    /// <summary>The key of the container in which the service keeps its own data.</summary>
    string? InternalContainerKey { get; }

    bool IsContainerInitialized(string containerKey);
    bool IsContainerInitializing(string containerKey);

    /// <summary>Whether it is stored where the configuration says.</summary>
    bool IsContainerAvailable(string containerKey);
    bool HasContainer(string containerKey);
    bool IsDataFormatCorrect(string containerKey);

    /// <summary>Loads a container that doesn't load by itself.</summary>
    Task<bool> InitializeDataContainer(string containerKey);
    Task<bool> DeinitializeDataContainer(string containerKey);

    /// <summary>
    /// The property of a key, in the default container. Once the service has started it holds the stored value, if there is one. Null, with an
    /// error, if the key stands for a property of another type.
    /// </summary>
    SmartProperty<T>? GetProperty<T>(string key, T defaultValue = default!);
    SmartProperty<T>? GetProperty<T>(string key, T defaultValue, string? dataContainerKey);
    ISmartProperty? GetProperty(string key, Type propertyType, object? defaultValue, string? dataContainerKey);
    Dictionary<string, ISmartProperty> GetProperties(string dataContainerKey);

    /// <summary>A property that is never saved.</summary>
    SmartProperty<T>? GetTemporaryProperty<T>(string key, T defaultValue = default!);

    bool ContainsPropertyKey(string key);

    /// <summary>The type of the property's value, such as float; null if there is no such property.</summary>
    Type? GetPropertyValueType(string key);

    Task<bool> DeletePropertyAndSave(string key);
    Task<bool> DeletePropertyAndSaveImmediately(string key);

    /// <summary>Deletes all of the properties or, if one of them can't go, none.</summary>
    Task<bool> DeletePropertiesAndSave(IReadOnlyCollection<string> keys);
    Task<bool> DeletePropertiesAndSaveImmediately(IReadOnlyCollection<string> keys);

    /// <summary>The stored value goes with the next save of the container.</summary>
    bool DeletePropertyWithoutSave(string key);
    void DeletePropertiesWithoutSave(IEnumerable<string> keys);

    Task<bool> CanSave(string containerKey);

    /// <summary>Saves all containers but the service's own. "Immediately" means: done when the call returns.</summary>
    Task<bool> SaveAll();
    Task<bool> SaveAllImmediately();
    Task<bool> Save(string containerKey);
    Task<bool> SaveImmediately(string containerKey);
    Task<bool> SaveProperty(string propertyKey);
    Task<bool> SavePropertyImmediately(string propertyKey);

    /// <summary>Moves all properties of a container to another, and saves that.</summary>
    Task<bool> MoveProperties(string sourceContainerKey, string targetContainerKey);

    /// <summary>Goes on with the data of another profile. The framework restarts for it.</summary>
    void SwitchProfile(string profileKey);
    IReadOnlyList<string> GetProfilesKeys();
    IProfile? GetProfile(string profileKey);
    IReadOnlyList<IProfile> GetProfiles();

    /// <summary>Whether anything is stored for the profile, in all containers or in one.</summary>
    Task<(bool Success, IProfileState State)> GetProfileState(string profileKey, string? containerKey = null);
    Task<(bool Success, IReadOnlyList<IProfileState> States)> GetProfilesStates();

    /// <summary>Deletes what is stored for the profile, in all containers or in one.</summary>
    Task<bool> ClearProfileData(string profileKey, string? containerKey = null);

    /// <summary>Deletes all properties, also the stored ones.</summary>
    Task<bool> ClearAll();
    Task<bool> Clear(string containerKey);
}
