using Talvori.Initialization;

namespace Talvori.Data;

/// <summary>Keeps the player's settings as typed properties over restarts.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/dataServiceType", DefaultType = "Talvori.Data.DataService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IDataService : IAsyncCoreService
{
    /// <summary>The container for settings that stay on this machine.</summary>
    string DefaultLocalContainerKey { get; }

    /// <summary>The property of a key. Once the service has started it holds the stored value, if there is one.</summary>
    SmartProperty<T> GetProperty<T>(string key, T defaultValue, string dataContainerKey);
}
