using Hurtle.Modes.LiveOps;
using Tumble.Input;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>From one shot to the next, and after the last.</summary>
public sealed partial class SlingshotController
{
    /// <summary>Real seconds after a hit for which one sees at least, and at most, what becomes of the driver; and his speed once he lies there.</summary>
    const float LeastTumble = 3, LongestTumble = 4.5f, Lies = 1.5f;

    /// <summary>Real seconds for which the skip key still means the shot before.</summary>
    const float Rethink = 0.5f;

    CarSlingshotController? tumbling;
    double lookedAt;

    /// <summary>The car that the picture is about: the one that was shot, until its driver has come down.</summary>
    internal CarSlingshotController? SeenCar => tumbling.OrNull() ?? CurrentCar;

    /// <summary>Brings the next car after a shot.</summary>
    public void PrepareNextCar()
    {
        Note(":::PPP::: PrepareNextCar");
        if (CameraMove2D.Instance is { } camera)
            camera.targetRigid = null;
        if (LiveOpsManager.Instance is { win: true })
            return;   // one looks at the last wreck until the result comes
        var shot = CurrentCar;
        var driver = shot?.Chassis.Driver;
        currentCarIndex++;
        if (currentCarIndex < cars.Length)
        {
            startSlingshotButton.OrNull()?.EnableButton();
            InitCar();
            if (shot is { HitAt: { } hit, IsGivenUp: false } && driver.OrNull()?.Get<Body2D>() is { } thrown)
                Run(LetHimLand(shot, thrown, hit));
            else
                LookAtNextCar();
        }
        else
        {
            CameraMove2D.Instance?.targetRigid = driver.OrNull()?.Get<Body2D>();
            Run(WaitAfterLastShoot());
        }
    }

    /// <summary>Nobody is called back to the sling in the middle of a fall; but who presses wants to shoot.</summary>
    IEnumerator LetHimLand(CarSlingshotController shot, Body2D driver, double hit)
    {
        tumbling = shot;
        CameraMove2D.Instance?.Watch(driver);
        while (Alive(tumbling) && !Controls.PointerPressed && LiveOpsManager.Instance is not { win: true } && Alive(driver)
            && (Clock.RealSince(hit) is < LeastTumble || Clock.RealSince(hit) < LongestTumble && driver.Velocity.Length() > Lies))
            yield return null;
        tumbling = null;
        if (LiveOpsManager.Instance is not { win: true })
            LookAtNextCar();
    }

    /// <summary>The player skips a car that he hasn't shot. Before the first shot nothing is lost yet: he is back on the menu.</summary>
    internal void GiveUpWaiting()
    {
        if (currentCarIndex == 0)
            GameManager.Instance?.ResetGameplay();
        else if (Alive(tumbling))
            tumbling = null;   // he has only seen enough of the last one
        else if (Clock.RealSince(lookedAt) > Rethink)
        {
            startSlingshotButton.OrNull()?.DisableButton();
            CurrentCar?.TryGameOver();
        }
    }

    void LookAtNextCar()
    {
        lookedAt = Clock.RealTime;
        HideDrivers();   // he sits in the next one
        if (CameraMove2D.Instance is not { } camera)
            return;
        camera.targetRigid = CurrentCar.OrNull()?.carRigid;
        camera.CutTo(CameraMove2D.State.slingshot);
    }

    /// <summary>What still rolls may yet hit the last car.</summary>
    IEnumerator WaitAfterLastShoot()
    {
        Note("WaitAfterLastShoot");
        BoardManager.Instance?.HideControlls();   // nothing is left to skip
        bool isOwnGame = GameRules.Now.ShootsCars;
        yield return Wait.RealSeconds(isOwnGame ? 2 : 4);
        if (LiveOpsManager.Instance is { win: true })
            yield break;
        ShowOutOfAmmo();
        if (isOwnGame)
        {
            blockInput = true;
            LiveOpsManager.Instance?.EndLost();   // what still rolls changes nothing any more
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
