using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Turns the vehicle inside as it is turned itself: through a gap, say, or flat onto a roof.</summary>
public sealed class TriggerVehicleRotation : Component, ITriggerStayed
{
    public void OnTriggerStayed(Collider other)
    {
        if (!Player.IsBumper(other) || Played.Of(other)?.Body.OrNull() is not { } body)
            return;
        float share = Clock.FixedStep;
        body.MoveRotation(Quaternion.Normalize(Quaternion.Lerp(body.Transform.Rotation, Transform.Rotation, share)));
        body.AngularVelocity *= 1 - share;
    }
}
