using Hurtle.Levels;
using Hurtle.Vehicles;
using Tumble.Animation;
using Tumble.Drawing;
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

    /// <summary>He hits something while he still flies in one piece.</summary>
    public static event Action? OnRagdollFirstHitEvent;

    /// <inheritdoc cref="OnStartJumpEvent"/>
    public event Action? onStartJumpActon;

    /// <inheritdoc cref="OnRagdollFirstHitEvent"/>
    public event Action? onHitAction;

    /// <summary>The vehicle, and its body. Without them: the one that he hangs in.</summary>
    public RearWheelDrive? rearWheelDrive;
    public Body? vehicleRigid;

    /// <summary>A part of the vehicle that he carries, and leaves to it when he is thrown out.</summary>
    public Transform? vehicleTrans;

    /// <summary>The body that clips move.</summary>
    public ClipPlayer? anim;

    /// <summary>The body of limbs, and its pelvis.</summary>
    public SceneObject? ragdollObject;
    public Body? ragdollMainRigid;

    /// <summary>He tumbles from the pose in which his limbs were authored.</summary>
    public bool noCopyPosToRagdoll;

    /// <summary>Steer their emission: from a little after the start on, and while the screen is held in flight.</summary>
    public ParticleSystem[] particlesAfterJump = [], particlesOnInput = [];

    readonly List<Transform> ragdollChilds = [], animationChilds = [];
    readonly List<Body> ragdollChildsRigids = [];
    List<Trail> trails = [];
    Body rigid = null!;
    Collider? collider;
    DontGoThroughThings dontGoThroughThings = null!;

    /// <summary>He is on his way out of the vehicle, or out of it.</summary>
    public bool ragdollEnabled { get; private set; }

    /// <summary>He flies free of the vehicle, still in one piece.</summary>
    public bool animatedRagdollEnabled { get; private set; }

    /// <summary>He tumbles.</summary>
    public bool physicRagdollEnabled { get; private set; }

    /// <summary>Of the vehicle while he sits in it, then his own.</summary>
    public Vector3 velocity => IsOnFeet ? RunVelocity : Leading?.Velocity ?? default;
    public Vector3 position => Leading?.Transform.Position ?? Transform.Position;

    /// <summary>What to aim at to aim at him.</summary>
    public Transform Target => physicRagdollEnabled ? ragdollMainRigid!.Transform : Transform;

    /// <summary>A part of him, or of the body of limbs, which leaves him as he tumbles.</summary>
    public bool Owns(SceneObject thing) => thing.IsBelow(Object) || ragdollObject is not null && thing.IsBelow(ragdollObject);

    /// <summary>The body that takes him along.</summary>
    Body? Leading => (physicRagdollEnabled ? ragdollMainRigid : animatedRagdollEnabled ? rigid : vehicleRigid).OrNull();

    protected override void OnCreated()
    {
        ins.Value = this;
        rigid = Get<Body>()!;
        rearWheelDrive = rearWheelDrive.OrNull() ?? Object.InParents<RearWheelDrive>();
        vehicleRigid = vehicleRigid.OrNull() ?? rearWheelDrive?.Get<Body>();
        GameManager.Instance?.OnGameplayStop.Add(TurnOver);
    }

    protected override void OnDestroyed() => GameManager.Instance?.OnGameplayStop.Remove(TurnOver);

    protected override void OnFirstFrame()
    {
        SetUpClips();
        SetUpCameraFPV();
        SetUpEffects();
        SetUpCarrier();
        SetUpLimbs();
        SetUpHero();
        Enabled = anim is not null;
    }

    void SetUpEffects()
    {
        trails = Object.AllInChildren<Trail>();
        EmitTrails(false);
        Emit(particlesAfterJump, false);
        Emit(particlesOnInput, false);
    }

    void SetUpCarrier()
    {
        collider = Get<BoxCollider>() ?? Get<Collider>();
        if (collider is not null)
            collider.IsTrigger = true;
        rigid.Interpolation = Interpolation.Interpolate;
    }

    /// <summary>The limbs hide, and get what makes them heard and felt.</summary>
    void SetUpLimbs()
    {
        if (ragdollObject is null || ragdollMainRigid is null)
            return;
        CollectChildren(ragdollChilds, ragdollObject.Transform);
        if (anim is not null)
            CollectChildren(animationChilds, anim.Transform);
        foreach (var child in ragdollChilds)
            if (child.Object.Get<Body>() is { } limb)
                ragdollChildsRigids.Add(limb);
        foreach (var limb in ragdollChildsRigids)
            limb.IsKinematic = true;
        if (!GameRules.Now.HeroIsAlwaysLimp)
            ragdollObject.SetActive(false);
        if (!GameRules.Now.KeepsAuthoredTurn && Alive(vehicleRigid))
            ragdollMainRigid.Transform.Rotation = vehicleRigid.Transform.Rotation;
        ragdollMainRigid.IsContinuous = true;
        var main = ragdollMainRigid.Object;
        if (main.Get<AffectOnKinematicRigids>() is null)
        {
            main.Add<AffectOnKinematicRigids>();
            if (GameRules.Now.HeroTumbles)
                foreach (var child in ragdollChilds)
                    if (child.Object != main)
                        child.Object.Add<AffectOnKinematicRigids>();
        }
        var sound = main.Add<RagdollSoundController>();
        (sound.MyRagdollController, sound.addHitPoints) = (this, GameRules.Now.PaysForHits);
        dontGoThroughThings = main.Add<DontGoThroughThings>();
        dontGoThroughThings.passesThrough = vehicleRigid;
        if (GameRules.Now.HeroPassesCars)
            dontGoThroughThings.layerMask = ~Layers.Mask("Car");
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
            Fly();
        if (GameRules.Now.HeroIsLaunched)
            LimitSpeed();
    }

    void RaiseJump()
    {
        Events.Raise(onStartJumpActon);
        Events.Raise(OnStartJumpEvent);
    }

    static void Emit(ParticleSystem[] systems, bool state)
    {
        foreach (var system in systems)
            system.IsEmitting = state;
    }

    void EmitTrails(bool state)
    {
        foreach (var trail in trails)
            trail.IsEmitting = state;
    }

    internal static void Reset()
    {
        OnStartJumpEvent = OnRagdollFirstHitEvent = null;
    }
}
