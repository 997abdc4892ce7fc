using Hurtle.Levels;
using Tumble.Drawing;
using Tumble.Input;

namespace Hurtle.Cameras;

/// <summary>
/// A second camera, close to the hero. On the first attempt at a level it may fly there from the goal. While it shows, the main one is off;
/// that one comes back at the finish, or whenever this one goes.
/// </summary>
public sealed partial class CameraPOV : Component
{
    const float BoardWait = 0.1f;

    /// <summary>The camera waits for the logo to go, and for these screens.</summary>
    public bool waitForSplashScreen;
    public BoardManager.Board[] waitOnBoards = [];

    /// <summary>The camera goes as soon as the player presses.</summary>
    public bool disableGameobjectOnInput;

    /// <summary>The camera is there only for the first attempt's flight.</summary>
    public bool onlyFliesIn;

    /// <summary>How eagerly it follows, and its place seen from the hero.</summary>
    public float speed = 3;
    public Vector3 delta;

    /// <summary>The camera keeps looking at him in the run too.</summary>
    public bool allwaysLookAtTargetAndIgnoreFixedRotationAfterStartRotation;

    public Camera? myCam;

    Transform? target;
    Quaternion defaultRotation;
    bool isReady, finishState;

    static CameraMove? Main => CameraMove.Instance;

    void FindTarget() => target = NewCarCounterManager.Instance?.CarScript?.ragdollController.OrNull()?.ragdollMainRigid.OrNull()?.Transform;

    protected override void OnFirstFrame()
    {
        myCam = myCam.OrNull() ?? Get<Camera>();
        if (Alive(myCam))
            myCam.Enabled = false;
        int level = LevelSelectController.CurrentLevelIndex;
        if (level < playAnimFromSceneTargetToPlayerOnFirstAttemptAtLevelIndex.Length && playAnimFromSceneTargetToPlayerOnFirstAttemptAtLevelIndex[level])
            playAnimFromSceneTargetToPlayer = GameManager.Instance is { AttemptsPerLevel: 0 };
        defaultRotation = Transform.Rotation;
        if (onlyFliesIn && !playAnimFromSceneTargetToPlayer)
            Object.SetActive(false);
        else
            Run(Begin());
    }

    IEnumerator Begin()
    {
        do
        {
            yield return Wait.RealSeconds(BoardWait);
            FindTarget();
        }
        while (!Alive(target) || Main is null);   // until then the main one shows the level
        ShowMain(false);
        afterHitRotation = Angles.ToTurn(afterHitRotationEuler);
        if (playAnimFromSceneTargetToPlayer)
            BeginAtGoal(target);
        while (waitForSplashScreen && StartLogoController.IsShowed)
            yield return null;
        while (BoardManager.Instance is { } boards && Array.Exists(waitOnBoards, boards.CurrentBoardIs))
            yield return null;
        if (!playAnimFromSceneTargetToPlayer)
            Transform.Position = target.Position + delta;
        Run(FlyIn());
        isReady = true;
    }

    protected override void OnDisabled()
    {
        ShowCanvases(true);
        ShowMain(true);
    }

    void ShowMain(bool shown)
    {
        if (Main?.Cam is { } main && Alive(main))
            main.Enabled = shown;
        if (Alive(myCam))
            myCam.Enabled = !shown;
    }

    protected override void OnFrame()
    {
        if (!isReady)
            return;
        if (disableGameobjectOnInput && Controls.PointerHeld)
        {
            Object.SetActive(false);
            return;
        }
        finishState |= Main?.cameraState == CameraMove.State.finish;
        if (!Alive(target))
            FindTarget();
        if (!Alive(target))
            return;
        if (GameManager.triggerResetInvoked)
            speed = MathF.Max(0, speed - 8 * Clock.Delta);
        Transform.Position = Ease.Mix(Transform.Position, target.Position + delta, Math.Clamp(speed * Clock.Delta, 0, 1));
        if (finishState)
            Finish();
        else
            Look(target);
    }

    void Look(Transform target)
    {
        if (!GameManager.inGameplay)
            Transform.LookAt(target.Position);
        else if (lerpToNormalRotation)
        {
            Transform.Rotation = Quaternion.Lerp(Transform.Rotation, defaultRotation, Math.Clamp(4 * Clock.Delta, 0, 1));
            lerpToNormalRotation = Angles.Between(Transform.Rotation, defaultRotation) >= 1;
        }
        bool hasJumped = GameManager.inGameplay && NewCarCounterManager.Instance?.CarScript is { afterJump: true };
        if (allwaysLookAtTargetAndIgnoreFixedRotationAfterStartRotation)
        {
            if (hasJumped)
                ShiftAfterJump();
            var goal = playAnimFromSceneTargetToPlayer && SceneTarget.Ins.OrNull() is { } aim ? aim.Transform.Position : target.Position;
            Transform.LookAt(Ease.Mix(goal, target.Position, MathF.Pow(Math.Clamp(startRotattionFactor, 0, 1), 4)));
        }
        else if (rotateToUpAfterHit && hasJumped && afterHitRotationFactor < 1)
            TurnAfterJump();
    }
}
