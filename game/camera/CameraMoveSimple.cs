using Hurtle.Ragdolls;
using Tumble.Input;

namespace Hurtle.Cameras;

/// <summary>
/// In place of the main rig, on its object, or in a level that wants it: keeps a distance from the player that each state has, and looks at
/// him. The main rig goes on telling the state.
/// </summary>
public sealed class CameraMoveSimple : Component
{
    public sealed class StateParaameters
    {
        /// <summary>From the player to the camera, in metres.</summary>
        public Vector3 cameraDelta;

        /// <summary>Seconds; kept for content that names it, the rig's own counts.</summary>
        public float cameraMoveSmoothTime = 0.2f;

        /// <summary>How fast the rig comes there.</summary>
        public float positionLerpSpeed = 4;
    }

    /// <summary>About how many seconds it is behind.</summary>
    const float currentCameraMoveSmoothTime = 0.05f;

    const float DragRate = 4;

    /// <summary>What the camera does before the first state.</summary>
    public StateParaameters onCreatedParameters = new();

    public StateParaameters startParameters = new(), downhillParameters = new(), jumpParameters = new(), flyingParameters = new(),
        landingParameters = new(), finishParameters = new(), closeToTargetParameters = new();

    /// <summary>Metres for each pixel of a drag in flight, within these.</summary>
    public float rotateInputSpeed = 1;
    public Vector2 rotateMinMaxX = new(-5, 5), rotateMinMaxY = new(-5, 5);

    CameraMove legacyCameraMove = null!;
    Transform? targetTrans;
    Transform trans = null!, childTrans = null!;
    CameraMove.State currentCameraState;
    Vector3 currentCameraDelta, currentCameraPosition, currentVelocityRef, currentInputRotateAdd;
    Vector2 lastMouseViewportPos, inputRotateAdd;
    float positionLerpSpeed = 4;
    bool fixFitstTouch = true;

    protected override void OnFirstFrame() => Run(Begin());

    IEnumerator Begin()
    {
        Enabled = false;
        legacyCameraMove = Get<CameraMove>() ?? CameraMove.Instance!;
        bool isOfLevel = legacyCameraMove.Object != Object;
        if (!isOfLevel)
            legacyCameraMove.Enabled = false;
        trans = legacyCameraMove.Transform;
        currentCameraPosition = trans.Position;
        currentCameraDelta = onCreatedParameters.cameraDelta;
        yield return null;
        while (StartLogoController.IsShowed)
            yield return null;
        yield return Wait.RealSeconds(0.2f);
        yield return null;
        while (BoardManager.Instance is { CurrentBoard: BoardManager.Board.offlineEarnings or BoardManager.Board.rateMe })
            yield return null;
        yield return Wait.RealSeconds(0.2f);
        targetTrans = FindTarget();
        childTrans = trans.Object.Children[0].Transform;
        if (isOfLevel)   // until now the main rig has shown him: go on from there
        {
            legacyCameraMove.Enabled = false;
            trans.Position = currentCameraPosition = childTrans.Position;
        }
        UpdateState(CameraMove.State.start, force: true);
        Enabled = true;
    }

    static Transform? FindTarget() =>
        NewCarCounterManager.Instance?.CarScript is { } vehicle ? CameraMove.PlayerOf(vehicle, RagdollController.Ins) : null;

    /// <param name="force">Also if it is the present one.</param>
    public void UpdateState(CameraMove.State state, bool force = false)
    {
        if (state == currentCameraState && !force)
            return;
        currentCameraState = state;
        if (ParametersOf(state) is { } parameters)
            (currentCameraDelta, positionLerpSpeed) = (parameters.cameraDelta, parameters.positionLerpSpeed);
        childTrans.LocalRotation = Quaternion.Identity;
        childTrans.LocalPosition = Vector3.Zero;
    }

    StateParaameters? ParametersOf(CameraMove.State state) => state switch
    {
        CameraMove.State.start => startParameters,
        CameraMove.State.downhill => downhillParameters,
        CameraMove.State.jump => jumpParameters,
        CameraMove.State.flying => flyingParameters,
        CameraMove.State.landing => landingParameters,
        CameraMove.State.finish => finishParameters,
        CameraMove.State.closeToTarget => closeToTargetParameters,
        _ => null,
    };

    protected override void OnLateFrame()
    {
        if (!Alive(targetTrans))
        {
            targetTrans = FindTarget();
            return;
        }
        UpdateState(legacyCameraMove.cameraState);
        if (CanDrag)
            Drag();
        currentCameraPosition = Spring.Damp(currentCameraPosition, targetTrans.Position + currentCameraDelta,
            ref currentVelocityRef, currentCameraMoveSmoothTime, Clock.Delta);
        trans.Position = Ease.Mix(trans.Position, currentCameraPosition + currentInputRotateAdd, positionLerpSpeed * Clock.Delta);
        trans.LookAt(targetTrans.Position);
    }

    static bool CanDrag =>
        GameManager.inGameplay && !PopupMark.IsAnyUp && NewCarCounterManager.Instance?.CarScript is { afterJump: true };

    void Drag()
    {
        if (Controls.PointerPressed || fixFitstTouch)
            (lastMouseViewportPos, fixFitstTouch) = (WorldFinger.Position, false);
        if (!Controls.PointerHeld)
            return;
        var moved = (WorldFinger.Position - lastMouseViewportPos) * rotateInputSpeed;
        inputRotateAdd = new Vector2(
            Math.Clamp(inputRotateAdd.X + moved.X, rotateMinMaxX.X, rotateMinMaxX.Y),
            Math.Clamp(inputRotateAdd.Y - moved.Y, rotateMinMaxY.X, rotateMinMaxY.Y));
        lastMouseViewportPos = WorldFinger.Position;
        currentInputRotateAdd = Ease.Mix(currentInputRotateAdd, new Vector3(inputRotateAdd, 0), DragRate * Clock.Delta);
    }
}
