using System.Numerics;
using Tumble.Time;

namespace Tumble.Input;

/// <summary>
/// What the player holds and presses: one primary pointer (a touch or the left mouse button), and keys. Positions are canvas units,
/// 1080 by 1920 from the lower left corner, whatever the window's size.
/// </summary>
public static class Controls
{
    public const float CanvasWidth = 1080, CanvasHeight = 1920;

    static readonly Button[] keys = new Button[Enum.GetValues<Key>().Length];
    static readonly Queue<Change> changes = new();
    static Button pointer;

    readonly record struct Change(Vector2? Position, bool? Held, Key Key, float Wheel);

    static Controls()
    {
        Loop.At(Moment.Input, BeginFrame);
        Loop.StepBegun += EndStep;
        Loop.WasReset += Reset;
    }

    public static Vector2 PointerPosition { get; private set; }
    public static bool PointerHeld => pointer.Held;
    public static bool PointerPressed => pointer.Pressed(Clock.IsInStep);
    public static bool PointerReleased => pointer.Released(Clock.IsInStep);

    /// <summary>Notches of the mouse wheel in this frame, up is positive.</summary>
    public static float Wheel { get; private set; }

    public static bool Held(Key key) => keys[(int)key].Held;
    public static bool Pressed(Key key) => keys[(int)key].Pressed(Clock.IsInStep);
    public static bool Released(Key key) => keys[(int)key].Released(Clock.IsInStep);

    /// <summary>-1 while the left arrow key is held, 1 with the right one.</summary>
    public static int Arrows => (Held(Key.Right) ? 1 : 0) - (Held(Key.Left) ? 1 : 0);

    public static bool AnyHeld
    {
        get
        {
            foreach (ref readonly var key in keys.AsSpan())
                if (key.Held)
                    return true;
            return pointer.Held;
        }
    }

    public static bool AnyPressed
    {
        get
        {
            foreach (ref readonly var key in keys.AsSpan())
                if (key.Pressed(Clock.IsInStep))
                    return true;
            return PointerPressed;
        }
    }

    // The window, or a script in its place, tells what happened; it counts from the next frame on.
    public static void MovePointer(Vector2 position) => changes.Enqueue(new Change(position, null, Key.None, 0));
    public static void SetPointer(bool held) => changes.Enqueue(new Change(null, held, Key.None, 0));
    public static void SetKey(Key key, bool held) => changes.Enqueue(new Change(null, held, key, 0));
    public static void TurnWheel(float notches) => changes.Enqueue(new Change(null, null, Key.None, notches));

    static void BeginFrame()
    {
        pointer.EndFrame();
        foreach (ref var key in keys.AsSpan())
            key.EndFrame();
        Wheel = 0;
        while (changes.TryPeek(out var change) && !MustWait(change))
        {
            changes.Dequeue();
            if (change.Position is { } position)
                PointerPosition = position;
            else if (change.Held is not { } held)
                Wheel += change.Wheel;
            else if (change.Key == Key.None)
                pointer.Set(held);
            else
                keys[(int)change.Key].Set(held);
        }
    }

    /// <summary>
    /// Several taps can come during one slow frame. A frame shows one press of each key, and the pointer where it was pressed: the rest waits
    /// for the next frames.
    /// </summary>
    static bool MustWait(Change change) =>
        change.Position is not null ? pointer.Pressed(inStep: false) || pointer.Released(inStep: false)
        : change.Held == true && (change.Key == Key.None ? pointer : keys[(int)change.Key]).Pressed(inStep: false);

    static void EndStep()
    {
        pointer.EndStep();
        foreach (ref var key in keys.AsSpan())
            key.EndStep();
    }

    static void Reset()
    {
        changes.Clear();
        pointer = default;
        Array.Clear(keys);
        PointerPosition = default;
        Wheel = 0;
    }
}
