using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// The player's vehicle of the ramp builds. Here stand the phases of its run and the order of a frame. What it does in each of them is told
/// by the classes in "run/", one for each thing: its wheels, its boost, its hits, its end ...
/// </summary>
public sealed partial class RearWheelDrive : Component
{
    public const string ignoreHitCarTag = "IgnoreHitCar", mainCameraTag = CameraMove.MainCameraTag;

    // The phases, in the order in which a run passes through them. None is ever left backwards: each run has a new vehicle.

    /// <summary>Stands on the pad and waits for the run.</summary>
    public bool IsSelected { get; private set; }

    /// <summary>Boosts work: from the way down to the landing.</summary>
    [NotStored] public bool allowBoost;

    /// <summary>It left the ramp, and so far back that hits count.</summary>
    [NotStored] public bool afterJump, afterJumpWithDelay;

    /// <summary>When, in real time.</summary>
    [NotStored] public float jumpTime;

    /// <summary>In the air, and not yet braking.</summary>
    [NotStored] public bool flying;

    /// <summary>It had its first hit after the jump.</summary>
    [NotStored] public bool afterFirstHit;

    /// <summary>It touched something after the jump: at the next chance it brakes.</summary>
    [NotStored] public bool landing;

    /// <summary>It brakes; half a second later it stands on its brakes.</summary>
    [NotStored] public bool braking, forceBraking;

    /// <summary>The run ended at a finish, or was lost.</summary>
    [NotStored] public bool isEnded, hasReseted;

    // Where it is, and what holds for it at present

    [NotStored] public Body? rigid;
    [NotStored] public Transform trans = null!;

    /// <summary>Where the flight began and ended. Distances count along z.</summary>
    [NotStored] public Vector3 startHopPos, endHopPos;

    /// <summary>The screen counts as held.</summary>
    [NotStored] public bool forceInput;

    /// <summary>Boosts and distance go on; not after the end of the run.</summary>
    [NotStored] public bool allowInputBoost = true;

    /// <summary>More than 0 while something protects it: then hits only slow it down.</summary>
    [NotStored] public int undestroyableSemafor;

    /// <summary>It fell into water.</summary>
    [NotStored] public bool isOnWaterHit;

    internal ConstantForce? constForce;
    internal VehicleWheels wheelSet = null!;
    internal SpeedGauge gauge = null!;
    BetweenTwo? riders;
    internal Throttle throttle = null!;
    internal DragInput drag = null!;
    internal FlyingBoost boost = null!;
    internal SpeedPush push = null!;
    internal Exhaust exhaust = null!;
    internal BrakeLights brakeLights = null!;
    internal VehicleSounds sounds = null!;
    internal TakeOff takeOff = null!;
    internal VehicleHits hits = null!;
    internal RunEnd end = null!;
    internal PitchHold pitch = null!;
    SkidTrails skids = null!;
    MegaRampDrive megaRamp = null!;

    /// <summary>The player holds the screen, or somebody does it for him.</summary>
    internal bool IsHeld => forceInput || Controls.PointerHeld;

    /// <summary>The driver, where he counts in place of the vehicle.</summary>
    internal RagdollController? Hero => GameRules.Now.CountsVehicle ? null : ragdollController.OrNull();

    /// <summary>Where the player is: in or out of his vehicle.</summary>
    internal Vector3 HeroPosition => Hero?.position ?? trans.Position;

    /// <summary>The driver left his seat, or was launched from where he stood.</summary>
    internal bool IsRiderOut => ragdollController.OrNull() is { } rider && (rider.ragdollEnabled || rider.physicRagdollEnabled);

    protected override void OnFrame()
    {
        SettleCamera();
        drag.Begin();
        gauge.KeepToLimits();
        gauge.Measure();
        if (afterJump)
            gauge.ShowFlight();
        else
            gauge.ShowDrive();
        sounds.Follow();

        throttle.Read();
        drag.Turn();
        if (boost.IsOn)
            boost.Burn();
        else
            exhaust.SetExhoustParticles(throttle.exhoustParticlesFactor);

        if (itsDunmarra)
            megaRamp.Measure();
        wheelSet.Drive(throttle.torque, itsDunmarra ? megaRamp : null);
        skids.Draw();
        pitch.Hold();
        push.Add();
        hits.CheckWheels();
    }

    /// <summary>Past some part of the way the camera stops going round the vehicle.</summary>
    void SettleCamera()
    {
        if (CameraMove.Instance is not { } rig || LevelSelectController.Instance is not { } level || !level.CanDisableCameraAutorotation(gauge.currentDistanceFloat))
            return;
        if (!CanUseRotateOnInput && !useTurnOnlyForCamera && !GameRules.Now.KeepsCameraTurning)
            rig.disableAutoRotation = true;
        else if (rig.cameraState == CameraMove.State.jump)
            rig.SetState(CameraMove.State.flying);
    }
}
