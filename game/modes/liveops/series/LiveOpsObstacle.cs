namespace Hurtle.Modes.LiveOps;

/// <summary>Marks what stands in the way of a mission, for who authors its scene.</summary>
public sealed class LiveOpsObstacle : Component;
