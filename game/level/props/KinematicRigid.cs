using Hurtle.Results;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// A barrier, crate, fence or sign. It stands still and lets things through until the vehicle, the driver or another prop comes into it: then
/// it flies off, is heard, pays once, and may take others along. Enabled means that it still stands.
/// </summary>
public sealed partial class KinematicRigid : Component, ITriggerEntered, IContactEntered
{
    /// <summary>The prop's colliders are solid while it stands: then nothing but a call sets it off.</summary>
    public bool dontUseTrigger;

    /// <summary>All colliders on the object and below it count, not only the first.</summary>
    public bool grabAllColliders;

    /// <summary>The prop goes off only now and then, with this chance each time.</summary>
    public bool useProbabilityEnableRigid;
    public float probabilityEnableRigid = 1;

    /// <summary>The prop vanishes in place of flying, after so many seconds of game time. Then it pays nothing and sets nobody off.</summary>
    public bool disableSceneobject;
    public float disableSceneobjectDelay;

    /// <summary>What has vanished is gone for good, if the <see cref="GameElementHelper"/> beside it says so.</summary>
    public bool useGameElementHelper;

    /// <summary>What turns on it stops as it goes off.</summary>
    public bool disableAttachedRotationScripts;

    /// <summary>The prop leaves its parent for another one, or for the top of the scene.</summary>
    public bool unparent;
    public Transform? customParent;

    /// <summary>What it touched while it stood, it passes through later: everything, or only bodies.</summary>
    public bool ignoreGroundCollisions, ignoreCollisionsWithRigid;

    /// <summary>The vehicle passes through the prop after that has gone off.</summary>
    public bool ignoreCollisionsWithCar;

    /// <summary>The prop sets off others as it flies, with this chance in percent; with the second field only until it hits something.</summary>
    public bool addAffectOnKinematicRigidOnCollision, removeAffectOnKinematicAfterCollision;
    public int addAffectOnKinematicProbability = 100;

    /// <summary>Other props that go off together with this one.</summary>
    public List<KinematicRigid> relatedKinematics = [];

    /// <summary>Props that can't go off before this one has, and has hit something, and so many seconds of game time have passed.</summary>
    public List<KinematicRigid> relatedKinematicsOnFirstHit = [];
    public float delayForKinematicsOnFirstHit = 2;

    /// <summary>Objects that appear, and others that vanish, as it goes off.</summary>
    public List<SceneObject> relatedSceneObjects = [], disableSceneObjects = [];

    /// <summary>Called when the prop has gone off; not when it vanishes.</summary>
    public AuthoredEvent OnTriggerEnterEvent = new();

    readonly List<Collider> ignoredColliders = [];
    List<Collider> collTab = [];
    Collider? coll;
    Body? rigid;
    AffectOnKinematicRigids? aokr;
    bool wakesOthers;

    protected override void OnFirstFrame()
    {
        rigid = Get<Body>();
        coll = Get<Collider>() ?? (Object.Children.Count > 0 ? Object.Children[0].Get<Collider>() : null);
        collTab = grabAllColliders ? Object.AllInChildren<Collider>() : Alive(coll) ? [coll] : [];
        if (Alive(rigid))
            rigid.IsKinematic = true;   // also one that nothing can touch: it would fall for ever
        TakeFlat();
        Enabled = Alive(rigid) && collTab.Count > 0 || IsFlat;
        if (!Enabled)
            return;
        if (Pays)
            Object.Tag = PointsAddScript.hitPointAdded;   // the vehicle then pays nothing of its own
        foreach (var collider in collTab)
        {
            if (collider is MeshCollider mesh)
                mesh.IsConvex = true;
            collider.IsTrigger = !dontUseTrigger;
            if (Pays)
                collider.Object.Tag = PointsAddScript.hitPointAdded;
        }
        soundInterval = GameRules.Now.PropSoundInterval;
        Later(InvokedStart, 0.01f);   // by then all props have had their first frame
    }

    void InvokedStart()
    {
        wakesOthers = relatedKinematicsOnFirstHit.Count > 0;
        foreach (var other in relatedKinematicsOnFirstHit)
            other.Enabled = false;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!Enabled)
            return;
        if (Player.IsMarked(other) || Player.IsOnVehicleLayer(other))
        {
            ShowParticles();
            EnableRigid(other.Transform.Position);
        }
        else if ((ignoreGroundCollisions || ignoreCollisionsWithRigid) && !ignoredColliders.Contains(other))
        {
            ignoredColliders.Add(other);
            if (ignoreCollisionsWithRigid && other.Body is null)
                return;
            foreach (var own in collTab)
                PhysicsWorld.IgnoreCollision(own, other);
        }
    }

    /// <summary>Goes off as if the vehicle had hit it.</summary>
    public void EnableRigid() => EnableRigid(Played.Current?.Body.OrNull()?.Transform.Position ?? default);

    /// <param name="position">Where it is hit.</param>
    public void EnableRigid(Vector3 position)
    {
        if (!Enabled || useProbabilityEnableRigid && Dice.Real() > probabilityEnableRigid)
            return;
        if (ignoreCollisionsWithCar)
            Player.Vehicle?.SetCollisions(true, collTab);
        if (disableSceneobject)
        {
            Vanish();
            return;
        }
        if (!Alive(rigid))
            return;
        ComeLoose(position);
        rigid.IsKinematic = false;
        foreach (var collider in collTab)
            collider.IsTrigger = false;
        Throw(rigid);
        Tell();
        foreach (var other in relatedKinematics)
            other.OrNull()?.EnableRigid(position);
        ShowOthers();
    }

    void ComeLoose(Vector3 position)
    {
        if (unparent)
            Object.SetParent(customParent.OrNull()?.Object);
        if (addAffectOnKinematicRigidOnCollision && Dice.Whole(0, 100) < addAffectOnKinematicProbability)
            aokr = Object.Add<AffectOnKinematicRigids>();
        AddPoints(position);
        if (disableAttachedRotationScripts)
            foreach (var turning in Object.AllInChildren<Rotate>())
                turning.Enabled = false;
    }

    void Tell()
    {
        PlaySound();
        OnTriggerEnterEvent.Invoke();
        Enabled = false;   // before the others, which may list this one
    }

    void ShowOthers()
    {
        relatedSceneObjects.SetActive(true);
        disableSceneObjects.SetActive(false);
    }

    void Vanish()
    {
        if (Alive(coll))
            coll.IsTrigger = false;
        Enabled = false;
        if (disableSceneobjectDelay > 0)
            Later(DisableSceneobject, disableSceneobjectDelay);
        else
            DisableSceneobject();
    }

    public void DisableSceneobject()
    {
        Object.SetActive(false);
        if (useGameElementHelper)
            Get<GameElementHelper>()?.SceneObjectCollide();
    }

    public void DisableAllColliders()
    {
        if (Alive(coll))
            coll.Enabled = false;
        foreach (var collider in collTab)
            collider.Enabled = false;
        foreach (var collider in coll2DTab)
            collider.Enabled = false;
    }

    public void OnContactEntered(Contact contact)
    {
        if (removeAffectOnKinematicAfterCollision && Alive(aokr))
            Destroy(aokr);
        removeAffectOnKinematicAfterCollision = false;
        if (!wakesOthers || rigid is not { IsKinematic: false })
            return;
        wakesOthers = false;
        Later(OnCollisionInvoked, delayForKinematicsOnFirstHit);
    }

    /// <summary>The first hit has come: props that waited for it can go off now.</summary>
    public void OnCollisionInvoked()
    {
        foreach (var other in relatedKinematicsOnFirstHit)
            if (Alive(other))
                other.Enabled = true;
    }
}
