using Hurtle;
using Hurtle.Rewards;
using Utils.Localizations;

namespace Utils;

/// <summary>
/// Reminds the player of what waits for him, by notices of his desktop, while the game is in the background. It begins once he has played a
/// little, unless a remote value says otherwise.
/// </summary>
public sealed class LocalNotificationBinding : SceneSingleton<LocalNotificationBinding>
{
    const string REGISTER_PUSH_KEY = "_GAME_LOCAL_PUSH_REGISTER", REGISTER_PUSH_DEFAULT = "MANUAL";

    /// <summary>A day; for testers, in debug mode, its hours are seconds.</summary>
    static TimeSpan Day => DebugController.IsDebugEnabled ? TimeSpan.FromSeconds(24) : TimeSpan.FromHours(24);

    static string registerValue = "";
    static int loads;
    static bool isPushRegistered;

    /// <summary>Loads of the scene that pass before the player is reminded of anything.</summary>
    public int showAfterGames = 1;

    protected override void OnCreated()
    {
        base.OnCreated();
        PomkPluginsBinding.WhenReady(this, ReadMode);
    }

    protected override void OnFirstFrame()
    {
        if (loads++ >= showAfterGames)
            TryRegisterPush();
        Device.Current.ClearNotices();
        ApplicationPauseHelper.ApplicationPausedEvent += ApplicationPaused;
    }

    protected override void OnDestroyed() => ApplicationPauseHelper.ApplicationPausedEvent -= ApplicationPaused;

    void ReadMode()
    {
        registerValue = RemoteValue.GetParameter(REGISTER_PUSH_KEY, REGISTER_PUSH_DEFAULT, toUpper: true);
        if (registerValue == "AUTO")
            RegisterPush();
    }

    public void TryRegisterPush()
    {
        if (registerValue == "MANUAL")
            RegisterPush();
    }

    public void RegisterPush()
    {
        if (isPushRegistered)
            return;
        isPushRegistered = true;
        PomkPluginsBinding.Instance?.RegisterPush();
    }

    void ApplicationPaused(bool paused)
    {
        if (!isPushRegistered)
            return;
        Device.Current.ClearNotices();
        if (paused)
            ScheduleNotifications();
    }

    void ScheduleNotifications()
    {
        if (GameRules.Now.RemindsOfRaces)
        {
            Schedule(LocalizeString.GetRandomNotificationMessage(), Day);
            return;
        }
        Schedule(LocalizeString.GetLocalize(LocalizeKeys.FreeCoins_Key, LocalizeKeys.FreeCoins_Default), Day);
        if (FortuneWheelPopup.Instance is { CanInitPopup: true, TimeToUnlock: > 0 and var seconds })
            Schedule(LocalizeString.GetLocalize(LocalizeKeys.FortuneWheelUnlocked_Key, LocalizeKeys.FortuneWheelUnlocked_Default), TimeSpan.FromSeconds(seconds));
    }

    static void Schedule(string text, TimeSpan after)
    {
        if (text.Length == 0)
            return;
        Report.Write("Notice", ("text", text), ("after", (int)after.TotalSeconds));
        Device.Current.ScheduleNotice(text, after);
    }

    internal static void Reset()
    {
        registerValue = "";
        loads = 0;
        isPushRegistered = false;
    }
}
