namespace MultiProject;

/// <summary>What presses a vehicle on the track, in newtons.</summary>
public sealed class DownForce
{
    public float Normal = 10000;

    /// <summary>The force in levels with low gravity.</summary>
    public float Low = 6000;

    /// <summary>The force points straight down, and not along the vehicle's own axes.</summary>
    public bool AlongWorld;
}
