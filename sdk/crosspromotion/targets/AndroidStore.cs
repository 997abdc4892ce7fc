/*
 * Builds the address of a game's page from the store, the game's identifier and an optional
 * source, and lets StoreLinks open it. Both forms of OpenStore go through GetStoreLink, while
 * OpenAppDirectly needs no store.
 */
using Talvori.Links;

namespace Talvori.CrossPromo;

/// <summary>The pages of games in the stores that sell them.</summary>
public static class AndroidStore
{
    /// <summary>
    /// GetStoreLink compares the vendor with these exactly, case included.
    /// </summary>
    public const string GooglePlay = "com.android.vending", Amazon = "com.amazon.venezia", Samsung = "com.sec.android.app.samsungapps";

    public static bool OpenStore(DisplayedAdInfo adInfo) => OpenStore(adInfo.bundleId, adInfo.vendorBundleId, adInfo.utmSource);

    /// <returns>Whether it opened.</returns>
    public static bool OpenStore(string? bundleId, string? vendorBundleId, string? utmSource)
    {
        Log.InfoFormat("[CP] Opening using store details {0}", bundleId);
        // A null or unknown vendor throws here instead of returning false. With GooglePlay, "a.b"
        // and "x", the link ends in "id=a.b&utm_source=x".
        return StoreLinks.Open(GetStoreLink(bundleId, vendorBundleId, utmSource));
    }

    /// <summary>The game itself, which the player has.</summary>
    public static bool OpenAppDirectly(string? bundleId) => StoreLinks.OpenGame(bundleId ?? "");

    /// <exception cref="ArgumentException">There is no such store.</exception>
    public static string GetStoreLink(string? bundleId, string? vendorBundleId, string? utmSource) => vendorBundleId switch
    {
        Amazon => $"https://{StoreLinks.AmazonHost}/gp/mas/dl/android?p=",
        GooglePlay => $"https://{StoreLinks.AndroidHost}/store/apps/details?id=",
        Samsung => StoreLinks.SamsungApp,
        _ => throw new ArgumentException($"Store no supported! Vendor bundle id: {vendorBundleId}."),
    } + bundleId + (string.IsNullOrEmpty(utmSource) ? "" : $"&utm_source={utmSource}");
}
