using Talvori.Firebase;
using Talvori.Links;
using Talvori.Web;

namespace Hurtle.Services;

/// <summary>
/// Sends the player to one of our other games, and tells whether he had a look: he came back after three seconds or more. One visit at a time;
/// who rewards it listens.
/// </summary>
public static partial class DisplayAppController
{
    public const string CROSSPORMO_REMOTE_DISABLED = "_GAME_CROSSPROMO_DISABLED";
    public const string CROSSPORMO_NOFILL_REMOTE_DISABLED = "_GAME_CROSSPROMO_NOFILL_DISABLED";
    public const string CROSSPROMO_REMOTE_AVAILABLE_FORMAT = "_GAME_CROSSPROMO_AVAILABLE_{0}";

    /// <summary>Which games come first in lists, separated by semicolons.</summary>
    public const string CROSSPORMO_REMOTE_ORDER = "_GAME_CROSSPROMO_ORDER";

    /// <summary>An address in place of the game's link.</summary>
    const string CROSSPROMO_REMOTE_URL_FORMAT = "_GAME_CROSSPROMO_URL_{0}";

    /// <summary>Seconds of real time.</summary>
    const float waitingInBackgroundToAccept = 3;

    static readonly string[] android_displayAppID =
        ["hurtle.alvenor", "hurtle.brasmoor", "hurtle.calvique", "hurtle.dunmarra", "hurtle.eskavel", "hurtle.fenlow"];

    /// <summary>The game that is being visited; empty while none is.</summary>
    static string currentOpeningCrossPromoID = "";
    static float openingAcceptTime;

    public static bool IsVisiting => currentOpeningCrossPromoID.Length > 0;

    /// <summary>The player had a look at a game, or came back too soon.</summary>
    public static event Action<DisplayAppEnumType>? AppDisplayedEvent, AppFailDisplayedEvent;

    /// <summary>The player had a look at a game, or came back too soon: with the game's name, also for games that have no number.</summary>
    public static event Action<string>? AppDisplayedIDEvent, AppFailDisplayedIDEvent;

    /// <summary>Off, unless a remote value says otherwise.</summary>
    public static bool IsCrossPromoEnabled => !GetParameter(CROSSPORMO_REMOTE_DISABLED, true);
    public static bool IsCrossPromoNoFillEnabled => !GetParameter(CROSSPORMO_NOFILL_REMOTE_DISABLED, false);

    /// <summary>Remote values, as soon as the service has them: these don't wait for the binding.</summary>
    public static string GetParameter(string keyName, string defaultValue) => Find(keyName) ?? defaultValue;
    public static bool GetParameter(string keyName, bool defaultValue) => bool.TryParse(Find(keyName), out bool value) ? value : defaultValue;

    /// <summary>Opens a game's page, unless one is being visited.</summary>
    /// <param name="campaignName">What in this game led there, for statistics.</param>
    public static void DisplayAppPage(DisplayAppEnumType displayApp, string campaignName)
    {
        if (displayApp == DisplayAppEnumType.NONE || IsVisiting || DisplayAppPage(displayApp.ToString(), campaignName)
            || GetAppID(displayApp) is not { Length: > 0 } id)
            return;
        string page = GetParameter("DISPLAY_APP_PAGE_URL", "");
        Visit(displayApp.ToString(), (page.Length > 0 ? page : StoreLinks.Page).Replace("%@", Uri.EscapeDataString(id)));
    }

    /// <returns>Whether a page was opened.</returns>
    public static bool DisplayAppPage(string displayApp, string campaignName) =>
        !IsVisiting && displayApp.Length > 0
        && DisplayAppCrossPromo.GetCrossPromoUrl(displayApp, campaignName) is { Length: > 0 } link
        && Visit(displayApp, GetParameter(string.Format(CROSSPROMO_REMOTE_URL_FORMAT, displayApp), link));

    /// <summary>By which the store knows a game that the catalogue doesn't have.</summary>
    public static string GetAppID(DisplayAppEnumType app) => android_displayAppID.ElementAtOrDefault((int)app) ?? "";

    public static void SendEvent(string name, IReadOnlyDictionary<string, object?> parameters) => Core.GetService<IFirebaseService>()?.LogEvent(name, parameters);

    static bool Visit(string app, string link)
    {
        if (!StoreLinks.Open(link))
            return false;
        currentOpeningCrossPromoID = app;
        openingAcceptTime = Clock.Real + waitingInBackgroundToAccept;
        ApplicationPauseHelper.ApplicationPausedEvent -= ApplicationPaused;
        ApplicationPauseHelper.ApplicationPausedEvent += ApplicationPaused;
        return true;
    }

    /// <summary>The seconds count from the moment in which the game left the screen.</summary>
    static void ApplicationPaused(bool pause)
    {
        if (pause)
        {
            openingAcceptTime = Clock.Real + waitingInBackgroundToAccept;
            return;
        }
        ApplicationPauseHelper.ApplicationPausedEvent -= ApplicationPaused;
        string id = currentOpeningCrossPromoID;
        currentOpeningCrossPromoID = "";
        bool hasLooked = Clock.Real >= openingAcceptTime && !Internet.IsOffline;
        Report.Write("SiblingVisit", ("game", id), ("counts", hasLooked));
        if (DisplayAppTypeIDs.Parse(id) is var app and not DisplayAppEnumType.NONE)
            Events.Raise(hasLooked ? AppDisplayedEvent : AppFailDisplayedEvent, app);
        Events.Raise(hasLooked ? AppDisplayedIDEvent : AppFailDisplayedIDEvent, id);
    }

    static string? Find(string key) =>
        RemoteValue.RemoteConfigService is { IsRemoteConfigInitialized: true, IsRemoteConfigLoaded: true } service
            ? service.RemoteConfig.GetValueOrDefault(key) : null;

    internal static void Reset()
    {
        currentOpeningCrossPromoID = "";
        AppDisplayedEvent = AppFailDisplayedEvent = null;
        AppDisplayedIDEvent = AppFailDisplayedIDEvent = null;
        ResetNoFill();
    }
}
