namespace MultiProject;

/// <summary>Turns of the camera's rig, in degrees.</summary>
public sealed class CameraAngles
{
    /// <summary>The rig's turn at rest, and at full speed.</summary>
    public Vector3 Rest, Fast;

    /// <summary>The rig's turn in flight and at the finish, where a game has others than the scene.</summary>
    public Vector3? Flight, Finish;
}
