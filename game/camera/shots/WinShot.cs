namespace Hurtle.Cameras;

/// <summary>One of the shots in which the main camera shows a win.</summary>
public sealed class WinShot
{
    /// <summary>Real seconds after the hit from which on the shot is shown.</summary>
    public float from;

    /// <summary>The shot shows the player; else who hit the goal, which may be his empty vehicle.</summary>
    public bool ofPlayer;

    /// <summary>
    /// The rig's turn, in degrees: with 0 in the middle from behind, with 180 from ahead. For the player it counts from the way between the
    /// goal and him: 180 has the goal in the background.
    /// </summary>
    public Vector3 turn = new(-66, 0, 0);

    /// <summary>Metres from a driver; from a vehicle it is further away.</summary>
    public float distance = 6;

    /// <summary>Metres above him in the middle of the picture: a vehicle's place is on the ground, and its driver may sit on top.</summary>
    public float above;

    /// <summary>So many times further away at first, for a moment: to show what is round him.</summary>
    public float farAtFirst = 1;

    /// <summary>Real seconds in which the camera glides there from the shot before, in place of a cut.</summary>
    public float glide;
}
