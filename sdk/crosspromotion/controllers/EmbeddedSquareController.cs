/*
 * Makes a new square on each call from the placement's next ad with a ready asset, without asking
 * for a host page, or returns null.
 */
namespace Talvori.CrossPromo;

public sealed class EmbeddedSquareController(CrossPromoService service) : AdUnitControllerBase(service)
{
    public override AdUnit SupportedAdUnit => AdUnit.EmbeddedSquare;

    public override IAd? GetAdForPlacement(string placement) =>
        FindQueue(placement)?.GetNextReadyQueueElement(requireHostContent: false, requireAssetContent: true) is { } ad
            ? new EmbeddedSquare(ad.CurrentContent!.VideoAsset!.LocalUri!, DisplayedAdInfo.FromAdData(ad, placement))
            : null;
}
