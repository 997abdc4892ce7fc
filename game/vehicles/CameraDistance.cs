using Hurtle.Cameras;

namespace Hurtle.Vehicles;

/// <summary>Keeps the camera further off a large vehicle, from the slope to the landing; on the menu its wider view does that. The next vehicle finds it as it was.</summary>
public sealed class CameraDistance : Component
{
    /// <summary>How many times its usual distances the camera is away.</summary>
    public float factor = 1.5f;

    protected override void OnCreated() => Stretch(factor);
    protected override void OnDestroyed() => Stretch(1 / factor);

    static void Stretch(float by)
    {
        if (CameraMove.Instance is not { } rig)
            return;
        rig.deltaVector0 *= by;
        rig.flyingAndLandingTargetDelta *= by;
    }
}
