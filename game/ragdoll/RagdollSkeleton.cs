using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Results;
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

    /// <summary>How often a hard hit goes on from a limb to the one it hangs on.</summary>
    const float GoesOn = 0.6f;

    /// <summary>How a fall ends is luck: else most would break one bone in one game, and as many as can break at once in another.</summary>
    static readonly Luck[] lucks = [new("bruise", 0, 0.04f), new("scratch", 0, 0.1f), new("sprain", 1, 0.04f), new("wreck", 2, 4)];

    /// <param name="Further">So many limbs the first break goes on to, towards his hips and past them.</param>
    /// <param name="Frailty">How much of their force later hits count.</param>
    sealed record Luck(string Name, int Further, float Frailty);

    /// <summary>What breaks first, one fall after the other: who lands on his feet would break the same shin each time.</summary>
    static readonly BoneTypes[] firstToBreak =
    [
        BoneTypes.LeftForeArm, BoneTypes.RightLeg, BoneTypes.RightUpperArm, BoneTypes.LeftTibia,
        BoneTypes.RightForeArm, BoneTypes.LeftLeg, BoneTypes.LeftUpperArm, BoneTypes.RightTibia,
    ];

    /// <summary>So many falls so far in which something broke.</summary>
    static int broke;

    RagdollController? ragdollController;
    Luck? luck;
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

    /// <summary>How much of a hit's force counts: all of it until something has given way.</summary>
    internal float Frailty => luck?.Frailty ?? 1;

    /// <summary>A hit has been too much for this limb: it breaks. The first time it passes the blow on, and more than one may break.</summary>
    internal void GiveWay(InjuryScript limb)
    {
        if (luck is null)
            BreakFirst(limb);
        else
            limb.GiveWay();
    }

    void BreakFirst(InjuryScript limb)
    {
        luck = Rota.Next(lucks, static luck => luck.Name)!;
        if (!GameRules.Now.BreaksBonesOnce)
        {
            var next = firstToBreak[broke++ % firstToBreak.Length];
            limb = injuries.Find(injury => injury.boneType == next) ?? limb;
        }
        limb.GiveWay();
        var hurt = new List<InjuryScript> { limb };
        while (hurt.Count <= luck.Further && (limb.Object.Parent?.Get<InjuryScript>() is { } above && !hurt.Contains(above) ? above : injuries.Find(other => !hurt.Contains(other))) is { } next)
        {
            hurt.Add(limb = next);
            next.GiveWay();
        }
    }

    /// <summary>Of the whole limbs the one next to a hit takes it, and often the one on which that hangs.</summary>
    public void Share(in Contact contact)
    {
        if (InjuryScript.Counts(contact) && WholeNextTo(contact.Points[0].Point) is { } next)
            Take(next, next.Force(contact));
    }

    /// <summary>Takes a blow from there, as strong as a hit of that force, 0 to 1.</summary>
    public void Jolt(Vector3 from, float force)
    {
        if (WholeNextTo(from) is { } next)
            Take(next, force);
    }

    static void Take(InjuryScript limb, float force)
    {
        limb.Take(force);
        if (Dice.Chance(GoesOn))
            limb.Object.Parent?.Get<InjuryScript>()?.Take(force);
    }

    InjuryScript? WholeNextTo(Vector3 point)
    {
        InjuryScript? next = null;
        float nearest = float.MaxValue;
        foreach (var limb in injuries)
            if (!limb.isBroken && Vector3.DistanceSquared(limb.Transform.Position, point) is var distance && distance < nearest)
                (next, nearest) = (limb, distance);
        return next;
    }

    /// <summary>A limb was hit so that its bone may break: breaks it, unless he has had enough.</summary>
    public void WasInjury(InjuryScript injury)
    {
        var limits = GameRules.Now.Injuries;
        if (!Object.ActiveInTree || injury.isBlinking || Clock.Real < injuriesDelay || injuriesCounter >= limits.Most || activeInjuries == limits.AtOnce)
            return;
        if (injuriesCounter >= limits.AtOnce && Speed < limits.Speed)
            return;
        if (injury.isBroken)
            injury = WholeNextTo(injury.Transform.Position) ?? injury;   // it has given way already: the next one takes it
        if (!WasSlowMotion && (!GameRules.Now.LaunchDecidesSlowMotion || AnimationBeginningGame.SlowMotionEnabled))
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
        if (GameRules.Now.PaysForHits && PointsManager.Instance is { } points && points.currentPoints[(int)PointsManager.PointsType.hit] == 0)
            points.ShowHitNotification(injury.Transform.Position + Vector3.UnitY, 0);   // who has only hit a wall so far has earned nothing yet, and his bones are told with coins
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
        ShowSkeleton(true);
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
        broke = 0;
        BoneInjuredEvent = null;
    }
}
