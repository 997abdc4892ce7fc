using Talvori.Initialization;
using Talvori.Privacy;

namespace Talvori.AdvertisingId;

public sealed record AdvertisingIdInfo
{
    /// <summary>No platform says so far.</summary>
    public bool IsSupported { get; init; }

    public string Id { get; init; } = "";
    public ConsentStatus ConsentStatus { get; init; }
    public string ErrorMessage { get; init; } = "";
}

/// <summary>The identifier by which advertisers know the device, and whether the player lets them.</summary>
[ServiceIdentifyingType]
public interface IAdvertisingIdService : ICoreService
{
    event Action<ConsentStatus>? ConsentStatusChanged;

    /// <summary>Asks anew, unless a question is under way.</summary>
    Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync();

    /// <summary>Unknown before the first answer.</summary>
    ConsentStatus GetCachedConsentStatus();
}
