using Hurtle.Levels;
using Tumble.Physics2D;

namespace Hurtle.Modes.Sideview;

/// <summary>
/// Hangs on balloons at the end of the way, always at the height at which the car will come, and bursts as it does. For the eye alone: who comes
/// by has won anyway.
/// </summary>
public sealed class HangingTarget : Component
{
    /// <summary>What hangs there, and its pieces.</summary>
    public SceneObject whole = null!, shards = null!;

    /// <summary>As it bursts they hang over the car, and stay there until it is down.</summary>
    public Transform balloons = null!;

    /// <summary>Where they are then, in metres from the car's middle, and how large: the picture is to hold them as well as the winner.</summary>
    public Vector3 overCar = new(0, 2, 1.3f);
    public float sizeOverCar = 0.7f;

    /// <summary>Metres from its foot to its middle.</summary>
    public float middle = 2.9f;

    /// <summary>The share of the way to its height that it makes in a second, and seconds before the car comes in which it cares.</summary>
    public float quickness = 5, looksAhead = 3;

    /// <summary>m/s with which its pieces leave the car, and its balloons the place.</summary>
    public float burstSpeed = 16, balloonSpeed = 5;

    Pieces pieces = null!;
    bool isBurst, carries;

    protected override void OnCreated()
    {
        pieces = new Pieces(shards.Transform);
        foreach (var shard in shards.Children)
            ClearView.Add(shard);
    }

    protected override void OnDestroyed()
    {
        foreach (var shard in shards.Children)
            ClearView.Remove(shard);
    }

    protected override void OnFrame()
    {
        if (carries)
            Carry();
        else if (isBurst)
            balloons.Position += new Vector3(0, balloonSpeed * Clock.Delta, 0);
        else if (CarController.Known is { AfterJump: true } car && Coming(car) is { } height)
            Transform.LocalPosition = Transform.LocalPosition with { Y = Ease.Mix(Transform.LocalPosition.Y, height, MathF.Min(quickness * Clock.Delta, 1)) };
    }

    void Carry()
    {
        if (CarController.Known is { AnyWheelsTouchingSomething: false } car)
            HangOver(car);
        else
            carries = false;
    }

    void HangOver(CarController car) => balloons.Place(car.MyPosition + overCar, Angles.ToTurn(0, 90, 0));   // side by side for who looks at the car

    /// <summary>How high its foot has to be for the car to hit its middle; null as long as that is far away.</summary>
    float? Coming(CarController car)
    {
        float seconds = (Transform.Position.X - car.MyPosition.X) / MathF.Max(car.MyVelocity.X, 1);
        if (seconds < 0 || seconds > looksAhead)
            return null;
        float fall = car.AnyWheelsTouchingSomething ? 0 : (car.MyVelocity.Y + PhysicsWorld2D.Gravity.Y * seconds / 2) * seconds;
        return MathF.Max(car.MyPosition.Y + fall - middle - (Transform.Position.Y - Transform.LocalPosition.Y), 0);
    }

    /// <summary>The car has won.</summary>
    public void Burst()
    {
        if (isBurst)
            return;
        isBurst = carries = true;
        balloons.LocalScale *= sizeOverCar;
        if (CarController.Known is { } car)
            HangOver(car);
        whole.SetActive(false);
        shards.SetActive(true);
        pieces.Burst(CarController.Position, burstSpeed);
    }
}
