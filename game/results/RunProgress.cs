using Hurtle.Levels;
using Hurtle.Vehicles;

namespace Hurtle.Results;

/// <summary>How much of its level the present run has done: by variants, by the length of its road, or by the metres to its goal.</summary>
public static class RunProgress
{
    static readonly PerRun<float?> goal = new(null);
    static readonly PerRun<bool?> countsVariants = new(null);
    static readonly PerRun<float> runUp = new(0);

    /// <summary>Metres from the lip to the level's goal; -1 for a level without one.</summary>
    public static float Goal => goal.Value ??= FindGoal();

    /// <summary>Metres before the lip from which on the run's own metres count: a hero's run-up is part of his way.</summary>
    public static float RunUp { get => runUp.Value; internal set => runUp.Value = value; }

    /// <summary>Progress is counted in the places of the level's goal, not in metres, and only the last place leads on to the next level.</summary>
    public static bool CountsVariants => countsVariants.Value ??=
        ResultScreenManager.Instance is { useNextLevelProgressAnim: true } && LevelVariants.Instance is { VariantCount: > 0 };

    /// <summary>The present run's progress, from 0 to 1.</summary>
    public static float Now => GameRun.Now.IsFinished ? 1 : Of(GameRun.Now.Metres);

    /// <param name="metres">As the run counts them.</param>
    public static float Of(float metres)
    {
        if (CountsVariants)
            return (LevelVariants.Instance!.CurrentVariant + 1f) / LevelVariants.Instance.VariantCount;
        if (GameRules.Now.Runner && RouteLength.length > 0)
            return Math.Clamp((Played.Current?.Distance ?? 0) / RouteLength.length, 0, 1);
        return Goal == 0 ? 0 : Math.Clamp(metres / (Goal + RunUp), 0, 1);
    }

    /// <summary>The run has missed. Of several goals the first that it didn't pass counts from now on, else the last.</summary>
    internal static void TakeNextGoal()
    {
        var places = Find.All<SceneTarget>().ConvertAll(static target => target.EndPos.Z);
        if (places.Count > 1)
            goal.Value = places.Where(static z => z > GameRun.Now.Metres).DefaultIfEmpty(places.Max()).Min();
    }

    static float FindGoal()
    {
        if (GameRules.Now.GoalMovesWithPlayer && GameRun.Now.IsFinished)
            return GameRun.Now.Metres;
        float z = (Find.First<IGoal>() ?? SceneTarget.Ins.OrNull())?.EndPos.Z ?? -1;
        if (z < 0)
            z = Find.First<FinishTarget>()?.Transform.Position.Z ?? -1;
        if (z < 0)
            z = Find.First<FinishTrigger>()?.EndPos.Z ?? -1;
        return z;
    }
}
