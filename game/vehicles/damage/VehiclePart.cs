using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>A piece of an off-road vehicle that comes loose when something strikes it, or as the run starts.</summary>
public sealed class VehiclePart : Component, ITriggerEntered
{
    public AuthoredEvent OnDetachEvent = new();

    /// <summary>The piece comes loose as the run starts, so many seconds of game time after it was made at the earliest.</summary>
    public bool changeOnStart;
    public float unparentOnStartDelay;

    /// <summary>Layers of what can knock it off.</summary>
    public LayerMask collisionLayerMask;

    /// <summary>What becomes of the loose piece: it lies on another layer, leaves its parent, and is solid with all below it or alone.</summary>
    public bool changeLayer = true;
    public string newLayer = "VehicleMovablePart";
    public bool unparent = true, useChildCollider;

    protected override void OnFirstFrame() => Run(WaitForRun());

    IEnumerator WaitForRun()
    {
        yield return Wait.Seconds(unparentOnStartDelay);
        while (!GameManager.inGameplay)
            yield return null;
        if (changeOnStart)
            ChangeRigidbody();
    }

    public void OnTriggerEntered(Collider other)
    {
        if (!other.IsTrigger && collisionLayerMask.Contains(other.Object.Layer) && other.Object.Tag != "CameraZone")
            ChangeRigidbody();
    }

    /// <summary>Lets the piece come loose.</summary>
    public void ChangeRigidbody()
    {
        if (Get<Body>() is not { } body)
            return;
        body.IsKinematic = false;
        if (unparent)
            Object.SetParent(null);
        if (changeLayer)
            Object.Layer = Layers.Named(newLayer);
        if (useChildCollider)
            foreach (var collider in Object.AllInChildren<Collider>(inactiveToo: true))
                collider.IsTrigger = false;
        else if (Get<Collider>() is { } own)
            own.IsTrigger = false;
        OnDetachEvent.Invoke();
    }
}
