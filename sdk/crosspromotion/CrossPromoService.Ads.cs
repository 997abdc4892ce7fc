using Talvori.CrossPromo.InteractiveIcons;

namespace Talvori.CrossPromo;

/// <summary>Who has an ad, and for which kind.</summary>
public sealed partial class CrossPromoService
{
    public bool IsAdAvailable(AdUnit adUnit) => IsAdAvailable(adUnit, DefaultPlacement(adUnit));
    public bool IsAdAvailable<T>() where T : class, IAd => IsAdAvailable(ConvertTypeToAdUnit(typeof(T)));
    public bool IsAdAvailable<T>(string placement) where T : class, IAd => IsAdAvailable(ConvertTypeToAdUnit(typeof(T)), placement);

    public bool IsAdAvailable(AdUnit adUnit, string placement) =>
        placement.Length > 0 && GetAdUnitController(adUnit).IsAdAvailableForPlacement(placement);

    /// <summary>Null if there is none now. Each call may make a new object.</summary>
    public IAd? GetAd(AdUnit adUnit) => GetAd(adUnit, DefaultPlacement(adUnit));
    public T? GetAd<T>() where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T))) as T;
    public T? GetAd<T>(string placement) where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T)), placement) as T;

    public IAd? GetAd(AdUnit adUnit, string placement) => GetAdUnitController(adUnit).GetAdForPlacement(placement);

    /// <summary>So many ads at once, with null in place of each that isn't there.</summary>
    public T?[] GetAdsInBulk<T>(int count) where T : class, IAd
    {
        var ads = new T?[count];
        for (int i = 0; i < count; i++)
            ads[i] = GetAd<T>();
        return ads;
    }

    /// <exception cref="ArgumentException">The class is none of a unit.</exception>
    public static AdUnit ConvertTypeToAdUnit(Type type) =>
        type == typeof(Banner) ? AdUnit.Banner
        : type == typeof(EmbeddedSquare) ? AdUnit.EmbeddedSquare
        : type == typeof(Interstitial) ? AdUnit.Interstitial
        : type == typeof(Rewarded) ? AdUnit.Rewarded
        : type == typeof(MoreGames) ? AdUnit.MoreGames
        : type == typeof(InteractiveIcon) ? AdUnit.InteractiveIcon
        : throw new ArgumentException($"Unsupported ad type: {type}");

    string DefaultPlacement(AdUnit adUnit) => GetAdUnitConfiguration(adUnit)?.defaultPlacementIdentifier ?? "";
}
