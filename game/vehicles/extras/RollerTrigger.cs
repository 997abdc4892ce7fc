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

    /// <summary>What is left of the size of a flat thing, along the world's axes.</summary>
    public Vector3 rollerScale = new(1, 0.15f, 1);

    /// <summary>Called when something has become flat.</summary>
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
        LayDown(other.Transform);
        Flatten(other.Object, pivot);
        OnFlattenedEvent.Invoke();
        Report.Write("Flattened", ("what", other.Name));
    }

    /// <summary>What is slanted comes to lie on its nearest side: no scale could make it flat.</summary>
    static void LayDown(Transform thing)
    {
        var up = thing.ToLocalDirection(Vector3.UnitY);
        var (x, y, z) = (MathF.Abs(up.X), MathF.Abs(up.Y), MathF.Abs(up.Z));
        var nearest = x > y && x > z ? new Vector3(MathF.Sign(up.X), 0, 0) : y > z ? new Vector3(0, MathF.Sign(up.Y), 0) : new Vector3(0, 0, MathF.Sign(up.Z));
        var side = Vector3.Transform(nearest, thing.Rotation);
        thing.Rotation = Quaternion.Normalize(new Quaternion(Vector3.Cross(side, Vector3.UnitY), 1 + side.Y)) * thing.Rotation;
    }

    /// <summary>Squashes it about the pivot by hanging it there for a moment.</summary>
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
