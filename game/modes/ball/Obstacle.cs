namespace Hurtle.Modes.Ball;

/// <summary>Stands in the street, in the way of who has eyes for his ball alone. It looks where he runs.</summary>
public sealed class Obstacle : Component
{
    /// <summary>Metres before it at which he is stopped, and how that looks.</summary>
    public float reach = 0.3f;
    public string clip = "";

    /// <summary>Degrees by which it is seen from further aside, so that it isn't before his face.</summary>
    public float aside;
}
