namespace Hurtle;

/// <summary>The wheel that the player spins for a prize.</summary>
public sealed class FortuneWheelPopup : Component
{
    /// <summary>It is on screen.</summary>
    public static bool IsShowed { get; internal set; }
}
