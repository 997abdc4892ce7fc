namespace Hurtle.Modes.Ball;

/// <summary>A way in which he ends up with his ball. Places are in metres from where that lay, as he sees them who faces the player: to his right, up, and forwards.</summary>
public sealed class Ending
{
    public string clip = "";

    /// <summary>His soles, as far as he stood; and the ball's lowest point.</summary>
    public Vector3 hero, ball;

    /// <summary>He is higher by the ball: it lies below him.</summary>
    public bool isOnBall;

    /// <summary>How much of the picture he needs, as a share of what he does on his ball.</summary>
    public float size = 1;

    /// <summary>Degrees that the ball turns in a second.</summary>
    public float spins;

    /// <summary>Metres that the ball jumps each time that the clip repeats, and what is left of its height: only light ones lose their air.</summary>
    public float jumps, height = 1;
}
