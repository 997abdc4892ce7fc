using Hurtle.Results;
using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>Stunt points and the result of a run.</summary>
public static partial class BuildRules
{
    /// <summary>What a run pays.</summary>
    public static readonly ByBuild<PayoutForm> Payouts = new(Payout.Usual)
    {
        { Elmquay, Payout.ByScene },
        { Thrown, Payout.ByLevel },
        { Nethrin, Payout.WithWelcome },
        { Runner, Payout.ByFuel },
    };

    public static readonly BuildSet HitsPayInSilence = new(Kelvarn);

    /// <summary>After a won run the notes fly past.</summary>
    public static readonly BuildSet HurriesNotesAfterWin = Thrown;

    public static readonly BuildSet ShowsMilesPerHour = new BuildSet(
        Calvique, Eskavel, Galdrith, Harrowen, Kestrow, Quenvar, Sablenor, Trevask, Ulmbrae, Wyndrel, Corvanth, Glenvore, Nethrin) | Thrown;

    /// <summary>Mostly offers the higher factor, however short the run was.</summary>
    public static readonly BuildSet OffersHighFactor = TwoD;

    /// <summary>The way to the goal is as long as the run that reached it.</summary>
    public static readonly BuildSet GoalMovesWithPlayer = new(Lindqvor);

    /// <summary>Seconds of game time that a hero who has won has the screen for himself before the page comes.</summary>
    public static readonly ByBuild<float> ResultPause = new(0)
    {
        { new BuildSet(Ombrisk, Hollendra), 0 },
        { Thrown, 1.5f },
    };

    /// <summary>Seconds for which the page of a won run is announced.</summary>
    public static readonly ByBuild<float> ResultAnnouncement = new(1.8f) { { Hollendra, 0.3f } };

    /// <summary>What stands behind the distance on the page, where its text doesn't say it.</summary>
    public static readonly ByBuild<string> DistanceUnit = new("") { { Elmquay, "%" }, { Quorley, "m" } };

    /// <summary>How the record is written, at its birth and later; without it, as a high score.</summary>
    public static readonly ByBuild<string?> NewRecord = new(null)
    {
        { Ombrisk, "<color=#00E7FF>{0}</color>" },
        { Vardelle, "{0}" },
        { Zephrane, "<color=#008BFF>{0}</color>" },
        { Elmquay, "<color=#FFCC00>{0}%</color>" },
        { Ragdoll, "<color=#FFCC00>{0}</color>" },
    };

    /// <inheritdoc cref="NewRecord"/>
    public static readonly ByBuild<string?> OldRecord = new(null)
    {
        { Zephrane, null },
        { Elmquay, "<color=#FFCC00>{0}%</color>" },
        { Ragdoll, "<color=#FFCC00>{0}</color>" },
    };

    /// <summary>Keys of the page's title; one at random. A won run's, and any other's.</summary>
    public static readonly ByBuild<string[]> WonTitles = new(["mission_completed"])
    {
        { Bellomir, ["scene_completed", "new_scene_unlocked", "award_for_scene"] },
        { SellsVideos, ["delvor_video_completed"] },
    };

    /// <inheritdoc cref="WonTitles"/>
    public static readonly ByBuild<string[]> LostTitles = new(["try_again"])
    {
        { Bellomir, ["scene_is_almost_completed", "complete_The_scene", "cut"] },
        { new BuildSet(Astrivel, Hollendra, Marrowby), [""] },
    };

    /// <summary>The title of a lost run says how much is missing to the next one.</summary>
    public static BuildSet SellsVideos => new(DELVOR, Ivorelle, Kelvarn);

    /// <summary>Says how much of the way was done, not what is left.</summary>
    public static readonly BuildSet ShowsWayInPercent = new BuildSet(Bellomir, Astrivel, Hollendra, Marrowby) | SellsVideos;

    /// <summary>The page shows a film that was shot, and how good it is.</summary>
    public static readonly BuildSet RatesScene = new(Elmquay);

    /// <summary>The added reward is a bare number.</summary>
    public static readonly BuildSet ShowsBareVideoReward = Thrown | OffRoad | new BuildSet(Trevask);

    /// <summary>How loud the multiplier's mixer is; without a number it sounds on the result page only, and tosses no coins there.</summary>
    public static readonly ByBuild<float?> MixerVolume = new(0.5f) { { Zephrane, 0f }, { Ragdoll, null } };

    public static readonly BuildSet TrainIsSilent = Ragdoll;

    /// <summary>After how many passes through all levels the player still hears of it.</summary>
    public static readonly ByBuild<int> RemarksOnPasses = new(0) { { Ombrisk, 2 } };
}
