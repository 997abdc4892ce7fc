namespace Hurtle.Modes.LiveOps;

/// <summary>Shows the flight of the bonus level from aside, so that the player sees the waves of coins behind each other.</summary>
public sealed class BonusCamera : GlidingCamera
{
    /// <summary>Where the camera is, seen from the hero. At his arrival it only rises and sinks with him, and lets him fly on.</summary>
    public View flight = new(), arrived = new();

    /// <summary>Metres from the edge at which he is about to arrive.</summary>
    public float arrivesAt = 296;

    protected override View? Wanted => !GameManager.wasInGameplay || Played.Current is not { Position.Z: > 0 and var way } ? null
        : GameManager.win || way > arrivesAt ? arrived : flight;

    protected override Vector3 OriginOf(View view)
    {
        var hero = Played.Current?.Position ?? Vector3.Zero;
        return view == flight ? hero : new Vector3(0, hero.Y, 0);
    }
}
