namespace Hurtle.Cameras;

/// <summary>Lets a level say from where its flights are seen.</summary>
public sealed class SetMoveCameraParametersPerLevel : Component
{
    /// <summary>The rig's turn in flight and at the landing, in degrees.</summary>
    public Vector3 flyingAndLandingTargetRotationEuler = new(-60, 75, 0);

    protected override void OnFirstFrame()
    {
        if (CameraMove.Instance is { } rig)
            rig.flyingAndLandingTargetRotationEuler = flyingAndLandingTargetRotationEuler;
    }
}
