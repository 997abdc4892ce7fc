/*
 * Listens to the attribution service and keeps the advertising source it reports, as Firebase user
 * properties and in Prefs. Initialize binds to the service at once if Core is running, and binds
 * again each time Core starts; Unbind lets go when Core stops or the component is destroyed.
 * Success and failure both end in OnReceivedConversionData, which sets HasConversionData before it
 * raises the event, so listeners can already rely on the flag.
 */
using Talvori;
using Talvori.Attribution;
using Talvori.Firebase;
using Tumble.Objects;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>Keeps where this installation came from, as soon as the attribution service knows.</summary>
public sealed class AppsFlyerProvider : Component
{
    /// <summary>The network that brought the player, or "organic"; absent until it is known.</summary>
    public const string AdSourceKey = "POMKIT_ad_source";

    /// <summary>
    /// The service whose events are subscribed, kept so that Unbind removes the handlers from that
    /// same object; null while unbound.
    /// </summary>
    IAttributionService? bound;

    /// <summary>Raised when it is known where the installation came from, or that it will never be known.</summary>
    public event Action? ReceivedConversionData;

    public bool HasConversionData { get; private set; }

    public void Initialize()
    {
        if (Core.IsInitialized)
        {
            Bind();
            // The service may have had its result before Bind subscribed, and that event is past.
            // The stored status is therefore played through the same handlers.
            if (bound is { ConversionDataStatus: ConversionStatus.Received })
                OnConversionDataSuccess(bound.ConversionData);
            else if (bound is { ConversionDataStatus: ConversionStatus.Failed })
                OnConversionDataFail("Error conversion status have status failed.");
        }
        Core.InitializationSucceeded += Bind;
        Core.WillDeinitialize += Unbind;
    }

    public void OnConversionDataSuccess(IReadOnlyDictionary<string, object?>? data)
    {
        try
        {
            if (data is not null)
                KeepSource(data);
        }
        catch (Exception e)
        {
            EngineLog.Warning("AppsFlyerProvider :: onConversionDataSuccess :: " + e.Message);
        }
        // Reached also with null data or after an exception, so whoever waits for the event isn't
        // held up by unreadable data.
        OnReceivedConversionData();
    }

    public void OnConversionDataFail(string error)
    {
        SetProperty("ad_network", "unknown");
        OnReceivedConversionData();
    }

    protected override void OnDestroyed()
    {
        Core.InitializationSucceeded -= Bind;
        Core.WillDeinitialize -= Unbind;
        Unbind();
    }

    void OnReceivedConversionData()
    {
        HasConversionData = true;
        Events.Raise(ReceivedConversionData);
    }

    static void KeepSource(IReadOnlyDictionary<string, object?> data)
    {
        if (data.GetValueOrDefault("af_status") is { } status)
        {
            // "Non-organic" with media_source "abc" gives "abc"; without a media_source, or with
            // another status, the source is "organic".
            string source = status is "Non-organic" && data.GetValueOrDefault("media_source") is { } network ? network.ToString()! : "organic";
            SetProperty("ad_network", source);
            // AdImpressionTracker reads this key for its white and black lists. A failed
            // conversion leaves it untouched.
            Prefs.SetString(AdSourceKey, source);
        }
        if (data.GetValueOrDefault("campaign") is { } campaign)
            SetProperty("campaign", campaign.ToString()!);
    }

    static void SetProperty(string name, string value) => Core.GetService<IFirebaseService>()?.SetUserPropertyString(name, value);

    void Bind()
    {
        // Keeps a repeated Bind from subscribing the same handlers twice.
        Unbind();
        bound = Core.GetService<IAttributionService>();
        if (bound is null)
            return;
        bound.ConversionDataReceived += OnConversionDataSuccess;
        bound.ConversionDataFailed += OnConversionDataFail;
    }

    void Unbind()
    {
        if (bound is null)
            return;
        bound.ConversionDataReceived -= OnConversionDataSuccess;
        bound.ConversionDataFailed -= OnConversionDataFail;
        bound = null;
    }
}
