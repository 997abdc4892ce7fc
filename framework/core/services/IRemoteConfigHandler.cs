namespace Talvori.Initialization;

/// <summary>Brings patches of the configuration from outside. The configuration names the class; it is created without arguments.</summary>
public interface IRemoteConfigHandler
{
    /// <summary>Whether the services can wait for its first patch.</summary>
    bool IsAwaitable { get; }

    /// <param name="configDownloadedCallback">To be called once the first patch is applied, or can't be had.</param>
    void Initialize(Action? configDownloadedCallback);

    void Deinitialize(Action? callback);
}
