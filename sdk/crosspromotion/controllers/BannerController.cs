/*
 * Turns queued picture ads into banners, and routes page events back to them by id. Films are
 * dropped before the base class fills its queues. GetAdForPlacement registers each new banner
 * under a fresh Guid, and the page's events reach it through the static HandleAdEvent and the
 * controller that Initialize set. Only the "unloaded" event takes a banner out of the dictionary.
 */
using System.Numerics;

namespace Talvori.CrossPromo;

/// <summary>Banners are pictures: this unit passes over films.</summary>
public sealed class BannerController(CrossPromoService service) : AdUnitControllerBase(service)
{
    /// <summary>
    /// Static because the page's callback carries only an id; the controller initialized last gets
    /// the events.
    /// </summary>
    static BannerController? controller;

    readonly Dictionary<string, Banner> banners = [];

    public override AdUnit SupportedAdUnit => AdUnit.Banner;

    public override void Initialize() => controller = this;
    public override void Deinitialize() => controller = null;

    public static Vector2 GetSupportedBannerSize() => new(320, 50);

    public override void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        // Changes the caller's entries in place, and must come before the next step, which looks
        // for lists emptied here: a film and a picture leave the picture, a film alone leaves
        // nothing.
        foreach (var entry in entries)
            entry.contents?.RemoveAll(static content => IsFilm(content.VideoAsset?.RemoteUri));
        // Without a contents list, the entry's own asset address decides instead.
        entries.RemoveAll(static entry => entry.contents is { Count: 0 }
            || entry.contents is null && IsFilm(entry.contentAssetsUrl?.GetValueOrDefault(Content.VideoAssetKey)));
        // Runs last, so that films are neither queued nor downloaded.
        base.SetWaterfallsData(entries);
    }

    public override IAd? GetAdForPlacement(string placement)
    {
        // Both files must be ready, as their local addresses are read below without a null check.
        if (FindQueue(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: true) is not { CurrentContent: { } content } ad)
            return null;
        string id = Guid.NewGuid().ToString();
        var banner = banners[id] = new Banner(id, content.HtmlAsset!.LocalUri!, content.VideoAsset!.LocalUri!, DisplayedAdInfo.FromAdData(ad, placement));
        Log.InfoFormat("[CP] Add banner id to banners. Id: {0}", id);
        return banner;
    }

    /// <summary>Takes what the page tells.</summary>
    public static void HandleAdEvent(string adId, string eventId, string data)
    {
        if (controller is null)
        {
            Log.Error("[CP] Banner event received, but the controller is not set!");
            return;
        }
        Log.InfoFormat("[CP] Native callback from banner ad. adId: {0}, eventId: {1}, data: {2}", adId, eventId, data);
        controller.Handle(adId, eventId, data);
    }

    void Handle(string adId, string eventId, string data)
    {
        var banner = banners.GetValueOrDefault(adId);
        switch (eventId)
        {
            case "click" when banner is not null:
                banner.Click();
                break;
            case "click":
                Log.ErrorFormat("[CP] Couldn't match banner on click event! Id: {0}", adId);
                break;
            case "shown" when banner is not null:
                // Data that doesn't parse as true, such as empty text, counts as a failed show.
                banner.OnBannerExecuted(bool.TryParse(data, out bool success) && success);
                break;
            case "shown":
                Log.ErrorFormat("[CP] Couldn't match banner on shown event! Id: {0}", adId);
                break;
            // Only logged: the banner stays registered, so later events for its id still find it.
            case "hidden":
                Log.InfoFormat("[CP] Banner with id {0} hidden.", adId);
                break;
            case "override":
                Log.Warning("[CP] You've shown another banner w/o properly destroying previous banner.");
                if (banner is null)
                    Log.WarningFormat("[CP] Couldn't match banner on overriden event! Id: {0}", adId);
                // The banner is marked but stays in the dictionary until "unloaded" comes for its
                // id.
                banner?.MarkDestroyed();
                break;
            case "unloaded":
                Log.InfoFormat("[CP] Remove banner from banners. Id: {0}", adId);
                if (!banners.Remove(adId))
                    Log.WarningFormat("[CP] Couldn't match banner on unload event! Id: {0}", adId);
                break;
            default:
                Log.Error($"[CP] Unrecognized ad event {eventId} for banner with id {adId} and data: {data}");
                break;
        }
    }

    /// <summary>
    /// An address ending in "a.mp4" is a film, one in "a.png" is not; null has no extension, so a
    /// missing address doesn't count as a film.
    /// </summary>
    static bool IsFilm(string? address) => Path.GetExtension(address) == ".mp4";

    internal static void Reset() => controller = null;
}
