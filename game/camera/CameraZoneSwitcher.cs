using Tumble.Drawing;
using Tumble.Physics;

namespace Hurtle.Cameras;

/// <summary>On the vehicle: each zone of the level that it drives into has a camera of its own, which shows the game while the vehicle is there.</summary>
public sealed class CameraZoneSwitcher : Component, ITriggerEntered, ITriggerLeft
{
    /// <summary>The tag of the zones.</summary>
    public string triggerTag = "CameraZone";

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.Tag != triggerTag)
            return;
        Switch(other, true);
        other.Get<CameraZoneParameters>()?.EnterZone();
    }

    public void OnTriggerLeft(Collider other)
    {
        if (other.Object.Tag == triggerTag && other.Get<CameraZoneParameters>() is not { onlyEnterZone: true })
            Switch(other, false);
    }

    static void Switch(Collider zone, bool on)
    {
        if (zone.Object.InChildren<Camera>(inactiveToo: true) is { } camera)
            camera.Enabled = on;
    }
}

/// <summary>On a zone: when its camera goes.</summary>
public sealed class CameraZoneParameters : Component
{
    /// <summary>The camera stays when the vehicle leaves.</summary>
    public bool onlyEnterZone;

    /// <summary>The zone is gone so many real seconds after the vehicle came.</summary>
    public bool disableAfterEnter;
    public float disableDelay;

    public void EnterZone()
    {
        if (disableAfterEnter)
            Core.RuntimeHost?.InvokeAfterRealtime(Vanish, disableDelay);
    }

    void Vanish() => Object.OrNull()?.SetActive(false);
}
