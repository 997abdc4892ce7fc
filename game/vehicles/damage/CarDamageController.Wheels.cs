using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Wheels that come off, and axles that bend.</summary>
public sealed partial class CarDamageController
{
    /// <summary>A wheel's own collider has its dust as first child and its model as second.</summary>
    const int Model = 1;

    /// <summary>So many times worse, and all wheels of an axle go.</summary>
    const float AllGoAt = 1.5f;

    /// <summary>Degrees by which wheels lean after a full dent, and at most.</summary>
    const float BentByDent = 9, MostBent = 20;

    public WheelCollider[] frontWheelColliders = [], rearWheelColliders = [];

    /// <summary>How bad a dent must be for a wheel to go.</summary>
    public float frontWheelDetachFactor, rearWheelDetachFactor;

    /// <summary>A wheel flies on with the vehicle's speed.</summary>
    public bool addForceToDetachedWheels;

    /// <summary>For what hangs on single wheels.</summary>
    public AdditionalWheelEvents additionalWheelEvents = new();

    /// <summary>A wheel came off: the name of its collider's object.</summary>
    public event Action<string>? WheelDetachEvent;

    public sealed class AdditionalWheelEvents
    {
        public AuthoredEvent FrontFirstWheelEvent = new(), FrontSecondWheelEvent = new(), RearFirstWheelEvent = new(), RearSecondWheelEvent = new();

        public void OnFrontWheel(int index) => Raise(index, FrontFirstWheelEvent, FrontSecondWheelEvent);
        public void OnRearWheel(int index) => Raise(index, RearFirstWheelEvent, RearSecondWheelEvent);

        static void Raise(int index, AuthoredEvent first, AuthoredEvent second)
        {
            if (index == 0)
                first.Invoke();
            else if (index == 1)
                second.Invoke();
        }
    }

    /// <summary>Who falls on his belly bends both.</summary>
    void BendAxles(int zone, float damage)
    {
        if (zone is Front or Belly)
            Bend(frontWheelColliders, damage);
        if (zone is Rear or Belly)
            Bend(rearWheelColliders, damage);
    }

    static void Bend(WheelCollider[] axle, float damage)
    {
        foreach (var wheel in axle)
            wheel.Lean = MathF.Sign(wheel.Transform.LocalPosition.X) * Math.Clamp(damage * BentByDent, MathF.Abs(wheel.Lean), MostBent);
    }

    void LoseWheels(int zone, float damage)
    {
        if (zone is not (Front or Rear))
            return;
        if (damage > AllGoAt * (zone == Front ? frontWheelDetachFactor : rearWheelDetachFactor))
            DetachAllWheels(zone == Front, zone == Rear);
        else
            LoseWheel(zone, damage);
    }

    /// <summary>One of those that are left.</summary>
    void LoseWheel(int zone, float damage)
    {
        if (zone is not (Front or Rear) || damage <= (zone == Front ? frontWheelDetachFactor : rearWheelDetachFactor))
            return;
        var axle = zone == Front ? frontWheelColliders : rearWheelColliders;
        int left = axle.Count(static w => w.Enabled);
        for (int i = 0, chosen = Dice.Whole(0, left); i < axle.Length; i++)
            if (axle[i].Enabled && chosen-- == 0)
            {
                Detach(axle, i);
                return;
            }
    }

    public void DetachAllFrontWheels() => DetachAllWheels(true, false);
    public void DetachAllRearWheels() => DetachAllWheels(false, true);
    public void DetachAllWheels() => DetachAllWheels(true, true);

    public void DetachAllWheels(bool front, bool rear)
    {
        if (front)
            DetachAll(frontWheelColliders);
        if (rear)
            DetachAll(rearWheelColliders);
    }

    void DetachAll(WheelCollider[] axle)
    {
        for (int i = 0; i < axle.Length; i++)
            if (axle[i].Enabled)
                Detach(axle, i);
    }

    void Detach(WheelCollider[] axle, int index)
    {
        var wheel = axle[index];
        wheel.Enabled = false;
        if (wheel.Object.Children.Count <= Model)
            return;
        var model = wheel.Object.Children[Model];
        if (model.Get<MeshCollider>() is { } collider)
            collider.Enabled = true;
        var body = model.Get<Body>();
        if (body is not null)
            LooseParts.LetGo(body, vehicleRigid);
        model.Layer = RearWheelDrive.DefaultLayerValue;
        if (axle == frontWheelColliders)
            additionalWheelEvents.OnFrontWheel(index);
        else
            additionalWheelEvents.OnRearWheel(index);
        Events.Raise(WheelDetachEvent, wheel.Name);
        if (addForceToDetachedWheels)
            AddForceToWheel(body, vehicleRigid);
    }

    /// <summary>Throws a wheel that came off: level along the vehicle's way, as fast as that is, and with a spin about any axis.</summary>
    public void AddForceToWheel(Body? wheel, Body? vehicle)
    {
        if (!Alive(wheel) || !Alive(vehicle))
            return;
        wheel.Velocity = Vectors.Unit(vehicle.Velocity with { Y = 0 }) * vehicle.Velocity.Length();
        wheel.AngularVelocity = Dice.OnSphere() * vehicle.AngularVelocity.Length();
    }
}
