using Hurtle.Cameras;
using Hurtle.Levels;
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>The drum of a road roller: whatever small thing it comes down on after the jump is flat afterwards.</summary>
public sealed class RollerTrigger : Component, ITriggerEntered
{
    /// <summary>The vehicle passes through what it flattens, until it has left it.</summary>
    public bool useObjectHelpers = true;

    /// <summary>Wheels without which the drum doesn't work.</summary>
    public List<string> disableOnWheelDetach = [];

    /// <summary>Metres along the world's axes: what is larger stays as it is.</summary>
    public Vector3 maxBoundSize = new(4, 3, 10);

    /// <summary>What is left of it along the world's axes.</summary>
    public Vector3 rollerScale = new(1, 0.15f, 1);

    /// <summary>Something is flat now.</summary>
    public AuthoredEvent OnFlattenedEvent = new();

    SceneObject? rollerObject;
    RearWheelDrive? car;

    protected override void OnCreated()
    {
        car = Object.InParents<RearWheelDrive>();
        if (car?.carDamageController.OrNull() is { } damage)
            damage.WheelDetachEvent += WheelDetachEvent;
        rollerObject = new SceneObject("[RollerTriggerObject]");
    }

    protected override void OnDestroyed()
    {
        if (car.OrNull()?.carDamageController.OrNull() is { } damage)
            damage.WheelDetachEvent -= WheelDetachEvent;
        Destroy(rollerObject);
    }

    public void WheelDetachEvent(string wheelName)
    {
        if (disableOnWheelDetach.Contains(wheelName))
            Object.SetActive(false);
    }

    public void OnTriggerEntered(Collider other)
    {
        if (other.Object.Tag is RearWheelDrive.ignoreHitCarTag or RearWheelDrive.mainCameraTag)
            return;
        if (Alive(car) && !car.afterJump || other.Get<Body>() is not { } body || other.Get<RolledObjectHelper>() is not null)
            return;
        if (Player.IsOnVehicleLayer(other) || Player.RiderOf(other) is not null || Player.IsLimb(other) || other.Get<ShutterPart>() is not null
            || other.Get<CameraMove>() is not null)
            return;   // neither its own doors, nor its driver, nor a wall, nor who films it
        var bounds = other.WorldBounds;
        var size = bounds.Size;
        if (size.X > maxBoundSize.X || size.Y > maxBoundSize.Y || size.Z > maxBoundSize.Z)
            return;
        var pivot = bounds.Centre - new Vector3(0, size.Y / 2 * (useObjectHelpers ? 0.5f : 0.75f), 0);
        if (useObjectHelpers)
            other.Object.Add<RolledObjectHelper>().Init(car, other, body);
        body.IsKinematic = true;   // first: what physics moves takes no scale from a parent
        Flatten(other.Object, pivot);
        OnFlattenedEvent.Invoke();
        Report.Write("Flattened", ("what", other.Name));
    }

    /// <summary>Squashes it about the pivot, however it lies, by hanging it there for a moment.</summary>
    void Flatten(SceneObject thing, Vector3 pivot)
    {
        if (!Alive(rollerObject))
            return;
        var parent = thing.Parent;
        rollerObject.Transform.LocalScale = Vector3.One;
        rollerObject.Transform.Position = pivot;
        thing.SetParent(rollerObject);
        rollerObject.Transform.LocalScale = rollerScale;
        thing.SetParent(parent);
    }
}
