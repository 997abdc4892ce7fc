namespace Talvori.Sdks;

/// <summary>Brings values that can be tuned without a new build. Every question is answered once, however long it takes.</summary>
public interface IRemoteConfigPlugin
{
    /// <param name="minimumFetchInterval">Seconds in which values may be kept instead of being asked for again.</param>
    void Initialize(long minimumFetchInterval, Action succeeded);

    void Fetch(Action succeeded, Action failed);

    /// <summary>The values to be used after a successful fetch.</summary>
    IReadOnlyDictionary<string, string> GetConfigEntries();
}
