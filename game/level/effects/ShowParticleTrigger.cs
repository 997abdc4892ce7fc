namespace Hurtle.Levels;

/// <summary>Marks the last metres of the track: the vehicle that comes here gets the jets of the ramp and another camera.</summary>
public sealed class ShowParticleTrigger : Component;
