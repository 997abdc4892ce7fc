namespace MultiProject;

/// <summary>What the coins of a run hang on.</summary>
public enum PayoutForm
{
    /// <summary>What it collected, and a bonus by upgrades.</summary>
    Usual,

    /// <summary>Later levels pay more.</summary>
    ByLevel,

    /// <summary>A finished scene pays about an upgrade, whatever happened in it.</summary>
    ByScene,

    /// <summary>The first run is worth a purchase or two.</summary>
    WithWelcome,

    /// <summary>No run is worth less than an upgrade, unless the player gives up with a full tank.</summary>
    ByFuel,
}
