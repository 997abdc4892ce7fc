using Tumble.Physics;

namespace Hurtle.Vehicles;

/// <summary>Keeps its object so many metres above the ground below the place where it began.</summary>
public sealed class RaycastWheelPos : Component
{
    public float distance = 1, lerpSpeed = 16;

    Vector3 defaultPos, raycastPos;

    protected override void OnFirstFrame() => defaultPos = raycastPos = Transform.Position;

    protected override void OnFrame()
    {
        if (PhysicsWorld.Raycast(raycastPos, -Vector3.UnitY, out var hitinfo))
            defaultPos.Y = hitinfo.Point.Y + distance;
        Transform.Position = Ease.Mix(Transform.Position, defaultPos, Clock.Delta * lerpSpeed);
    }
}
