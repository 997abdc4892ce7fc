using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>On something that lies flat: lets the vehicle pass through, and makes it solid again once that has left it. It is never flattened twice.</summary>
public sealed class RolledObjectHelper : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>Real seconds from the vehicle's last touch.</summary>
    const float Passes = 2.5f;

    /// <summary>Metres: whoever has driven so far since should have left it.</summary>
    const float Length = 10;

    RearWheelDrive? car;
    Collider? collider;
    Body? rigid;
    float timeToDisableKinematic;
    bool isInited;

    /// <summary>Where the vehicle was as the time began.</summary>
    Vector3 carThen;

    public void Init(RearWheelDrive? car, Collider collider, Body rigid)
    {
        (this.car, this.collider, this.rigid) = (car, collider, rigid);
        collider.IsTrigger = true;
        isInited = true;
        WaitForCar();
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.IsOnVehicleLayer(other))
            WaitForCar();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (Player.IsOnVehicleLayer(other))
            DisableKinematic();
    }

    protected override void OnFrame()
    {
        if (!isInited || Clock.Real <= timeToDisableKinematic)
            return;
        if (!IsInCar())
            DisableKinematic();
        else
        {
            if (Vector3.Distance(car!.Transform.Position, carThen) > Length)
                EngineLog.Error("[TORVA] IS STILL IN THE CAR", this);
            WaitForCar();   // it may have come to rest on top, or cross it in slow motion
        }
    }

    void WaitForCar()
    {
        timeToDisableKinematic = Clock.Real + Passes;
        carThen = Alive(car) ? car.Transform.Position : default;
    }

    /// <summary>Asks for each solid part that it still has: the box of all that can be seen of it reaches back to the world's origin.</summary>
    bool IsInCar()
    {
        if (!Alive(car) || !Alive(collider))
            return false;
        var flat = collider.WorldBounds;
        foreach (var part in car.AllColliders)
            if (Alive(part) && !part.IsTrigger && part.Body == car.rigid && part.WorldBounds.Meets(flat))
                return true;
        return false;
    }

    public void DisableKinematic()
    {
        if (!isInited)
            return;
        isInited = Enabled = false;
        collider.OrNull()?.IsTrigger = false;
        rigid.OrNull()?.IsKinematic = false;
    }
}
