using Tumble.Physics;

namespace Hurtle;

/// <summary>The driver: sits in the vehicle, is thrown out, and tumbles.</summary>
public sealed class RagdollController : Component
{
    /// <summary>The one of the present scene.</summary>
    public static RagdollController? Ins { get; private set; }

    /// <summary>He has hit something since he left the vehicle.</summary>
    public static bool firstHitDone { get; private set; }

    /// <summary>A jump, a launch or a running start begins.</summary>
    public static event Action? OnStartJumpEvent;

    /// <summary>He hits something while he still flies in his pose.</summary>
    public static event Action? OnRagdollFirstHitEvent;

    /// <inheritdoc cref="OnStartJumpEvent"/>
    public event Action? onStartJumpActon;

    /// <inheritdoc cref="OnRagdollFirstHitEvent"/>
    public event Action? onHitAction;

    /// <summary>The vehicle that he sits in, and its body.</summary>
    public RearWheelDrive? rearWheelDrive;
    public Body? vehicleRigid;

    /// <summary>His pelvis once he tumbles.</summary>
    public Body? ragdollMainRigid;

    /// <summary>Factor on the boost of heroes who fly by themselves: the chosen vehicle's.</summary>
    [NotStored] public float performanceFlyBoostMultiplier = 1;

    /// <summary>He is on his way out of the vehicle, or out of it.</summary>
    public bool ragdollEnabled { get; private set; }

    /// <summary>He flies free of the vehicle, still in one piece and in his pose.</summary>
    public bool animatedRagdollEnabled { get; private set; }

    /// <summary>He tumbles, limb by limb.</summary>
    public bool physicRagdollEnabled { get; private set; }

    /// <summary>He takes his run-up.</summary>
    public bool isRunning { get; private set; }

    /// <summary>Pixels that the finger has moved sideways since it began to hold.</summary>
    public float currentMouseDelta { get; private set; }

    /// <summary>Of the vehicle while he sits in it, then his own.</summary>
    public Vector3 velocity => vehicleRigid.OrNull()?.Velocity ?? default;
    public Vector3 position => vehicleRigid.OrNull()?.Transform.Position ?? Transform.Position;

    /// <summary>What to follow to follow him.</summary>
    public Transform Target => Transform;

    /// <summary>The run begins.</summary>
    public void StartDriving() { }

    /// <summary>The vehicle begins its way down.</summary>
    public void SetParametersAnim() { }

    /// <summary>The vehicle leaves the ramp.</summary>
    public void HandleJump() { }

    /// <summary>Throws him out; only the first call counts.</summary>
    /// <param name="enablePhysicRagdoll">He tumbles at once, in place of flying in his pose until he hits something.</param>
    public void EnableRagdoll(bool enablePhysicRagdoll) => ragdollEnabled = true;

    /// <summary>Lets him tumble from now on.</summary>
    public void EnablePhysicRagdoll() { }

    /// <summary>The vehicle's boost pushes him while he flies in his pose, by so many m/s.</summary>
    public void SetVelocity(float boostFactor) { }

    /// <summary>Throws him as a whole, as trampolines do.</summary>
    public void SetWholeRagdollVelocity(Vector3 velocity) { }

    /// <summary>He falls into water.</summary>
    public void EnableWaterVelocity() { }

    /// <summary>Ends the run-up of heroes who start on their feet.</summary>
    public void RunningStartEnd() { }

    protected override void OnCreated()
    {
        Ins = this;
        firstHitDone = false;
    }

    internal static void Reset()
    {
        Ins = null;
        firstHitDone = false;
        OnStartJumpEvent = OnRagdollFirstHitEvent = null;
    }

    void RaiseJump()
    {
        Events.Raise(onStartJumpActon);
        Events.Raise(OnStartJumpEvent);
    }

    void RaiseHit()
    {
        Events.Raise(onHitAction);
        Events.Raise(OnRagdollFirstHitEvent);
    }
}
