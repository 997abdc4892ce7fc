using System.Numerics;

namespace Tumble.UI;

/// <summary>What the pointer did, in canvas units from the lower left corner.</summary>
/// <param name="Moved">Since the frame before.</param>
/// <param name="PressedAt">Where the press began.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Moved, Vector2 PressedAt);

// A component hears the pointer by these. The nearest object upwards from what was touched that has any of the kind gets it, no other.
// They reach disabled components too, but none of an inactive object.

/// <summary>A press began here.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}

/// <summary>The press that began here has ended, wherever the pointer is now; or it became a drag of something else.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}

/// <summary>A press began and ended here.</summary>
public interface IPointerClicked
{
    void OnPointerClicked(PointerEvent e);
}

public interface IPointerEntered
{
    void OnPointerEntered(PointerEvent e);
}

public interface IPointerLeft
{
    void OnPointerLeft(PointerEvent e);
}

/// <summary>A press began here, or on something in here, that may yet become a drag.</summary>
public interface IDragAwaited
{
    void OnDragAwaited(PointerEvent e);
}

/// <summary>The pressed pointer moves: each frame in which it does, once it has left the place of the press.</summary>
public interface IDragged
{
    void OnDragged(PointerEvent e);
}

public interface IDragEnded
{
    void OnDragEnded(PointerEvent e);
}

/// <summary>The mouse wheel was turned over it; up is positive.</summary>
public interface IWheelTurned
{
    void OnWheelTurned(float notches);
}
