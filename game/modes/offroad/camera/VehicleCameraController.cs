using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Marks the point of a vehicle at which the off-road camera looks.</summary>
public sealed class CameraLookAtTarget : Component;

/// <summary>
/// Films the chosen vehicle with the <see cref="OrbitCamera"/> below it: from the side while it stands, from behind at full speed. What comes
/// between fades.
/// </summary>
public sealed class VehicleCameraController : Component
{
    /// <summary>Degrees beside the vehicle's heading while it stands.</summary>
    const float SideView = 40;

    /// <summary>Metres round the line of sight that are kept clear.</summary>
    const float Clear = 2;

    public bool setLookAtTarget = true, setFollowTarget = true;

    public bool changeBiasOnVelocity, seeThroughObstacles;

    readonly List<RayHit> hits = [];
    OrbitCamera? orbit;
    Body? vehicleRigidbody;
    VehicleSpeedController? speedController;
    Transform? targetLookAt;

    protected override void OnCreated()
    {
        if (NewCarCounterManager.Instance?.CarScript is { } vehicle)
            Film(vehicle.Object);
        NewCarCounterManager.LoadVehicleEvent += Film;
    }

    protected override void OnDestroyed() => NewCarCounterManager.LoadVehicleEvent -= Film;

    void Film(SceneObject vehicle)
    {
        orbit = Object.InChildren<OrbitCamera>();
        targetLookAt = vehicle.Transform;
        vehicleRigidbody = vehicle.Get<Body>();
        speedController = vehicle.InChildren<VehicleSpeedController>();
        if (orbit is null)
            return;
        if (setLookAtTarget)
            orbit.LookAtTarget = targetLookAt = vehicle.InChildren<CameraLookAtTarget>()?.Transform ?? vehicle.Transform;
        if (setFollowTarget)
            orbit.FollowTarget = vehicle.Transform;
        orbit.Snap();
    }

    protected override void OnFrame()
    {
        if (!Alive(orbit))
            return;
        if (Alive(vehicleRigidbody) && Alive(speedController) && speedController.velocityLimit > 0)
            orbit.SpeedShare = Ease.Smooth(0, 1, vehicleRigidbody.Velocity.Length() * 3.6f / speedController.velocityLimit);
        if (changeBiasOnVelocity)
            orbit.headingBias = Ease.Mix(orbit.headingBias, SideView * (1 - orbit.SpeedShare), Clock.Delta);
        if (seeThroughObstacles && SeeThroughObjects.AnyThere && orbit.IsLive && Alive(targetLookAt))
            FadeObstacles(targetLookAt.Position);
    }

    void FadeObstacles(Vector3 goal)
    {
        var eye = orbit!.Transform.Position;
        hits.Clear();
        PhysicsWorld.SphereCastAll(eye, Clear, goal - eye, hits, Vector3.Distance(goal, eye));
        foreach (var hit in hits)
            hit.Object.InParents<SeeThroughObjects>()?.FadeOut();
    }
}
