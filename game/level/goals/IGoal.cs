namespace Hurtle.Levels;

/// <summary>What a run is to reach. The camera, the distance bar and the result look for the one that is there.</summary>
public interface IGoal
{
    /// <summary>Where the level ends for them.</summary>
    Vector3 EndPos { get; }
}
