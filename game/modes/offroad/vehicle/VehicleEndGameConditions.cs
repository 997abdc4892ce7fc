using Hurtle.Vehicles;
using Tumble.Physics;

namespace Hurtle.Modes.OffRoad;

/// <summary>
/// Ends a run that is stuck, out of fuel or out of the world. On the bonus level nothing is lost: who lies on his side or stands is put back to
/// the start.
/// </summary>
public sealed class VehicleEndGameConditions : Component
{
    /// <summary>Part of the tank below which a vehicle that stands is stuck: before that it has only just begun.</summary>
    const float HasBegun = 0.9f;

    /// <summary>Real seconds from an empty tank to the end: it slides on.</summary>
    const float SlidesOn = 1.5f;

    /// <summary>Metres below the lowest place of the road, where there is no ground.</summary>
    const float Deep = 15;

    /// <summary>Seconds on the bonus level.</summary>
    const float LiesTooLong = 2, StandsTooLong = 5;

    /// <summary>Raised when something in the way has stopped the vehicle for good.</summary>
    public static event Action? VehicleBlockedEvent;

    /// <summary>Called as the tank is empty and the run ends.</summary>
    public AuthoredEvent NoFuelEvent = new();

    public bool checkMinSpeed = true, endGameIfVehicleBlocked = true, checkFuel;

    /// <summary>A vehicle that is slower than so many m/s stands, and is stuck after so many seconds.</summary>
    public float minVelocityThreshold = 3, minVelocityMaxDuration = 4;

    /// <summary>Limits that hold on the bonus level: degrees, and m/s and radians a second.</summary>
    public float allowedAngle = 70, maxDetectionSpeedBL = 2;

    VehicleController? vehicleController;
    RearWheelDrive? engine;
    Body? rigid;
    Vector3 startingPosition;
    float lowest, minVelocityTime, flippedOverTime, blockedTime;

    protected override void OnCreated()
    {
        vehicleController = Object.InParents<VehicleController>();
        engine = Get<RearWheelDrive>();
        rigid = Get<Body>();
        startingPosition = Transform.Position;
    }

    protected override void OnFirstFrame() =>
        lowest = RacePath.Ins is { wayPoints: { Count: > 0 } points } ? points.Min(static p => p.Y) - Deep : float.MinValue;

    protected override void OnFrame()
    {
        if (!GameManager.inGameplay || !Alive(rigid))
            return;
        if (GameManager.liveOps)
            CheckBonusLevel(rigid);
        else if (!GameManager.win)
        {
            if (checkMinSpeed)
                CheckSpeed(rigid);
            if (checkFuel)
                CheckFuel();
            if (Transform.Position.Y < lowest)
                engine.OrNull()?.DoEndGame(false);
        }
    }

    void CheckSpeed(Body body)
    {
        minVelocityTime = body.Velocity.Length() > minVelocityThreshold ? 0 : minVelocityTime + Clock.Delta;
        if (minVelocityTime <= minVelocityMaxDuration || GameVehicleController.currentFuelNormalize >= HasBegun)
            return;
        Events.Raise(VehicleBlockedEvent);
        if (endGameIfVehicleBlocked)
            engine.OrNull()?.DoEndGame(false);
    }

    void CheckFuel()
    {
        if (GameVehicleController.Instance is not { currentFuel: <= 0 })
            return;
        engine.OrNull()?.DoEndGame(SlidesOn);
        NoFuelEvent.Invoke();
    }

    void CheckBonusLevel(Body body)
    {
        bool isSlow = vehicleController.OrNull() is { } vehicle && vehicle.Speed < maxDetectionSpeedBL;
        bool blocked = isSlow && body.AngularVelocity.Length() < maxDetectionSpeedBL;
        bool flippedOver = blocked && Angles.Between(Transform.Up, -PhysicsWorld.Gravity) > allowedAngle;
        flippedOverTime = flippedOver ? flippedOverTime + Clock.Delta : 0;
        blockedTime = blocked ? blockedTime + Clock.Delta : 0;
        if (flippedOverTime < LiesTooLong && blockedTime < StandsTooLong)
            return;
        flippedOverTime = blockedTime = 0;
        Transform.Place(startingPosition, Quaternion.Identity);
    }

    internal static void Reset() => VehicleBlockedEvent = null;
}
