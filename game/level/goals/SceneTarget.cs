using Hurtle.Cameras;
using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>A goal that bursts when the vehicle or its driver hits it, and wins the run.</summary>
public sealed partial class SceneTarget : Component, IGoal, ITriggerEntered, IContactEntered
{
    /// <summary>The run was won here: with the object of the body that hit.</summary>
    public AuthoredEvent<SceneObject> sceneWinEvent = new();

    /// <summary>Where the level ends for the camera, the distance bar and the result; else the target itself.</summary>
    public Transform? overrideEndPos;

    /// <summary>Who wins here comes out of a machine, at this place: there the camera waits.</summary>
    public Transform? exit;

    /// <summary>
    /// The object whose children are the pieces. They are hidden until the hit, or with <see cref="dontDisableShatterParent"/> there from the
    /// start.
    /// </summary>
    public Transform? shatterParent;
    public bool dontDisableShatterParent;

    /// <summary>Objects that hold more pieces.</summary>
    public Transform[] shatterHelperParents = [];

    /// <summary>m/s with which its pieces leave its middle, however gently it was hit.</summary>
    public float burstSpeed = 4;

    /// <summary>In low quality it doesn't burst.</summary>
    public bool disableShutterIfLQ;

    /// <summary>What is left, along the world's axes, of the speed of who hit it.</summary>
    public bool clampRigidVelocity;
    public Vector3 clampVelocityFactor = new(0.5f, 0, 0.5f);

    /// <summary>Appears when the run was won here.</summary>
    public SceneObject? objectToEnableAfterSceneWin;

    /// <summary>Stays after the hit. A target that shows a mesh itself always does.</summary>
    public bool dontDisableSceneobject;

    /// <summary>The last thing that happens when the run is won here.</summary>
    public AuthoredEvent OnHitEvent = new();

    static readonly PerRun<SceneTarget?> ins = new(null);

    Renderer? ownRenderer;
    Collider? ownCollider;
    Pieces? pieces;
    bool hitted;

    /// <summary>The one that came last. It may be gone by now.</summary>
    public static SceneTarget? Ins { get => ins.Value; private set => ins.Value = value; }

    /// <summary>The run was won at some target: with the object of the body that hit.</summary>
    public static event Action<SceneObject>? sceneWinEventStaticEvent;

    Vector3 Middle => ownCollider.OrNull()?.WorldBounds.Centre ?? Transform.Position;

    public Vector3 EndPos => (overrideEndPos.OrNull() ?? Transform).Position;

    protected override void OnCreated() => Ins = this;

    protected override void OnFirstFrame()
    {
        ownRenderer = Get<Renderer>();
        ownCollider = Get<Collider>();
        if (Alive(ownRenderer))
            ownRenderer.Enabled = true;
        if (Alive(shatterParent))
            PreparePieces(shatterParent);
    }

    void PreparePieces(Transform holder)
    {
        foreach (var other in shatterHelperParents)
            foreach (var piece in other.Object.Children.ToArray())
                piece.SetParent(holder.Object);
        pieces = new Pieces(holder);
        if (dontDisableShatterParent)
            pieces.Hold();
        else
            holder.Object.SetActive(false);
    }

    public void OnTriggerEntered(Collider other) => HandleTouch(other, isSolid: false);
    public void OnContactEntered(Contact contact) => HandleTouch(contact.OtherCollider, isSolid: true);

    void HandleTouch(Collider other, bool isSolid)
    {
        if (hitted || FinishBrick.PassesThrough(ownCollider, other))
            return;
        if (BodyOfPlayer(other, isSolid) is { } body)
            HitTarget(body);
    }

    static Body? BodyOfPlayer(Collider other, bool isSolid)
    {
        if (GameRules.Now.HasLightRider)
        {
            if (other.Object.InParents<RagdollSimpleController>() is { canTriggerWin: true } rider)
                return rider.mainRigid.OrNull();
            if (!isSolid)
                return null;
        }
        if (Player.BodyOf(other) is { } body)
            return body;
        if (other.Object.InParents<RagdollSoundController>() is { } limb)
            return limb.Get<Body>();
        return !isSolid && Player.IsOnVehicleLayer(other) ? other.Body : null;
    }

    /// <summary>Takes a hit. Only the first one counts.</summary>
    public void HitTarget(Body body)
    {
        if (hitted)
            return;
        hitted = true;
        if (!Alive(ownRenderer) && !dontDisableSceneobject)
            Object.SetActive(false);
        if (Alive(ownCollider))
            ownCollider.Enabled = false;
        if (!disableShutterIfLQ || QualityManager.HqEnabledStatic)
            Burst(Vectors.Unit(body.Velocity));
        if (Alive(vehicleTargetPos) && Object.ActiveInTree)
            StartGuiding();
        if (!GameRun.Now.IsOver && Played.Current?.End(RunEnding.Won) == true)   // behind the result it only bursts
            Win(body.Object);
        ClearUpVelocity(body);
    }

    /// <summary>For authored events: as if the player had hit it.</summary>
    public void ForceHitTarget()
    {
        if (Played.Current?.Body.OrNull() is { } body)
            HitTarget(body);
    }

    /// <param name="way">Of who hit it: the pieces fly ahead of him.</param>
    void Burst(Vector3 way)
    {
        if (!Alive(shatterParent))
            return;
        shatterParent.Object.SetParent(null);
        shatterParent.Object.SetActive(true);
        if (!GameRules.Now.HasLightRider)
            pieces?.Free();
        pieces?.Burst(Middle - 2 * way, burstSpeed);
    }

    internal void Win(SceneObject by)
    {
        if (GameManager.Instance is { } game)
            game.AttemptsPerLevel = 0;
        GameManager.win = true;
        Report.Write("GoalHit", ("goal", Object.Name), ("by", by.Name));
        CameraMove.Instance?.ShowWin(by, pieces?.Middle ?? Middle, exit.OrNull());
        Core.Audio?.Play("Win");
        sceneWinEvent.Invoke(by);
        if (GameRules.Now.CameraStaysAtGoal && CameraMove.Instance is { } camera)
        {
            camera.updatePos = false;
            camera.lookAtTarget |= GameRules.Now.CameraLooksAfterGoal;
            camera.SetState(CameraMove.State.finish);
        }
        objectToEnableAfterSceneWin.OrNull()?.SetActive(true);
        Events.Raise(sceneWinEventStaticEvent, by);
        OnHitEvent.Invoke();
    }

    public void ClearUpVelocity(Body body)
    {
        if (clampRigidVelocity && Alive(body))
            body.Velocity *= clampVelocityFactor;
    }

    internal static void Reset() => sceneWinEventStaticEvent = null;
}
