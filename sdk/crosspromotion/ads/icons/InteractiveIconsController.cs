/*
 * Picks the next ready ad whose game has no icon in the dictionary, and wraps it in a new icon.
 * The icon stays registered from Make until its Destroy calls OnAdUnloaded. In between, its game
 * is passed over.
 */
namespace Talvori.CrossPromo.InteractiveIcons;

/// <summary>Hands out icons of our other games: never two of one game, as long as the first is held.</summary>
public sealed class InteractiveIconsController(CrossPromoService service) : AdUnitControllerBase(service)
{
    readonly Dictionary<string, InteractiveIcon> icons = [];

    public override AdUnit SupportedAdUnit => AdUnit.InteractiveIcon;

    public override IAd? GetAdForPlacement(string placement)
    {
        if (FindQueue(placement) is not { } queue)
            return null;
        // Ends the search after one round: with A and B both held, A is noted as first, B is tried
        // next, and then either the count of two is used up or A comes again, and null is
        // returned.
        string? first = null;
        for (int left = queue.queue.Count; left > 0 && Next(queue) is { } ad && ad.internalIdentifier != first; left--)
        {
            if (!IsShown(ad))
                return Make(ad, placement);
            first ??= ad.internalIdentifier;
            AdvanceQueue(placement);
        }
        return null;
    }

    internal void OnAdUnloaded(string adId)
    {
        Log.InfoFormat("Icon with id {0} has been unloaded.", adId);
        icons.Remove(adId);
    }

    static AdData? Next(AdQueue queue) => queue.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true);

    bool IsShown(AdData ad) => icons.Values.Any(icon => icon.PromotedAppId == ad.internalIdentifier);

    InteractiveIcon Make(AdData ad, string placement)
    {
        string id = Guid.NewGuid().ToString(), picture = ad.CurrentContent!.VideoAsset!.LocalUri!;
        var icon = icons[id] = new InteractiveIcon(id, picture, DisplayedAdInfo.FromAdData(ad, placement), this);
        Log.InfoFormat("[CP] Add icon id to icons. Id: {0} {1}", id, picture);
        // The icon reports its impression with doAdvanceQueue: false, so the turn is asked for
        // here.
        AdvanceQueue(placement);
        return icon;
    }
}
