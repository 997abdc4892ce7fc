using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Lets an off-road vehicle lose a piece, and now and then a rear wheel, wherever the level wants it.</summary>
public sealed class VehicleDestructionController : Component
{
    /// <summary>Kilograms of a wheel that came off.</summary>
    const float WheelMass = 100;

    /// <summary>Metres by which it begins beside its place, and m/s at which it leaves the vehicle.</summary>
    const float Aside = 0.5f, SpeedAside = 3;

    /// <summary>The share of the rear wheels that it can lose.</summary>
    public float maxDetachedRearWheels;
    public WheelBase[] rearWheels = [];

    List<VehiclePart> destructibleVehicleParts = [];
    float numberDetachedRearWheels;

    protected override void OnCreated() => destructibleVehicleParts = Object.AllInChildren<VehiclePart>();

    public void TryDestroyVehicle(float probability, bool tryDetachRearWheel)
    {
        if (Dice.Real() > probability)
            return;
        if (tryDetachRearWheel && rearWheels.Length > 0 && numberDetachedRearWheels < maxDetachedRearWheels)
        {
            numberDetachedRearWheels += 1f / rearWheels.Length;
            TryDetachWheel(rearWheels);
        }
        if (destructibleVehicleParts.Count == 0)
            return;
        var part = Dice.Pick(destructibleVehicleParts);
        destructibleVehicleParts.Remove(part);
        part.ChangeRigidbody();
    }

    /// <summary>The first one that is still there, from a random one on.</summary>
    public static void TryDetachWheel(WheelBase[] wheels)
    {
        for (int i = 0, start = Dice.Whole(0, 100); i < wheels.Length; i++)
        {
            var wheel = wheels[(start + i) % wheels.Length];
            if (!wheel.Object.ActiveInTree)
                continue;
            wheel.Enabled = false;
            if (wheel.Object.InChildren<MeshRenderer>() is { } model)
                Drop(model);
            wheel.Object.SetActive(false);
            return;
        }
    }

    /// <summary>It rolls on beside the vehicle: in its place it would stand in the way like a wedge.</summary>
    static void Drop(MeshRenderer model)
    {
        var (position, turn) = (model.Transform.Position, model.Transform.Rotation);
        var loose = model.Object.Clone();
        var vehicle = model.Object.InParents<Body>();
        var aside = vehicle is null ? default : vehicle.Transform.Right * MathF.Sign(Vector3.Dot(position - vehicle.Transform.Position, vehicle.Transform.Right));
        loose.Transform.Place(position + Aside * aside, turn);
        var collider = loose.Add<MeshCollider>();
        collider.IsConvex = true;
        collider.Mesh = model.Mesh;
        var body = loose.Add<Body>();
        (body.Mass, body.Velocity) = (WheelMass, (vehicle?.Velocity ?? default) + SpeedAside * aside);
    }
}

/// <summary>Where an off-road vehicle drives through, it loses something with this chance.</summary>
public sealed class TriggerVehicleDestruction : Component, ITriggerEntered
{
    public float probability = 1;

    /// <summary>Layers of those who can lose something.</summary>
    public LayerMask collisionLayerMask;

    /// <summary>What the vehicle loses may be a wheel too.</summary>
    public bool tryDetachRearWheel;

    public void OnTriggerEntered(Collider other)
    {
        if (!other.IsTrigger && collisionLayerMask.Contains(other.Object.Layer))
            other.Object.InParents<VehicleDestructionController>()?.TryDestroyVehicle(probability, tryDetachRearWheel);
    }
}
