using Hurtle.Cameras;
using Tumble.Physics;

namespace Hurtle.Levels;

/// <summary>Whoever rolls in here is led to the middle of the finish and set upright, so that he arrives in one piece.</summary>
public sealed class FinishCarStabiliser : Component, ITriggerEntered
{
    /// <summary>The share of its way to the middle, and of its turn, that it makes in a second.</summary>
    const float Speed = 6;

    Body? body;

    public void OnTriggerEntered(Collider other)
    {
        if (Player.VehicleOf(other) is not { } vehicle)
            return;
        body = vehicle.Body;
        vehicle.StayWhole();
    }

    protected override void OnStep()
    {
        if (!Alive(body))
            return;
        float share = Clock.Delta * Speed;
        var at = body.Transform.Position;
        body.MovePosition(at with { X = Ease.Mix(at.X, 0, share) });
        body.AngularVelocity = Vector3.Zero;
        body.MoveRotation(Ease.Mix(body.Transform.Rotation, Angles.ToTurn(body.Transform.Euler.X, 0, 0), share));
        if (CameraMove.Instance is { } camera)
            camera.updatePos = false;
    }
}
