using System.Numerics;
using Tumble.Input;
using Tumble.UI;
using Key = Tumble.Input.Key;

namespace Hurtle.Desktop;

/// <summary>
/// The keyboard's finger on the canvas, for who plays without a mouse: Space or Up holds it where it presses no key, Left and Right drag it,
/// and Enter presses the screen's green key. The game sees a finger like any other.
/// </summary>
sealed class KeyFinger
{
    /// <summary>Canvas units a second, and how near it comes to the canvas' sides.</summary>
    const float Speed = 700, Edge = 60;

    /// <summary>The first of them that lies on no key is pressed.</summary>
    static readonly Vector2[] places = [AutoPlayer.Thumb, new(540, 1000), new(540, 600), new(300, 800), new(800, 1200), new(540, 1400)];

    Key holder;
    Vector2 place;

    public bool IsDown => holder != Key.None;

    /// <param name="isFree">No other finger is on the canvas.</param>
    public void Hear(Key key, bool isHeld, bool isFree)
    {
        if (!isHeld && key == holder)
        {
            holder = Key.None;
            Controls.SetPointer(false);
        }
        else if (isHeld && isFree && !IsDown && PlaceFor(key) is { } there)
        {
            holder = key;
            Controls.MovePointer(place = there);
            Controls.SetPointer(true);
        }
    }

    /// <param name="direction">-1 to the left, 1 to the right.</param>
    public void Drag(int direction, float seconds)
    {
        float x = Math.Clamp(place.X + direction * Speed * seconds, Edge, Controls.CanvasWidth - Edge);
        if (holder != Key.Enter && x != place.X)
            Controls.MovePointer(place = place with { X = x });
    }

    static Vector2? PlaceFor(Key key)
    {
        if (key == Key.Enter)
            return KeyPlace.Find(static button => button.face is { role: KeyRole.Green });
        if (key is Key.Space or Key.Up)
            foreach (var place in places)
                if (EventSystem.UiAt(place)?.InParents<ISelectable>() is null)
                    return place;
        return null;
    }
}
