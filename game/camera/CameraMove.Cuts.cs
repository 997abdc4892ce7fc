using Hurtle.Ragdolls;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>The moments to which it cuts, and what the classes in "shots/" ask of the rig.</summary>
public sealed partial class CameraMove
{
    public WinCut win = new();

    /// <summary>The cut to two who have won together.</summary>
    public PairCut pair = new();

    /// <summary>The cut to the face of a hero who takes off.</summary>
    public TakeOffCut takeOff = new();

    /// <summary>The cut to the vehicle's crash.</summary>
    public CrashCut crash = new();

    /// <summary>The cut to the first broken bone.</summary>
    public BreakCut boneBreak = new();

    /// <summary>How who was thrown is followed between them, and until he lies still.</summary>
    public ThrownCut thrown = new();

    /// <summary>Real seconds for which a view that goes along with him is seen at least before a broken bone or a win.</summary>
    const float Glimpse = 0.3f;

    readonly MouthCut mouth = new();
    Cut[] cuts = [];
    Transform? face;
    double cutAt = double.NegativeInfinity;
    float usualNear;

    void SetUpCuts()
    {
        usualNear = cam.near;
        win.Mouth = mouth;
        cuts = [mouth, pair, win, boneBreak, crash, thrown, takeOff];   // what is worth more comes first
        foreach (var cut in cuts)
            cut.Rig = this;
        RagdollController.OnStartJumpEvent += takeOff.Begin;
    }

    /// <summary>What the camera has cut to: the first of the list that is on. Null while it goes along with the run.</summary>
    public Cut? Moment
    {
        get
        {
            foreach (var cut in cuts)
                if (cut.IsOn)
                    return cut;
            return null;
        }
    }

    /// <summary>Nothing that is worth more is on.</summary>
    bool HasRoomFor(Cut next) => Moment is not { } present || Array.IndexOf(cuts, present) >= Array.IndexOf(cuts, next);

    /// <summary>A broken bone may hold up the game: but neither a win nor the end of the run.</summary>
    public bool HasTimeForBreak => cameraState != State.finish && HasRoomFor(boneBreak);

    /// <summary>The middle of the goal that was hit.</summary>
    public Vector3 WonGoal => win.Goal;

    /// <summary>A goal was hit; the first time counts.</summary>
    /// <param name="by">The vehicle, a part of it, or a limb of the driver.</param>
    /// <param name="goal">The middle of what was hit.</param>
    /// <param name="comesOutAt">Where he comes out again, if the goal swallows him.</param>
    public void ShowWin(SceneObject by, Vector3 goal, Transform? comesOutAt = null)
    {
        if (win.shots.Length == 0 || win.IsOn || !Alive(target) || GameRules.Now.CameraStaysAtGoal)
            return;
        bool isDriver = RagdollController.Ins?.Owns(by) == true || Rider.OrNull() is { } rider && by.InParents<RagdollSimpleController>() == rider;
        mouth.Exit = comesOutAt;
        if (comesOutAt is not null && !isDriver)
            mouth.Begin(by.Transform, comesOutAt);
        FindSeas();
        shake.Trembles = false;
        win.Begin(isDriver || comesOutAt is null && IsPartNearHim(by) ? target : by.Transform, goal);
        shake.JoltHard();
    }

    /// <summary>It came off his vehicle. Then he is to be seen, and not a bonnet with him at the picture's edge, unless he is far from the goal.</summary>
    bool IsPartNearHim(SceneObject by) => Played.Current is { HasDriver: true } && by.InParents<IPlayed>() is null
        && Vector3.Distance(target!.Position, by.Transform.Position) < WinCut.LeftBehind;

    /// <summary>Shows two winners posed in that scene, in place of who hit the goal, until the run's end.</summary>
    public void ShowPair(Transform scene)
    {
        target = scene;
        portrait.Show(scene);
        win.rays.OrNull()?.SetActive(true);
        pair.Begin(scene);
    }

    /// <summary>A vehicle had its first hit. Below water or lava there would be nothing to see.</summary>
    public void ShowCrash(Transform vehicle)
    {
        if (crash.seconds > 0 && HasRoomFor(crash) && !GameManager.win && (!RagdollSkeleton.WasSlowMotion || Rider.OrNull() is not null) && Alive(target)
            && !IsSunk(vehicle.Position + Vector3.UnitY))
            crash.Begin(vehicle);
    }

    /// <summary>He has been hit: from now on he is what counts.</summary>
    public void FollowThrown()
    {
        if (!thrown.IsOn)
            FindSeas();
        thrown.Begin();
    }

    /// <summary>Shows how a limb breaks, for which the game slows down.</summary>
    public void ShowBreak(Transform limb)
    {
        if (boneBreak.distance > 0 && HasTimeForBreak && Alive(target))
            boneBreak.Begin(limb);
    }

    /// <summary>What has to be in sight: the driver, or his vehicle as long as it counts alone.</summary>
    public Vector3 Subject(Vector3 driver) => crash.Subject ?? driver;

    // For the cuts

    internal float ReachBack => reachBack;

    /// <summary>The rig's turn, in degrees; what comes after a cut eases on from it.</summary>
    internal Vector3 PresentTurn { get => currentRotationEuler; set => currentRotationEuler = value; }

    /// <summary>From where he is seen best.</summary>
    internal void Show(in Vantage.Shot shot, Vantage from) => Show(shot.Player, shot.Turn + from.Seek(shot), shot.Offset);

    /// <summary>It has cut to a winner, who looks at the camera: the sun is to shine on his face, wherever that looks from.</summary>
    internal bool IsLightDue { private get; set; }

    /// <summary>Puts the camera there at once, wherever it was before.</summary>
    internal void Show(Vector3 place, Vector3 turn, Vector3 offset)
    {
        Transform.Place(place, Turned(turn));
        camTrans.LocalPosition = offset;
        if (Moment is { FollowsHead: true } && Alive(target))
            KeepFaceFree();
        cam.near = NearestSeen(offset.Length());
        if (IsLightDue)
            FaceLight.Shine(Angles.Heading(camTrans.Forward), target!.Position, RagdollController.Ins?.velocity ?? default);
        IsLightDue = false;
        shake.Quake();
    }

    /// <summary>The head of whom it follows, as one sees it: until a driver tumbles, that isn't yet the one of his limbs. Of who has none, he himself.</summary>
    internal Transform Face => RagdollController.Ins is { Head: { Object.ActiveInTree: true } seen } driver && driver.Owns(target!.Object) ? seen
        : face.OrNull() is { } known && known != target && known.Object.IsBelow(target!.Object) ? known : face = Faces.HeadOf(target!);

    /// <summary>However he tumbles, his head is neither cut off nor below what is told at the top and at the bottom: the camera moves along with it.</summary>
    void KeepFaceFree()
    {
        const float head = 0.4f, bottom = 0.55f, side = 0.4f;   // metres from its middle to its ears; the parts of half the picture's height that are free below the middle, and of half its width on either side
        var at = HeadFromEye;
        float half = MathF.Max(at.Z, 0) * MathF.Tan(float.DegreesToRadians(cam.fieldOfView / 2)), aside = half * cam.Shape;   // right before the eye he has no room but the middle
        Transform.Position += Vector3.Transform(new(at.X - Math.Clamp(at.X, -side * aside, side * aside), at.Y - Math.Clamp(at.Y, MathF.Min(head - bottom * half, 0), MathF.Max(Moment!.FreeTop * half - head, 0)), 0), camTrans.Rotation);
    }

    /// <summary>The middle of his head, along the camera's own axes.</summary>
    Vector3 HeadFromEye
    {
        get
        {
            const float neck = 0.2f;   // metres from there to its middle
            return Vector3.Transform(Face.Position + Vector3.Transform(neck * Vector3.UnitY, Face.Rotation) - camTrans.Position, Quaternion.Conjugate(camTrans.Rotation));
        }
    }

    /// <summary>Flags and wires hang anywhere, and one before the eye would fill the picture: so nothing that near is seen, but for the ground, the water and his face.</summary>
    float NearestSeen(float distance)
    {
        const float share = 0.4f, farthest = 1.3f, perMetreUp = 0.6f, beforeHead = 0.7f;   // of the distance; metres; where the ground comes into the picture, also in a tall one; metres from the middle of his head to the tips of his eyes
        const float overWater = 0.05f;   // metres at least: right above it one would see at the foot of the picture what lies below
        float nearest = MathF.Min(share * distance, farthest), least = usualNear;
        if (PhysicsWorld.Raycast(camTrans.Position, -Vector3.UnitY, out var ground, nearest / perMetreUp, triggersToo: false))
            nearest = ground.Distance * perMetreUp;
        if ((camTrans.Position.Y - SurfaceAt(camTrans.Position)) * perMetreUp is > 0 and var water)
            (nearest, least) = (MathF.Min(nearest, water), Math.Clamp(water, overWater, usualNear));
        if (Alive(target) && HeadFromEye.Z is > 0 and var toHead)
            nearest = MathF.Min(nearest, toHead - beforeHead);
        return MathF.Max(nearest, least);
    }

    internal void LookFromNear() => cam.fieldOfView = targetFieldOfView = Cut.NearView;

    /// <summary>What hid the player before a cut hides him no more.</summary>
    internal void CutSight()
    {
        cutAt = Clock.RealTime;
        Get<ClearSight>()?.Cut();
    }

    /// <summary>It has only just cut to the view that goes along with him: as a glimpse between two cuts it would read as a flicker.</summary>
    internal bool IsGlimpse => Clock.RealSince(cutAt) < Glimpse;
}
