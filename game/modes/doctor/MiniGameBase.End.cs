using Hurtle.Audio;

namespace Hurtle.Modes.Doctor;

/// <summary>What is mended gets paid, until the patient is well or has had enough.</summary>
public abstract partial class MiniGameBase
{
    /// <summary>Seconds from the last spot to the result.</summary>
    const float FinishDelay = 0.15f;

    public virtual void MiniGameWin()
    {
        if (isWin || isEndGame)
            return;
        isWin = true;
        End(OnWinMGEvent);
    }

    public virtual void MiniGameLose()
    {
        if (isLose || isEndGame)
            return;
        (isWin, isLose) = (false, true);
        End(OnLoseMGEvent);
    }

    void End(AuthoredEvent told)
    {
        GameRun.Now.IsDecided = true;
        MiniGameProgress = CalculateProgress(allMiniGameTargets);
        told.Invoke();
        Report.Write("Treatment", ("won", isWin), ("progress", MiniGameProgress), ("coins", collectedReward), ("patience", Patience));
        Run(FinializingMiniGameCoro());
    }

    IEnumerator FinializingMiniGameCoro()
    {
        isEndGame = true;
        yield return Wait.Seconds(FinishDelay);
        if (isWin)
            Vibration.PlayMediumVibe();
        else
            RagdollAudio.Ins.OrNull()?.PlayLoseMiniGame();
        ShowTool(false);
        ShowRing(0);
        yield return Wait.Seconds(Applause);
        MiniGameManager.Instance?.MiniGameFinished(isWin);
        isDuring = false;
    }

    /// <summary>Seconds in which one sees what he thinks of it, before the result covers him.</summary>
    protected virtual float Applause => 1.2f;

    /// <summary>Gives the player a spot's share: it is mended.</summary>
    public virtual void ElementDone(Vector3 place)
    {
        collectedReward += deltaReward;
        tmpCollectedReward += deltaReward;
        MiniGameManager.Instance?.ShowCoin(camera.ToViewport(place));
    }

    protected void Finish(DoctorMiniGameTarget spot, Vector3 place)
    {
        ElementDone(place);
        spot.PlayFinishAnimations();
        OnDoneEvent.Invoke();
        Report.Write("Mended", ("what", spot.Name), ("coins", collectedReward));
    }

    /// <summary>For a scene's events: real seconds until time nearly stops, and for how long.</summary>
    public void SlowMotion(float delay, float duration) => Run(SlowMotionCoro(delay, duration));

    static IEnumerator SlowMotionCoro(float delay, float duration)
    {
        yield return Wait.RealSeconds(delay);
        yield return null;
        for (; Clock.Scale > 0.05f; Clock.Scale = Math.Clamp(Clock.Scale - 60 * Clock.UnscaledDelta, 0.05f, 1))
            yield return null;
        yield return Wait.RealSeconds(duration);
        for (; Clock.Scale < 1; Clock.Scale = Math.Clamp(Clock.Scale + 15 * Clock.UnscaledDelta, 0.2f, 1))
            yield return null;
    }
}
