namespace Hurtle.Modes.LiveOps;

/// <summary>A line that wins its mission, for simulated players: how steeply each piece rises.</summary>
public sealed class RampAnswer : Component
{
    /// <summary>The turn of each piece in degrees, from the first to the last.</summary>
    public List<float> angles = [];
}
