namespace Hurtle.Modes.OffRoad;

/// <summary>One way in which a hit throws the driver, and from where that is seen.</summary>
public sealed class Fall
{
    public enum Place
    {
        /// <summary>In the air over his seat, his face to whoever looks on.</summary>
        Seat,

        /// <summary>On his vehicle or near it, as high as "at" says.</summary>
        Vehicle,

        /// <summary>On the ground near his vehicle.</summary>
        Ground,

        /// <summary>Flat on that side of what hit him, and carried along.</summary>
        Side,

        /// <summary>On top of what hit him.</summary>
        Top,

        /// <summary>On the ground before its nose.</summary>
        Nose,
    }

    /// <summary>By which one knows whether it was seen of late.</summary>
    public string name = "";

    /// <summary>What has to hit him for it, as <see cref="LeavesOnCar"/> has it, or "Engine" for his own; without any it fits all that lies loose in his way.</summary>
    public List<string> by = [];

    public string clip = "";

    /// <summary>Where he ends up until he is back, and metres from there: right, up and ahead.</summary>
    public Place place;
    public Vector3 at;

    /// <summary>Degrees from the vehicle's way to his nose, if he doesn't turn to the camera.</summary>
    public float turned;

    /// <summary>Seconds for which one sees him over his seat first, and past him what he runs into.</summary>
    public float hitFirst;

    /// <summary>Degrees from the road's way to the camera's; or, if he is carried along, from straight ahead of him to the side where his vehicle isn't. Then metres from his face and above it, degrees from edge to edge, and by how many it looks further down.</summary>
    public float side, back = 4.9f, high = 0.7f, view = 44, down = -3;
}
