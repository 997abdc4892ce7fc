using Hurtle.Services;

namespace Hurtle.Rewards;

/// <summary>Our other games, as panels offer coins for a look at them: their order, what a look pays, and which the player has seen.</summary>
static class SiblingVisits
{
    const float OfDearestUpgrade = 1.5f;

    static readonly List<DisplayAppEnumType> remoteOrder = [];

    static string Key(DisplayAppEnumType app) => $"cscpunl_{(int)app}";

    /// <summary>Each game pays once, whichever panel led there.</summary>
    public static bool IsPaid(DisplayAppEnumType app) => app != DisplayAppEnumType.NONE && Prefs.GetInt(Key(app)) == 1;
    public static void MarkPaid(DisplayAppEnumType app) => Prefs.SetInt(Key(app), 1);

    /// <summary>Coins for a video or a look: more than any upgrade costs now.</summary>
    public static int RewardOf(int least) => RoundRewardValue(Math.Max(Rounding.ToInt((double)(Upgrades.DearestPrice * OfDearestUpgrade)), least));

    /// <summary>Down to hundreds; above 9,999 to thousands.</summary>
    public static int RoundRewardValue(int reward) => reward - reward % (reward > 9999 ? 1000 : 100);

    /// <summary>
    /// The games that can be offered: first those that a remote value names, else the authored ones, then the rest of the catalogue. Never this
    /// one, nor those that a vehicle already promotes.
    /// </summary>
    /// <param name="who">Named in the log.</param>
    public static List<DisplayAppEnumType> OrderOf(List<DisplayAppEnumType> authored, string who)
    {
        if (remoteOrder.Count == 0)
            ReadRemoteOrder(who);
        var catalogue = DisplayAppCrossPromoConfig.Instance;
        return [.. (remoteOrder.Count > 0 ? remoteOrder : authored)
            .Concat(catalogue.AllAvailableIconInfos.Select(info => info.AppEnumType))
            .Distinct()
            .Where(app => app != DisplayAppEnumType.NONE && app != catalogue.CurrentAppSettingsEnum && DisplayAppCrossPromo.IsUrlIconAvailable(app)
                && NewCarCounterManager.Instance?.IsCrossPromoOnList(app) != true)];
    }

    static void ReadRemoteOrder(string who)
    {
        foreach (string part in RemoteValue.GetSplitParameters(';', DisplayAppController.CROSSPORMO_REMOTE_ORDER, ""))
            if (DisplayAppTypeIDs.Parse(part, ignoreCase: true) is var app and not DisplayAppEnumType.NONE)
            {
                if (!remoteOrder.Contains(app))
                    remoteOrder.Add(app);
            }
            else if (!DisplayAppTypeIDs.IsNoneAppID(part.ToUpperInvariant()))
                EngineLog.Error($"[TORVA] [{who}] Cross Promo order: there is no game \"{part}\"");
    }

    internal static void Reset() => remoteOrder.Clear();
}
