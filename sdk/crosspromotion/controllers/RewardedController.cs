/*
 * Fits the shared full-screen flow to rewarded ads: the base class picks the ad, while the code
 * here logs what the placement's queue had and hands the reward decision to the ad as it is
 * hidden.
 */
namespace Talvori.CrossPromo;

public sealed class RewardedController(CrossPromoService service) : FullScreenController<Rewarded>(service, "rewarded")
{
    public override AdUnit SupportedAdUnit => AdUnit.Rewarded;

    public override IAd? GetAdForPlacement(string placement)
    {
        Log.Info("Rewarded placement " + placement);
        var ad = base.GetAdForPlacement(placement);
        if (FindQueue(placement) is { } queue)
            Log.InfoFormat("[CP] queue size for {0} is {1}", placement, queue.queue.Count);
        else if (IsAvailable)
            Log.InfoFormat("[CP] No waterfall queue for {0}", placement);
        // Tells a queue that had nothing to give from a missing one, which the branch above
        // reports.
        if (ad is null && FindQueue(placement) is not null)
            Log.InfoFormat("[CP] GetNextReadyQueueElement returned null, placement = {0}", placement);
        return ad;
    }

    protected override Rewarded Create(string id, string pagePath, string filmPath, DisplayedAdInfo adInfo) => new(id, pagePath, filmPath, adInfo);

    /// <summary>
    /// Either name ends the ad; casing matters.
    /// </summary>
    protected override bool IsEnd(string eventId) => eventId is "hidden" or "OnAdHidden";

    protected override void Hide(Rewarded ad, bool grantReward) => ad.HideWithResult(grantReward);
}
