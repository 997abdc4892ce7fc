namespace Hurtle.Cameras;

/// <summary>
/// On the slope the camera's distance begins as the menu's, and shrinks to its own on the way down. Belongs to a rig that keeps to its distance
/// at once, and else would jump there.
/// </summary>
public sealed class NearsOnSlope : Component
{
    /// <summary>The share of the way that it goes in a second: the fastest are at the ramp after three.</summary>
    public float rate = 1.5f;

    Vector3? ownDelta;

    protected override void OnFrame()
    {
        if (CameraMove.Instance is not { cameraState: CameraMove.State.downhill } rig)
            return;
        if (ownDelta is null)
            (ownDelta, rig.deltaVector0) = (rig.deltaVector0, rig.Cam.Transform.LocalPosition);
        rig.deltaVector0 = Ease.Mix(rig.deltaVector0, ownDelta.Value, rate * Clock.Delta);
    }
}
