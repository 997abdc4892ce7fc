using Hurtle.Ragdolls;
using Hurtle.Vehicles;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>
/// On the main camera's rig: once the driver, or the rider in his place, is out of his vehicle, what comes between him and the camera vanishes. In a
/// close-up so does what lies round the eye, as far as the <see cref="Cut"/> says.
/// </summary>
public sealed class ClearSight : Component
{
    /// <summary>Metres round the line of sight that are kept clear, and before him that aren't: what he has run into stays.</summary>
    const float Radius = 0.5f, Margin = 0.4f;

    /// <summary>Real seconds for which a thing stays away once it is no longer between them: else it would flicker.</summary>
    const float StaysAway = 0.5f;

    /// <summary>m/s of the eye, and radians a second by which a place then moves in the picture, from which on one doesn't see what comes back there; and the cosine of the turn up to which a cut shows the same side.</summary>
    const float Fast = 5, GoesBy = 0.5f, SameSide = 0.9f;

    /// <summary>Metres before the eye from which on nobody notices what comes back.</summary>
    const float Near = 30;

    /// <summary>Metres below him, and his speed in m/s above which he passes over things.</summary>
    const float GroundBelow = 3, Passing = 10;

    /// <summary>Metres over the ground of a scene from which on a flat top is no floor, but hides it.</summary>
    const float OverFloor = 0.5f;

    /// <summary>From the middle of a scene that is shown in his place to the two figures' faces.</summary>
    static readonly Vector3 toLeft = new(-1, 0.9f, 0), toRight = new(1, 0.9f, 0);

    /// <summary>Frames from one look to the next: it feels for all that stands between. In a close-up it looks each time: there a barrel is before the eye within two.</summary>
    const int LooksEvery = 3;

    /// <summary>Who is to be seen though he hasn't left his vehicle; null while that is the show.</summary>
    public Transform? Seated { get; set; }

    /// <summary>What has hit him, or the goal for him, stays solid, even right behind him: it is to be seen as well.</summary>
    public SceneObject? HitBy { get; set; }

    readonly List<RayHit> hits = [];
    readonly List<VeiledThing> obstacles = [];
    readonly List<Collider> stack = [];
    Vector3 eyeBefore;
    Quaternion turnBefore;
    bool wasCut;
    int untilLook;

    /// <summary>The camera has jumped to another place: what hid him from the last one is there again.</summary>
    public void Cut() => (wasCut, LastCut) = (true, Clock.RealTime);

    /// <summary>When that was, in real time: other rooms' cameras cut as well.</summary>
    internal double LastCut { get; private set; }

    /// <summary>What is hidden for his sake at present.</summary>
    internal IReadOnlyList<VeiledThing> Hidden => obstacles;

    protected override void OnEnabled() => Loop.Settled += Frame;   // once the camera has moved: from its last place other things hide him
    protected override void OnDisabled() => Loop.Settled -= Frame;

    void Frame()
    {
        var rig = CameraMove.IsShown ? CameraMove.Instance : null;   // who looks from elsewhere would see a hero fade who is in nobody's way
        wasCut |= rig is null;
        if (wasCut || --untilLook <= 0)
            LookAgain(rig);
        (eyeBefore, turnBefore) = rig?.Cam.Transform is { } eye ? (eye.Position, eye.Rotation) : default;
        wasCut = false;
        for (int i = obstacles.Count - 1; i >= 0; i--)
            if (!obstacles[i].Fade(1))
                obstacles.RemoveAt(i);
    }

    void LookAgain(CameraMove? rig)
    {
        var thrown = rig is null ? null : Thrown.By(rig);
        bool hasLeft = rig?.Scene is null && Seated.OrNull() is null && thrown is null;   // nobody is to be seen any more: all is there again with the cut, but for what has only just vanished
        foreach (var obstacle in obstacles)
            obstacle.IsInTheWay = rig is not null && !(wasCut && hasLeft && Clock.RealSince(obstacle.Since) > StaysAway) && IsStillAway(rig, obstacle);
        if (rig is null)
            return;
        untilLook = rig.Moment is null ? LooksEvery : 1;
        if (rig.Scene is { } scene)
        {
            Look(rig, new(scene.ToWorld(toLeft)));
            Look(rig, new(scene.ToWorld(toRight)));
        }
        else if (Seated.OrNull() is { } seated)
            Look(rig, new(seated.Position));
        else if (thrown is { } driver)
        {
            Look(rig, driver);
            if (rig.target.OrNull()?.Object.Get<BetweenTwo>() is { second: { } friend })
                Look(rig, driver with { Position = friend.Position });
        }
    }

    /// <summary>Whatever came back in a still picture would pop up, and so it would with a cut to the same side.</summary>
    bool IsStillAway(CameraMove rig, VeiledThing obstacle)
    {
        var (eye, thing, box) = (rig.Cam.Transform, obstacle.Thing, obstacle.Bounds);
        float ahead = box.IsEmpty ? float.NegativeInfinity : Vector3.Dot(box.Centre - eye.Position, eye.Forward);
        bool isSeen = ahead > -box.Size.Length() / 2;
        if (wasCut && (!isSeen || ahead > Near || Vector3.Dot(eye.Forward, Vector3.Transform(Vector3.UnitZ, turnBefore)) < SameSide || thing == HitBy || IsOfTheShow(rig, thing)))
            return false;
        bool isOver = rig.cameraState == CameraMove.State.finish && !wasCut;
        bool isWatched = isSeen && (rig.Moment is not null || rig.cameraState == CameraMove.State.landing) && (wasCut || IsStill(eye, box.Centre, obstacle.Thing.Get<Body>()?.Velocity ?? default));
        return isOver || isWatched || Clock.RealTime < obstacle.StaysAwayUntil;
    }

    /// <summary>What is at that place hardly moves in the picture: it may fly along with the camera.</summary>
    bool IsStill(Transform eye, Vector3 place, Vector3 velocity)
    {
        var now = Vector3.Transform(Vectors.Unit(place - eye.Position), Quaternion.Conjugate(eye.Rotation));
        var before = Vector3.Transform(Vectors.Unit(place - velocity * Clock.Delta - eyeBefore), Quaternion.Conjugate(turnBefore));
        return Vector3.Distance(eye.Position, eyeBefore) < Fast * Clock.UnscaledDelta || Vector3.Distance(now, before) < GoesBy * Clock.UnscaledDelta;
    }

    void Look(CameraMove rig, in Thrown driver)
    {
        var ground = FindGround(driver);
        var eye = rig.Cam.Transform.Position;
        var him = rig.Subject(driver.Position);
        var way = him - eye;
        hits.Clear();
        PhysicsWorld.SphereCastAll(eye, Radius, way, hits, MathF.Max(way.Length() - Margin, 0.01f), triggersToo: rig.Scene is not null || !GameManager.inGameplay && !GameManager.win);   // who lies is hidden by people who stand there, too
        foreach (var hit in hits)
        {
            var thing = hit.Body.OrNull()?.Object ?? hit.Object;
            if (IsOfTheShow(rig, thing) || thing == rig.Object || thing == HitBy)
                continue;
            var away = hit.Normal == default ? Vectors.Unit(eye - hit.Collider.ClosestPoint(eye)) : hit.Normal;   // none where the ball begins within it
            bool isFloor = hit.Body is null && away.Y > 0.7f && !(rig.Scene is { } scene && hit.Point.Y > scene.Position.Y + OverFloor);
            bool isRound = hit.Body is not null && hit.Normal == default && Vector3.Distance(hit.Collider.ClosestPoint(eye), eye) < rig.Cam.near;   // the camera, which then sees nothing else
            bool isBehind = hit.Normal != default && Vector3.Dot(hit.Normal, him - hit.Point) > 0;   // a wall at which he lies: the ball reaches past him
            if (isFloor || isBehind || thing == ground && !isRound || driver.Owns(thing))
                continue;
            Hide(thing);
            if (hit.Body is not null)
                FadeWhatStandsOn(rig, hit.Collider, ground, driver);
        }
        if (rig.Moment is { Clears: > 0 } moment)
            FadeRound(rig, eye + way / 2, moment.Clears * way.Length(), ground, driver);
    }

    /// <summary>His vehicle only vanishes where it hides him: else one wouldn't know what he has fallen from.</summary>
    void FadeRound(CameraMove rig, Vector3 middle, float radius, SceneObject? ground, in Thrown driver)
    {
        stack.Clear();
        PhysicsWorld.OverlapSphere(middle, radius, stack);   // a figure that stands is only felt
        foreach (var near in stack)
            if (near.Body.OrNull()?.Object is { } thing && thing != ground && thing != HitBy && !thing.IsBelow(rig.Object) && !driver.Owns(thing) && thing.Get<RearWheelDrive>() is null)
                Hide(thing);
    }

    /// <summary>Without what it stands on it would hang in the air.</summary>
    void FadeWhatStandsOn(CameraMove rig, Collider faded, SceneObject? ground, in Thrown driver)
    {
        const float touch = 0.1f, within = 0.4f;   // metres between the two; the share of its width that is felt
        stack.Clear();
        stack.Add(faded);
        for (int i = 0; i < stack.Count; i++)
        {
            var box = stack[i].WorldBounds;
            int known = stack.Count;
            PhysicsWorld.OverlapSphere(box.Centre.WithY(box.Max.Y), MathF.Min(box.Size.X, box.Size.Z) * within, stack, triggersToo: false);
            for (int k = stack.Count - 1; k >= known; k--)
            {
                var thing = stack[k].Body.OrNull()?.Object;
                if (thing is null || thing == ground || driver.Owns(thing) || IsOfTheShow(rig, thing)
                    || stack[k].WorldBounds.Min.Y < box.Max.Y - touch || stack.IndexOf(stack[k]) < k)
                    stack.RemoveAt(k);
                else
                    Hide(thing);
            }
        }
    }

    /// <summary>As long as its crash is the show, a vehicle hides nobody; nor as he flies out of it, before it hits anything: without it he would hang in the air.</summary>
    static bool IsOfTheShow(CameraMove rig, SceneObject thing) =>
        rig is { Moment: CrashCut { ShowsVehicle: true } } or { Moment: null, cameraState: CameraMove.State.jump } && thing.Get<RearWheelDrive>() is not null;

    /// <summary>What he lies on, or is about to: without it he would hang in the air. Not what is left of the goal: a piece above a winner hides him.</summary>
    SceneObject? FindGround(in Thrown driver)
    {
        if (driver.Velocity.LengthSquared() > Passing * Passing || GameRun.Now.IsLost)
            return null;   // who fell into water floats by himself, and his vehicle may lie round him
        hits.Clear();
        PhysicsWorld.RaycastAll(driver.Position, -Vector3.UnitY, hits, GroundBelow, triggersToo: false);
        foreach (var hit in hits)
            if ((hit.Body.OrNull()?.Object ?? hit.Object) is var thing && !driver.Owns(thing))
                return GameManager.win && hit.Body is not null ? null : thing;
        return null;
    }

    /// <summary>At once, and a figure with all its limbs: a thing that is half there looks like a fault.</summary>
    void Hide(SceneObject thing)
    {
        var obstacle = Know(thing.InParents<Ragdoll>()?.Object ?? thing);
        (obstacle.IsInTheWay, obstacle.StaysAwayUntil) = (true, Clock.RealTime + StaysAway);
    }

    VeiledThing Know(SceneObject thing)
    {
        foreach (var known in obstacles)
            if (ReferenceEquals(known.Thing, thing))
                return known;
        var obstacle = new VeiledThing(thing);
        obstacles.Add(obstacle);
        return obstacle;
    }

    /// <summary>Who is out of his vehicle. Without a driver or rider, somebody in a scene, in which the vehicle may stand.</summary>
    readonly record struct Thrown(Vector3 Position, Vector3 Velocity = default, RagdollController? Driver = null, RagdollSimpleController? Rider = null)
    {
        public static Thrown? By(CameraMove rig) =>
            RagdollController.Ins is { } driver ? driver.animatedRagdollEnabled || driver.physicRagdollEnabled ? new(driver.position, driver.velocity, driver, null) : null
            : rig.Rider.OrNull() is { physicEnabled: true, mainRigid: { } pelvis } rider ? new(pelvis.Transform.Position, pelvis.Velocity, null, rider) : null;

        public bool Owns(SceneObject thing) => Driver is not null ? Driver.Owns(thing)
            : Rider is null ? thing.InParents<RearWheelDrive>() is not null
            : thing.InParents<RagdollSimpleController>() == Rider || thing.InParents<RagdollVerySimpleController>() is not null;
    }
}
