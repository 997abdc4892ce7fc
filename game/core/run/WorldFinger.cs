using Tumble.Input;

namespace Hurtle;

/// <summary>
/// The player's finger, or his mouse, as the world sees it: what he drags to the right in the picture goes to the right there, also while the
/// world is mirrored. Whatever lies on the canvas asks <see cref="Controls"/> instead.
/// </summary>
public static class WorldFinger
{
    /// <summary>Units of the canvas, from below left.</summary>
    public static Vector2 Position => Mirror(Controls.PointerPosition);

    public static bool IsLeft => Position.X < MathF.Floor(Controls.CanvasWidth / 2);

    /// <summary>From the canvas to the world, and back.</summary>
    public static Vector2 Mirror(Vector2 point) => CameraMirrorController.CameraMirrorVerticalEnabled ? point with { X = Controls.CanvasWidth - point.X } : point;
}
