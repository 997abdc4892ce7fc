using Tumble.Physics;

namespace Hurtle;

/// <summary>On something that lies flat: lets the vehicle pass through, and makes it solid again once that has left it. It is never flattened twice.</summary>
public sealed class RolledObjectHelper : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>Real seconds from the vehicle's last touch.</summary>
    const float Passes = 2.5f;

    RearWheelDrive? car;
    Collider? collider;
    Body? rigid;
    float timeToDisableKinematic;
    bool isInited;

    public void Init(RearWheelDrive? car, Collider collider, Body rigid)
    {
        (this.car, this.collider, this.rigid) = (car, collider, rigid);
        collider.IsTrigger = true;
        timeToDisableKinematic = Clock.Real + Passes;
        isInited = true;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (Player.IsOnVehicleLayer(other))
            timeToDisableKinematic = Clock.Real + Passes;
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
        if (Alive(car) && Alive(collider) && collider.WorldBounds.Meets(car.GetRendererBounds))
        {
            EngineLog.Error("[TORVA] IS STILL IN THE CAR", this);
            timeToDisableKinematic = Clock.Real + Passes;
        }
        else
            DisableKinematic();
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
