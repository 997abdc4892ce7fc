using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Keeps its object where another one is.</summary>
public sealed class FollowTarget : Component, ITriggerEntered
{
    public Transform? target;

    /// <summary>It also turns as its target does.</summary>
    public bool changeRotation = true;

    /// <summary>Follows whoever enters its trigger, on these layers.</summary>
    public bool useTrigger;
    public LayerMask layerMask;

    public void FollowVehicle(Transform vehicle) => target = vehicle;

    protected override void OnFrame()
    {
        if (!Alive(target))
            return;
        Transform.Position = target.Position;
        if (changeRotation)
            Transform.Rotation = target.Rotation;
    }

    public void OnTriggerEntered(Collider other)
    {
        if (useTrigger && layerMask.Contains(other.Object.Layer) && other.Body is { } body)
            target = body.Transform;
    }
}
