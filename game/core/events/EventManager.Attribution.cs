using Talvori;

namespace Hurtle;

/// <summary>The few events that also go to who knows where players come from, where the remote values want it.</summary>
public static partial class EventManager
{
    static readonly List<EventType> AppsFlyerCanUseEvents = [EventType.UNLOCKED_NEW_LEVEL, EventType.VIDEO_AD_SUCCESS];

    static bool CanUseAppsFlyerEventForValue(EventType type, int value)
    {
        string usual = type == EventType.VIDEO_AD_SUCCESS ? GameRules.Now.VideoTriggers : GameRules.Now.LevelTriggers;
        return AppsFlyerCanUseEvents.Contains(type) && RemoteValue.GetParameter("APPSFLYER_USE_EVENT_ALL", false)
            && RemoteValue.GetSplitParametersInt(';', $"APPSFLYER_EVENT_TRIGGER_{type}", usual).Contains(value);
    }

    /// <summary>Straight to the SDK: its service would hold events back until the player was asked.</summary>
    static void SendToAttribution(string name, (string Key, string Value) detail) =>
        Outside.Attribution.SendEvent(name, new Dictionary<string, string>
        {
            ["GAMES_PLAYED"] = Text(GameManager.Instance?.AttemptsCounter ?? 0), [detail.Key] = detail.Value,
        });
}
