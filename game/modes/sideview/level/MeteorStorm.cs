using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>Holds meteors in the sky, and lets them fall: the larger, the heavier and faster.</summary>
public sealed class MeteorStorm : Component
{
    /// <summary>In which direction the meteors fly.</summary>
    public Vector2 addDirectionDir = new(-1, -1);

    // Each from the smallest meteor to the largest: speed, degrees a second, size, kilograms.
    public Vector2 directionForceMultiplier = new(25, 50), rotationForceMultiplier = new(50, 100), meteorSizeValues = new(2, 5), meteorMassValues = new(50, 350);

    readonly record struct Meteor(Body2D Body, float Factor, Vector3 Place, Quaternion Turn);

    Meteor[] meteors = [];

    protected override void OnFirstFrame()
    {
        meteors = [.. Object.AllInChildren<Body2D>().Select(SetUp)];
    }

    Meteor SetUp(Body2D body)
    {
        float factor = Dice.Real();
        float size = Between(meteorSizeValues, factor);
        body.Transform.LocalScale = new Vector3(size);
        (body.Mass, body.AngularDrag, body.IsKinematic) = (Between(meteorMassValues, factor), 0.01f, true);
        return new Meteor(body, factor, body.Transform.LocalPosition, body.Transform.LocalRotation);
    }

    public float DirectionForceMultiplier(float factor) => Between(directionForceMultiplier, factor);
    public float RotationForceMultiplier(float factor) => Between(rotationForceMultiplier, factor);

    static float Between(Vector2 range, float factor) => Ease.Mix(range.X, range.Y, Math.Clamp(factor, 0, 1));

    public void StartRain()
    {
        foreach (var (body, factor, _, _) in meteors)
        {
            body.IsKinematic = false;
            body.Velocity = addDirectionDir * DirectionForceMultiplier(factor);
            body.AngularVelocity = RotationForceMultiplier(factor) * (Dice.Real() >= 0.5f ? 1 : -1);
        }
    }

    /// <summary>Takes the meteors back into the sky.</summary>
    public void Revert()
    {
        foreach (var (body, _, place, turn) in meteors)
        {
            body.IsKinematic = true;
            (body.Transform.LocalPosition, body.Transform.LocalRotation) = (place, turn);
        }
    }
}
