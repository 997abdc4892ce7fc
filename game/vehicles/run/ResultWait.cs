using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Results;
using Tumble.Input;

namespace Hurtle.Vehicles;

/// <summary>From the end of a run to its result: the shredder finishes, the last points are told, and who has won is cheered.</summary>
sealed class ResultWait(RearWheelDrive car)
{
    /// <summary>Seconds: of confetti, of cheering after a win, and of a pause before and after the last notes.</summary>
    const float Confetti = 14, Cheers = 3, Pause = 0.15f;

    /// <summary>
    /// Real seconds in which one sees him splash into the water, or fall off the world; for which his first hit is seen in any case; and those that
    /// follow a broken bone.
    /// </summary>
    const float LastSight = 0.9f, HitInSight = 2, AfterBreak = 0.6f;

    bool waitForEndGameplay;

    /// <summary>Waits for the result, and shows it. Only the first call counts.</summary>
    /// <param name="itsFromSkip">The run was lost or skipped: no time for pauses.</param>
    public IEnumerator WaitForEndGameplay(bool itsFromSkip)
    {
        if (waitForEndGameplay)
            yield break;
        waitForEndGameplay = GameRun.Now.IsDecided = true;
        HideControls();
        yield return Wait.EndOfFrame;
        if (GameRun.Now.IsFinished)
            ResultScreenManager.Instance?.ShowConfetti(Confetti);
        PointsManager.Instance?.SetSpeedUp(true, true, itsFromSkip || GameRun.Now.IsFinished && GameRules.Now.HurriesNotesAfterWin);
        if (FinishTarget.IsShredding)
            HideControls();
        yield return null;
        while (FinishTarget.IsShredding)
            yield return null;

        if (itsFromSkip)
        {
            if (TriggerReset.isReseted)
                yield return WaitForSight();
            if (GameRules.Now.PaysAirTimeAfterSkip)
                PointsManager.Instance?.StopAirTimePoints();
            yield return WaitForNotes();
        }
        else if (!GameRules.Now.HeroIsThrown)
        {
            yield return Wait.Seconds(Pause);
            yield return WaitForNotes();
            yield return Wait.Seconds(Pause);
        }
        else
        {
            PointsManager.Instance?.StopAirTimePoints();
            yield return Wait.EndOfFrame;
            yield return WaitForNotes();
            yield return Wait.EndOfFrame;
        }

        if (GameManager.win && GameRules.Now.HeroIsThrown && (!itsFromSkip || GameRules.Now.CheersSkippedWin))
            SfxManager.Instance?.PlaySound(SfxManager.ClipType.fanfare, 0.8f);
        if (GameRules.Now.HeroIsLaunched && CutscenesController.IsAvailable && CutscenesController.IsAllowed)
        {
            CutscenesController.Ins!.PlayCutscene();
            while (CutscenesController.IsPlaying && CutscenesController.Ins is not null)
                yield return null;
        }
        else if (GameManager.win)
            yield return Wait.Seconds(Cheers);
        GameManager.Instance?.EndGameplay();
    }

    /// <summary>Or until the player presses.</summary>
    IEnumerator WaitForSight()
    {
        for (float end = Clock.Real + LastSight; Clock.Real < MathF.Max(end, car.hits.firstHitTime + HitInSight) && !Controls.PointerPressed;)
        {
            if (CameraMove.Instance is { Moment: BreakCut })
                end = MathF.Max(end, Clock.Real + AfterBreak);
            yield return null;
        }
    }

    static IEnumerator WaitForNotes()
    {
        yield return null;
        while (PointsManager.Instance is { pointsNotificationCorutineRunning: true })
            yield return null;
    }

    static void HideControls()
    {
        if (BoardManager.Instance is { } boards && boards.CurrentBoardIs(BoardManager.Board.gamePlay))
            boards.HideControlls();
    }
}
