using Tumble.Physics;

namespace Hurtle;

/// <summary>The player's vehicle: a box that rolls ahead for three seconds, until the real one takes its place.</summary>
public sealed partial class RearWheelDrive : Component
{
    const float Speed = 12, RunLength = 3;

    /// <summary>Its moments, for its own content.</summary>
    public AdditionalEvents additionalEvents = new();

    /// <summary>The run starts and ends; it was reset; it fell into water.</summary>
    public AuthoredEvent OnCarStartEvent = new(), OnCarStopEvent = new(), OnResetTriggeredEvent = new(), OnWaterTriggeredEvent = new();

    /// <summary>The boost starts or stops.</summary>
    public AuthoredEvent<bool> OnBoostStateChanged = new();

    /// <summary>Drags turn only the camera.</summary>
    public bool useTurnOnlyForCamera;

    [NotStored] public Body? rigid;

    /// <summary>The jump happened; the boost is on.</summary>
    [NotStored] public bool afterJump, addFlyingBoost;

    /// <summary>The jump lies far enough back for hits to count.</summary>
    [NotStored] public bool afterJumpWithDelay;

    /// <summary>It had its first hit after the jump; it brakes; it fell into water.</summary>
    [NotStored] public bool afterFirstHit, braking, isOnWaterHit;

    /// <summary>Steers by itself while the screen is held.</summary>
    [NotStored] public bool useInputConstantForce;

    /// <summary>Metres from the lip: of the driver if there is one.</summary>
    [NotStored] public int currentDistance;

    /// <summary>Pixels of the present drag since it last changed its direction, and since the last frame.</summary>
    public float currentMouseDelta { get; private set; }
    public float currentMouseFixedDelta { get; private set; }

    /// <summary>Degrees of roll that the player's drags ask for, and the same from 0 to 1.</summary>
    public float targetInputRotation => 0;
    public float targetInputRotationNorm => 0;

    /// <summary>Drags turn the vehicle, or only the camera.</summary>
    public bool CanUseRotateOnInput => false;
    public bool CanUseTurnOnInput => false;
    public bool CanUseRotateForCam => useTurnOnlyForCamera;

    float ranFor;

    public bool IsAfterJump => afterJump;
    public bool AfterFirstHit => afterFirstHit;
    public bool IsRunOver => ranFor >= RunLength;
    public bool HadFirstHit => false;
    public float AvailableBoostTimeNormalized => 1;

    /// <summary>The loop that sounds in flight.</summary>
    public SfxManager.ClipType flyLoopClip => SfxManager.ClipType.flyLoop;

    public void Init(NewCarCounterManager.CarSettings car)
    {
        instance = this;
        rigid = Get<Body>();
        StartingPlayerLocation.Instance?.SetPlayerTransform(Transform);
    }

    public void SelectCar() => Object.SetActive(true);
    public void TeleportAtTheEnd() => ranFor = RunLength;

    /// <summary>Any wheel stands on something.</summary>
    public bool IsGrounded() => true;

    /// <summary>Lets all its colliders, the driver's too, pass through others, or no more.</summary>
    public void SetCollisions(bool ignoreCollision, IReadOnlyList<Collider>? colliders) { }

    /// <inheritdoc cref="SetCollisions"/>
    public static void SetCollisionsIgnore(bool ignoreCollision, IReadOnlyList<Collider>? colliders) => instance.OrNull()?.SetCollisions(ignoreCollision, colliders);

    /// <summary>Starts to brake; half a second later it stands on its brakes.</summary>
    public void EnableBraking() => braking = true;

    /// <summary>Ends the run at a finish.</summary>
    public void DoEndGame(bool withFlag) => GameManager.Instance?.EndGameplay();

    /// <summary>Ends the run with a win; false if it was lost before.</summary>
    public bool SceneWin()
    {
        GameManager.Instance?.EndGameplay();
        return true;
    }

    /// <summary>Ends the run early; before the jump the level starts again.</summary>
    public void SoftResetGameplay(bool destroyCar) => TrySoftResetGameplay();

    /// <summary>The skip key: before the jump the run starts again, after it the run ends.</summary>
    public void TrySoftResetGameplay()
    {
        if (afterJump)
            GameManager.Instance?.EndGameplay();
        else
            GameManager.Instance?.ResetGameplay();
    }

    /// <summary>The shredder at the goal swallows it.</summary>
    public void PrepareForShredd(Vector3 shredderPos, Quaternion shredderRot) { }

    /// <summary>Ends the animation that a vehicle has in flight, or starts it.</summary>
    public void SetFlyingAnimation(bool state) { }

    /// <summary>Steering by itself begins or ends.</summary>
    public void SetInputConstantForceState(bool state) => useInputConstantForce = state;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || IsRunOver)
            return;
        ranFor += Clock.Delta;
        Transform.Position += Transform.Forward * (Speed * Clock.Delta);
        DistanceManager.Instance?.SetDistance((int)(ranFor * Speed), (int)(RunLength * Speed));
        if (IsRunOver)
            GameManager.Instance?.EndGameplay();
    }
}
