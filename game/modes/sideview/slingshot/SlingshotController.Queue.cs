using Hurtle.Modes.LiveOps;

namespace Hurtle.Modes.Sideview;

/// <summary>From one shot to the next, and after the last.</summary>
public sealed partial class SlingshotController
{
    /// <summary>Brings the next car after a shot.</summary>
    public void PrepareNextCar()
    {
        Write("");
        Note(":::PPP::: PrepareNextCar");
        if (CameraMove2D.Instance is { } camera)
            camera.targetRigid = null;
        if (LiveOpsManager.Instance is { win: true })
            return;   // one looks at the last wreck until the result comes
        var driver = CurrentCar?.Chassis.Driver;
        currentCarIndex++;
        if (currentCarIndex < cars.Length)
        {
            HideDrivers();   // he sits in the next one
            startSlingshotButton.OrNull()?.EnableButton();
            InitCar();
            CameraMove2D.Instance?.SetState(CameraMove2D.State.slingshot);
        }
        else
        {
            CameraMove2D.Instance?.targetRigid = driver.OrNull()?.Get<Tumble.Physics2D.Body2D>();
            Run(WaitAfterLastShoot());
        }
    }

    /// <summary>What still rolls may yet hit the last car.</summary>
    IEnumerator WaitAfterLastShoot()
    {
        Note("WaitAfterLastShoot");
        bool isOwnGame = GameRules.Now.ShootsCars;
        yield return Wait.RealSeconds(isOwnGame ? 2 : 4);
        if (LiveOpsManager.Instance is { win: true })
            yield break;
        InTheWay.NoteLoss();
        ShowOutOfAmmo();
        if (isOwnGame)
        {
            blockInput = true;
            LiveOpsManager.Instance?.EndLost();   // what still rolls changes nothing any more
            Clock.Scale = 1;
            SlingEndings.Instance?.ShowLoss();
            GameManager.Instance?.EndGameplay(false);
            BoardManager.Instance?.ShowBoard(BoardManager.Board.liveOps_resultPage);
            yield return Wait.RealSeconds(1.3f);
            LiveOpsManager.Instance?.SetShotGui(false);
            yield break;
        }
        yield return Wait.RealSeconds(1);
        LiveOpsManager.Instance?.LiveOpsFailed();
    }

    /// <summary>Those who were shot are gone: there is but one of him.</summary>
    internal void HideDrivers()
    {
        foreach (var car in cars)
            if (car.afterJump)
                car.Chassis.Driver.OrNull()?.Object.SetActive(false);
    }

    /// <summary>A blow is worth a look: the world goes slowly for a moment.</summary>
    internal void SlowDown()
    {
        if (GameManager.inGameplay && !isSlow)
            Run(Slow());
    }

    IEnumerator Slow()
    {
        const float Seconds = 1.8f, Share = 0.3f;
        isSlow = true;
        float usual = Clock.Scale, slow = Clock.Scale = usual * Share;
        yield return Wait.RealSeconds(Seconds);
        if (Clock.Scale == slow)
            Clock.Scale = usual;
        isSlow = false;
    }

    static void ShowOutOfAmmo()
    {
        if (LiveOpsManager.Instance is { } missions)
        {
            if (Alive(missions.missionTxt))
                missions.missionTxt.Text = "OUT OF AMMO";
            missions.outOfAmmoObject.OrNull()?.SetActive(true);
            missions.SetShotGui(true);
            missions.SetNormalModeGui(false);
            missions.SetSkipGui(false);
            missions.cameraScrollbar.OrNull()?.Object.SetActive(false);
        }
        Clock.Scale = 0;
        GameManager.Instance?.PrepareRateMeOrInterstitial();
    }
}
