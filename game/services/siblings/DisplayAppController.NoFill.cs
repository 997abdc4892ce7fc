/*
 * Shows a picture or film of our own games through DisplayAppPanel and reports what the player
 * does with it. A successful show arms the click event, DisplayAppPageForInterstitial or
 * DisplayAppPageForRewardVideo notes the game and opens its link, and the panel's callbacks then
 * send the click and the close. Both kinds run through the same helpers, which get their own
 * fields by ref, but they share currentAppID. The opener has to run before the click callback, or
 * the click is reported without a game.
 */
using Talvori.Links;

namespace Hurtle.Services;

/// <summary>Our own games where nobody had an advertisement. The menu's key to our games asks for a picture; nothing asks for a film.</summary>
public static partial class DisplayAppController
{
    /// <summary>Addresses in place of the games' links.</summary>
    const string CROSSPROMO_INT_REMOTE_URL_FORMAT = "_GAME_CROSSPROMO_INT_URL_{0}", CROSSPROMO_RV_REMOTE_URL_FORMAT = "_GAME_CROSSPROMO_RV_URL_{0}";

    /// <summary>This game at the last press, and the game that a picture or film led to.</summary>
    static string currentAppID = "", currentInterstitialID = "", currentVideoID = "";

    /// <summary>Only the first press on each counts.</summary>
    static bool canSendInterstitialClickEvent, canSendVideoClickEvent;

    public static event Action? InterstitialDisplayEvent, InterstitialClickEvent, InterstitialCloseEvent;
    public static event Action? VideoDisplayEvent, VideoClickEvent, VideoCloseEvent;

    /// <returns>Whether it shows.</returns>
    public static bool TryShowInterstitial()
    {
        if (!DisplayAppPanel.TryShowInterstitial(InterstitialClickAction, InterstitialCloseAction))
            return false;
        // Armed anew with each show that succeeds, so a second picture can report a click again.
        canSendInterstitialClickEvent = true;
        Events.Raise(InterstitialDisplayEvent);
        return true;
    }

    /// <returns>Whether it shows.</returns>
    public static bool TryShowRewardVideo()
    {
        if (!DisplayAppPanel.TryShowRewardVideo(VideoClickAction, VideoCloseAction))
            return false;
        canSendVideoClickEvent = true;
        Events.Raise(VideoDisplayEvent);
        return true;
    }

    /// <summary>No visit that could pay, and possible during one.</summary>
    public static bool DisplayAppPageForInterstitial(DisplayAppCrossPromoInfo game, string campaignName) =>
        OpenFromNoFill(game, campaignName, CROSSPROMO_INT_REMOTE_URL_FORMAT, ref currentInterstitialID);

    public static bool DisplayAppPageForRewardVideo(DisplayAppCrossPromoInfo game, string campaignName) =>
        OpenFromNoFill(game, campaignName, CROSSPROMO_RV_REMOTE_URL_FORMAT, ref currentVideoID);

    /// <summary>
    /// Leaves currentOpeningCrossPromoID alone, so IsVisiting stays as it was and AppDisplayedEvent
    /// isn't raised for this game.
    /// </summary>
    static bool OpenFromNoFill(DisplayAppCrossPromoInfo game, string campaignName, string remoteUrlFormat, ref string openedID)
    {
        var current = DisplayAppCrossPromoConfig.Instance.CurrentAppSettingsInfo;
        string link = DisplayAppCrossPromo.GetGenericCrossPromoUrl(current, game, campaignName);
        // The link is empty too when the running game is unknown, so past this check current can't
        // be null.
        if (link.Length == 0)
            return false;
        (currentAppID, openedID) = (current!.AppTypeID, game.AppTypeID);
        // The remote value only replaces a link that exists: for an AppTypeID "x" and a picture
        // its key is "_GAME_CROSSPROMO_INT_URL_x". The identifiers are noted before this, so they
        // stay even if the store doesn't open.
        return StoreLinks.Open(GetParameter(string.Format(remoteUrlFormat, game.AppTypeID), link));
    }

    static void InterstitialClickAction(DisplayAppCrossPromoInfo game) =>
        SendFirstClick(ref canSendInterstitialClickEvent, "INT_AD_CP_MULTIPROJ_OPENED", currentInterstitialID, InterstitialClickEvent);

    static void VideoClickAction(DisplayAppCrossPromoInfo game) =>
        SendFirstClick(ref canSendVideoClickEvent, "VIDEO_AD_CP_MULTIPROJ_OPENED", currentVideoID, VideoClickEvent);

    static void InterstitialCloseAction(DisplayAppCrossPromoInfo game) => SendClose("INT_AD_CP_MULTIPROJ_SUCCESS", ref currentInterstitialID, InterstitialCloseEvent);
    static void VideoCloseAction(DisplayAppCrossPromoInfo game) => SendClose("VIDEO_AD_CP_MULTIPROJ_SUCCESS", ref currentVideoID, VideoCloseEvent);

    /// <summary>
    /// Only the statistics are limited to one click per show; the listeners are told of further
    /// clicks as well.
    /// </summary>
    static void SendFirstClick(ref bool canSend, string name, string openedID, Action? told)
    {
        if (canSend)
            SendNoFillEvent(name, openedID);
        canSend = false;
        Events.Raise(told);
    }

    /// <summary>
    /// Sent also when the player opened nothing, with an empty OPENED_APP. The identifier is
    /// cleared after sending, so that the next show doesn't report this game at its close.
    /// </summary>
    static void SendClose(string name, ref string openedID, Action? told)
    {
        SendNoFillEvent(name, openedID);
        openedID = "";
        Events.Raise(told);
    }

    static void SendNoFillEvent(string name, string openedID) =>
        SendEvent(name, new Dictionary<string, object?> { ["CURRENT_APP"] = currentAppID, ["OPENED_APP"] = openedID });

    /// <summary>
    /// Called by Reset in the other half of the class. Static events would otherwise keep their
    /// listeners, and an armed flag would count a click without a show.
    /// </summary>
    static void ResetNoFill()
    {
        currentAppID = currentInterstitialID = currentVideoID = "";
        canSendInterstitialClickEvent = canSendVideoClickEvent = false;
        InterstitialDisplayEvent = InterstitialClickEvent = InterstitialCloseEvent = VideoDisplayEvent = VideoClickEvent = VideoCloseEvent = null;
    }
}
