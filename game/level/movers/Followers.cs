using Hurtle.Cameras;
using Hurtle.Ragdolls;

namespace Hurtle.Levels;

/// <summary>Takes the turn of another thing, and its height seen from its parent.</summary>
public sealed class CloneRotation : Component
{
    public Transform? target;

    protected override void OnFrame()
    {
        if (!Alive(target))
            return;
        Transform.Rotation = target.Rotation;
        Transform.LocalPosition = Transform.LocalPosition.WithY(target.LocalPosition.Y);
    }
}

/// <summary>Faces the main camera.</summary>
public sealed class LookAtCamera : Component
{
    protected override void OnFrame()
    {
        if (CameraMove.Instance is { } rig)
            Transform.Rotation = Angles.Look(rig.Cam.Transform.Position - Transform.Position);
    }
}

/// <summary>Turns to where it goes.</summary>
public sealed class LookAtDirection : Component
{
    /// <summary>The share of the turn that it makes in a second, and metres below which it doesn't go anywhere.</summary>
    const float Rate = 2, Still = 0.0001f;

    Vector3 lastPos, dir;

    protected override void OnCreated() => (lastPos, dir) = (Transform.Position, Transform.Forward);

    protected override void OnFrame()
    {
        Transform.Rotation = Ease.Mix(Transform.Rotation, Angles.Look(dir), Rate * Clock.Delta);
        var step = Transform.Position - lastPos;
        if (step.Length() > Still)
            dir = step;
        lastPos = Transform.Position;
    }
}

/// <summary>Makes its object larger the further the rider is away: so it can be seen from afar.</summary>
public sealed class DistanceScaler : Component
{
    /// <summary>Near, and as far away as the world's origin.</summary>
    public float baseScale = 1, maxScale = 1;

    protected override void OnFrame()
    {
        if (RagdollController.Ins is not { } rider)
            return;
        float farthest = Transform.Position.Length();
        float share = farthest > 0 ? Vector3.Distance(rider.position, Transform.Position) / farthest : 0;
        Transform.LocalScale = new Vector3(Ease.Mix(baseScale, maxScale, share));
    }
}
