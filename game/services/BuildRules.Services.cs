using Hurtle.Services;
using static MultiProject.MultiProjectTypeEnum;

namespace MultiProject;

/// <summary>What the builds tell the analytics service.</summary>
public static partial class BuildRules
{
    /// <summary>A run's events tell neither level nor upgrades.</summary>
    public static readonly BuildSet SendsBareRunEvents = new(Lunavar);

    /// <summary>Notices call for another race, not for coins.</summary>
    public static readonly BuildSet RemindsOfRaces = new(Lunavar);

    public static readonly BuildSet SendsNoVehicle = new(Fenlow, Ilvanne, Lunavar);
    public static readonly BuildSet SendsNoBoost = new(Ilvanne);
    public static readonly BuildSet SendsStars = new(Fenlow);

    /// <summary>Progress on a level is told at each fifth of the way.</summary>
    public static readonly BuildSet SendsProgressInFifths = new(Alvenor);

    static readonly BuildSet tellsThirdAndFourthVideo = new(Quenvar, Zephrane), tellsFirstLevel = new(Astrivel);

    /// <summary>For which counts of an event the attribution service hears of it, parted by ";".</summary>
    public static string AttributionTriggers(EventManager.EventType type) => type switch
    {
        EventManager.EventType.VIDEO_AD_SUCCESS when tellsThirdAndFourthVideo.HasThis => "3;4",
        EventManager.EventType.UNLOCKED_NEW_LEVEL when tellsThirdAndFourthVideo.HasThis => "1",
        EventManager.EventType.UNLOCKED_NEW_LEVEL when tellsFirstLevel.HasThis => "0",
        _ => "",
    };
}
