/*
 * Builds the tracked links to our other games from entries of the catalogue, and answers whether a
 * game can be offered by testing whether its link comes out empty. The overloads turn enum values
 * into their names and names into entries, and end in the one that takes two entries. The
 * catalogue in turn uses the IsUrl methods to filter its lists.
 */
using Talvori.Links;

namespace Hurtle.Services;

/// <summary>Links to our other games, by which statistics know where a player came from. Empty if there is none.</summary>
public static class DisplayAppCrossPromo
{
    /// <summary>The game, the campaign, and which game sends the player.</summary>
    public static string GenericUrlScheme =
        $"https://{StoreLinks.House}/{{0}}?pid=af_cross_promotion&c={{1}}&af_click_lookback=7d&af_adset={{2}}&af_siteid={{3}}";

    /// <summary>
    /// Asked for at each use, not kept: after the catalogue's Reset a stored one would be out of
    /// date.
    /// </summary>
    static DisplayAppCrossPromoConfig Catalogue => DisplayAppCrossPromoConfig.Instance;

    /// <summary>
    /// Null entries are allowed and give an empty link, as does a target without a store identifier
    /// or one that is the running game. The parts are escaped so that they can't break the query: a
    /// campaign "a&amp;b" becomes "a%26b", and an empty one "empty_campaign".
    /// </summary>
    public static string GetGenericCrossPromoUrl(DisplayAppCrossPromoInfo? current, DisplayAppCrossPromoInfo? target, string campaign) =>
        current is null || target is null || target.PlatformAppID.Length == 0 || current.IsEqualsAppID(target.AppTypeID, preventAppWhenNONE: true) ? ""
        : string.Format(GenericUrlScheme, Uri.EscapeDataString(target.PlatformAppID), Uri.EscapeDataString(campaign.Length == 0 ? "empty_campaign" : campaign),
            Uri.EscapeDataString(current.AdsetName), Uri.EscapeDataString(current.PlatformAppID));

    public static string GetGenericCrossPromoUrl(string target, string campaign) =>
        GetGenericCrossPromoUrl(Catalogue.CurrentAppSettingsInfo, Catalogue.GetAppSettingsInfo(target), campaign);

    public static string GetGenericCrossPromoUrl(DisplayAppEnumType target, string campaign) => GetGenericCrossPromoUrl(target.ToString(), campaign);

    /// <summary>
    /// Here the sender is looked up by GetAppSettingsInfo as well, so it needs an icon too; the
    /// running game in the overload without a sender doesn't.
    /// </summary>
    public static string GetGenericCrossPromoUrl(string current, string target, string campaign) =>
        GetGenericCrossPromoUrl(Catalogue.GetAppSettingsInfo(current), Catalogue.GetAppSettingsInfo(target), campaign);

    public static string GetGenericCrossPromoUrl(DisplayAppEnumType current, DisplayAppEnumType target, string campaign) =>
        GetGenericCrossPromoUrl(current.ToString(), target.ToString(), campaign);

    public static string GetCrossPromoUrl(string targetAppType, string campaign_name) => GetGenericCrossPromoUrl(targetAppType, campaign_name);

    /// <summary>
    /// The link is built only to see whether there is one, then dropped; the campaign's name has no
    /// influence on the answer.
    /// </summary>
    public static bool IsUrlIconAvailable(string app) => !DisplayAppTypeIDs.IsNoneAppID(app) && GetCrossPromoUrl(app, "character_unlock").Length > 0;
    public static bool IsUrlIconAvailable(DisplayAppEnumType app) => IsUrlIconAvailable(app.ToString());
    public static bool IsUrlInterstitialAvailable(string app) => IsUrlIconAvailable(app) && Catalogue.IsInterstitialAvailable(app);
    public static bool IsUrlInterstitialAvailable(DisplayAppEnumType app) => IsUrlInterstitialAvailable(app.ToString());
    public static bool IsUrlRewardVideoAvailable(string app) => IsUrlIconAvailable(app) && Catalogue.IsRewardVideoAvailable(app);
    public static bool IsUrlRewardVideoAvailable(DisplayAppEnumType app) => IsUrlRewardVideoAvailable(app.ToString());
}
