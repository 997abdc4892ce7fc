/*
 * Pairs wheel colliders with their models on the first frame, then poses those models each frame
 * from the physics.
 */
using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Keeps the wheels of a trailer in their places, all turning as one wheel does.</summary>
public sealed class Trailer : Component
{
    const int Model = 1;

    public WheelCollider? wheelToCopyRotation;

    readonly List<(WheelCollider Collider, Transform Model)> wheels = [];

    protected override void OnFirstFrame()
    {
        // A wheel with fewer than two children is left out, as index 1 would be out of range.
        foreach (var wheel in Object.AllInChildren<WheelCollider>())
            if (wheel.Object.Children.Count > Model)
                wheels.Add((wheel, wheel.Object.Children[Model].Transform));
    }

    protected override void OnFrame()
    {
        // Once that wheel is gone, the models are no longer placed, not even at their own
        // colliders.
        if (!Alive(wheelToCopyRotation))
            return;
        wheelToCopyRotation.GetWorldPose(out _, out var turn);
        foreach (var (collider, model) in wheels)
        {
            collider.GetWorldPose(out var position, out _);
            model.Place(position, turn);
        }
    }
}
