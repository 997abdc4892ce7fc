using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>
/// The driver. He sits in the vehicle and plays his clips; the first hit throws him out, still in one piece (his own object: the carrier);
/// and once he touches something himself he tumbles, limb by limb. In some of the sibling games he is the hero and has no vehicle.
/// </summary>
/// <remarks>
/// He has two bodies with the same bones: one that clips move, and one of limbs that physics moves, hidden until it takes the other's pose.
/// </remarks>
public sealed partial class RagdollController : Component
{
    static readonly PerRun<RagdollController?> ins = new(null);

    /// <summary>The one of the present scene.</summary>
    public static RagdollController? Ins => ins.Value.OrNull();

    static readonly PerRun<bool> wasHit = new(false);

    /// <summary>He has hit something since he left the vehicle.</summary>
    public static bool firstHitDone { get => wasHit.Value; private set => wasHit.Value = value; }

    /// <summary>A jump, a launch or a running start begins.</summary>
    public static event Action? OnStartJumpEvent;

    /// <summary>Raised when he hits something while he still flies in one piece.</summary>
    public static event Action? OnRagdollFirstHitEvent;

    /// <inheritdoc cref="OnStartJumpEvent"/>
    public event Action? onStartJumpActon;

    /// <inheritdoc cref="OnRagdollFirstHitEvent"/>
    public event Action? onHitAction;

    /// <summary>The vehicle and its body; if none is named, the one that he hangs in.</summary>
    public RearWheelDrive? rearWheelDrive;
    public Body? vehicleRigid;

    /// <summary>A part of the vehicle that he carries, and leaves to it when he is thrown out.</summary>
    public Transform? vehicleTrans;

    /// <summary>The body that clips move.</summary>
    public ClipPlayer? anim;

    /// <summary>The body of limbs, and its pelvis.</summary>
    public SceneObject? ragdollObject;
    public Body? ragdollMainRigid;

    // Each owns what changes of its topic, and stands in the file with the fields that are authored for it
    internal readonly HeroEyes eyes;
    internal readonly HeroPower power;
    internal readonly HeroEffects effects;
    readonly HeroFlight flight;
    readonly Limbs limbs;

    /// <summary>The hero's own body, which carries him, and what others touch of it.</summary>
    internal Body rigid = null!;
    internal Collider? collider;

    /// <summary>He is on his way out of the vehicle, or out of it.</summary>
    public bool ragdollEnabled { get; private set; }

    /// <summary>He flies free of the vehicle, still in one piece.</summary>
    public bool animatedRagdollEnabled { get; private set; }

    /// <summary>His limbs are limp: he tumbles.</summary>
    public bool physicRagdollEnabled { get; private set; }

    /// <summary>Of the vehicle while he sits in it, then his own.</summary>
    public Vector3 velocity => IsOnFeet ? RunVelocity : Leading?.Velocity ?? default;
    public Vector3 position => Leading?.Transform.Position ?? Transform.Position;

    /// <summary>What to aim at to aim at him.</summary>
    public Transform Target => physicRagdollEnabled ? ragdollMainRigid!.Transform : Transform;

    /// <summary>The joint of his head, as one sees it now.</summary>
    public Transform? Head => limbs.Head;

    /// <summary>A part of him, or of the body of limbs, which leaves him as he tumbles.</summary>
    public bool Owns(SceneObject thing) => thing.IsBelow(Object) || ragdollObject is not null && thing.IsBelow(ragdollObject);

    /// <summary>The body that takes him along.</summary>
    Body? Leading => (physicRagdollEnabled ? ragdollMainRigid : animatedRagdollEnabled ? rigid : vehicleRigid).OrNull();

    public RagdollController() => (eyes, power, effects, flight, limbs) = (new(this), new(this), new(this), new(this), new(this));

    protected override void OnCreated()
    {
        ins.Value = this;
        rigid = Get<Body>()!;
        rearWheelDrive = rearWheelDrive.OrNull() ?? Object.InParents<RearWheelDrive>();
        vehicleRigid = vehicleRigid.OrNull() ?? rearWheelDrive?.Get<Body>();
    }

    protected override void OnFirstFrame()
    {
        SetUpClips();
        eyes.SetUp();
        effects.SetUp();
        SetUpCarrier();
        limbs.SetUp();
        flight.SetUp();   // by the carrier's collider
        Enabled = anim is not null;
    }

    void SetUpCarrier()
    {
        collider = Get<BoxCollider>() ?? Get<Collider>();
        if (collider is not null)
            collider.IsTrigger = true;
        rigid.Interpolation = Interpolation.Interpolate;
    }

    /// <summary>Adds all below it, each child before its own children. Effects, whose names hold "CFXM", don't belong to the bones.</summary>
    public static void CollectChildren(List<Transform> list, Transform trans)
    {
        foreach (var child in trans.Object.Children)
        {
            if (child.Name.Contains("CFXM", StringComparison.Ordinal))
                continue;
            list.Add(child.Transform);
            CollectChildren(list, child.Transform);
        }
    }

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay)
            Idle();
        else if (IsOnFeet)
            RunUp();
        else if (GameRules.Now.HeroFlies && !hasLanded)
            flight.Fly();
        if (GameRules.Now.HeroIsLaunched)
            LimitSpeed();
    }

    void RaiseJump()
    {
        Events.Raise(onStartJumpActon);
        Events.Raise(OnStartJumpEvent);
    }

    internal static void Reset()
    {
        OnStartJumpEvent = OnRagdollFirstHitEvent = null;
    }
}
