using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>
/// A runway. The vehicle that comes over it is taken out of the player's hands and glides down in a second: on the way on which it came,
/// slower and slower, until it lies on the runway as this is turned.
/// </summary>
public sealed class LandingTrigger : Component, ITriggerEntered
{
    /// <summary>Real seconds after which it is let go in any case.</summary>
    const float Patience = 5;

    /// <summary>How fast it turns to lie as the runway does, per second.</summary>
    public float rotationLerpSpeed = 3;

    /// <summary>The lowest that its origin comes, in metres over the runway's.</summary>
    public float planeMinHeightFactor = -3.5f;

    /// <summary>Writes the way down into the log.</summary>
    public bool enableDebug;

    bool landingInProgress;

    public void OnTriggerEntered(Collider other)
    {
        if (landingInProgress || Player.VehicleOf(other) is not { Body: { } body } vehicle)
            return;
        Tell(other.Name);
        landingInProgress = true;
        if (Get<Collider>() is { } own)
            own.Enabled = false;
        vehicle.HandOver();
        Run(Glide(body));
    }

    IEnumerator Glide(Body body)
    {
        var velocity = body.Velocity;
        Tell($"currentSpeed = {velocity}");
        velocity.Y = -MathF.Abs(velocity.Y);
        var pivot = body.Object.Children.Count > 0 ? body.Object.Children[0].Transform : null;
        body.IsKinematic = true;
        float speed = 1, end = Clock.Real + Patience;
        while (speed > 0)
        {
            var goal = body.Transform.Position + velocity * (Clock.Delta * speed);
            speed -= Clock.Delta;
            Tell($"height = 0, velocityFactor = {speed}");
            float floor = Transform.Position.Y + planeMinHeightFactor;
            if (goal.Y <= floor)
            {
                Tell($"vehicle trans min height; vehicleTrans.position.y = {goal.Y}; airportRunwayTrans.position.y = {Transform.Position.Y}");
                velocity.Y = 0;
                goal.Y = floor + 0.001f;
            }
            float turn = rotationLerpSpeed * Clock.Delta;
            body.Transform.Place(goal, Ease.Mix(body.Transform.Rotation, Transform.Rotation, turn));
            if (Alive(pivot))
                pivot.Rotation = Ease.Mix(pivot.Rotation, Transform.Rotation, turn);
            yield return null;
            if (!Alive(body))
                yield break;
            if (Clock.Real <= end)
                continue;
            Tell($"glide routine ended, timeout = {end}");
            body.IsKinematic = false;
            yield break;
        }
        Tell($"glide routine ended, height = 0, velocityFactor = {speed}");
        body.IsKinematic = false;
    }

    void Tell(string what)
    {
        if (enableDebug)
            EngineLog.Error(what, this);
    }
}
