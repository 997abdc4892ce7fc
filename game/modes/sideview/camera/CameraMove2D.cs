using Hurtle.Levels;
using Hurtle.Modes.LiveOps;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// The camera of what is seen from the side. Its root moves in the plane, at a depth that stays; its first child carries the eye, and stands
/// the further back the faster the car is.
/// </summary>
public sealed partial class CameraMove2D : Component
{
    static readonly PerRun<CameraMove2D?> instance = new(null);

    public enum State
    {
        /// <summary>The camera goes with the car.</summary>
        follow = 0,

        /// <summary>Looks at the sling; the player can look further along the level.</summary>
        slingshot = 1,

        /// <summary>Flies from the end of the level back to the sling.</summary>
        slingshotSceneStart = 2,

        /// <summary>Shows a car that was wrecked far away.</summary>
        cameraCloseUp = 3,
    }

    /// <summary>Logs each change of state.</summary>
    public bool debug;

    /// <summary>Where the root may go: to the right and up, and to the left and down with the eye near and far. Who was thrown out of the sling's car is followed anywhere.</summary>
    public Vector2 maxBounds = new(10000, 10000), minBounds0 = new(-10000, -10000), minBounds1 = new(-10000, -10000);

    /// <summary>The eye is furthest away at this speed's inverse: 0.025 stands for 40 m/s.</summary>
    public float camDistanceSensitivity = 0.025f;

    /// <summary>Metres that it looks ahead at most, until the run or the mission is won.</summary>
    public float maxDeltaSpeedMagnitude = 3.5f;

    /// <summary>Where the eye is in the root, at rest and at full speed; and after the jump, if those are to differ.</summary>
    public Vector3 cameraDistance0 = new(0, 0, -21), cameraDistance1 = new(0, 0, -25);
    public bool useCameraDistanceAfterJump;
    public Vector3 cameraDistance0AfterJump, cameraDistance1AfterJump;

    /// <summary>How fast the root comes after the car, and the eye to its distance, per second. Both begin at 0.</summary>
    public float cameraMoveSpeed = 6, distanceMoveSpeed = 100;

    /// <summary>How fast it comes after who was thrown out of the sling's car, per second: he turns back at each wall.</summary>
    public float thrownMoveSpeed = 60;

    /// <summary>Seconds by which the root's spring is behind.</summary>
    public float cameraSmoothDampMaxSpeed = 0.05f;

    /// <summary>The same after him.</summary>
    public float thrownSmoothing = 0.02f;

    /// <summary>How far away the eye goes from him at most, however fast he falls: 1 is as far as from a car at full speed.</summary>
    public float thrownFar = 1;

    /// <summary>Whom it follows.</summary>
    [NotStored] public Body2D? targetRigid;

    Transform camTrans = null!;
    Vector2 targetPosition2D, currentTargetSpeed;
    Vector3 targetPosition, currentVelocityRef;
    bool isAfterThrown;
    float zPos, currentCamDistanceSensitivity, currentCameraMoveSpeed, currentDistanceMoveSpeed;

    public static CameraMove2D? Instance => instance.OrFound();

    public State state { get; private set; }

    /// <summary>The eye's depth in the world.</summary>
    public float CameraDistanceZ => camTrans.Position.Z;

    protected override void OnCreated()
    {
        instance.Value = this;
        camTrans = Object.Children[0].Transform;
        targetPosition = Transform.Position;
        (targetPosition2D, zPos) = (targetPosition.Flat(), targetPosition.Z);
    }

    protected override void OnFirstFrame()
    {
        if (GameManager.liveOps || GameRules.Now.ShootsCars)
            state = State.slingshot;
    }

    public void SetState(State newState)
    {
        if (debug)
            EngineLog.Warning($"___SetState to: {newState} (old state: {state})", this);
        state = newState;
        isAfterThrown &= newState != State.slingshot;   // the next one still sits in his car
        if (newState != State.cameraCloseUp)
            LiveOpsManager.Instance?.cameraScrollbar.OrNull()?.Object.SetActive(newState == State.slingshot);
        if (newState == State.follow)
            BeginToFollow();
        else
            ShowSling(newState);
    }

    void BeginToFollow()
    {
        currentCamDistanceSensitivity = currentCameraMoveSpeed = currentDistanceMoveSpeed = 0;
        if (Alive(targetRigid))
            targetPosition2D = targetRigid.Transform.Position.Flat();
    }

    /// <summary>The car tells that it has jumped.</summary>
    public void VehicleWasJumped()
    {
        if (useCameraDistanceAfterJump)
            Run(UpdateCameraDistanceValues());
    }

    IEnumerator UpdateCameraDistanceValues()
    {
        const float Near = 0.05f;
        do
        {
            cameraDistance0 = Ease.Mix(cameraDistance0, cameraDistance0AfterJump, 7 * Clock.Delta);
            cameraDistance1 = Ease.Mix(cameraDistance1, cameraDistance1AfterJump, 7 * Clock.Delta);
            yield return null;
        }
        while (Vector3.Distance(cameraDistance0, cameraDistance0AfterJump) >= Near || Vector3.Distance(cameraDistance1, cameraDistance1AfterJump) >= Near);
        (cameraDistance0, cameraDistance1) = (cameraDistance0AfterJump, cameraDistance1AfterJump);
    }

    float Smoothing => isAfterThrown ? thrownSmoothing : cameraSmoothDampMaxSpeed;

    protected override void OnLateFrame()
    {
        if (!Alive(targetRigid))
        {
            FindCar();
            return;
        }
        if (state == State.follow)
            Follow();
        else if (!LookAtSling())
            return;
        Transform.Position = Spring.Damp(Transform.Position, targetPosition, ref currentVelocityRef, Smoothing, Clock.Delta);
    }

    void FindCar()
    {
        targetRigid = CarController.Instance?.carRigid;
        if (Alive(targetRigid))
            StartAt(targetRigid.Transform.Position.Flat());
    }

    /// <summary>A level that has just come is seen from where its car stands, not on the way there.</summary>
    void StartAt(Vector2 place)
    {
        targetPosition2D = place;
        Transform.Position = targetPosition = new Vector3(place, zPos);
    }

    /// <summary>The sling's car has hit something: from here on one sees from near what becomes of who sat in it.</summary>
    internal void CatchUp(Body2D driver)
    {
        if (state == State.follow)
        {
            targetRigid = driver;
            StartAt(driver.Transform.Position.Flat());
            isAfterThrown = true;
        }
        currentTargetSpeed = driver.Velocity;
    }

    /// <summary>The run is lost: what counts is what becomes of the driver.</summary>
    internal void Watch(Body2D driver) => targetRigid = driver;

    /// <summary>Somebody has won, or hit something: he is the picture's middle.</summary>
    static bool LooksAhead => !FinishTrigger.IsDone && LiveOpsManager.Instance is not { win: true }
        && SlingshotController.Known?.SeenCar?.HitAt is null && CarController.Known is not { HasHit: true };

    void Follow()
    {
        float real = Math.Clamp(Clock.UnscaledDelta, 0, 0.02f);
        currentCamDistanceSensitivity = MathF.Min(currentCamDistanceSensitivity + real * 0.005f, camDistanceSensitivity);
        currentCameraMoveSpeed = isAfterThrown ? thrownMoveSpeed : MathF.Min(currentCameraMoveSpeed + real * 2, cameraMoveSpeed);
        currentDistanceMoveSpeed = MathF.Min(currentDistanceMoveSpeed + real * 2, distanceMoveSpeed);

        float rate = currentCameraMoveSpeed * Clock.Delta;
        currentTargetSpeed = Ease.Mix(currentTargetSpeed, targetRigid!.Velocity, rate);
        float speed = currentTargetSpeed.Length();
        var ahead = speed <= 1e-5f ? default
            : LooksAhead ? currentTargetSpeed * MathF.Min(1, maxDeltaSpeedMagnitude / speed)
            : currentTargetSpeed * (Smoothing + 1 / MathF.Max(currentCameraMoveSpeed, 1));   // by so much it would be behind
        targetPosition2D = Ease.Mix(targetPosition2D, targetRigid.Transform.Position.Flat() + ahead, rate);

        float far = cameraDistance1.Z == 0 ? 0 : camTrans.LocalPosition.Z / cameraDistance1.Z;
        if (!isAfterThrown)   // he may have come no further than the sling
            targetPosition2D = Vector2.Min(Vector2.Max(targetPosition2D, Ease.Mix(minBounds0, minBounds1, far)), maxBounds);
        targetPosition = new Vector3(targetPosition2D, zPos + targetRigid.Transform.Position.Z);   // the sling's driver comes nearer
        PlaceEye(isAfterThrown ? MathF.Min(speed * currentCamDistanceSensitivity, thrownFar) : speed * currentCamDistanceSensitivity, currentDistanceMoveSpeed);
    }

    /// <param name="far">0 at rest, 1 at full speed.</param>
    void PlaceEye(float far, float rate)
    {
        var goal = Ease.Mix(cameraDistance0, cameraDistance1, far);
        camTrans.LocalPosition = goal with { Z = Ease.Mix(camTrans.LocalPosition.Z, goal.Z, rate * Clock.Delta) };
    }
}
