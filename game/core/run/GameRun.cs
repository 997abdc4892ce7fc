namespace Hurtle;

/// <summary>How a run can end for what is played.</summary>
public enum RunEnding
{
    /// <summary>Something hit the run's target.</summary>
    Won,

    /// <summary>The run came to a finish, or nothing goes on.</summary>
    Arrived,

    /// <summary>To water, or to the edge of the world.</summary>
    Lost,

    /// <summary>The player pressed the skip key.</summary>
    GivenUp,
}

/// <summary>
/// How the present run stands, and how it ended: the one place that knows. It always exists. Each scene that takes the place of all others
/// begins the next one; until somebody plays, that is waiting.
/// </summary>
public sealed class GameRun
{
    public enum Stages { Waiting, On, Ending, Over }

    /// <summary>What can be reached: a target, a gate that bursts or shreds, a line behind which one comes to rest.</summary>
    [Flags]
    public enum Goals { None = 0, Target = 1, Gate = 2, Line = 4 }

    static GameRun()
    {
        Now = new();
        Scenes.WasReplaced += Reset;
    }

    public static GameRun Now { get; private set; }

    public Stages Stage { get; internal set; }

    /// <summary>Runs without all the rest, as a mini-game does: nobody counts it.</summary>
    public bool IsAside { get; internal set; }

    /// <summary>A line lets go of who rolls out again.</summary>
    public Goals Reached { get; private set; }

    /// <summary>Water or the edge of the world ended it.</summary>
    public bool IsLost { get; internal set; }

    /// <summary>The player used the skip key.</summary>
    public bool WasSkipped { get; internal set; }

    /// <summary>Metres that it has brought so far.</summary>
    public int Metres { get; set; }

    /// <summary>Coins that it has earned so far. Its result makes the payout of them.</summary>
    public int Coins { get; private set; }

    /// <summary>Those that its goal has paid: who loses the same run has all the others.</summary>
    public int GoalCoins { get; set; }

    /// <summary>The result pays for the metres too; else they have earned their coins on the way.</summary>
    public bool PaysForMetres { get; set; }

    /// <summary>The run has ended, and its result is on the way. What ends without a result decides nothing.</summary>
    public bool IsDecided { get; set; }

    /// <summary>Its coins are in the wallet.</summary>
    public bool IsPaid { get; internal set; }

    /// <summary>Who has lost has the picture for himself: the result's card, for which it makes room, comes later.</summary>
    public bool AwaitsCard { get; set; }

    bool isCounted;

    /// <summary>The result board comes while it is still on.</summary>
    public bool IsOn => Stage is Stages.On or Stages.Ending;

    /// <summary>The result is on the screen: who still flies about behind it reaches nothing more.</summary>
    public bool IsOver => Stage == Stages.Over;

    /// <summary>The target was hit: only that is a win.</summary>
    public bool IsWon => Has(Goals.Target);

    /// <summary>The run has reached any of its goals.</summary>
    public bool IsFinished => Reached != Goals.None;

    public bool Has(Goals goal) => (Reached & goal) != 0;

    public void Mark(Goals goal, bool isReached) => Reached = isReached ? Reached | goal : Reached & ~goal;

    /// <summary>
    /// Adds coins at once, whatever still tells the player about them. What comes after the result has counted is lost: the player gets what he
    /// sees.
    /// </summary>
    public void Earn(int coins)
    {
        if (!isCounted)
            Coins = (int)Math.Min(Coins + Math.Abs((long)coins), int.MaxValue);
    }

    /// <summary>All coins of the run. From now on it earns nothing more.</summary>
    public int CountUp()
    {
        isCounted = true;
        return Coins;
    }

    /// <summary>The usual end: the result comes after a moment, and pays for the metres. False if it has ended before.</summary>
    public bool End(RunEnding how, int metres)
    {
        const float moment = 0.5f;
        if (Stage != Stages.On || IsDecided)
            return false;
        (IsDecided, PaysForMetres, Metres) = (true, true, metres);
        IsLost |= how == RunEnding.Lost;
        Report.Write("RunEnd", ("how", how), ("distance", metres));
        GameManager.Instance?.InvokeAfter(GameManager.Instance.EndGameplay, moment);
        return true;
    }

    /// <summary>Slows time for a moment of the run, or ends that with 1. Behind the result nothing slows it any more, whoever still falls there.</summary>
    public static void SetPace(float scale)
    {
        if (!Now.IsOver || scale > Clock.Scale)
            Clock.Scale = scale;
    }

    internal static void Reset() => Now = new();
}
