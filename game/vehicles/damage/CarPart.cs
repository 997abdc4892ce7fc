using Hurtle.Levels;
using Hurtle.Ragdolls;
using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// A door, boot lid or bonnet. It rides along until it has had enough hits, its zone is dented too badly, or the part on which it hangs goes.
/// It counts only while it is enabled, which begins some time after the jump.
/// </summary>
public sealed class CarPart : Component, ITriggerEntered, ITriggerStayed
{
    public enum CarPartEnum { CUSTOM = 0, MASK = 1, DOOR_FRONT = 2, DOOR_REAR = 3, TRUNK = 4 }

    /// <summary>More hits than the fewest, if there is no upper number.</summary>
    const int UsualSpread = 3;

    /// <summary>What the part is: only for authors, the game doesn't ask.</summary>
    public CarPartEnum partType;

    /// <summary>Hits that it bears, at least and at most; -1 is up to three more than the fewest.</summary>
    public int minCollisionCounter, maxCollisionCounter = -1;

    /// <summary>The dented mesh on which it hangs, and the number of the dent there; -1 is any dent of any vehicle.</summary>
    public MeshRenderer? dependentBlendMesh;
    public int dependentBlendMeshID;

    /// <summary>The part falls off when the dent is worse than this; 1 is a full one.</summary>
    public float fallOffTrigger = 0.5f;

    /// <summary>Metres a second at which it leaps off along the vehicle's upward axis, however fast that falls; with 0 it goes on as the vehicle did.</summary>
    public float leap;

    /// <summary>The share of the vehicle's speed that the part keeps: with all of it, what leaps off would reach goals that its vehicle misses.</summary>
    public float speedKept = 1;

    /// <summary>The part vanishes in place of falling off.</summary>
    public bool disableOnFallOff;

    /// <summary>Other parts: those that fall off with this one, that can't be touched before it has fallen off, and that stop working then.</summary>
    public CarPart[] dependentCarParts = [], enableCarPartsColliderOnFallOff = [];
    public Component[] disableScriptOnFallOff = [];

    public AuthoredEvent FallOffEvent = new();

    /// <summary>The body whose motion the part takes along; if none is named, the vehicle's.</summary>
    public Body? carRigid;

    CarDamageController? myCdc;
    int collisionCounter;

    public Collider? MyCollider { get; private set; }
    public Body? Rigid { get; private set; }

    bool IsAttached => MyCollider is { IsTrigger: true };

    protected override void OnCreated()
    {
        Rigid = Get<Body>();
        MyCollider = Get<Collider>();
        myCdc = Object.InParents<CarDamageController>();
        if (Rigid is not null)
            Rigid.IsKinematic = true;
        if (MyCollider is MeshCollider mesh)
            mesh.IsConvex = true;
        if (MyCollider is not null)
            MyCollider.IsTrigger = true;
        if (!Alive(carRigid))
            carRigid = Object.InParents<RearWheelDrive>() is { } vehicle ? vehicle.Get<Body>() : RagdollController.Ins.OrNull()?.ragdollMainRigid;
        collisionCounter = Dice.Whole(minCollisionCounter, (maxCollisionCounter < 0 ? minCollisionCounter + UsualSpread : maxCollisionCounter) + 1);
        CarDamageController.DamageChangedEvent += OnDamageChanged;
    }

    protected override void OnFirstFrame()
    {
        foreach (var part in enableCarPartsColliderOnFallOff)
            part.SetCarPartState(false);
    }

    protected override void OnDestroyed() => CarDamageController.DamageChangedEvent -= OnDamageChanged;

    public void OnTriggerEntered(Collider other)
    {
        if (!IsHitBy(other))
            return;
        if (collisionCounter <= 0)
            EnableRigid();
        else
            collisionCounter--;
    }

    public void OnTriggerStayed(Collider other)
    {
        if (Alive(dependentBlendMesh) && dependentBlendMeshID != -1 && IsHitBy(other)
            && dependentBlendMesh.GetWeight(dependentBlendMeshID) / (myCdc?.blendValueMultiplier ?? 1) > fallOffTrigger)
            EnableRigid();
    }

    bool IsHitBy(Collider other) =>
        Enabled && Rigid is { IsKinematic: true } && !other.IsTrigger && !Player.IsOnVehicleLayer(other) && other.Object.Tag != RearWheelDrive.ignoreHitCarTag;

    void OnDamageChanged(MeshRenderer mesh, int blendIndex, float damage)
    {
        if (damage > fallOffTrigger && Alive(dependentBlendMesh) && Enabled && Rigid is { IsKinematic: true } && Object.ActiveInTree
            && (dependentBlendMeshID == -1 || mesh == dependentBlendMesh && blendIndex == dependentBlendMeshID))
            EnableRigid();
    }

    /// <summary>Lets the part fall off.</summary>
    public void EnableRigid()
    {
        if (!IsAttached)
            return;
        MyCollider!.IsTrigger = false;
        if (disableOnFallOff)
            Object.SetActive(false);
        else if (Rigid is not null)
            Fly(Rigid);
        foreach (var part in dependentCarParts)
            part.OrNull()?.EnableRigidIfCan();
        FallOffEvent.Invoke();
        foreach (var script in disableScriptOnFallOff)
            if (Alive(script))
                script.Enabled = false;
        foreach (var part in enableCarPartsColliderOnFallOff)
            part.OrNull()?.SetCarPartState(true);
    }

    void Fly(Body body)
    {
        MyCollider!.Enabled = true;
        LooseParts.LetGo(body, carRigid);
        if (!Alive(carRigid))
            return;
        body.Velocity = carRigid.Velocity * (speedKept * Dice.Real(0.85f, 1.15f));
        if (leap > 0)
            body.Velocity = body.Velocity.WithY(0) + leap * carRigid.Transform.Up;
        body.AngularVelocity = carRigid.AngularVelocity * Dice.Real(0.85f, 1.15f);
    }

    /// <summary>Lets the part fall off, if it is there.</summary>
    public bool EnableRigidIfCan()
    {
        if (!Object.ActiveInTree)
            return false;
        EnableRigid();
        return true;
    }

    /// <summary>The part's body, if the part was still on the vehicle and came off now.</summary>
    public Body? EnableAndGetRigid() => IsAttached && EnableRigidIfCan() ? Rigid : null;

    public void SetCarPartState(bool enabled)
    {
        if (Alive(MyCollider))
            MyCollider.Enabled = enabled;
    }
}
