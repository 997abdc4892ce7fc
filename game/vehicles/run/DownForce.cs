namespace Hurtle.Vehicles;

/// <summary>What presses a vehicle on the track: newtons at usual gravity and at low gravity, downward along its own axes.</summary>
public readonly record struct DownForce(float Normal, float Low, bool AlongWorld = false);
