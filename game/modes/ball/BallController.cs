using Hurtle.Audio;
using Hurtle.Levels;
using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Modes.Ball;

/// <summary>One of the balls: it is kicked, flies, bounces and rolls out. The run goes where it goes.</summary>
public sealed partial class BallController : Component, IContactEntered, ISeenFromAfar
{
    /// <summary>m/s above which it draws a trail, below which it rolls out, and at which it sounds its loudest.</summary>
    const float Fast = 50, Slow = 5, Loudest = 50;

    /// <summary>Seconds of a slow roll, after which it is braked: so much drag at last, and so much more each second.</summary>
    const float RollsOutAfter = 2, RollingDrag = 1.3f, DragRate = 0.5f;

    /// <summary>How much further away it may be seen while it rolls.</summary>
    const float FarthestView = 2.5f;

    /// <summary>Seconds from one bounce that is heard to the next, and after which one is as loud as can be.</summary>
    const float BounceInterval = 0.3f, FullInterval = 3;

    /// <summary>Seconds after the kick in which it may still touch the platform.</summary>
    const float Leaves = 1;

    public AuthoredEvent OnKickEvent = new();
    public int ballID;

    /// <summary>The ball's trail when it is very fast.</summary>
    public SceneObject? smuga;
    public Body? rigidBody;
    public AudioClipPlayer? bounceAudio, kickAudio;

    /// <summary>Where the camera sees the ball from, before the kick and after it.</summary>
    public bool changeStartPositionCameraOffset, changeCameraOffsetOnJump;
    public Vector3 startPositionCameraOffset, cameraOffsetOnJump = new(0, 4, -4);

    /// <summary>The kick's spin, in radians a second: any, or between these two.</summary>
    public bool addStartAngularVelocity, randAngularVelocity = true, changeRotationOnJump;
    public float startMaxAngularMgn = 10;
    public Vector3 minStartAngularVelocity, maxStartAngularVelocity, onJumpRotation;

    /// <summary>Layers of the ground on which the ball rolls.</summary>
    public LayerMask collLayerMask;

    /// <summary>What the cameras look at before the kick.</summary>
    public Transform? startCameraTarget;

    /// <summary>The ball breaks into pieces at the end: what it looks like before, and those pieces.</summary>
    public bool useShattered;
    public MeshRenderer? normalVersion;
    public List<Body> shatteredVersion = [];

    /// <summary>Seconds from the start of the run until the cameras go with it.</summary>
    public float startGameDelay = 1;

    public bool useSkidmark, waitUpdateTillBallJumped;

    readonly List<Collider> under = [];
    Collider collider = null!;
    float kickedAt, bouncesFrom, sinceBounce, lowVelocityStreak, onGroundStreak;
    bool isGrounded;

    public static int CurrentID { get; private set; }
    public static event Action<int>? OnChoosedBall;

    public float totalGroundedTime { get; private set; }
    public float cameraDistanceFactor { get; set; } = 1;
    public bool isBallJumped { get; private set; }

    /// <summary>It has touched something since its kick.</summary>
    internal bool HasLanded { get; private set; }

    /// <summary>Seconds; 0 before it.</summary>
    internal float SinceKick => isBallJumped ? Clock.Now - kickedAt : 0;

    /// <summary>Metres.</summary>
    internal float Radius => collider.WorldBounds.Size.Y / 2;

    public Body Rigid => rigidBody ??= Get<Body>()!;

    protected override void OnCreated()
    {
        collider = Get<Collider>()!;
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += Shatter;
    }

    protected override void OnDestroyed() => RearWheelDrive.AdditionalEvents.OnDoEndGameEvent -= Shatter;

    /// <summary>Makes this ball ready: it is the chosen one.</summary>
    public void Initialize()
    {
        if (CameraController.Instance is { } eye)
        {
            if (changeStartPositionCameraOffset)
                eye.ChangePositionTargetOffset(startPositionCameraOffset, instant: false);
            (eye.setDefaultOffsetTargetOnJump, eye.chosen) = (!changeCameraOffsetOnJump, this);
        }
        CurrentID = ballID;
        Events.Raise(OnChoosedBall, ballID);
    }

    public void OnStartGame()
    {
        Rigid.IsContinuous = true;
        if (Get<RagdollSoundController>() is null)
        {
            var sound = Object.Add<RagdollSoundController>();
            (sound.addHitPoints, sound.MyRagdollController) = (true, Object.InParents<RagdollController>());
        }
        Run(StartGameCoro());
    }

    IEnumerator StartGameCoro()
    {
        yield return Wait.Seconds(startGameDelay);
        if (!Alive(startCameraTarget))
            yield break;
        BallSelection.LetCamerasFollow(Rigid.Transform);
        CameraController.cameraFollowSpeed = 0.3f;
    }

    /// <summary>The kick. Its speed comes from whoever kicks.</summary>
    public void OnStartJump()
    {
        kickAudio.OrNull()?.PlayRandom();
        if (addStartAngularVelocity)
            Spin();
        OnKickEvent.Invoke();
        (isBallJumped, kickedAt) = (true, Clock.Now);
        if (changeCameraOffsetOnJump && CameraController.Instance is { } eye)
            eye.positionOffsetTarget = cameraOffsetOnJump;
        var guard = Get<DontGoThroughThings>() ?? Object.Add<DontGoThroughThings>();
        (guard.layerMask, guard.sendTriggerMessage) = (Layers.Mask("Default"), true);
        Report.Write("Kick", ("ball", Object.Name), ("speed", Rigid.Velocity.Length()));
    }

    void Spin()
    {
        if (changeRotationOnJump)
            Transform.Rotation = Angles.ToTurn(onJumpRotation);
        Rigid.MaxAngularSpeed = startMaxAngularMgn;
        Rigid.AddTorque(randAngularVelocity ? Dice.InSphere() * startMaxAngularMgn
            : Vector3.Lerp(minStartAngularVelocity, maxStartAngularVelocity, Dice.Real()), ForceMode.VelocityChange);
    }

    public void OnContactEntered(Contact contact)
    {
        if (!Alive(contact.Other) || contact.Other.Layer == RearWheelDrive.CarLayerValue || contact.Other.Tag == RearWheelDrive.ignoreHitCarTag
            || !GameManager.inGameplay)
            return;
        Report.Write("Bounce", ("off", contact.Other.Name));
        HasLanded |= Clock.Now > kickedAt + Leaves;
        if (Clock.Now < bouncesFrom)
            return;
        float rest = Math.Clamp(sinceBounce / FullInterval, 0, 1), speed = MathF.Min(1, Rigid.Velocity.Length() / Loudest);
        bounceAudio.OrNull()?.PlayRandom(1.5f - 0.5f * rest, 0.3f + 0.7f * Math.Clamp((rest + speed) / 2, 0, 1));
        (bouncesFrom, sinceBounce) = (Clock.Now + BounceInterval, 0);
    }

    public bool CheckGround()
    {
        under.Clear();
        var half = collider.WorldBounds.Size / 2;
        PhysicsWorld.OverlapSphere(Transform.Position - new Vector3(0, 0.2f, 0), MathF.Max(half.X, MathF.Max(half.Y, half.Z)), under, collLayerMask, triggersToo: false);
        foreach (var thing in under)
            if (thing != collider)
                return true;
        return false;
    }

    protected override void OnStep()
    {
        if (waitUpdateTillBallJumped && !isBallJumped || !GameManager.inGameplay)
            return;
        isGrounded = CheckGround();
        lowVelocityStreak = Rigid.Velocity.Length() < Slow ? lowVelocityStreak + Clock.FixedStep : 0;
        onGroundStreak = isGrounded ? onGroundStreak + Clock.FixedStep : 0;
        totalGroundedTime += isGrounded ? Clock.FixedStep : 0;
        if (lowVelocityStreak <= RollsOutAfter || onGroundStreak <= RollsOutAfter)
            return;
        Rigid.Drag = Ease.Towards(Rigid.Drag, RollingDrag, DragRate * Clock.FixedStep);
        Rigid.AngularDrag = Ease.Towards(Rigid.AngularDrag, RollingDrag, DragRate * Clock.FixedStep);
    }

    protected override void OnFrame()
    {
        if (waitUpdateTillBallJumped && !isBallJumped)
            return;
        Sound();
        sinceBounce += Clock.Delta;
        cameraDistanceFactor = Math.Clamp(cameraDistanceFactor + (isGrounded ? Clock.Delta : -Clock.Delta), 1, FarthestView);
        CameraController.landingDistanceCameraFactor = cameraDistanceFactor;
        if (Alive(smuga) && !smuga.ActiveSelf && Rigid.Velocity.Length() > Fast)
        {
            smuga.SetParent(null);
            smuga.Transform.Position = Transform.Position + Vector3.UnitZ;
            smuga.SetActive(true);
        }
        if (useSkidmark)
            DrawMark();
    }

    void Shatter()
    {
        if (!useShattered || !isBallJumped)
            return;
        collider.Enabled = false;
        Rigid.IsKinematic = true;
        if (Alive(normalVersion))
            normalVersion.Enabled = false;
        foreach (var piece in shatteredVersion)
        {
            piece.Object.SetParent(null);
            piece.Object.SetActive(true);
            piece.Velocity = Dice.InSphere() * 5;
        }
        bounceAudio.OrNull()?.PlayRandom();
    }

    internal static void Reset()
    {
        CurrentID = 0;
        OnChoosedBall = null;
    }
}
