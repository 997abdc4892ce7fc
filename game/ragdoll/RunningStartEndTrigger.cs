using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Ragdolls;

/// <summary>The edge at which a hero's run-up ends.</summary>
public sealed class RunningStartEndTrigger : Component, ITriggerEntered
{
    public void OnTriggerEntered(Collider other)
    {
        if (!GameManager.inGameplay || !Player.IsOnVehicleLayer(other))
            return;   // on his way to the start he may pass it
        other.Get<RagdollController>()?.RunningStartEnd();
        Destroy(Object);
    }
}
