using Hurtle.Audio;
using Hurtle.Results;
using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Bursts into its pieces when the player, or what he knocked loose, comes into it, and blows away what lies in the way.</summary>
public sealed class LevelShatterObstacle : Component, ITriggerEntered
{
    /// <summary>Called when it has burst, also if another obstacle took it along.</summary>
    public AuthoredEvent OnTriggered = new();

    /// <summary>Sounds of which one is heard, at a volume and pitch between two numbers.</summary>
    public List<SfxManager.ClipType> clipsOnTrigger = [];
    public Vector2 clipsPitchRandom = new(0.9f, 1.1f), clipsSoundRandom = new(0.4f, 0.6f);

    /// <summary>The hit pays as any other does.</summary>
    public bool addPointsOnHit = true;

    /// <summary>What is seen until it bursts.</summary>
    public SceneObject? wholeObject;

    /// <summary>The object whose children are the pieces; if none is named, this object. Without pieces the object itself comes loose.</summary>
    public SceneObject? shatterParent;

    /// <summary>Newtons in the middle of the blast, and its reach in metres.</summary>
    public float explosionForce = 3000, explosionRadius = 10;

    /// <summary>Other obstacles that burst together with this one.</summary>
    public List<LevelShatterObstacle> relatedShatterObjects = [];

    readonly List<(Body? Rigid, Collider? Mesh)> pieces = [];
    Collider? collider;
    bool isTriggered, disableMainCollider;

    protected override void OnCreated()
    {
        shatterParent = shatterParent.OrNull() ?? Object;
        collider = Get<Collider>();
        foreach (var child in shatterParent.Children)
            pieces.Add((child.Get<Body>(), child.Get<MeshCollider>() ?? child.Get<Collider>()));
        disableMainCollider = pieces.Count > 0;
        if (!disableMainCollider)
            pieces.Add((Get<Body>(), collider));
        wholeObject.OrNull()?.SetActive(true);
        shatterParent.SetActive(!Alive(wholeObject));
    }

    public void OnTriggerEntered(Collider other)
    {
        if (isTriggered)
            return;
        var vehicle = Player.VehicleOf(other);
        if (vehicle is not null)
            HitTarget(vehicle.Body, vehicle, itsRelatedObject: false);
        else if (other.Object.InParents<AffectOnKinematicRigids>() is { } marked)
            HitTarget(marked.rigid, null, itsRelatedObject: false);
        else if (other.Object.Get<CarPart>() is { } part)
            HitTarget(part.Rigid, null, itsRelatedObject: false);
    }

    /// <param name="itsRelatedObject">Another one takes it along: it pays nothing and isn't heard.</param>
    public void HitTarget(Body? hitRigid, IVehicle? rwd, bool itsRelatedObject)
    {
        if (isTriggered)
            return;
        isTriggered = true;
        if (!Alive(hitRigid))
            return;
        if (disableMainCollider && Alive(collider))
            collider.Enabled = false;
        if (!itsRelatedObject)
            PayAndSound(hitRigid);
        if (Alive(wholeObject))
        {
            wholeObject.SetActive(false);
            shatterParent!.SetActive(true);
        }
        foreach (var (rigid, mesh) in pieces)
        {
            rigid.OrNull()?.IsKinematic = false;
            mesh.OrNull()?.IsTrigger = false;
        }
        Blow(hitRigid);
        foreach (var other in relatedShatterObjects)
            other.OrNull()?.HitTarget(hitRigid, rwd, itsRelatedObject: true);
        OnTriggered.Invoke();
    }

    void PayAndSound(Body hitRigid)
    {
        if (addPointsOnHit)
            PointsManager.Instance?.ShowHitNotification(hitRigid.Transform.Position);
        if (clipsOnTrigger.Count == 0)
            return;
        float volume = Dice.Real(clipsSoundRandom.X, clipsSoundRandom.Y), pitch = Dice.Real(clipsPitchRandom.X, clipsPitchRandom.Y);
        SfxManager.Instance?.PlaySound(Dice.Pick(clipsOnTrigger), volume, pitch);
    }

    /// <summary>Pushes all that lies ahead of what hit, the more the nearer.</summary>
    void Blow(Body hitRigid)
    {
        var centre = hitRigid.Transform.Position;
        var way = Vectors.Unit(hitRigid.Velocity);
        if (way == default)
            return;
        var ahead = new List<RayHit>();
        var blown = new HashSet<Body>();
        PhysicsWorld.SphereCastAll(centre, explosionRadius, way, ahead);
        foreach (var hit in ahead)
            if (hit.Collider.Body is { } body && body != hitRigid && blown.Add(body))
                body.AddExplosionForce(explosionForce, centre, explosionRadius);
    }
}
