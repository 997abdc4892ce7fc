using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The moments to which it cuts: their authored numbers, and what the classes in "shots/" ask of the rig.</summary>
public sealed partial class CameraMove
{
    // The win

    /// <summary>In the order of their times. Without any a win is shown as any other landing.</summary>
    public WinShot[] winShots = [];

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve winTimeScale = Curve.Linear();

    /// <summary>Degrees by which the camera circles in a real second; round the player towards his face.</summary>
    public float winOrbitSpeed = 8;

    // The vehicle's crash

    /// <summary>Real seconds of that shot; with 0 the camera stays with the driver all the time.</summary>
    public float crashTime;

    /// <summary>Time scale by real seconds since the hit.</summary>
    public Curve crashTimeScale = Curve.Linear();

    /// <summary>The rig's turn, in degrees: nearly level, so that the one is in the lower half of the picture and the other in the upper.</summary>
    public Vector3 crashTurn = new(-86, 24, 0);

    /// <summary>Metres from the two, and what each metre between them adds.</summary>
    public float crashDistance = 2.5f, crashDistancePerMetre = 0.45f;

    /// <summary>Real seconds for which only the vehicle counts, and those after them in which the driver comes into the picture.</summary>
    public float crashAlone = 0.45f, crashWidens = 0.3f;

    /// <summary>The rig's turn until then, the metres from the vehicle, what each metre behind its driver adds, and how far it is below the middle.</summary>
    public Vector3 crashAloneTurn = new(-81, 62, 0);
    public float crashAloneDistance = 3, crashAlonePerMetre = 1.1f, crashAloneBelow = 0.7f;

    // The first broken bone

    /// <summary>Metres from the driver; with 0 a break is shown as any other moment.</summary>
    public float breakDistance;

    /// <summary>Degrees of the rig's tilt, and a real second of its way round him.</summary>
    public float breakTilt = -74, breakOrbit = 14;

    /// <summary>Metres over water and lava at which the camera stays, whoever sinks.</summary>
    const float OverSurface = 0.15f;

    readonly MouthCut mouth;
    readonly WinCut won;
    readonly BreakCut broken;
    readonly CrashCut crash;
    readonly Cut[] cuts;
    float surface;

    public CameraMove()
    {
        mouth = new(this);
        won = new(this, mouth);
        broken = new(this);
        crash = new(this);
        cuts = [mouth, won, broken, crash];   // the first that is on counts
    }

    /// <summary>That moment is on show.</summary>
    public bool ShowsWin => won.IsOn;
    public bool ShowsBreak => broken.IsOn;
    public bool ShowsCrash => crash.IsOn;
    public bool WaitsOutside => mouth.IsOn;

    /// <summary>The middle of the goal that was hit.</summary>
    public Vector3 WonGoal => won.Goal;

    /// <summary>A goal was hit; the first time counts.</summary>
    /// <param name="by">The vehicle, a part of it, or a limb of the driver.</param>
    /// <param name="goal">The middle of what was hit.</param>
    /// <param name="comesOutAt">Where he comes out again, if the goal swallows him.</param>
    public void ShowWin(SceneObject by, Vector3 goal, Transform? comesOutAt = null)
    {
        if (winShots.Length == 0 || won.IsOn || !Alive(target) || GameRules.Now.CameraStaysAtGoal)
            return;
        bool wentIn = mouth.HasBegun, isDriver = RagdollController.Ins?.Owns(by) == true;
        if (comesOutAt is not null)
            WaitOutside(comesOutAt, isDriver ? null : by.Transform);
        mouth.Exit = comesOutAt;
        FindSurface();
        shake = false;
        won.Begin(isDriver ? target : by.Transform, goal, comesOut: wentIn);
        Jolt(HardestJolt);
    }

    /// <summary>The driver goes into a goal that swallows, or that vehicle.</summary>
    /// <param name="comesOutAt">Where he comes out again.</param>
    public void WaitOutside(Transform comesOutAt, Transform? vehicle = null)
    {
        if (winShots.Length == 0 || mouth.HasBegun || won.IsOn || (vehicle ?? target) is not { } who)
            return;
        crash.End();
        broken.End();
        mouth.Begin(comesOutAt, who);
    }

    /// <summary>A vehicle had its first hit.</summary>
    public void ShowCrash(Transform vehicle)
    {
        if (crashTime > 0 && !won.IsOn && !GameManager.win && !RagdollSkeleton.WasSlowMotion && Alive(target))
            crash.Begin(vehicle);
    }

    /// <summary>That limb breaks, and the game slows down for it.</summary>
    public void ShowBreak(Transform limb)
    {
        if (breakDistance <= 0 || won.IsOn || !Alive(target))
            return;
        crash.End();
        broken.Begin(limb);
    }

    /// <summary>What has to be in sight: the driver, or his vehicle as long as it counts alone.</summary>
    public Vector3 Subject(Vector3 driver) => crash.Subject ?? driver;

    // For the cuts

    internal ClearView PlayerView => clearView;
    internal float ReachBack => reachBack;

    /// <summary>The rig's turn, in degrees; what comes after a cut eases on from it.</summary>
    internal Vector3 PresentTurn { get => currentRotationEuler; set => currentRotationEuler = value; }

    /// <summary>At once, wherever it was before.</summary>
    internal void Show(Vector3 place, Vector3 turn, Vector3 offset)
    {
        Transform.Place(place, Turned(turn));
        camTrans.LocalPosition = offset;
        if (jolt > 0)
            Quake();
    }

    internal void LookFromNear() => cam.fieldOfView = targetFieldOfView = Cut.NearView;

    /// <summary>What hid the player before a cut hides him no more.</summary>
    internal void CutSight() => Get<ClearSight>()?.Cut();

    internal void ShowComingOut()
    {
        if (won.IsOn)
            won.ShowComingOut();
    }

    internal Vector3 AboveSurface(Vector3 at) => at.WithY(MathF.Max(at.Y, surface));

    void FindSurface() => surface = Find.First<TriggerReset>()?.Get<Collider>()?.WorldBounds.Max.Y + OverSurface ?? float.MinValue;
}
