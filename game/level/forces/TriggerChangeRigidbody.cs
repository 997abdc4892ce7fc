using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// A zone that takes bodies in hand: gives them a speed as they come in, steers them towards a point without changing how fast they are, and
/// slows what is too fast along some of the world's axes.
/// </summary>
public sealed class TriggerChangeRigidbody : Component, ITriggerEntered, ITriggerStayed
{
    /// <summary>Metres from the point at which a body has reached it.</summary>
    const float Reach = 3;

    /// <summary>Layers of the bodies that the zone takes in hand.</summary>
    public LayerMask layerMask;

    /// <summary>The collider may hang on a body above it. Else only a body on its own object counts.</summary>
    public bool useAttachedRigidbody;

    /// <summary>Whoever touches with a part of the vehicle counts as the vehicle.</summary>
    public bool checkRearWheelDrive;

    /// <summary>A body with several colliders is handled once a step.</summary>
    public bool checkOnPerFrame;

    /// <summary>Gives this speed to what comes in, in m/s.</summary>
    public bool useChangeVelocity;
    public Vector3 newVelocity;
    public AuthoredEvent OnNewVelocityChangedEvent = new();

    /// <summary>What is inside is steered towards this point; with <see cref="checkIfReachTarget"/> only until it was there.</summary>
    public bool useTargetVelocity;
    public Transform? targetVelocity;
    public bool checkIfReachTarget;

    /// <summary>How much speed towards the point a body gains in a second, in m/s; by the curve in each step.</summary>
    public float changeVelSpeed = 20;

    /// <summary>The steering grows on the way along z: evenly, or by the curve from 0 at the start to 1.</summary>
    public bool useZDistanceDependence, useZDistanceDependencev2;
    public Curve changeSpeedCurve = new(new Key(0, 0), new Key(1, 1));

    /// <summary>Slows what is faster than so many m/s along these axes, by the given part of the rest a second.</summary>
    public bool clampVelocity;
    public Vector3 clampedDirections = Vector3.One;
    public float targetMgn = 10, clampVelocitySpeed = 1;

    float startDistanceZ = -1, lastTime = -1;
    bool targetReached;

    public void OnTriggerEntered(Collider other)
    {
        if (!useChangeVelocity || !layerMask.Contains(other.Object.Layer) || other.Get<Body>() is not { } body)
            return;
        body.Velocity = newVelocity;
        OnNewVelocityChangedEvent.Invoke();
    }

    public void OnTriggerStayed(Collider other)
    {
        if (checkIfReachTarget && targetReached || !layerMask.Contains(other.Object.Layer))
            return;
        if (checkOnPerFrame)
        {
            if (lastTime == Clock.SinceLoad)
                return;
            lastTime = Clock.SinceLoad;
        }
        var vehicle = checkRearWheelDrive ? Player.VehicleOf(other)?.Body : null;
        if (useTargetVelocity && Alive(targetVelocity) && (useAttachedRigidbody ? other.Body : other.Get<Body>()) is { } steered)
            Steer(vehicle ?? steered, targetVelocity.Position);
        if (clampVelocity && (checkRearWheelDrive ? vehicle : other.Body) is { } slowed)
            Slow(slowed);
    }

    void Steer(Body body, Vector3 target)
    {
        var position = body.Transform.Position;
        var velocity = body.Velocity;
        var goal = Vectors.Unit(target - position) * velocity.Length();
        if (useZDistanceDependence)
            body.Velocity = Ease.Mix(goal, velocity, WayLeft(target, position));
        else if (useZDistanceDependencev2)
            body.Velocity = Vectors.Towards(velocity, goal, changeSpeedCurve.At(1 - WayLeft(target, position)) * changeVelSpeed);
        else
            body.Velocity = Vectors.Towards(velocity, goal, Clock.FixedStep * changeVelSpeed);
        if (checkIfReachTarget)
            targetReached = Vector3.Distance(target, position) < Reach;
    }

    /// <summary>1 where the first body was steered first, 0 beside the target.</summary>
    float WayLeft(Vector3 target, Vector3 position)
    {
        float distance = MathF.Abs(target.Z - position.Z);
        if (startDistanceZ < 0)
            startDistanceZ = distance;
        return startDistanceZ > 0 ? Math.Clamp(distance / startDistanceZ, 0, 1) : 0;
    }

    void Slow(Body body)
    {
        var velocity = body.Velocity;
        var counted = velocity * clampedDirections;
        if (counted.Length() >= targetMgn)
            counted = Ease.Mix(counted, Vectors.Unit(counted) * targetMgn, Clock.Delta * clampVelocitySpeed);
        body.Velocity = new Vector3(
            clampedDirections.X == 0 ? velocity.X : counted.X,
            clampedDirections.Y == 0 ? velocity.Y : counted.Y,
            clampedDirections.Z == 0 ? velocity.Z : counted.Z);
    }
}
