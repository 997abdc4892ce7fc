using Talvori.Initialization;

namespace Talvori.Attribution;

public enum ConversionStatus { Unspecified = 0, Received = 1, Failed = 2 }

/// <summary>Who brought an advertisement that earned something.</summary>
public enum AdRevenueMediation { LevelPlay = 0, AppLovinMax = 1, Custom = 2, Direct = 3, Other = 4 }

/// <summary>Knows where this installation came from, and passes events and revenue on. It starts once the player was asked for his consent.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAttributionService : ICoreService
{
    event Action<IReadOnlyDictionary<string, object?>>? ConversionDataReceived;
    event Action<string>? ConversionDataFailed;
    event Action? AttributionProviderStarted;

    ConversionStatus ConversionDataStatus { get; }
    bool IsAttributionProviderStarted { get; }
    string UniqueDeviceId { get; }

    /// <summary>The last that came in this process; null if none did.</summary>
    IReadOnlyDictionary<string, object?>? ConversionData { get; }

    /// <summary>Starts it now, or as soon as the player was asked. Once a process.</summary>
    void StartAttributionProvider();

    void SetCustomUserId(string id);
    void SendEvent(string name);
    void SendEvent(string name, IReadOnlyDictionary<string, string> parameters);
    void LogAdRevenue(string monetizationNetwork, AdRevenueMediation mediation, double revenue, string currency, IReadOnlyDictionary<string, string>? parameters);
    void SetAdditionalData(IReadOnlyDictionary<string, string> data);
}
