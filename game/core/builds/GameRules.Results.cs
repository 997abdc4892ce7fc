namespace MultiProject;

/// <summary>Stunt points and the result of a run.</summary>
public sealed partial class GameRules
{
    /// <summary>What a run pays.</summary>
    public PayoutForm Payouts;

    public bool HitsPayInSilence;

    /// <summary>The notes about stunts go by quickly after a won run.</summary>
    public bool HurriesNotesAfterWin;

    public bool ShowsMilesPerHour;

    /// <summary>The multiplier key mostly offers the higher factor, however short the run was.</summary>
    public bool OffersHighFactor;

    /// <summary>The way to the goal is as long as the run that reached it.</summary>
    public bool GoalMovesWithPlayer;

    /// <summary>Seconds of game time that the hero has the screen for himself before the page's card comes.</summary>
    public float ResultPause;

    /// <summary>Seconds for which the page of a won run is announced.</summary>
    public float ResultAnnouncement = 1.8f;

    /// <summary>What stands behind the distance on the page, where its text doesn't say it.</summary>
    public string DistanceUnit = "";

    /// <summary>The text for a new record, and the one for an old one. Without it, as a high score.</summary>
    public string? NewRecord;

    /// <inheritdoc cref="NewRecord"/>
    public string? OldRecord;

    /// <summary>The unit stands behind the record.</summary>
    public bool RecordInMetres;

    /// <summary>Keys of the page's titles for a won run, and for any other; one is drawn.</summary>
    public string[] WonTitles = ["mission_completed"];

    /// <inheritdoc cref="WonTitles"/>
    public string[] LostTitles = ["try_again"];

    /// <summary>The title of a lost run says how much is missing to the next one.</summary>
    public bool SellsVideos;

    /// <summary>The page says how much of the way was done, not what is left.</summary>
    public bool ShowsWayInPercent;

    /// <summary>The page shows a film that was shot, and how good it is.</summary>
    public bool RatesScene;

    /// <summary>The added reward is a bare number.</summary>
    public bool ShowsBareVideoReward;

    /// <summary>How loud the multiplier's mixer is; without a number it sounds on the result page only, and tosses no coins there.</summary>
    public float? MixerVolume = 0.5f;

    public bool TrainIsSilent;

    /// <summary>The player is told of his passes through all levels, up to this many.</summary>
    public int RemarksOnPasses;
}
