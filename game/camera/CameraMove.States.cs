using Hurtle.Ragdolls;
using Tumble.Drawing;

namespace Hurtle.Cameras;

/// <summary>What the run is at, and what others tell the camera about it.</summary>
public sealed partial class CameraMove
{
    /// <summary>The rig's rate of turning in flight, and by how much it may miss it.</summary>
    const float FlightSpeed = 32, SpeedTolerance = 0.1f;

    /// <summary>Metres that are left between the vehicle's rear and the camera, and what each of its own adds: a bus would fill the picture.</summary>
    const float Clearance = 2, ClearancePerMetre = 0.2f;

    /// <summary>Metres from the player to the rear of his vehicle.</summary>
    float reachBack;

    float speed, speedFieldOfViewChange, camLocalPosSpeed = 1, targetFieldOfView = 60;

    public State cameraState { get; private set; }

    /// <summary>How the camera shows the game from now on. After a win only the finish counts.</summary>
    public void SetState(State state)
    {
        if (GameManager.win && state != State.finish)
            return;
        if (state == State.jump && Alive(target))
            way.JumpAt(target.Position);
        cameraState = state;
        if (state == State.finish)
            BeginFinish();
        if (state is State.jump or State.flying)
        {
            if (GameRules.Now.KeepsFramingInFlight)
                return;
            orbit.Begin();
            Run(AnimSpeed());
        }
        Frame(state);
        if (state == State.finish && portraysHero)
            targetFieldOfView = Cut.NearView;
        if (state == State.jump && (GameRules.Now.HeroGlides || GameRules.Now.HeroFlies))   // else the run would begin with a look straight down
            (flyingXAngle, flyingZAngle) = (flyingAndLandingTargetRotationEuler.X, 0);
        if (state == State.landing && GameRules.Now.HasWings)
            flyingAndLandingTargetRotationEuler.X = -60;
    }

    void Frame(State state)
    {
        foreach (var framing in Framings.Usual.For(state))
            Take(framing);
        foreach (var framing in GameRules.Now.Framings.For(state))
            Take(framing);
    }

    void Take(CameraFraming framing)
    {
        if (!framing.Fits(isWide, GameManager.liveOps))
            return;
        speed = framing.Turn ?? speed;
        speedFieldOfViewChange = framing.Zoom ?? speedFieldOfViewChange;
        camLocalPosSpeed = framing.Shift ?? camLocalPosSpeed;
        targetFieldOfView = framing.View ?? targetFieldOfView;
    }

    IEnumerator AnimSpeed()
    {
        do
        {
            speed = Ease.Mix(speed, FlightSpeed, Clock.Delta);
            yield return null;
        }
        while (MathF.Abs(speed - FlightSpeed) > SpeedTolerance);
        speed = FlightSpeed;
    }

    /// <summary>Whom it follows, if he is of the lighter kind.</summary>
    internal RagdollSimpleController? Rider { get; private set; }

    /// <summary>Follows the player from now on: the driver of the vehicle if it has one.</summary>
    public void Follow(IPlayed played)
    {
        target = PlayerOf(played, GameRules.Now.CameraStaysWithVehicle ? null : RagdollController.Ins);
        Rider = played.Object.AllInChildren<RagdollSimpleController>().Find(rider => rider.canTriggerWin);
        targetRigid = played.Body;
        float rear = target.Position.Z;
        foreach (var part in played.Object.AllInChildren<MeshRenderer>())
            rear = MathF.Min(rear, part.Bounds.Min.Z);
        reachBack = target.Position.Z - rear;
    }

    /// <summary>An offset, lengthened as far as it takes to be clear of a long vehicle while the player sits in it.</summary>
    Vector3 Clear(Vector3 offset) =>
        RagdollController.Ins is { ragdollEnabled: true } ? offset : offset.WithY(MathF.Max(offset.Y, reachBack * (1 + ClearancePerMetre) + Clearance));

    /// <summary>The rider who counts at the goal, else the driver, else the vehicle.</summary>
    internal static Transform PlayerOf(IPlayed played, RagdollController? driver)
    {
        foreach (var rider in played.Object.AllInChildren<RagdollSimpleController>())
            if (rider.canTriggerWin && Alive(rider.mainRigid))
                return rider.shown.OrNull() ?? rider.mainRigid.Transform;
        return driver?.ragdollMainRigid.OrNull()?.Transform ?? played.Object.Transform;
    }

    /// <param name="immediately">Without easing there.</param>
    /// <param name="blackScreenTime">Real seconds of black picture, which hide the cut.</param>
    public void ForceCameraFOV(float newFOV, bool immediately, float blackScreenTime)
    {
        targetFieldOfView = newFOV;
        if (immediately)
            cam.fieldOfView = newFOV;
        if (blackScreenTime > 0 && Alive(blackPlane))
            Run(Blink(blackScreenTime));
    }

    IEnumerator Blink(float seconds)
    {
        SetBlackScreen(true);
        yield return Wait.RealSeconds(seconds);
        SetBlackScreen(false);
    }

    public void SetBlackScreen(bool shown) => blackPlane.OrNull()?.SetActive(shown);

    /// <summary>The place that the camera shows at the end of the run.</summary>
    public void SetFinishTargetCameraPos(Vector3 pos) =>
        finishTargetCameraPos = GameRules.Now.RaisesFinishPoint ? pos + new Vector3(0, 1.75f, 0) : pos;

    /// <summary>From where it shows it.</summary>
    public void SetFinishTargetCameraRot(Quaternion rotation) => finishTargetRotationEuler = Angles.FromTurn(rotation);

    /// <summary>Starts what is to move with the camera in flight, or ends it: with its round, or at once.</summary>
    public void SetAdditionalCameraAnims(bool state, bool disableLoop)
    {
        foreach (var anim in additionalCameraAnims)
        {
            if (state)
                anim.Enable();
            else if (disableLoop)
                anim.DisableLoop();
            else
                anim.Disable();
        }
    }

    void FindEndOfLevel(string name, bool success, IReadOnlyList<SceneObject> roots)
    {
        way.FindEnd();
        if (!Alive(target) && Played.Current is { } player)   // the level before had given it something of its own to show
            Follow(player);
    }
}
