/*
 * Decides when ads are asked for, and with which identifier. ProcessConsentStatus runs from
 * Initialize and again from OnConsentChanged; it drops repeats, waits while the status is unknown,
 * and otherwise ends in QueryServiceForAds. With consent granted, the identifier is fetched first;
 * in the other cases the all-zero one is sent. The result travels in the field idfa, which Query
 * reads when its delay is over.
 */
using Talvori.AdvertisingId;
using Talvori.Privacy;

namespace Talvori.CrossPromo.WaterfallSource;

/// <summary>Waits for the player's choice about his advertising identifier.</summary>
public sealed partial class CrossPromoWaterfallSource
{
    const string NoIdentifier = "00000000-0000-0000-0000-000000000000";

    string idfa = NoIdentifier;
    /// <summary>
    /// Null until the first status is processed, so that one passes the comparison whatever it is,
    /// Unknown included.
    /// </summary>
    ConsentStatus? lastConsentStatus;
    IConsentService? consentService;

    void OnConsentChanged(ConsentType type)
    {
        if (type == ConsentType.AdvertisingIdentifier)
            ProcessConsentStatus();
    }

    void ProcessConsentStatus()
    {
        // No consent entry counts as Unknown, which means waiting. The service can't be null here,
        // as Initialize checks it before the first call and before subscribing.
        var status = consentService!.GetConsents(ConsentType.AdvertisingIdentifier).FirstOrDefault()?.Status ?? ConsentStatus.Unknown;
        if (status == lastConsentStatus)
        {
            Log.InfoFormat("{0} consent status not actually changed", LogPreamble);
            return;
        }
        lastConsentStatus = status;
        Log.InfoFormat("{0} Processing consent status change, new status is {1}.", LogPreamble, status);
        switch (status)
        {
            case ConsentStatus.Granted:
                GetIdfaAndRequestAds();
                return;
            case ConsentStatus.Unknown:
                Log.InfoFormat("{0} Ads will not be initialized yet. Waiting for advertising identifier consent resolution...", LogPreamble);
                return;
            case ConsentStatus.Unavailable:
                Log.WarningFormat("{0} Advertising identifier consent is unavailable. Ads will be initialized without advertising identifier.", LogPreamble);
                break;
        }
        // Reached by Unavailable and by a status that has no case above; an identifier fetched
        // under an earlier grant is overwritten before the query.
        idfa = NoIdentifier;
        QueryServiceForAds();
    }

    /// <summary>
    /// Nobody can await an async void method, so an exception must be caught in here: it would have
    /// no task to land in.
    /// </summary>
    async void GetIdfaAndRequestAds()
    {
        try
        {
            idfa = await GetIdentifier();
            QueryServiceForAds();
        }
        catch (Exception e)
        {
            Log.Error("[CPWaterfallSource] Error fetching Advertising Identifier. " + e.Message);
        }
    }

    static async Task<string> GetIdentifier()
    {
        if (Core.GetService<IAdvertisingIdService>() is not { } service)
        {
            Log.WarningFormat("{0} There is no service for the advertising identifier, so it can't be fetched.", LogPreamble);
            return NoIdentifier;
        }
        var info = await service.GetAdvertisingIdInfoAsync();
        // The error message must be exactly empty: a null one fails the pattern and leads to
        // NoIdentifier.
        if (info is { IsSupported: true, ErrorMessage: "" })
            return info.Id;
        if (!info.IsSupported)
            Log.InfoFormat("{0} This platform has no advertising identifier.", LogPreamble);
        else
            Log.Error("[CPWaterfallSource] There was an error fetching advertising identifier " + info.ErrorMessage);
        return NoIdentifier;
    }
}
