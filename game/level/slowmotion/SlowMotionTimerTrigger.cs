using Hurtle.Cameras;
using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>Beside a target: who hits it himself, not in his vehicle, sees it in slow motion.</summary>
public sealed class SlowMotionTimerTrigger : Component
{
    /// <summary>Real seconds, and the time scale.</summary>
    public float duration = 1, newTimeScale = 0.1f;

    bool slowMotion;

    protected override void OnFirstFrame() => Get<SceneTarget>()?.sceneWinEvent.Add(Begin);

    void Begin(SceneObject winner)
    {
        if (winner.InParents<RagdollController>() is null)
            return;
        CameraMove.Instance?.SetState(CameraMove.State.closeToTarget);
        Run(SlowDown());
    }

    // Who else changes the time scale meanwhile has his way for one step at most.
    protected override void OnStep()
    {
        if (slowMotion)
            GameRun.SetPace(newTimeScale);
    }

    IEnumerator SlowDown()
    {
        GameRun.SetPace(newTimeScale);
        slowMotion = true;
        yield return Wait.Seconds(duration * newTimeScale);
        slowMotion = false;
        GameRun.SetPace(1);
    }
}
