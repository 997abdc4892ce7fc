using System.Numerics;
using Tumble.Input;
using Tumble.UI;
using Key = Tumble.Input.Key;

namespace Hurtle.Desktop.Keyboard;

/// <summary>
/// The keyboard's finger on the canvas, for who plays without a mouse. In a run Space or Up holds it where it presses no key, and the arrows drag
/// it. On all boards Tab and the arrows mark what Enter or Space presses. The game sees a finger like any other.
/// </summary>
sealed class KeyFinger
{
    /// <summary>Canvas units a second, also while it draws, and how near it comes to the canvas' sides.</summary>
    const float Speed = 700, DrawingSpeed = 300, Edge = 60;

    /// <summary>Seconds until an arrow that is held takes the mark on by itself, and between the steps then.</summary>
    const float FirstRepeat = 0.4f, NextRepeat = 0.11f;

    /// <summary>The first of them that lies on no key is pressed.</summary>
    static readonly Vector2[] places = [AutoPlayer.Thumb, new(540, 1000), new(540, 600), new(300, 800), new(800, 1200), new(540, 1400)];

    readonly bool[] held = new bool[Enum.GetValues<Key>().Length];
    readonly KeyMark mark = new();
    Key holder, repeated;
    Vector2 place;
    float untilRepeat;
    bool isOnKey, isDrawing;

    public bool IsDown => holder != Key.None;

    /// <summary>What the player sees marked.</summary>
    public Pressable? Marked => mark.IsShown ? mark.Marked : null;

    /// <summary>The player has taken the mouse.</summary>
    public void GiveWay() => mark.Hide();

    /// <param name="isFree">No other finger is on the canvas.</param>
    public void Hear(Key key, bool isHeld, bool isFree)
    {
        held[(int)key] = isHeld;
        if (!isHeld && key == repeated)
            repeated = Key.None;
        if (!isHeld && key == holder)
        {
            holder = Key.None;
            Controls.SetPointer(false);
        }
        else if (isHeld && isFree && !IsDown && PlaceFor(key) is { } there)
        {
            (holder, isOnKey, isDrawing) = (key, mark.Marked is { IsKey: true }, mark.Marked is { IsField: true });
            Controls.MovePointer(place = there);
            Controls.SetPointer(true);
        }
    }

    /// <summary>Drags with the arrows that are held, or takes the mark on.</summary>
    public void Go(float seconds)
    {
        if (IsDown)
            Drag(seconds);
        else if (repeated != Key.None && (untilRepeat -= MathF.Min(seconds, NextRepeat)) <= 0)   // a slow picture is no long press
        {
            untilRepeat = NextRepeat;
            Move(repeated);
        }
    }

    /// <summary>Not off a key: it wouldn't be pressed.</summary>
    void Drag(float seconds)
    {
        if (isOnKey && !IsDriving)   // the press may have begun the run
            return;
        var way = new Vector2(Held(Key.Right) - Held(Key.Left), Held(Key.Up) - Held(Key.Down));
        var there = Vector2.Clamp(place + way * (isDrawing ? DrawingSpeed : Speed) * seconds, new(Edge), Canvas.Size - new Vector2(Edge));
        if (way != Vector2.Zero && there != place)
            Controls.MovePointer(place = there);
    }

    int Held(Key key) => held[(int)key] && key != holder ? 1 : 0;

    static bool IsDriving => GameRun.Now.IsOn && !PopupMark.IsAnyUp;

    Vector2? PlaceFor(Key key)
    {
        switch (key)
        {
            case Key.Escape:
                mark.Forget();
                return null;
            case Key.Tab:
                return Begin(key);
            case Key.Space or Key.Up when IsDriving:
                return FreePlace();
            case Key.Left or Key.Right or Key.Up or Key.Down:
                return IsDriving && Marked is null ? null : Begin(key);
            case Key.Enter or Key.Space:
                return Press(isHold: key == Key.Space);
            default:
                return null;
        }
    }

    Vector2? Press(bool isHold)
    {
        mark.Look();
        bool wasShown = mark.IsShown;
        mark.Show();
        if (mark.Marked is not { } marked)
            return isHold && !mark.HasChoice ? FreePlace() : null;
        if (marked.IsGround)
            return FreePlace();
        return (wasShown ? mark.IsSettled : !isHold) ? marked.Place : null;
    }

    Vector2? Begin(Key key)
    {
        (repeated, untilRepeat) = (key, FirstRepeat);
        Move(key);
        return null;
    }

    void Move(Key key)
    {
        bool isBack = key switch
        {
            Key.Tab => held[(int)Key.LeftShift] || held[(int)Key.RightShift],
            Key.Left => !Canvas.RightToLeft,
            Key.Right => Canvas.RightToLeft,
            _ => key == Key.Up,
        };
        mark.Go(isBack, isRow: key is Key.Up or Key.Down);
    }

    static Vector2? FreePlace()
    {
        foreach (var place in places)
            if (EventSystem.UiAt(place)?.InParents<ISelectable>() is null)
                return place;
        return null;
    }
}
