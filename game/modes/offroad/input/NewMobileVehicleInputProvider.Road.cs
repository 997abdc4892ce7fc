using Hurtle.Vehicles;

namespace Hurtle.Modes.OffRoad;

/// <summary>The vehicle keeps to the level's route by itself.</summary>
public sealed partial class NewMobileVehicleInputProvider
{
    /// <summary>Metres ahead, or behind, to which it steers.</summary>
    const float LooksAhead = 6;

    /// <summary>And for who steers else: at his speed it would sway.</summary>
    const float LooksFarAhead = 12;

    /// <summary>Who steers sees his driver's face in place of the road: for that long it keeps to it by itself.</summary>
    public bool LooksAtDriver { get; set; }

    float splineProgress;

    float KeepToRoad()
    {
        GameVehicleController.Instance?.Vehicle?.RawSteering = false;
        return WayToRoad(LooksAhead);
    }

    /// <summary>How far to turn the wheels so that the vehicle comes to its road so many metres ahead, -1 to 1.</summary>
    internal float WayToRoad(float metres)
    {
        if (RacePath.Ins?.spline is not { } road || GameVehicleController.Instance?.Vehicle is not { } vehicle)
            return 0;
        bool forward = Vector3.Dot(vehicle.Body.Velocity, vehicle.Transform.Forward) >= 0 || vehicle.VerticalInput > 0;
        float ahead = forward ? metres : -metres;
        splineProgress = road.FindProgress(vehicle.Transform.Position, splineProgress, ahead, false, 1, forward);
        var goal = road.GetPoint(road.FollowDistance(splineProgress, ahead));
        return RacePath.CalculateSteerAngle(vehicle.Transform, goal, vehicle.maxSteerAngle) / vehicle.maxSteerAngle;
    }

    /// <summary>The same for a simulated player: while he sees his driver he has nothing to steer by.</summary>
    internal float SeenWay(float metres) => LooksAtDriver ? 0 : WayToRoad(metres);
}
