/*
 * Declares the contracts through which the framework reaches a state machine, windows, adverts,
 * plugins and a provider of date and time. Core drives several of them: it starts the states once
 * the services run, has them shut down before a Deinitialize stops the services, and offers a
 * request to go back to the focused window first.
 */
using Talvori.Initialization;

// Services that the framework knows how to use and that no build has so far: their properties of Core stay empty.

namespace Talvori.States
{
    /// <summary>
    /// Both states may be null, so a handler has to cope with a switch from or to no state.
    /// </summary>
    public delegate void StateSwitchAction(IState? previousActiveState, IState? currentActiveState);

    public interface IState
    {
        string Identifier { get; }
        event Action<IState>? Exited;
    }

    /// <summary>The application's state machine.</summary>
    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/stateServiceType", DefaultType = "Talvori.States.StateService")]
    public interface IStateService : ICoreService
    {
        bool IsStarted { get; }
        bool IsShuttingDown { get; }
        bool IsSwitchingState { get; }

        event Action? StartSucceeded;
        event StateSwitchAction? ActiveStateChanged;

        /// <summary>
        /// Core.Initialize calls it after the services have started and before it raises
        /// InitializationSucceeded, so listeners find the states already told to start.
        /// </summary>
        void StartUp();
        /// <summary>
        /// Core.Deinitialize waits for finished without a time limit: until it is called, the
        /// scene's objects and the services stay. A second call of it has no effect there.
        /// </summary>
        void ShutDown(Action finished);
        void EnterState(string identifier);
        void ExitState(IState state);
        /// <summary>
        /// Core.RequestBack comes here only if the focused window is no IBackRequestHandler.
        /// </summary>
        void ProcessBackRequest();
    }
}

namespace Talvori.UI
{
    public interface IWindow
    {
        bool IsVisible { get; }
        bool IsHidden { get; }
        bool IsShowing { get; }
        bool IsHiding { get; }
        bool IsRegisteredInShowQueue { get; }
        bool IsRegisteredInHideQueue { get; }

        void Show(Action? succeeded = null, Action? failed = null);
        void ShowWithoutTransition(Action? succeeded = null, Action? failed = null);
        void Hide(Action? succeeded = null, Action? failed = null);
        void HideWithoutTransition(Action? succeeded = null, Action? failed = null);
    }

    /// <summary>Covers the screen while the application is busy.</summary>
    public interface IActivityWindow : IWindow;

    /// <summary>
    /// A window that implements this too gets the request to go back in place of the states.
    /// </summary>
    public interface IBackRequestHandler
    {
        void ProcessBackRequest();
    }

    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/uiModuleType", DefaultType = "Talvori.UI.UIService")]
    public interface IUIService : ICoreService
    {
        T? GetWindow<T>() where T : class, IWindow;
        IWindow? GetWindow(string key);
        IWindow? GetCurrentFocusedWindow();
        /// <summary>
        /// The last resort of Core.RequestBack, when the focused window doesn't handle the request
        /// and there is no state service.
        /// </summary>
        void HideCurrentFocusedWindow();
    }
}

namespace Talvori.Advertisements
{
    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/advertsServiceType", DefaultType = "Talvori.Advertisements.AdvertsService")]
    public interface IAdvertsService : ICoreService;
}

namespace Talvori.Plugins
{
    public interface ISystem
    {
        event Action? DisableAllTouches;
        event Action? EnableAllTouches;
    }

    public interface ITracking
    {
        void LogEvent(string name);
    }

    public interface IRemoteParameters
    {
        event Action? NewConfigDownloaded;
        string GetParameter(string name, string defaultValue);
    }

    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/pluginsServiceType", DefaultType = "Talvori.TestPlugins.TestPluginsService")]
    public interface IPluginsService : ICoreService
    {
        event Action? Initialized;
        ISystem System { get; }
        /// <summary>
        /// Core.Initialize logs an event through it after a start, even a failed one, if the
        /// configuration file was changed; it has to be there by then.
        /// </summary>
        ITracking Tracking { get; }
        IRemoteParameters Configuration { get; }
    }
}

namespace Talvori
{
    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/dateTimeServiceType")]
    public interface IDateTimeProviderService : ICoreService;
}
