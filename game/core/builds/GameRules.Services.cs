namespace MultiProject;

/// <summary>What analytics and attribution are told.</summary>
public sealed partial class GameRules
{
    /// <summary>A run's events tell neither level nor upgrades.</summary>
    public bool SendsBareRunEvents;

    /// <summary>Notices call for another race, not for coins.</summary>
    public bool RemindsOfRaces;

    public bool SendsNoVehicle;
    public bool SendsNoBoost;
    public bool SendsStars;

    /// <summary>Progress on a level is told at each fifth of the way.</summary>
    public bool SendsProgressInFifths;

    /// <summary>For which counts of videos that were watched to their end the attribution service hears of it, parted by ";".</summary>
    public string VideoTriggers = "";

    /// <summary>For which counts of levels that were opened the attribution service hears of it, parted by ";".</summary>
    public string LevelTriggers = "";
}
