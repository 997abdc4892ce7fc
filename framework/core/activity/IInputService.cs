using Talvori.Initialization;
using Tumble.UI;

namespace Talvori.Input;

/// <summary>Makes the object through which the player's pointer reaches the UI.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/inputServiceType", DefaultType = "Talvori.Input.InputService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IInputService : ICoreService
{
    /// <summary>Null if the configuration asks for none.</summary>
    EventSystem? EventSystem { get; }
}
