using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>
/// Whom the vehicle's colliders meet, and how slippery they are: as ice until some time after the jump, so that a hull which brushes the
/// ramp doesn't catch on it.
/// </summary>
public sealed partial class CarDamageController
{
    /// <summary>Newtons in the middle of the blast that throws loose parts, and its reach in metres.</summary>
    const float Blast = 7000, BlastReach = 10;

    /// <summary>The vehicle's colliders pass through each other; parts that came off meet it again.</summary>
    public bool useCarCollisions;

    /// <summary>The hull's grip until damage begins.</summary>
    public Grip iceMaterial = new() { Friction = 0.05f };

    readonly List<PhysicMaterialHelper> physicMaterials = [];
    List<Collider> bodyColliders = [], allColliders = [];
    List<CarPart> carParts = [];
    Body? vehicleRigid;

    /// <summary>A collider with the grip that its author gave it, and that it wears ice until then.</summary>
    sealed class PhysicMaterialHelper
    {
        readonly Collider collider;
        readonly Grip? physicMaterial;
        bool physicMaterialEnabled;

        public PhysicMaterialHelper(Collider collider, Grip ice)
        {
            this.collider = collider;
            physicMaterial = collider.Grip;
            collider.Grip = ice;
        }

        /// <summary>The collider has its own grip. While this is off, it slides as if there were none.</summary>
        public bool PhysicMaterialEnabled
        {
            set
            {
                if (value == physicMaterialEnabled)
                    return;
                physicMaterialEnabled = value;
                collider.Grip = value ? physicMaterial : null;
            }
        }
    }

    void SetUpCollisions()
    {
        var root = TransParent.Layer == RearWheelDrive.CarLayerValue ? TransParent : Object;
        vehicleRigid = Object.InParents<Body>();
        carParts = root.AllInChildren<CarPart>(inactiveToo: true);
        if (useCarCollisions)
        {
            // The driver's limbs too, which aren't there yet: else he is shot out of his seat.
            allColliders = root.AllInChildren<Collider>(inactiveToo: true);
            allColliders.RemoveAll(EnableAllColliders.IsContainsCollider);
            Ignore(allColliders);
            PhysicsWorld.LayersCollide(RearWheelDrive.CarLayerValue, RearWheelDrive.CarLayerValue, true);
        }
        foreach (var part in carParts)
        {
            part.Enabled = false;
            if (useCarCollisions)
                part.FallOffEvent.Add(() => EnableCollisionForPart(part.MyCollider));
        }
        foreach (var collider in Object.AllInChildren<Collider>())
            if (collider is { IsTrigger: false, Grip: not null } && Player.IsOnVehicleLayer(collider))
                physicMaterials.Add(new PhysicMaterialHelper(collider, iceMaterial));
        foreach (var holder in collidersTrans)
            holder.OrNull()?.Object.AllInChildren(bodyColliders);
        Ignore(bodyColliders);
    }

    static void Ignore(List<Collider> colliders)
    {
        for (int i = 0; i < colliders.Count; i++)
            for (int j = 0; j < i; j++)
                PhysicsWorld.IgnoreCollision(colliders[i], colliders[j]);
    }

    /// <summary>The body is solid, or lets everything through.</summary>
    public void EnableColliders() => SetTriggers(false);

    /// <inheritdoc cref="EnableColliders"/>
    public void DisableColliders() => SetTriggers(true);

    void SetTriggers(bool trigger)
    {
        foreach (var collider in bodyColliders)
            if (Alive(collider))
                collider.IsTrigger = trigger;
    }

    /// <summary>From now on the body grips as it should, and parts come off.</summary>
    public void EnableCollislions() => SetDamage(true);

    /// <inheritdoc cref="EnableCollislions"/>
    public void DisableCollislions() => SetDamage(false);

    void SetDamage(bool begins)
    {
        foreach (var material in physicMaterials)
            material.PhysicMaterialEnabled = begins;
        foreach (var part in carParts)
            if (Alive(part))
                part.Enabled = begins;
        Enabled = begins;
    }

    /// <summary>Lets something that left the vehicle meet it again. The driver doesn't: what covers his seat would hit him as he leaves it.</summary>
    public void EnableCollisionForPart(Collider? collider)
    {
        if (!useCarCollisions || !Alive(collider))
            return;
        foreach (var other in allColliders)
            if (Alive(other) && other != collider && Player.RiderOf(other) is null)
                PhysicsWorld.IgnoreCollision(other, collider, false);
    }

    /// <summary>Everything that can come off does, away from a point.</summary>
    public void DetachAllParts(Vector3 point)
    {
        foreach (var part in carParts)
            if (Alive(part))
                part.EnableAndGetRigid()?.AddExplosionForce(Blast, point, BlastReach);
    }
}
