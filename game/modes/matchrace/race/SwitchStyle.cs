namespace Hurtle.Modes.MatchRace;

/// <summary>How a simulated player switches.</summary>
public class SwitchStyle : PlayStyle
{
    /// <summary>Seconds from a border to his tap; below 0 before it.</summary>
    public float Delay { get; init; } = 0.35f;

    /// <summary>Every so many taps hit a wrong key; 0 for none.</summary>
    public int WrongEvery { get; init; }

    /// <summary>The player switches. False for who only watches.</summary>
    public bool Switches { get; init; } = true;
}
