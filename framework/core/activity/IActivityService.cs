using Talvori.Initialization;

namespace Talvori;

/// <summary>The application's "busy" mode: it lasts as long as anybody holds it.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/activityModuleType", DefaultType = "Talvori.ActivityService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IActivityService : IAsyncCoreService
{
    bool IsEntered { get; }

    /// <param name="callback">Gets whether the mode was entered.</param>
    void Enter(bool withTransition, Action<bool>? callback = null);
    void Enter(Action<bool>? callback = null);

    /// <param name="callback">Called once the last holder has left.</param>
    void Exit(bool withTransition, Action<bool>? callback = null);
    void Exit(Action<bool>? callback = null);
}
