namespace MultiProject;

/// <summary>How much a driver can break.</summary>
public sealed class InjuryLimits
{
    /// <summary>So many times in a run a bone can break.</summary>
    public int Most = 6;

    /// <summary>So many bones flash together; as many break at any speed.</summary>
    public int AtOnce = 2;

    /// <summary>m/s below which no further bone breaks.</summary>
    public float Speed = 5;
}
