using Tumble.Objects;

namespace Talvori;

/// <summary>A service that says itself when its start and its stop are done, at once or some frames later.</summary>
public abstract class AsyncCoreService : IAsyncCoreService
{
    public event Action? WillInitialize;
    public event Action? InitializationSucceeded;
    public event Action? InitializationFailed;
    public event Action? WillDeinitialize;
    public event Action? Deinitialized;

    public bool IsInitialized { get; private set; }

    /// <param name="finished">To be called once, on the main thread, with the start's success.</param>
    protected abstract void Initialize(Action<bool> finished);

    /// <param name="finished">To be called once, on the main thread.</param>
    protected abstract void Deinitialize(Action finished);

    void ICoreServiceBase.Initialize()
    {
        if (IsInitialized)
        {
            Log.WarningFormat("Cannot initialize service of type '{0}'. It's already initialized.", GetType().FullName);
            return;
        }
        Events.Raise(WillInitialize);
        Initialize(OnInitializationFinished);
    }

    void ICoreServiceBase.Deinitialize()
    {
        if (!IsInitialized)
        {
            Log.WarningFormat("Cannot deinitialize service of type '{0}'. It is not initialized.", GetType().FullName);
            OnDeinitialized();
            return;
        }
        Events.Raise(WillDeinitialize);
        Deinitialize(OnDeinitialized);
    }

    void OnInitializationFinished(bool succeeded)
    {
        IsInitialized = succeeded;
        Events.Raise(succeeded ? InitializationSucceeded : InitializationFailed);
    }

    void OnDeinitialized()
    {
        IsInitialized = false;
        Events.Raise(Deinitialized);
    }
}
