using Hurtle.Levels;

namespace Hurtle.Bench;

/// <summary>
/// Sits beside the simulated player, who plays the first runs as they come. Then luck comes late: as he lies there and has lost, his vehicle rolls
/// into the target. After that he is strong enough to win, and looks at the last level on the menu before he plays another.
/// </summary>
sealed class LevelHopper
{
    /// <summary>Runs as they come, and upgrades with which he wins.</summary>
    const int AsTheyCome = 2, Strong = 40;

    /// <summary>Real seconds for which he has lain there before.</summary>
    const float LiesThere = 0.5f;

    /// <summary>Real seconds from one press on the menu to the next, and m/s at which his vehicle rolls.</summary>
    const float Pause = 0.4f, Rolls = 8;

    /// <summary>Levels that he still presses before this run.</summary>
    readonly Queue<int> hops = [];
    int runs;
    bool rolls;
    double next, lostAt;

    public void Hear(string what)
    {
        if (what == "OnGameplayStart")
        {
            runs++;
            hops.Clear();
        }
        else if (what == "OnGameplayStop" && runs > AsTheyCome && LevelSelectController.Instance is { levelParameters.Count: > 1 and var count })
        {
            Strengthen();
            hops.Enqueue(count - 1);
            hops.Enqueue(runs % count);
        }
    }

    public void Frame()
    {
        if (hops.Count > 0 && BoardManager.Instance?.CurrentBoard == BoardManager.Board.playMenu && GameManager.Instance is { CanStartGameplay: true } && Clock.RealTime > next)
        {
            next = Clock.RealTime + Pause;
            LevelSelectController.Instance!.ButtonLevel(hops.Dequeue());
        }
        if (GameRun.Now is not { IsOn: true, AwaitsCard: true })
            lostAt = Clock.RealTime;
        else if (runs == AsTheyCome + 1 && Clock.RealSince(lostAt) > LiesThere)
            RollIntoTarget();
    }

    static void Strengthen()
    {
        string[] keys = ["engineUpgradeIndex", "tiresUpgradeIndex", "boostUpgradeIndex"];
        foreach (string key in keys)
            for (int level = 0; level <= 30; level++)   // some games have upgrades for each level
                Raise(level == 0 ? key : $"{key}{level}");
    }

    /// <summary>Never down: a level that was stepped back from can't be bought again, and the player would press its card for ever.</summary>
    static void Raise(string key) => Prefs.SetInt(key, Math.Max(Prefs.GetInt(key), Strong));

    void RollIntoTarget()
    {
        if (SceneTarget.Ins.OrNull() is not { Object.ActiveInTree: true } target || Played.Current?.Body is not { } vehicle)
            return;
        if (!rolls)
            NewCarCounterManager.Instance?.TeleportAtTheEnd();
        rolls = true;
        vehicle.Velocity = Rolls * Vectors.Unit(target.EndPos - vehicle.Transform.Position);
    }
}
