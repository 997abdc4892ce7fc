/*
 * Turns moments of the game into named report entries. The public methods build a name, mostly
 * from an EventType, add values as key and value pairs where there are any, and hand both to the
 * private Log. That one gate writes only while PomkPluginsBinding.IsReady holds; an event logged
 * at another time is dropped, not queued, and the caller isn't told.
 */
namespace Hurtle;

/// <summary>The game's own record of what players do. It goes to the run's report; nothing leaves the machine.</summary>
public static class EventManager
{
    /// <summary>
    /// Members reach the report by name, so renaming one renames its event.
    /// </summary>
    public enum EventType
    {
        UPGRADE_ENGINE_FOR_COINS = 0, UPGRADE_BOOST_FOR_COINS = 1, UPGRADE_BONUS_FOR_COINS = 2, RESULT_GET = 3, LIVE_OPS_RESULT_GET = 4,
        UPGRADE_ENGINE_FOR_VIDEO = 5, UPGRADE_BOOST_FOR_VIDEO = 6, UPGRADE_BONUS_FOR_VIDEO = 7, RESULT_MULTIPLIER = 8,
        OFFLINE_EARNINGS_GET = 10, LEVEL_START = 12, LEVEL_END = 13, UNLOCKED_NEW_LEVEL = 14, VIDEO_AD_CLICKED = 16, VIDEO_AD_SUCCESS = 17,
        VIDEO_AD_CANCELED = 18, VIDEO_AD_FAILED = 19, SKIP_BUTTON = 20, VIDEO_BOX_COLLECTED = 22, GAMEPLAY_LOOP = 25, FORTUNE_WHEEL = 26,
        FORTUNE_WHEEL_VIDEO = 27,
    }

    /// <summary>Levels count from 1; <see cref="EventType.UNLOCKED_NEW_LEVEL"/> names the new one.</summary>
    public static void LogGameplayEvent(EventType type)
    {
        // With index 3 selected, LEVEL_START gives "LEVEL_START_4" and UNLOCKED_NEW_LEVEL gives
        // "UNLOCKED_NEW_LEVEL_5"; without a controller the index counts as 0.
        int level = (LevelSelectController.Instance?.CurrentSelectedLevelIndex ?? 0) + (type == EventType.UNLOCKED_NEW_LEVEL ? 2 : 1);
        Log($"{type}_{level}");
    }

    public static void LogEventUpgrade(EventType type, int level) => Log(type.ToString(), ("UPGRADE_LEVEL", level));
    public static void LogGameplayLoop(int loop, int totalLevel) => Log($"{EventType.GAMEPLAY_LOOP}_{loop}", ("LEVEL_TOTAL_ID", totalLevel));
    public static void LogButtonEvent(EventType type) => Log(type.ToString());

    public static void LogGetCoinsEvent(EventType type, long reward, float multiplier) =>
        Log(type.ToString(), ("REWARD_VALUE", reward), ("MULTIPLIER", multiplier));

    public static void LogBonusLevel(string placement) => Log("BONUS_LEVEL_OPENED", ("BY", placement));

    static void Log(string name, params ReadOnlySpan<(string, object?)> values)
    {
        if (PomkPluginsBinding.IsReady)
            Report.Write(name, values);
    }
}
