using Talvori.CrossPromo.WaterfallSource;
using Tumble.Objects;

namespace Talvori.CrossPromo;

/// <summary>
/// Tells all addresses that want to hear of an ad, one after the other. They are asked again until they answer; beyond so many impressions
/// that nobody has heard of, the oldest is dropped.
/// </summary>
public sealed class DefaultImpressionTarget : IImpressionTarget
{
    const int MostWaiting = 20;

    readonly List<NetworkHandler> waiting = [];

    /// <summary>Raised for each address that is told of an impression.</summary>
    public static event Action<DisplayedAdInfo>? Impression;

    public int Priority => 0;

    public void Initialize() { }

    public void Deinitialize() => Keep(0);

    public async Task<bool> ExecuteImpression(AdUnit adUnit, DisplayedAdInfo adInfo)
    {
        var network = new NetworkHandler();
        waiting.Add(network);
        Keep(MostWaiting);
        bool anySuccess = false;
        foreach (string address in adInfo.impressionTrackingUrls ?? [])
        {
            Log.InfoFormat("[CP] impression {0}", address);
            Events.Raise(Impression, adInfo);
            if (string.IsNullOrEmpty(address))
                continue;
            bool success = await network.SendGetAsync(address, "[CP]");
            Log.InfoFormat("[CP] Impression tracking request was {0}.", success ? "success" : "failure");
            anySuccess |= success;
        }
        waiting.Remove(network);
        return anySuccess;
    }

    void Keep(int most)
    {
        for (; waiting.Count > most; waiting.RemoveAt(0))
            waiting[0].CancelRequests();
    }

    internal static void Reset() => Impression = null;
}
