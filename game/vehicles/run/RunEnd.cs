/*
 * Closes a run by one of three ways in: DoEndGame for an ordinary end, SceneWin for a goal,
 * SoftResetGameplay for a loss or skip. Two flags on the car keep them apart: isEnded lets
 * DoEndGame work once, and hasReseted stops a second loss and turns a later win away. They stop
 * the boost or the wind, place the camera and tell the metres, then start ResultWait or, after a
 * failed mission, the next try. RestWatch stops looking once either flag is set.
 */
using Hurtle.Cameras;
using Hurtle.Levels;
using Hurtle.Results;
using Hurtle.Screens;

namespace Hurtle.Vehicles;

/// <summary>
/// How a run ends: at a finish, with a win, or lost to water, spikes or the skip key. Each way counts once, and all lead to the same short
/// wait, after which the result comes.
/// </summary>
sealed class RunEnd(RearWheelDrive car)
{
    /// <summary>Real seconds in which one sees how a mission was missed.</summary>
    const float MissInSight = 0.8f;

    readonly Wreck wreck = new(car);
    readonly EndScene scene = new(car);
    /// <summary>
    /// One instance serves the whole run, because it remembers that it has started: a win that
    /// follows an ordinary end starts no second result.
    /// </summary>
    readonly ResultWait wait = new(car);

    public void PutEndSceneAside() => scene.PutAside();

    /// <summary>Metres of the flight count up to here.</summary>
    public void MarkLanding()
    {
        car.endHopPos = car.HeroPosition;
        if (GameManager.liveOps)
            return;
        // Only the way along Z counts: from Z 12 to Z 112 is 100, however far he went sideways or
        // up.
        float distance = car.endHopPos.Z - car.startHopPos.Z;
        Speedometer.Instance?.SetLandingDistance(distance);
        PointsManager.Instance?.AddDistancePoints(distance);
    }

    void MarkEnd()
    {
        PointsManager.Instance?.AddTotalDistancePoints(car.currentDistanceFloat);
        GameRun.Now.Metres = car.currentDistance;
    }

    void StopMoving()
    {
        // Comes before DisableBoost, so that a screen still held can't light the boost again:
        // EnableBoost returns at once without it.
        car.allowInputBoost = false;
        car.boost.DisableBoost();
        car.flying = false;
    }

    public void DoEndGame(float delay) => car.Run(EndAfter(delay));

    IEnumerator EndAfter(float delay)
    {
        // Real seconds, so slow motion doesn't stretch the delay. If the run ends meanwhile, the
        // isEnded check catches the late call.
        yield return Wait.RealSeconds(delay);
        DoEndGame(false);
    }

    public void DoEndGame(bool withFlag)
    {
        if (car.isEnded)
        {
            if (GameRun.Now.IsFinished)
                ResultScreenManager.Instance?.TakePictureBack();   // it has rolled into its goal after all
            return;
        }
        // Set after a soft reset too: such a late call still stops the engine and turns the camera
        // to the finish, but hasReseted keeps it from telling the metres, showing the scene or
        // starting the result again.
        car.isEnded = true;
        StopMoving();
        if (car.stopEngineSoundOnEndGame)
            car.sounds.StopEngine();
        if (!GameRules.Now.FollowsToFinish)
            CameraMove.Instance?.SetFinishTargetCameraPos(car.HeroPosition);
        CameraMove.Instance?.SetState(CameraMove.State.finish);
        if (!GameManager.liveOps)
        {
            Speedometer.Instance?.SetFinalDistance(car.currentDistanceFloat);
            if (!car.hasReseted)
            {
                if (!GameRun.Now.IsFinished)
                {
                    PointsManager.Instance?.SetSpeedUp(true, true);   // before the metres are told: they go by quickly
                    ResultScreenManager.Instance?.GivePictureToLoser();
                }
                MarkEnd();
                scene.Show(withFlag);
                Vibration.PlayMediumVibe();
            }
        }
        // Stands outside the liveOps check above, since a failed mission has to get to its next
        // try from here.
        if (!car.hasReseted)
            GoOn(itsFromSkip: false);
        car.additionalEvents.OnDoEndGame(true);
        Tell(nameof(DoEndGame));
    }

    /// <summary>
    /// False if the run was already lost by a soft reset. After an ordinary end it still counts,
    /// and the loser's picture is taken back.
    /// </summary>
    public bool SceneWin()
    {
        if (car.hasReseted)
            return false;
        ResultScreenManager.Instance?.TakePictureBack();
        if (!GameRules.Now.FollowsToWin)
            CameraMove.Instance?.SetFinishTargetCameraPos(car.ragdollController.OrNull()?.position ?? car.trans.Position);
        if (!GameManager.liveOps)
        {
            Speedometer.Instance?.SetFinalDistance(car.currentDistanceFloat);
            MarkEnd();
        }
        Vibration.PlayMediumVibe();
        // Doesn't go through GoOn, so a win leads to the result in liveOps as well.
        car.Run(wait.WaitForEndGameplay(itsFromSkip: false));
        car.sounds.StopWind();
        Tell(nameof(SceneWin));
        return true;
    }

    /// <summary>A second press changes nothing: the result is on its way, with the coins. Only a missed mission shows none.</summary>
    public void TrySoftResetGameplay()
    {
        if (!car.afterJump || car.hasReseted && GameManager.liveOps && GameManager.Instance?.Missions is { IsLiveOpsFail: true })
            GameManager.Instance?.ResetGameplay();
        else
            SoftResetGameplay(GameRules.Now.SkipDestroys);
    }

    public void SoftResetGameplay(bool destroyCar)
    {
        // False before gameplay has first begun, so a call that early resets the game below
        // instead of being taken for one after the end.
        bool isOver = GameManager.wasInGameplay && !GameManager.inGameplay;
        if (!car.afterJump && !isOver)
        {
            GameManager.Instance?.ResetGameplay();
            return;
        }
        if (car.hasReseted || isOver)
        {
            if (!car.isOnWaterHit)   // who falls in now, perhaps behind the result page, only splashes
                WaterFall.Look(car);
            return;
        }
        // From here on SceneWin returns false: a goal that he slides into after the loss wins
        // nothing.
        car.hasReseted = true;
        car.exhaust.SetExhoustParticles(0);
        StopMoving();
        car.sounds.StopWind();
        car.allowBoost = car.landing = false;
        car.braking = true;
        car.flyParticles.OrNull()?.SetActive(false);
        MarkLanding();
        HoldCamera(destroyCar);
        if (!GameManager.liveOps)
        {
            Speedometer.Instance?.SetFinalDistance(car.currentDistanceFloat);
            MarkEnd();
            // A run that has already finished gets no end scene for falling in afterwards.
            if (!GameRun.Now.IsFinished)
                scene.Show(withFlag: false);
        }
        if (destroyCar)
            wreck.BlowUp();
        else
            Vibration.PlayMediumVibe();
        WaterFall.Look(car);
        GoOn(itsFromSkip: true);
        car.OnResetTriggeredEvent.Invoke();
        Tell(nameof(SoftResetGameplay));
    }

    /// <summary>To the result; from a missed mission straight to its next try.</summary>
    void GoOn(bool itsFromSkip)
    {
        // Outside liveOps, or without missions, the result follows. In a mission only a failure
        // starts something here; one that hasn't failed is left running.
        if (!GameManager.liveOps || GameManager.Instance?.Missions is not { } missions)
            car.Run(wait.WaitForEndGameplay(itsFromSkip));
        else if (missions.IsLiveOpsFail)
            car.Run(TryAgain());
    }

    static IEnumerator TryAgain()
    {
        yield return Wait.RealSeconds(MissInSight);
        // Asked again after the pause, as the game may be gone or the mission no longer failed by
        // then.
        if (GameManager.Instance is { Missions.IsLiveOpsFail: true } game)
            game.ResetGameplay();
    }

    void HoldCamera(bool destroyCar)
    {
        if (GameRules.Now.HeroAlone || CameraMove.Instance is not { } rig)
            return;
        // With FollowsWreck, a destroyed car keeps the camera's present target, and one left whole
        // fixes it at the vehicle. Without FollowsWreck it is fixed at the hero.
        bool staysWithWreck = GameRules.Now.FollowsWreck && destroyCar;
        if (!staysWithWreck)
            rig.SetFinishTargetCameraPos(GameRules.Now.FollowsWreck ? car.trans.Position : car.HeroPosition);
        rig.SetState(CameraMove.State.finish);
        if (!staysWithWreck)
            rig.updatePos = rig.driftsAlong;
    }

    void Tell(string how) =>
        Report.Write("RunEnd", ("how", how), ("win", GameManager.win), ("distance", car.currentDistance), ("speed", car.gauge.Kmh), ("timeScale", Clock.Scale));

    /// <summary>A little over the goal, or before it.</summary>
    public void TeleportAtTheEnd()
    {
        if (!car.afterJump || FindEnd() is not { } place)
            return;
        car.trans.Place(place, Quaternion.Identity);
        car.landing = true;
    }

    /// <summary>
    /// The first that exists wins: finish line, scene target, finish gate. A target with its end at
    /// (0, 2, 100) gives (0, 3, 96), a metre up and four before it; a gate gives 1.2 behind its own
    /// forward side. With none of them, nothing is moved.
    /// </summary>
    static Vector3? FindEnd() =>
        Find.First<FinishTrigger>()?.endPosTrans.OrNull() is { } line ? line.Position
        : Find.First<SceneTarget>() is { } target ? target.EndPos + new Vector3(0, 1, -4)
        : Find.First<FinishTarget>() is { } gate ? gate.Transform.Position - gate.Transform.Forward * 1.2f
        : null;

    public void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot) => wreck.Shred(shredderPos, shredderRot);
}
