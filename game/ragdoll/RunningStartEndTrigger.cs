using Tumble.Physics;

namespace Hurtle;

/// <summary>The edge at which a hero's run-up ends.</summary>
public sealed class RunningStartEndTrigger : Component, ITriggerEntered
{
    public void OnTriggerEntered(Collider other)
    {
        if (!Player.IsOnVehicleLayer(other))
            return;
        other.Get<RagdollController>()?.RunningStartEnd();
        Destroy(Object);
    }
}
