using Talvori.Config;

namespace Talvori.Privacy.Usercentrics;

public enum UsercentricsPopupLayout { Default = 0, Sheet = 1, BottomPopup = 2, CenterPopup = 3, Fullscreen = 4 }

public enum UsercentricsLoggerLevel { None = 0, Error = 1, Warning = 2, Debug = 3 }

/// <summary>How the consent platform asks.</summary>
public sealed class UsercentricsConfigNode : ConfigNode
{
    public const string ConfigKey = "usercentrics";

    // For the platform's own start.
    public string settingsId = "";
    public string ruleSetId = "";
    public UsercentricsLoggerLevel loggerLevel;

    public UsercentricsPopupLayout popupLayout;

    /// <summary>Whether the game stands still meanwhile.</summary>
    public bool shouldPauseEngine = true;

    /// <summary>The player is asked also where the platform sees no need.</summary>
    public bool forcePopupDisplay;

    public override string Key => ConfigKey;
}
