namespace Talvori;

public interface ICoreServiceBase
{
    bool IsInitialized { get; }
    void Initialize();
    void Deinitialize();
}

/// <summary>
/// A part of the framework that <see cref="Core"/> finds, creates without arguments and starts by itself. Derive from
/// <see cref="CoreService"/> or <see cref="AsyncCoreService"/>.
/// </summary>
public interface ICoreService : ICoreServiceBase;

/// <summary>A service whose start and stop may take several frames; the next service waits for it.</summary>
public interface IAsyncCoreService : ICoreService
{
    event Action? WillInitialize;
    event Action? InitializationSucceeded;
    event Action? InitializationFailed;
    event Action? WillDeinitialize;
    event Action? Deinitialized;
}
