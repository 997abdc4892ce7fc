namespace Hurtle.Modes.Sideview;

/// <summary>A 2D car, whether it is driven or shot from a sling.</summary>
interface ISlungOrDriven
{
    Chassis Chassis { get; }

    /// <summary>The car is on its way: from now on hits cost it pieces.</summary>
    bool CanLoseParts { get; }
}
