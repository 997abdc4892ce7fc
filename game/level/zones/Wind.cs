using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Blows on all that is inside, vehicles, drivers and loose things alike.</summary>
public sealed class Wind : Component, ITriggerStayed
{
    /// <summary>m/s that it adds in a second, along its own axes, for each collider: so it blows a vehicle of many parts harder than a crate.</summary>
    public Vector3 push = new(0, 0, -6);

    public void OnTriggerStayed(Collider other) => other.Body?.AddForce(Transform.ToWorldDirection(push), ForceMode.Acceleration);
}
