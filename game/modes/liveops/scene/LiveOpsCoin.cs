using Tumble.Physics;

namespace Hurtle.Modes.LiveOps;

/// <summary>A coin on the way to a mission's target. It flies to the vehicle, and pays nothing: the mission does.</summary>
public sealed class LiveOpsCoin : Component, ITriggerEntered
{
    /// <summary>Layers of those who can collect the coin.</summary>
    public LayerMask layerMask;

    bool triggered;

    public void OnTriggerEntered(Collider other)
    {
        if (triggered || !layerMask.Contains(other.Object.Layer))
            return;
        triggered = true;
        Run(FlyingCoin.Collect(this, other.Transform));
    }
}
