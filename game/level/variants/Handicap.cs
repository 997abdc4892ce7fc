using System.Globalization;
using Hurtle.Results;

namespace Hurtle.Levels;

/// <summary>
/// How much more a level asks in later rounds of who is good at it: more after a win at the first try, less with each run once some were lost. So no
/// level falls at once for ever, and none stays closed, whatever he drives and however strong he is. It counts metres for what is
/// <see cref="FurtherByHandicap"/>, upgrades for what lies beside it, and what a <see cref="Wind"/> makes of it.
/// </summary>
public sealed class Handicap : Component
{
    /// <summary>Metres behind the goal up to which one can have slid there, below it.</summary>
    const float FlownOver = 20;

    /// <summary>A player owns so many upgrades more when he comes to the level again, a round later.</summary>
    const int LeastBought = 6, MostBought = 12;

    /// <summary>What a win at the first try adds, and a flight over the goal.</summary>
    public int ahead = 15;

    /// <summary>What a lost run takes back, once so many were lost in the level; twice as much after twice as many, and so on.</summary>
    public int back = 5, patience = 3;

    /// <summary>What each lost run takes back in the first round, once so many were lost in the level; with 0 it asks all there is from the beginning.</summary>
    public int firstBack, firstPatience = 4;

    int level, loop, steps;

    /// <summary>Of the level that is played.</summary>
    public static int Now => Prefs.GetInt(KeyOf("handicap", LevelSelectController.CurrentPrefsID));

    static string KeyOf(string what, int level) => ExtremeModeController.KeyOf(what) + level.ToString(CultureInfo.InvariantCulture);

    protected override void OnCreated()
    {
        (level, loop) = (LevelSelectController.CurrentPrefsID, GameLoopEvent.Loops);   // a win moves on before anybody hears of it
        steps = Now;
        Get<LevelUpgrades>()?.Shift(steps);
        GameManager.Instance?.OnGameplayStop.Add(Note);
        ExtremeModeController.OnModeChange += BuildAnew;
    }

    protected override void OnDestroyed()
    {
        GameManager.Instance?.OnGameplayStop.Remove(Note);
        ExtremeModeController.OnModeChange -= BuildAnew;
    }

    /// <summary>Each career has a handicap of its own. What lies loose in the level wouldn't move with its place.</summary>
    void BuildAnew()
    {
        if (Now != steps)
            GameManager.Instance?.RestartLevel();
    }

    void Note()
    {
        if (loop == 0 && firstBack == 0 || ResultScreenManager.Instance is not { } result || GameManager.skipWasUsed)
            return;
        string steps = KeyOf("handicap", level), runs = KeyOf("handicapLost", level);
        int lost = Prefs.GetInt(runs);
        Prefs.SetInt(steps, loop == 0 ? FirstRound(result, lost) : Prefs.GetInt(steps) + KeepUp(ChangeAfter(result, lost), result.finishedLevel));
        Prefs.SetInt(runs, result.finishedLevel ? 0 : lost + 1);
    }

    /// <summary>Only ever less, and nothing of it is left for the next round, whose places are made for who has won this one.</summary>
    int FirstRound(ResultScreenManager result, int lost) => result.finishedLevel ? 0 : -firstBack * Math.Max(lost + 1 - firstPatience, 0);

    /// <param name="lost">Runs in the level before this one.</param>
    int ChangeAfter(ResultScreenManager result, int lost)
    {
        if (result.finishedLevel)
            return lost == 0 ? ahead : 0;
        if (result.MetresTooFar > FlownOver)
            return ahead;
        return -back * (lost / patience);
    }

    /// <summary>What counts upgrades stays where the player's are, whatever is to change: outside its range he would buy them for nothing. Those beyond it are a head start in the next round.</summary>
    int KeepUp(int change, bool hasWon)
    {
        if (Get<LevelUpgrades>() is not { } launch || CarParameterManager.Instance is not { AvgUpgradesLvl: var owned })
            return change;
        int most = (int)MathF.Floor(owned - launch.minUpgradeLvl), beyond = (int)MathF.Ceiling(owned - launch.maxUpgradeLvl);
        return hasWon ? Math.Max(Math.Min(change, most + LeastBought), Math.Min(beyond, 0) + MostBought) : Math.Min(change, most);
    }
}
