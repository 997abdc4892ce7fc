using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>What the things of a level leave written about a run, for all to read.</summary>
static class RunMarks
{
    /// <summary>Before each run: a level without such a thing would keep what the last run left.</summary>
    public static void Clear()
    {
        FinishTarget.IsDone = FinishTarget.IsShredding = FinishTrigger.IsDone = false;
        TriggerReset.isReseted = SpikesTrigger.IsOnSpikes = CutscenesController.IsPlaying = false;
        Bowled.Reset();
    }

    /// <summary>For tests.</summary>
    internal static void Reset()
    {
        Clear();
        SceneTarget.Reset();
        FinishTarget.Reset();
        FinishTrigger.Reset();
    }
}
