using Hurtle.Audio;
using Hurtle.Cameras;
using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>The end of a level that bursts as the vehicle drives into it, or a shredder that swallows the vehicle. Pays once, and ends the run.</summary>
public sealed partial class FinishTarget : Component, ITriggerEntered, ITriggerStayed
{
    const float BlastForce = 3000, BlastRadius = 10;

    /// <summary>Sounds of which one is heard at the hit, at a pitch between the two.</summary>
    public SfxManager.ClipType[] clipsOnTrigger = [];
    public Vector2 clipsPitchRandom = new(0.9f, 1.1f);

    /// <summary>The least and the most that it pays.</summary>
    public Vector2 addPointsRange = new(500, 1000);

    /// <summary>What stands there until the hit; then the pieces take its place.</summary>
    public SceneObject? wholeObject;

    /// <summary>The object whose children are the pieces.</summary>
    public Transform? shatterParent;

    /// <summary>The speed with which pieces leave its middle, in m/s.</summary>
    public float burstSpeed = 8;

    /// <summary>Objects that never set it off, with all below them.</summary>
    public Transform[] ignoreCollidersParent = [];

    /// <summary>Ends the run, but doesn't count as a finish.</summary>
    public bool onlyKill;

    Collider? ownCollider;
    Pieces? pieces;
    bool canAddPoints = true;

    /// <summary>The run reached such a goal.</summary>
    public static bool IsDone
    {
        get => GameRun.Now.Has(GameRun.Goals.Gate);
        internal set => GameRun.Now.Mark(GameRun.Goals.Gate, value);
    }

    static readonly PerRun<FinishTarget?> shredder = new(null);

    /// <summary>The vehicle is on its way into a shredder: the result waits for it, but not if that is switched off meanwhile.</summary>
    public static bool IsShredding => shredder.Value is { IsOn: true, anchors: [{ isOnWay: true }, ..] };

    /// <summary>Raised when such a goal has burst.</summary>
    public static event Action? OnFinishTriggerEvent;

    protected override void OnCreated()
    {
        ownCollider = Get<Collider>();
        if (Alive(ownCollider))
            foreach (var parent in ignoreCollidersParent)
                foreach (var other in parent.Object.AllInChildren<Collider>())
                    PhysicsWorld.IgnoreCollision(ownCollider, other);
        if (itsShredder)
            MakeAnchors();
        if (!Alive(shatterParent))
            return;
        pieces = new Pieces(shatterParent);
        wholeObject.OrNull()?.SetActive(true);
        shatterParent.Object.SetActive(!Alive(wholeObject));
    }

    public void OnTriggerEntered(Collider other)
    {
        if (itsShredder)
            HandleShredderTouch(other);
        else if (IsDone)
            return;
        else if (Played.Of(other) is { Body: { } body } played)
        {
            HitTarget(body);
            played.End(RunEnding.Arrived);
        }
        else if (other.Object.InParents<AffectOnKinematicRigids>()?.rigid.OrNull() is { } loose)
            HitTarget(loose);
    }

    /// <summary>Bursts it; the run goes on.</summary>
    public void HitTarget(Body body)
    {
        if (IsDone)
            return;
        AddPoints(body);   // before it is done: afterwards no more hits are paid
        MarkDone();
        if (Alive(ownCollider))
            ownCollider.Enabled = false;
        ShowToCamera(body.Object, shatterParent.OrNull()?.Rotation ?? Transform.Rotation);
        LevelSounds.PlayOneOf(clipsOnTrigger, clipsPitchRandom);
        if (Alive(wholeObject))
        {
            wholeObject.SetActive(false);
            shatterParent.OrNull()?.Object.SetActive(true);
        }
        pieces?.Free();
        pieces?.Burst((ownCollider.OrNull()?.WorldBounds.Centre ?? Transform.Position) - 2 * Vectors.Unit(body.Velocity), burstSpeed);
        Events.Raise(OnFinishTriggerEvent);
        PushAway(body);
    }

    /// <summary>Behind the result it only bursts.</summary>
    void MarkDone() => IsDone |= !onlyKill && !GameRun.Now.IsOver;

    /// <summary>Pays for the hit. Only the first one counts.</summary>
    public void AddPoints(Body body)
    {
        if (!canAddPoints || GameRun.Now.IsOver)
            return;
        canAddPoints = false;
        Report.Write("GoalHit", ("goal", Object.Name), ("by", body.Object.Name));
        int before = GameRun.Now.Coins;
        PointsManager.Instance?.ShowHitNotification(body.Transform.Position, Dice.Whole((int)addPointsRange.X, (int)addPointsRange.Y + 1));
        GameRun.Now.GoalCoins += GameRun.Now.Coins - before;
    }

    void ShowToCamera(SceneObject hitter, Quaternion turn, Transform? exit = null)
    {
        if (GameRun.Now.IsOver || CameraMove.Instance is not { } camera)
            return;
        camera.SetFinishTargetCameraPos(hitter.Transform.Position);
        camera.SetFinishTargetCameraRot(turn);
        if (!onlyKill)
            camera.ShowWin(hitter, pieces?.Middle ?? ownCollider.OrNull()?.WorldBounds.Centre ?? Transform.Position, exit);
    }

    /// <summary>All that lies near, and near the way ahead, flies away from who hit.</summary>
    static void PushAway(Body hitter)
    {
        var near = new List<RayHit>();
        var centre = hitter.Transform.Position;
        PhysicsWorld.SphereCastAll(centre, BlastRadius, Vectors.Unit(hitter.Velocity), near);
        for (int i = 0; i < near.Count; i++)
            if (near[i].Body is { } body && body != hitter && near.FindIndex(hit => hit.Body == body) == i)
                body.AddExplosionForce(BlastForce, centre, BlastRadius);
    }

    internal static void Reset() => OnFinishTriggerEvent = null;
}
