namespace MultiProject;

/// <summary>What the main camera does.</summary>
public sealed partial class GameRules
{
    /// <summary>The camera keeps to what the start and the downhill set, also in the air.</summary>
    public bool KeepsFramingInFlight;

    /// <summary>The camera eases to its distance; in all other builds each state moves it by itself.</summary>
    public bool EasesCameraOffset;

    /// <summary>The camera changes its distance very slowly in the air.</summary>
    public bool MovesCameraSlowly;

    /// <summary>The camera changes its distance very slowly at the finish.</summary>
    public bool MovesCameraSlowlyAtFinish;

    /// <summary>The view narrows as the goal comes nearer.</summary>
    public bool ZoomsTowardsGoal;

    /// <summary>The flying state has a framing of its own; elsewhere the jump's goes on.</summary>
    public bool FramesFlight;

    /// <summary>At the finish the camera stays with the player; elsewhere it shows the place where he came to rest.</summary>
    public bool FollowsAtFinish;

    /// <summary>What is tall is shown from higher up at the finish.</summary>
    public bool RaisesFinishPoint;

    /// <summary>The camera rises over the plane as long as it flies.</summary>
    public bool RisesWithPlane;

    /// <summary>At the finish the camera looks at the player from right above, from further away if he has lost.</summary>
    public bool LooksDownAtFinish;

    /// <summary>The flight's swing round the player doesn't wear off.</summary>
    public bool KeepsOrbit;

    /// <summary>Degrees a second at which the camera can circle the finish.</summary>
    public float? FinishOrbitSpeed;

    /// <summary>The rig's turns that a build has in place of the scene's: at rest, at full speed, in flight, at the finish.</summary>
    public CameraAngles? CameraTurns;

    /// <summary>What the camera's states set differently from the usual.</summary>
    public StateFramings Framings = new();
}
