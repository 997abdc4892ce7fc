namespace Hurtle;

/// <summary>
/// Missions that are played one after another in live-ops mode. Whoever starts a run, ends it or makes the vehicle strong asks them. A
/// live-ops level without missions ends on its result like any other.
/// </summary>
public interface IMissionSeries
{
    /// <summary>Reads which mission is at hand: once a load, later calls do nothing.</summary>
    void InitMissions(bool startFrom0);

    /// <summary>Levels that the mission gives the vehicle in place of those that were bought.</summary>
    int EngineLevel { get; }

    /// <inheritdoc cref="EngineLevel"/>
    int TiresLevel { get; }

    /// <summary>The mission isn't won: its run shows no result, the next try comes at once.</summary>
    bool IsLiveOpsFail { get; }

    /// <summary>The mission that was just won was the last.</summary>
    bool AllMissionsDone { get; }
}
