/*
 * Pairs the keys of the game's texts with the English wording that LocalizeString falls back to.
 * Fixed texts are constants that callers name as a pair, while notification texts lie in a table
 * from which one entry is drawn at random.
 */
namespace Utils.Localizations;

/// <summary>Keys of the game's own texts, each with its English default: <c>LocalizeString.GetLocalize(Ok_Key, Ok_Default)</c>.</summary>
public static class LocalizeKeys
{
    /// <summary>
    /// The default is shown while the lookup gives nothing or just repeats the key, so renaming a
    /// key here without renaming it in the translations brings back English without any error.
    /// </summary>
    public const string
        FreeCoins_Key = "free_coins", FreeCoins_Default = "FREE COINS READY! Come and grab your offline earnings.",
        CarUnlocked_Key = "car_unlocked", CarUnlocked_Default = "NEW CAR UNLOCKED. Check how far it can jump!",
        VehicleJumpUnlocked_Key = "vehicle_unlocked_jump", VehicleJumpUnlocked_Default = "NEW VEHICLE UNLOCKED. Check how far it can jump!",
        VehicleDrivingUnlocked_Key = "vehicle_unlocked_driving", VehicleDrivingUnlocked_Default = "NEW VEHICLE UNLOCKED. Check how good he is on the track!",
        SkinUnlocked_Key = "skin_unlocked", SkinUnlocked_Default = "NEW SKIN UNLOCKED. Check how far it can fly!",
        DrawUnlocked_Key = "draw_mode_unlocked", DrawUnlocked_Default = "DRAW MODE UNLOCKED. Have fun with drawing the ramp!",
        SlingshotUnlocked_Key = "slingshot_mode_unlocked", SlingshotUnlocked_Default = "SLINGSHOT MODE UNLOCKED. Have fun with the slingshot!",
        FortuneWheelUnlocked_Key = "fortune_wheel_ready", FortuneWheelUnlocked_Default = "FREE SPIN READY. Is it your Lucky Day?",
        Sorry_Key = "sorry", Sorry_Default = "Sorry",
        Ok_Key = "ok", Ok_Default = "Ok",
        WatchWholeVideo_Key = "watch_whole_video", WatchWholeVideo_Default = "You need to watch whole video",
        NoVideo_Key = "no_video", NoVideo_Default = "No video at the moment. Please try again.";
}

/// <summary>What notifications say to bring the player back.</summary>
public static class ShareKeys
{
    /// <summary>
    /// Key and default share one entry, so a drawn key can't meet the wording of another message.
    /// </summary>
    static readonly (string Key, string Default)[] messages =
    [
        ("notification_msg_1", "Want to show your unique driving skills? Try the game now!"),
        ("notification_msg_2", "Time to beat one more record. Hop in!"),
    ];

    /// <summary>
    /// A single draw fills both results: "notification_msg_2" comes with "Time to beat one more
    /// record. Hop in!". LocalizeString then looks up the key.
    /// </summary>
    public static void GetRandomNotificationMessage(out string key, out string defaultText) => (key, defaultText) = Dice.Pick(messages);
}
