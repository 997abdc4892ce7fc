using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>The car as that what is played.</summary>
public sealed partial class CarController : IPlayedFlat
{
    /// <summary>Metres from its middle to the ground below it. Once its run is over, its wheels no longer tell what they touch.</summary>
    const float OnWheels = 0.9f;

    Tumble.Physics.Body? IPlayed.Body => null;
    Vector3 IPlayed.Position => carRigid.Transform.Position;
    Vector3 IPlayed.Velocity => new(MyVelocity, 0);
    int IPlayed.Distance => currentDistance;
    int? IPlayed.Way => maxDistance > 0 ? maxDistance : -1;
    bool IPlayed.IsInAir => !IsOnGround;

    bool IPlayed.End(RunEnding how)
    {
        if (how == RunEnding.Won)
            GameManager.win |= Enabled;
        else if (how == RunEnding.Arrived)
            GameOver(destroyCar: false);
        else
            TryGameOver();
        return Enabled;
    }

    Body2D IPlayedFlat.Body => carRigid;
    Vector2 IPlayedFlat.Velocity { get => MyVelocity; set => MyVelocity = value; }
    bool IPlayedFlat.Rolls => AnyWheelsTouchingSomething || !Enabled && HasGroundWithin(OnWheels);

    void IPlayedFlat.Stand()
    {
        carRigid.IsKinematic = true;
        foreach (var wheel in Chassis.Wheels)
            wheel.IsKinematic = true;
    }
}
