namespace Tumble.Drawing;

/// <summary>How fine the picture is. The game sets it by the player's choice; the desktop obeys as well as the machine can.</summary>
public static class Quality
{
    /// <summary>Whether a graphics card does the drawing. Without one, low is the better default.</summary>
    public static bool HasGraphicsCard { get; set; }

    /// <summary>How much the picture may cost. 0: low, for weak machines. 1: high.</summary>
    public static int Level { get; set; }

    /// <summary>Metres up to which things cast shadows.</summary>
    public static float ShadowDistance { get; set; } = 80;

    /// <summary>0: low, 1: medium, 2: high, 3: very high. It counts at the high level with a graphics card.</summary>
    public static int ShadowResolution { get; set; } = 2;

    /// <summary>
    /// The part of its full size, 0.5 to 1, at which the world is drawn for players; texts and keys always stay sharp. Without a graphics
    /// card the desktop may go below it, never above.
    /// </summary>
    public static float Scale { get; set; } = 1;

    /// <summary>How many pictures a player has been shown. The desktop counts them.</summary>
    public static int Pictures { get; set; }

    /// <summary>The picture's full size in the window, in pixels; nothing without one. The desktop tells it.</summary>
    public static (int Width, int Height) Window { get; set; }
}
