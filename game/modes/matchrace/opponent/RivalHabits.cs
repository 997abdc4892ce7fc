namespace Hurtle.Modes.MatchRace;

/// <summary>How the rival drives from some level on. Times are in seconds, each between two bounds.</summary>
public sealed class RivalHabits
{
    /// <summary>The first such level, from 0.</summary>
    public int fromLevel;

    /// <summary>Until he first thinks about his form: after the start, and after a border.</summary>
    public Vector2 start = new(2.5f, 5), reaction = new(0.35f, 1.25f);

    /// <summary>Until he thinks again, after he has taken the best form, and another one.</summary>
    public Vector2 afterBest = new(3.5f, 6), afterOther = new(0.75f, 2.5f);

    /// <summary>The chance that he takes the best form while he leads. Behind the player he always does.</summary>
    public float bestWhileAhead = 0.25f;

    /// <summary>Metres that he believes to be further ahead than he is as the race begins: less so towards the end.</summary>
    public float believes = 3.5f;
}
