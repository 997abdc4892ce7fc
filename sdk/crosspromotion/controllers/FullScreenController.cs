namespace Talvori.CrossPromo;

/// <summary>An ad that fills the screen with a page.</summary>
public interface IFullScreenAd : IAd
{
    /// <param name="success">Whether the page could be shown.</param>
    void OnAdExecuted(bool success);
}

/// <summary>Hands out ads that fill the screen, and passes on to them what their pages tell.</summary>
/// <param name="name">In the log.</param>
public abstract class FullScreenController<TAd>(CrossPromoService service, string name) : AdUnitControllerBase(service) where TAd : class, IFullScreenAd
{
    static FullScreenController<TAd>? controller;

    readonly Dictionary<string, TAd> activeAds = [];

    public sealed override void Initialize() => controller = this;
    public sealed override void Deinitialize() => controller = null;

    public override IAd? GetAdForPlacement(string placement)
    {
        if (FindQueue(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: true) is not { CurrentContent: { } content } ad)
            return null;
        string id = Guid.NewGuid().ToString();
        return activeAds[id] = Create(id, content.HtmlAsset!.LocalUri!, content.VideoAsset!.LocalUri!, DisplayedAdInfo.FromAdData(ad, placement));
    }

    /// <summary>Takes what a page tells.</summary>
    public static void HandleAdEvent(string adId, string eventId, string data)
    {
        if (controller is null)
            Log.Error($"[CP] {typeof(TAd).Name} event received, but the controller is not set!");
        else
            controller.Handle(adId, eventId, data);
    }

    /// <param name="pagePath">The file, as is the film's.</param>
    protected abstract TAd Create(string id, string pagePath, string filmPath, DisplayedAdInfo adInfo);

    /// <summary>The page says that it has gone.</summary>
    protected virtual bool IsEnd(string eventId) => eventId == "hidden";

    /// <param name="grantReward">What the player did earned a reward.</param>
    protected abstract void Hide(TAd ad, bool grantReward);

    void Handle(string adId, string eventId, string data)
    {
        bool isTrue = bool.TryParse(data, out bool read) && read;
        switch (eventId)
        {
            case "click":
                Find(adId, "clicked")?.Click();
                break;
            case "shown":
                Find(adId, "executed")?.OnAdExecuted(isTrue);
                break;
            case var _ when IsEnd(eventId):
                if (Find(adId, "hidden") is { } ad)
                    Hide(ad, isTrue);
                activeAds.Remove(adId);
                break;
            default:
                Log.Error($"[CP] Unrecognized ad event {eventId} for {name} with id {adId} and data: {data}");
                break;
        }
    }

    TAd? Find(string adId, string what)
    {
        if (activeAds.TryGetValue(adId, out var ad))
            return ad;
        Log.WarningFormat("Received a '{0}' event for {1} which is no longer available.", what, name);
        return null;
    }

    internal static void Reset() => controller = null;
}
