namespace Hurtle.Ragdolls;

/// <summary>How much a driver can break.</summary>
/// <param name="Most">Times in a run.</param>
/// <param name="AtOnce">Bones that flash together; as many break at any speed.</param>
/// <param name="Speed">m/s below which no further one breaks.</param>
public sealed record InjuryLimits(int Most, int AtOnce, float Speed);
