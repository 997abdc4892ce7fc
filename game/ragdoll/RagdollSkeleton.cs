using Hurtle.Audio;
using Hurtle.Cameras;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>
/// The driver's bones. When one breaks, his body becomes see-through, the bone flashes red, and the first time the game nearly stands still
/// for a moment, so that the player sees it.
/// </summary>
public sealed class RagdollSkeleton : Component
{
    /// <summary>Real seconds for which a broken bone flashes.</summary>
    const float FlashTime = 2;

    /// <summary>The first break's: time scale, and real seconds.</summary>
    const float SlowMotionScale = 0.05f, SlowMotionTime = 1.5f;

    /// <summary>The wind as one hears it then: the slow motion isn't silent.</summary>
    const float SlowWindPitch = 0.35f, SlowWindVolume = 0.8f;

    static readonly Colour broken = new(1, 0, 0);

    /// <summary>Raised when a bone breaks.</summary>
    public static event Action<BoneTypes>? BoneInjuredEvent;

    /// <summary>The game shows breaks.</summary>
    public static bool isSkeleton { get; internal set; }

    static readonly PerRun<bool> wasSlowMotion = new(false);

    /// <summary>This scene has had its slow motion: a broken bone brings no further one.</summary>
    public static bool WasSlowMotion { get => wasSlowMotion.Value; set => wasSlowMotion.Value = value; }

    /// <summary>The parts of his body that become see-through.</summary>
    public List<MeshRenderer> bodyMesh = [];

    /// <summary>The bones are hidden while none is breaking.</summary>
    public bool disableSkeleton1 = true;

    /// <summary>The colour of a whole bone; clear leaves it as it was made.</summary>
    public Colour boneColor = Colour.Clear;

    RagdollController? ragdollController;
    List<InjuryScript> injuries = [];
    int injuriesCounter, activeInjuries;
    float injuriesDelay;

    protected override void OnCreated()
    {
        ragdollController = Get<RagdollController>();
        injuries = Object.AllInChildren<InjuryScript>(inactiveToo: true);
        foreach (var injury in injuries)
        {
            injury.ragdollSkeleton = injury.ragdollSkeleton.OrNull() ?? this;
            injury.ShowBone(!disableSkeleton1);
        }
        CheckReview();
        PomkPluginsBinding.InitializationEvent += CheckReview;
    }

    protected override void OnDestroyed()
    {
        isSkeleton = false;
        PomkPluginsBinding.InitializationEvent -= CheckReview;
    }

    /// <summary>Some stores are shown the game without broken bones.</summary>
    static void CheckReview() => isSkeleton = !GameRules.Now.HidesInjuriesInReview || !PomkPluginsBinding.isInReview;

    /// <summary>He was hit as a whole, or thrown back as a whole before more than one limb touched: the foremost takes the hit.</summary>
    public void Share(in Contact contact)
    {
        if (InjuryScript.Counts(contact))
            Foremost(contact.Points[0].Normal)?.Take();
    }

    /// <summary>Takes a blow from below.</summary>
    /// <param name="force">How likely it breaks something, from 0 to 1.</param>
    public void Jolt(float force) => Foremost(Vector3.UnitY)?.Take(force);

    /// <summary>The limb that reaches furthest against a hit which throws him that way.</summary>
    InjuryScript? Foremost(Vector3 away) => injuries.MinBy(limb => Vector3.Dot(limb.Transform.Position, away));

    /// <summary>A limb was hit so that its bone may break: breaks it, unless he has had enough.</summary>
    public void WasInjury(InjuryScript injury)
    {
        var limits = GameRules.Now.Injuries;
        if (!Object.ActiveInTree || injury.isBlinking || Clock.Real < injuriesDelay || injuriesCounter >= limits.Most || activeInjuries == limits.AtOnce)
            return;
        if (injuriesCounter >= limits.AtOnce && Speed < limits.Speed)
            return;
        if (!WasSlowMotion && (!GameRules.Now.LaunchDecidesSlowMotion || AnimationBeginningGame.SlowMotionEnabled) && CameraMove.Instance is not { HasTimeForBreak: false })
        {
            StartSlowMotion();
            CameraMove.Instance?.ShowBreak(injury.Transform);
        }
        WasSlowMotion = true;
        CameraMove.Instance?.FollowThrown();
        if (bodyMesh.Count == 0 || !isSkeleton)
            return;
        injury.isBlinking = injury.isBroken = true;
        Run(Blink(injury));
        Report.Write("BoneInjured", ("bone", injury.boneType));
        Events.Raise(BoneInjuredEvent, injury.boneType);
    }

    /// <summary>The game nearly stands still for a moment, with a crack.</summary>
    public void StartSlowMotion() => Run(SlowMotion());

    IEnumerator SlowMotion()
    {
        if (!GameManager.win)
            SfxManager.Instance?.PlaySound(Dice.Chance(0.5f) ? SfxManager.ClipType.brokenBone1 : SfxManager.ClipType.brokenBone2);
        if (GameRules.Now.HeroTumbles)
            CameraMove.ZoomIn = 0.4f;
        SfxManager.Instance?.PlaySoundLoop(SfxManager.ClipType.flyLoop, SlowWindPitch, SlowWindVolume);
        yield return InjuryShow.SlowMotion(SlowMotionScale, SlowMotionTime, EndSlowMotion);
    }

    static void EndSlowMotion()
    {
        CameraMove.ZoomIn = 1;
        SfxManager.Instance?.StopSound(SfxManager.ClipType.flyLoop);
    }

    float Speed => ragdollController.OrNull()?.ragdollMainRigid.OrNull()?.Velocity.Length() ?? 0;

    IEnumerator Blink(InjuryScript injury)
    {
        if (!GameManager.win)
            SfxManager.Instance?.PlayRagdollHit(0.5f);
        injuriesCounter++;
        activeInjuries++;
        ShowSkeleton(!GameRun.Now.IsFinished);   // a winner cheers
        yield return InjuryShow.Flash(FlashTime, isRed => injury.Tint(isRed ? broken : boneColor));
        injury.Tint(boneColor);
        injury.isBlinking = false;
        activeInjuries--;
        if (activeInjuries == 0)
            ShowSkeleton(false);
        injuriesDelay = Clock.Real + (injuriesCounter >= 4 ? 2 : 1);
    }

    void ShowSkeleton(bool shown)
    {
        foreach (var part in bodyMesh)
            if (Alive(part))
                part.surface = shown ? Surface.XRay : Surface.Thing;
        foreach (var injury in injuries)
            if (Alive(injury))
            {
                injury.ShowBone(shown || !disableSkeleton1);
                if (injury.isBroken)
                    injury.Mark(shown ? broken : Colour.Clear);
            }
    }

    internal static void Reset()
    {
        isSkeleton = false;
        BoneInjuredEvent = null;
    }
}
