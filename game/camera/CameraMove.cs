using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// The rig of the main camera. Its object is where the player's vehicle or driver is; the camera hangs above it and looks down at it, so a
/// pitch of -60 degrees shows the player from behind and from 30 degrees above the horizon. The game, the vehicle and the level tell it by
/// <see cref="SetState"/> how far the run has come.
/// </summary>
public sealed partial class CameraMove : SceneSingleton<CameraMove>
{
    /// <summary>What the run is at. Content knows them by these numbers.</summary>
    public enum State
    {
        start = 0, downhill = 1, beforeJump = 2, jump = 3, flying = 4, landing = 5, finish = 6, startLiveOps = 7, closeToTarget = 8, afterClick = 9,
    }

    /// <summary>Levels know the camera's objects by this tag.</summary>
    public const string MainCameraTag = "MainCamera";

    /// <summary>While set, a drag doesn't turn the camera round the vehicle on the menu. Stays from run to run.</summary>
    public static bool BlockRotateInput { get; set; }

    /// <summary>Factors on the camera's distance for heroes without a vehicle. The second stays from run to run.</summary>
    public static float ZoomIn { get; set; } = 1;
    public static float ZoomOut { get; set; } = 1;

    /// <summary>How fast the camera swings back behind the player in flight.</summary>
    public static float AutoRotationSpeed { get; set; } = 1;

    // From the rig to the camera, in metres along the rig's own axes

    /// <summary>From the rig to the camera on the slope, at rest and at full speed; on the menu the second counts.</summary>
    public Vector3 deltaVector0 = new(0, 10, 0), deltaVector1 = new(0, 14, 0);

    /// <summary>What is added in live-ops, and close to a target.</summary>
    public Vector3 additionalDeltaVectorLiveOps, additionalDeltaVectorCloseToTarget = new(0, 12, 0);

    /// <summary>From the rig to the camera from the jump on, also at the finish.</summary>
    public Vector3 flyingAndLandingTargetDelta = new(0, 24, 0);

    /// <summary>The camera has a distance of its own after the landing.</summary>
    public bool useSeparateLandingTargetDelta;
    public Vector3 separateLandingTargetDelta = new(0, 24, 0);

    /// <summary>After the landing, degrees by which it looks up more than in flight, and a second of real time by which it circles the player.</summary>
    public float landingLift, landingOrbitSpeed;

    /// <summary>The camera has a distance of its own once the run is over: the result leaves only a part of the picture free.</summary>
    public bool useSeparateFinishTargetDelta;
    public Vector3 separateFinishTargetDelta = new(0, 24, 0);

    /// <summary>From the rig to the camera at the finish, in games where it stays with the player there.</summary>
    public Vector3 eskavelFinishTargetDelta = new(0, 10, 0);

    // The rig's turn, in degrees

    /// <summary>
    /// The rig's turn on the slope, at rest and at full speed. The turn about the upright axis doesn't count: the rig looks where the player does.
    /// A view from the side hangs the camera in a child of the rig that is turned.
    /// </summary>
    public Vector3 rotationEuler0 = new(-55, 5, 0), rotationEuler1 = new(-60, 5, 0);

    /// <summary>Full speed is 1 over it, in m/s.</summary>
    public float velocityMagnitudeRotationFactor = 0.1f;

    public Vector3 rotationEulerLiveOps = new(-45, -60, 0), rotationEulerCloseToTarget = new(-45, 60, 0);
    public Vector3 flyingAndLandingTargetRotationEuler = new(-60, 75, 0), finishTargetRotationEuler = new(-30, 75, 0);

    /// <summary>The camera doesn't swing back behind the player in flight, but on round him.</summary>
    public bool disableAutoRotation;

    /// <summary>A drag on the menu turns the camera round the vehicle: so many degrees across the whole screen, within these.</summary>
    public bool rotateOnInput, rotateOnInputUpDown;
    public float rotateInputSpeed = 100;
    public Vector2 rotateMinMaxX = new(-45, 45), rotateMinMaxY = new(-45, 45);

    // How it follows

    /// <summary>Metres from the player to the point that is shown.</summary>
    public Vector3 deltaPos = new(0, 0, 1);

    /// <summary>The part of the way from his hips to his head at which it looks as he tumbles: in a narrow window a head that is thrown about would leave the picture.</summary>
    public float towardsHead;

    /// <summary>About how many seconds the rig is behind.</summary>
    public float cameraMoveSmoothTime = 0.05f;

    /// <summary>The rig doesn't turn: the camera looks at the player from where it is, so fast, and turned by so much.</summary>
    public bool lookAtTarget;
    public float lookAtSpeed = 2;
    public Vector3 lookAtOffset;

    /// <summary>Metres by which a hero's picture sinks over the flight, and by which it rises with a driver in the vehicle.</summary>
    public float endDeltaPosY = -1.5f, deltaPositionFlying = 3;

    /// <summary>Animations that play while the vehicle shows its flight animation.</summary>
    public AnimatedObject[] additionalCameraAnims = [];

    /// <summary>What fills the picture where a cut is to be hidden.</summary>
    public SceneObject? blackPlane;

    /// <summary>What it follows, and the body whose speed counts.</summary>
    [NotStored] public Transform? target;
    [NotStored] public Body? targetRigid;

    /// <summary>Whether the rig goes along and turns; who clears one lets the camera stay behind for the rest of the run.</summary>
    [NotStored] public bool updatePos = true, updateRot = true;

    internal Transform camTrans = null!;
    Camera cam = null!;
    float startTargetFieldOfView;
    bool isWide;

    /// <summary>Switched off while another camera shows the game.</summary>
    public Camera Cam => cam;

    /// <summary>One looks through it: not from another room, nor from beside the road.</summary>
    internal static bool IsShown => Instance is { } main && Camera.Shown == main.Cam;

    public CameraMove() => shake = new(this);

    protected override void OnCreated()
    {
        base.OnCreated();
        ZoomIn = AutoRotationSpeed = 1;
        FindCamera();
        SetUpCuts();
        shake.SetUp();
        LevelSelectController.LevelLoadedEvent += FindEndOfLevel;
    }

    // The child, or its child: some scenes put a shaking or swaying object between.
    void FindCamera()
    {
        camTrans = Object.Children[0].Transform;
        if (camTrans.Object.Get<Camera>() is null)
            camTrans = camTrans.Object.Children[0].Transform;
        cam = camTrans.Object.Get<Camera>()!;
    }

    protected override void OnFirstFrame()
    {
        TakeAnglesOfBuild();
        isWide = NewCarCounterManager.Instance is { ItsWideVehicle: true };
        SetState(GameManager.liveOps ? State.startLiveOps : State.start);
        startTargetFieldOfView = targetFieldOfView;
        NewCarCounterManager.SelectedCarEvent += SuitVehicle;
        if (NewCarCounterManager.Instance is { } cars)
            SuitVehicle(cars.SelectedCarSettings);
        GameManager.Instance?.OnGameInited.Add(Begin);
        Enabled = false;
    }

    void TakeAnglesOfBuild()
    {
        if (GameRules.Now.CameraTurns is { } turns)
        {
            (rotationEuler0, rotationEuler1) = (turns.Rest, turns.Fast);
            flyingAndLandingTargetRotationEuler = turns.Flight ?? flyingAndLandingTargetRotationEuler;
            finishTargetRotationEuler = turns.Finish ?? finishTargetRotationEuler;
        }
        finishRotateCameraSpeed = GameRules.Now.FinishOrbitSpeed ?? finishRotateCameraSpeed;
        if (GameRules.Now.HeroTumbles)
            Transform.Rotation = Angles.ToTurn(rotationEuler0);
    }

    // A simpler rig on the same object takes the camera over; the states still come here.
    void Begin() => Enabled = Get<CameraMoveSimple>() is null;

    /// <summary>The menu shows wide vehicles from further away.</summary>
    void SuitVehicle(NewCarCounterManager.CarSettings car)
    {
        isWide = car.itsWideVehicle;
        if (cameraState is State.start or State.startLiveOps)
            targetFieldOfView = isWide ? 90 : startTargetFieldOfView;
    }

    protected override void OnDestroyed()
    {
        LevelSelectController.LevelLoadedEvent -= FindEndOfLevel;
        RagdollController.OnStartJumpEvent -= takeOff.Begin;
        NewCarCounterManager.SelectedCarEvent -= SuitVehicle;
        GameManager.Instance?.OnGameInited.Remove(Begin);
    }

    internal static void Reset()
    {
        BlockRotateInput = false;
        ZoomIn = ZoomOut = AutoRotationSpeed = 1;
    }
}
