namespace Hurtle;

/// <summary>
/// Shows a simulated player where a finger belongs: along a line that is to be drawn, on the sling, on the form that fits. Whatever a way to
/// play wants touched says so; without it his thumb holds the screen, as on a ramp.
/// </summary>
public interface IFinger
{
    /// <summary>Asked in each frame, on menus and in runs. True if the finger has something to do here now.</summary>
    /// <param name="point">Where it lies in this frame, in window points from below left; null while it is up.</param>
    bool Leads(PlayStyle style, out Vector2? point);
}
