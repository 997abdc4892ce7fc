using Hurtle.Modes.LiveOps;

namespace Hurtle.Modes.Sideview;

/// <summary>After the last mission of a place the next place opens.</summary>
public sealed class NextPlace : Component
{
    protected override void OnFirstFrame() => LiveOpsManager.Instance?.LevelWin.Add(GoOn);
    protected override void OnDestroyed() => LiveOpsManager.Instance?.LevelWin.Remove(GoOn);

    static void GoOn()
    {
        if (LiveOpsManager.Instance is { allMissionsDone: true } && LevelSelectController.Instance is { } levels)
            levels.SetCurrentLevel(levels.CurrentSelectedLevelIndex + 1);
    }
}
