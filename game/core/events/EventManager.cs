using System.Globalization;
using Hurtle.Results;
using Talvori.Firebase;

namespace Hurtle;

/// <summary>
/// Tells the analytics service what players do. Until the remote values are there, it forgets what it is told. Levels, vehicles and upgrades
/// count from 1.
/// </summary>
public static partial class EventManager
{
    public enum EventType
    {
        UPGRADE_ENGINE_FOR_COINS = 0, UPGRADE_BOOST_FOR_COINS = 1, UPGRADE_BONUS_FOR_COINS = 2, RESULT_GET = 3, LIVE_OPS_RESULT_GET = 4,
        UPGRADE_ENGINE_FOR_VIDEO = 5, UPGRADE_BOOST_FOR_VIDEO = 6, UPGRADE_BONUS_FOR_VIDEO = 7, RESULT_MULTIPLIER = 8,
        OFFLINE_EARNINGS_GET = 10, LEVEL_START = 12, LEVEL_END = 13, UNLOCKED_NEW_LEVEL = 14, VIDEO_AD_CLICKED = 16, VIDEO_AD_SUCCESS = 17,
        VIDEO_AD_CANCELED = 18, VIDEO_AD_FAILED = 19, SKIP_BUTTON = 20, VIDEO_BOX_COLLECTED = 22, GAMEPLAY_LOOP = 25, FORTUNE_WHEEL = 26,
        FORTUNE_WHEEL_VIDEO = 27,
    }

    const string VideoCountKey = "EM_videoCount";

    /// <summary>-1: not read yet.</summary>
    static int vsc = -1;

    /// <summary>Videos that this player has watched to their end.</summary>
    public static int VideoSuccessCount() => vsc < 0 ? vsc = Prefs.GetInt(VideoCountKey) : vsc;

    /// <summary>Sends an event. That also works before the remote values are there.</summary>
    public static void SendEvent(string name) => Core.GetService<IFirebaseService>()?.LogEvent(name);

    /// <inheritdoc cref="SendEvent(string)"/>
    public static void SendEvent(string name, IReadOnlyDictionary<string, object?> parameters) =>
        Core.GetService<IFirebaseService>()?.LogEvent(name, parameters);

    /// <summary>A level was bought, or given for a video.</summary>
    /// <param name="level">The new one.</param>
    public static void LogEventUpgrade(Upgrade which, bool forVideo, int level) =>
        LogEventUpgrade((forVideo ? EventType.UPGRADE_ENGINE_FOR_VIDEO : EventType.UPGRADE_ENGINE_FOR_COINS) + (int)which, level);   // both rows have the upgrades' order

    /// <inheritdoc cref="LogEventUpgrade(Upgrade, bool, int)"/>
    public static void LogEventUpgrade(EventType type, int level) => Send(type.ToString(), new() { ["UPGRADE_LEVEL"] = Text(level) });

    public static void LogGetCoinsEvent(EventType type, long reward, float multiplier) =>
        Send(type.ToString(), new() { ["REWARD_VALUE"] = Text(reward), ["MULTIPLIER"] = Text(multiplier) }, Level, UpgradeLevels);

    public static void LogButtonEvent(EventType type) => Send(type.ToString(), GamesPlayed(), Level, Vehicle, UpgradeLevels);

    public static void LogVideoBoxCollected(int count) =>
        Send(EventType.VIDEO_BOX_COLLECTED.ToString(), GamesPlayed(("VIDEO_BOX_COLLECTED", count)), Level, UpgradeLevels);

    /// <param name="network">Such as "YOUTUBE".</param>
    public static void LogSocialButtonEvent(string network) => Send(network.ToUpperInvariant() + "_BUTTON_DOWN", GamesPlayed());

    /// <param name="placement">What opened it: "VIDEO" or "TIME".</param>
    public static void LogBonusLevel(string placement) => Send("BONUS_LEVEL_OPENED", new() { ["BY"] = placement });

    /// <summary>A new pass through the levels, of which only the first three are of interest.</summary>
    public static void LogGameplayLoop()
    {
        if (LevelSelectController.Instance is { loopLevels: true, TotalLoopCount: <= 2 } levels)
            Send($"{EventType.GAMEPLAY_LOOP}_{levels.TotalLoopCount}", GamesPlayed(("LEVEL_TOTAL_ID", Text(levels.TotalLevelID))));
    }

    public static void LogVideoAdEvent(EventType type, PomkPluginsBinding.BonusType bonus)
    {
        if (!PomkPluginsBinding.IsReady)
            return;
        if (type == EventType.VIDEO_AD_SUCCESS && VideoSuccessCount() < int.MaxValue)
            Prefs.SetInt(VideoCountKey, ++vsc);
        Send(type.ToString(), GamesPlayed(("TYPE", bonus.ToString()), ("VIDEO_COUNT", VideoSuccessCount())));
        if (type == EventType.VIDEO_AD_SUCCESS && CanUseAppsFlyerEventForValue(type, vsc))
            SendToAttribution($"REWARDED_VIDEO_{Text(vsc)}", ("TYPE", bonus.ToString()));
    }

    /// <summary><see cref="EventType.UNLOCKED_NEW_LEVEL"/> names the new level.</summary>
    public static void LogGameplayEvent(EventType type)
    {
        if (!PomkPluginsBinding.IsReady)
            return;
        if (GameRules.Now.SendsBareRunEvents)
        {
            Send(type.ToString(), GamesPlayed());
            return;
        }
        var levels = LevelSelectController.Instance;
        int index = levels?.CurrentSelectedLevelIndex ?? 0;
        string number = Text(index + (type == EventType.UNLOCKED_NEW_LEVEL ? 2 : 1));
        var values = new Dictionary<string, object?>();
        if (GameRules.Now.SendsStars)
            values["LEVEL_STARS_REACHED"] = Text(type == EventType.UNLOCKED_NEW_LEVEL ? 0 : levels?.GetReachedStars() ?? 0);
        Send($"{type}_{number}", values, Vehicle, UpgradeLevels);
        if (type == EventType.LEVEL_END && index <= 2 && levels is null or { TotalLoopCount: 0 })
            LogOrvathoweEventy(index, RunProgress.Now);
        if (type == EventType.UNLOCKED_NEW_LEVEL && CanUseAppsFlyerEventForValue(type, index))
            SendToAttribution($"UNLOCKED_LEVEL_{number}", ("VIDEO_COUNT", Text(VideoSuccessCount())));
    }

    /// <summary>How far players get on the first levels: each mark is told once an installation.</summary>
    /// <param name="progress">0 to 1.</param>
    public static void LogOrvathoweEventy(int level, float progress)
    {
        int percent = (int)MathF.Round(progress * 100, MidpointRounding.ToEven);
        foreach (int mark in ProgressMarks(level))
        {
            string key = $"k{Text(level)}p{Text(mark)}";
            if (percent < mark || Prefs.GetInt(key) == 1)
                continue;
            SendEvent($"level_{Text(level)}_{Text(mark)}");
            Prefs.SetInt(key, 1);
        }
    }

    static int[] ProgressMarks(int level) =>
        GameRules.Now.SendsProgressInFifths ? [20, 40, 60, 80, 100] : level == 0 ? [30, 60, 90] : [20, 40, 60, 80];

    static void Send(string name, Dictionary<string, object?> values, params ReadOnlySpan<Action<Dictionary<string, object?>>> more)
    {
        if (!PomkPluginsBinding.IsReady)
            return;
        foreach (var add in more)
            add(values);
        SendEvent(name, values);
    }

    static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    internal static void Reset() => vsc = -1;
}
