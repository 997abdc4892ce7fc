using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>Marks the point of a vehicle at which the off-road camera looks.</summary>
public sealed class CameraLookAtTarget : Component;

/// <summary>
/// Films the chosen vehicle with the <see cref="OrbitCamera"/> below it: from the side while it stands, from behind at full speed. What comes
/// between fades; over traffic it looks from further up.
/// </summary>
public sealed class VehicleCameraController : Component
{
    /// <summary>Degrees beside the vehicle's heading while it stands.</summary>
    const float SideView = 40;

    /// <summary>Radians a second from which on the vehicle spins: it turns before the camera then, which waits.</summary>
    const float Spins = 3;

    /// <summary>Metres round the line of sight that are kept clear.</summary>
    const float Clear = 2;

    /// <summary>Metres by which it rises while traffic is in the way, and how fast, a second.</summary>
    const float Over = 3.4f, Rises = 5;

    /// <summary>Frames from one look for what stands in the way to the next: it feels for all on a broad way. What was there fades on meanwhile.</summary>
    const int LooksEvery = 4;

    public bool setLookAtTarget = true, setFollowTarget = true;

    public bool changeBiasOnVelocity, seeThroughObstacles;

    readonly List<RayHit> hits = [];
    readonly List<SeeThroughObjects> inTheWay = [];
    int untilLook;
    bool isTrafficInTheWay;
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
        var face = vehicle.InChildren<DriversFace>()?.Transform;
        if (orbit.isOfDriver)
            orbit.LookAtTarget = face;
        if (setFollowTarget)
            orbit.FollowTarget = orbit.isAboard && face is not null ? face : vehicle.Transform;
        orbit.Snap();
    }

    protected override void OnFrame()
    {
        if (!Alive(orbit))
            return;
        if (Alive(vehicleRigidbody) && Alive(speedController) && speedController.velocityLimit > 0)
            orbit.SpeedShare = Ease.Smooth(0, 1, vehicleRigidbody.Velocity.Length() * 3.6f / speedController.velocityLimit);
        orbit.Waits = Alive(vehicleRigidbody) && MathF.Abs(vehicleRigidbody.AngularVelocity.Y) > Spins;
        if (changeBiasOnVelocity)
            orbit.headingBias = Ease.Mix(orbit.headingBias, SideView * (1 - orbit.SpeedShare), Clock.Delta);
        orbit.Lift = Ease.Mix(orbit.Lift, isTrafficInTheWay ? Over : 0, Rises * Clock.Delta);
        if (!seeThroughObstacles || !SeeThroughObjects.AnyThere || !orbit.IsLive || !Alive(targetLookAt))
            return;
        if (--untilLook <= 0)
            LookForObstacles(orbit.Transform.Position, targetLookAt.Position);
        foreach (var obstacle in inTheWay)
            if (Alive(obstacle))
                obstacle.FadeOut();
    }

    void LookForObstacles(Vector3 eye, Vector3 goal)
    {
        untilLook = LooksEvery;
        hits.Clear();
        inTheWay.Clear();
        PhysicsWorld.SphereCastAll(eye, Clear, goal - eye, hits, Vector3.Distance(goal, eye));
        isTrafficInTheWay = hits.Exists(static hit => hit.Object.InParents<ThrowsAside>() is not null);
        foreach (var hit in hits)
            if (hit.Object.InParents<SeeThroughObjects>() is { } obstacle && !IsAhead(hit.Point, goal - eye))
                inTheWay.Add(obstacle);
    }

    /// <summary>The camera looks at the road before the vehicle: what that runs into hides nothing of it.</summary>
    bool IsAhead(Vector3 place, Vector3 way) => Alive(vehicleRigidbody) && Vector3.Dot(place - vehicleRigidbody.Transform.Position, way) > 0;
}
