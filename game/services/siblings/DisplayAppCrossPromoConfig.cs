/*
 * Holds the entries of our games, finds them by name or store identifier, works out which one is
 * running, and lists the others that can be offered. Instance loads the file and calls Init, which
 * fills the working list that lookups search; AddAdditionalCrossPromoInfos extends that list
 * later. The running game is asked for lazily and retried while the SDK isn't ready. The lists of
 * other games depend on it, since without a running game no links can be built.
 */
using Quillfen.HyperCasual;
using Tumble.Content;

namespace Hurtle.Services;

/// <summary>
/// The catalogue of our games, from "DisplayAppCrossPromoConfig.json": what each looks like, and which of them runs. What is found once
/// holds for the process.
/// </summary>
public sealed class DisplayAppCrossPromoConfig
{
    /// <summary>
    /// Taken from the class's name, so renaming the class also changes which file is loaded.
    /// </summary>
    const string configPath = nameof(DisplayAppCrossPromoConfig);

    /// <summary>So often the SDK is asked which game this is, as long as it isn't up.</summary>
    const int Tries = 5;

    static DisplayAppCrossPromoConfig? instance;

    public DisplayAppCrossPromoInfo[] crossPromoSettings = [];

    readonly List<DisplayAppCrossPromoInfo> usedCrossPromoSettings = [];
    DisplayAppCrossPromoInfo? current;
    DisplayAppCrossPromoInfo[] icons = [], interstitials = [], rewardVideos = [];
    int failures;
    bool isInited, isCurrentSettled;

    public static DisplayAppCrossPromoConfig Instance
    {
        get
        {
            if (instance is null)
            {
                // Without the file an empty catalogue takes its place, so callers get no null,
                // only lookups that find nothing.
                instance = Resources.Load<DisplayAppCrossPromoConfig>(configPath) ?? new DisplayAppCrossPromoConfig();
                instance.Init();
            }
            return instance;
        }
    }

    /// <summary>The running game's own entry. Null if it has none, and until somebody can tell which game this is.</summary>
    public DisplayAppCrossPromoInfo? CurrentAppSettingsInfo
    {
        get
        {
            if (isCurrentSettled)
                return current;
            try
            {
                string id = POMKIT.GetAppId();
                current = id.Length == 0 ? null : FindByStoreId(id);
                // Settled even if the identifier is empty or has no entry: the null then stays,
                // and an entry added later isn't looked up.
                isCurrentSettled = true;
            }
            catch (InvalidOperationException e)
            {
                EngineLog.Error($"[TORVA] [DisplayAppCrossPromoConfig] ex: {e.Message}");
                // failures counts from 0, so with 5 tries the read that finds it at 4 gives up,
                // and the running game stays null from then on.
                isCurrentSettled = failures == Tries - 1;
                // The count rises one fixed step later, and a new failure replaces the one still
                // pending. Several failing reads in a quick burst thus use up one try, not all
                // five.
                Core.RuntimeHost?.CancelInvokeAfter(CurrentAppSettingsInfoIndexDecrease);
                Core.RuntimeHost?.InvokeAfter(CurrentAppSettingsInfoIndexDecrease, Clock.FixedStep);
            }
            return current;
        }
    }

    public DisplayAppEnumType CurrentAppSettingsEnum => CurrentAppSettingsInfo?.AppEnumType ?? DisplayAppEnumType.NONE;

    /// <summary>The other games that can be offered with an icon, with pictures, with films.</summary>
    public DisplayAppCrossPromoInfo[] AllAvailableIconInfos => Others(ref icons, DisplayAppCrossPromo.IsUrlIconAvailable);
    public DisplayAppCrossPromoInfo[] AllAvailableInterstitialInfos => Others(ref interstitials, DisplayAppCrossPromo.IsUrlInterstitialAvailable);
    public DisplayAppCrossPromoInfo[] AllAvailableRewardVideoInfos => Others(ref rewardVideos, DisplayAppCrossPromo.IsUrlRewardVideoAvailable);

    public void Init()
    {
        if (isInited)
            return;
        // A second run would clear the list and lose what AddAdditionalCrossPromoInfos has put in,
        // hence the flag.
        isInited = true;
        usedCrossPromoSettings.Clear();
        usedCrossPromoSettings.AddRange(crossPromoSettings.Select(info => info.Copy()));
    }

    /// <summary>What is known already takes over what is new about it.</summary>
    public void AddAdditionalCrossPromoInfos(DisplayAppCrossPromoInfo[] infos)
    {
        // Entries are matched by AdsetName, not by identifier. The list is searched anew for each,
        // so two new ones with the same name end up as one.
        foreach (var info in infos)
            if (usedCrossPromoSettings.Find(known => known.AdsetName == info.AdsetName) is { } known)
                known.UpdateInfos(info);
            else
                usedCrossPromoSettings.Add(info);
    }

    /// <summary>Null for a game without an icon.</summary>
    public DisplayAppCrossPromoInfo? GetAppSettingsInfo(string appID) =>
        usedCrossPromoSettings.Find(info => info.IsEqualsAppID(appID, preventAppWhenNONE: true) && info.IsIconAvailable);

    public DisplayAppCrossPromoInfo? GetAppSettingsInfo(DisplayAppEnumType app) => GetAppSettingsInfo(app.ToString());

    /// <summary>
    /// Doesn't ask for an icon, unlike GetAppSettingsInfo: a caller that needs one has to check, as
    /// GamesPage does.
    /// </summary>
    internal DisplayAppCrossPromoInfo? FindByStoreId(string id) => usedCrossPromoSettings.Find(info => info.PlatformAppID == id);

    public bool IsIconAvailable(string appID) => IsAny(appID, static info => info.IsIconAvailable);
    public bool IsIconAvailable(DisplayAppEnumType app) => IsIconAvailable(app.ToString());
    public bool IsInterstitialAvailable(string appID) => IsAny(appID, static info => info.IsInterstitialAvailable);
    public bool IsInterstitialAvailable(DisplayAppEnumType app) => IsInterstitialAvailable(app.ToString());
    public bool IsRewardVideoAvailable(string appID) => IsAny(appID, static info => info.IsRewardVideoAvailable);
    public bool IsRewardVideoAvailable(DisplayAppEnumType app) => IsRewardVideoAvailable(app.ToString());

    bool IsAny(string appID, Func<DisplayAppCrossPromoInfo, bool> isAvailable) =>
        usedCrossPromoSettings.Exists(info => info.IsEqualsAppID(appID, preventAppWhenNONE: true) && isAvailable(info));

    /// <summary>
    /// Keeps the first result that isn't empty in the caller's field. An empty one is worked out
    /// again at the next call, which matters while the running game is unknown and no link exists.
    /// Entries added after a list has been filled don't appear in it, and callers get the kept
    /// array itself, so they mustn't change it.
    /// </summary>
    DisplayAppCrossPromoInfo[] Others(ref DisplayAppCrossPromoInfo[] known, Func<string, bool> isAvailable) =>
        known.Length > 0 ? known
        : known = [.. usedCrossPromoSettings.Where(info => info.AppEnumType != CurrentAppSettingsEnum && isAvailable(info.AppTypeID))];

    void CurrentAppSettingsInfoIndexDecrease() => failures++;

    /// <summary>
    /// Drops the working list, the kept lists and the count of failures together; the next use of
    /// Instance loads the file again.
    /// </summary>
    internal static void Reset() => instance = null;
}
