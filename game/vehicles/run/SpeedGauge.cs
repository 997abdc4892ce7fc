using Hurtle.Levels;
using Hurtle.Results;
using Hurtle.Screens;

namespace Hurtle.Vehicles;

/// <summary>How fast the vehicle is and how far it has come, for itself and for the player.</summary>
sealed class SpeedGauge(RearWheelDrive car)
{
    const float ToKmh = 3.6f;

    float minRigidVelocityMagnitude, maxDistance = -1;
    Vector3 lastPos;

    // In m/s; of the hero where the vehicle is one.
    public Vector3 currentRigidbodyVelocity;
    public float currentRigidbodySpeedMagnitudeMS, currentRigidbodyForwardSpeedMagnitudeMS;

    /// <summary>Metres since the jump.</summary>
    public float currentDistanceFloat;
    public int currentDistance;

    public float Kmh => currentRigidbodySpeedMagnitudeMS * ToKmh;
    public float ForwardKmh => currentRigidbodyForwardSpeedMagnitudeMS * ToKmh;

    /// <summary>The bar at the top shows the way to the goal; without one it stays as it is.</summary>
    public void FindGoal() =>
        maxDistance = GameRules.Now.GoalMovesWithPlayer ? -1
            : GameRules.Now.Runner && SceneTarget.Ins.OrNull() is not null ? RouteLength.length : RunProgress.Goal;

    /// <summary>For the bar; it stops with the run.</summary>
    public int? Way => car.allowInputBoost || GameRun.Now.IsDecided ? (int)(maxDistance + RunProgress.RunUp) : null;

    /// <summary>From here on distance counts.</summary>
    public void Begin(Vector3 from)
    {
        lastPos = from;
        if (GameRules.Now.RunsUp)
            RunProgress.RunUp = -from.Z;
    }

    public void KeepToLimits()
    {
        var body = car.rigid!;
        float speed = body.Velocity.Length(), limit = car.speedLimitValue / ToKmh;
        if (car.useSpeedLimitClamp && limit >= 0 && speed > limit)
        {
            body.Velocity *= limit / speed;
            speed = limit;
        }
        if (car.afterJump || !car.forceDontSlowDownBeforeJump)
            return;
        if (speed >= minRigidVelocityMagnitude)
        {
            minRigidVelocityMagnitude = speed;
            return;
        }
        var way = Vectors.Unit(body.Velocity);
        if (way.Z < 0)
            way.Z = 0.1f;
        body.Velocity = way * minRigidVelocityMagnitude;
    }

    public void Measure()
    {
        bool isHero = GameRules.Now.SpeedIsRiders;
        currentRigidbodyVelocity = isHero && car.ragdollController.OrNull() is { } rider ? rider.velocity : car.rigid!.Velocity;
        currentRigidbodySpeedMagnitudeMS = currentRigidbodyVelocity.Length();
        currentRigidbodyForwardSpeedMagnitudeMS = isHero ? currentRigidbodyVelocity.Z : car.trans.ToLocalDirection(currentRigidbodyVelocity).Z;
    }

    public void ShowDrive() => Speedometer.Instance?.SetSpeed(ForwardKmh);

    /// <summary>Neither a fall nor a way back takes anybody further.</summary>
    float WayOnRoad(Vector3 way)
    {
        const float Back = -0.7f;   // the cosine to its nose
        var level = way.WithY(0);
        return Vector3.Dot(Vectors.Unit(level), car.trans.Forward) < Back ? 0
            : MathF.Abs(way.Y) > level.Length() ? level.Length() : way.Length();
    }

    public void ShowFlight()
    {
        float distance = car.HeroPosition.Z - car.startHopPos.Z;
        if (car.Hero is not null)
            currentDistanceFloat = GameRules.Now.DistanceNeverFalls ? MathF.Max(distance, currentDistanceFloat) : distance;
        else if (GameRules.Now.OffRoad)
        {
            currentDistanceFloat += WayOnRoad(car.trans.Position - lastPos);
            lastPos = car.trans.Position;
        }
        else
            currentDistanceFloat = distance;
        currentDistance = Rounding.ToInt(currentDistanceFloat);
        if (GameManager.inGameplay)
            Speedometer.Instance?.SetSpeed(Kmh);
    }
}
