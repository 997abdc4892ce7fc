using System.Diagnostics;
using System.Numerics;
using Hurtle.Desktop.Keyboard;
using Raylib_cs;
using Tumble.Input;
using Tumble.Time;

namespace Hurtle.Desktop;

/// <summary>Tells the game what the player does with mouse, finger and keys, in canvas units.</summary>
sealed class PlayerInput
{
    static readonly (KeyboardKey There, Key Here)[] keys = [.. Pairs()];

    /// <summary>Pixels by which a mouse may tremble while somebody uses the keys.</summary>
    const float Tremble = 4;

    readonly bool[] held = new bool[Enum.GetValues<Key>().Length];
    readonly KeyFinger finger = new();
    readonly Arrow arrow = new();
    Vector2 place = new(float.NaN), mouse;
    bool isDown, isPressing;
    long readAt = Stopwatch.GetTimestamp();

    /// <summary>F11 was pressed since the last call.</summary>
    public bool WantsOtherSize { get; private set; }

    /// <summary>Brings what happened since the call before.</summary>
    public void Read()
    {
        float seconds = (float)Stopwatch.GetElapsedTime(readAt).TotalSeconds;
        readAt = Stopwatch.GetTimestamp();
        Raylib.PollInputEvents();
        Attention.Update();
        bool isTold = false;
        while (ButtonEvents.TryNext(out bool isPress, out var inWindow))
        {
            Move(inWindow);
            Press(isPress);
            isTold = true;
        }
        Move(Raylib.GetMousePosition());
        if (!isTold)   // raylib may not have got to the last of them yet
            Press(Raylib.IsMouseButtonDown(MouseButton.Left));
        float notches = ButtonEvents.CountsNotches ? ButtonEvents.TakeNotches() : Raylib.GetMouseWheelMove();
        if (notches != 0 && !App.IsPaused)
            Controls.TurnWheel(notches);
        if (isDown || notches != 0 || Vector2.Distance(mouse, Raylib.GetMousePosition()) > Tremble)
        {
            mouse = Raylib.GetMousePosition();
            finger.GiveWay();
        }
        ReadKeys();
        finger.Go(seconds);
        arrow.Update(isPressing || finger.IsDown);
    }

    void Move(Vector2 inWindow)
    {
        if (App.IsPaused || finger.IsDown)
            return;
        int height = Raylib.GetScreenHeight();
        var there = CanvasArea.In(Raylib.GetScreenWidth(), height).ToCanvas(inWindow, height);
        if (there != place)
            Controls.MovePointer(place = there);
    }

    void Press(bool isPress)
    {
        if (isPress == isDown)
            return;
        isDown = isPress;
        if (isPress ? !Attention.IsArriving && !finger.IsDown : isPressing)
            Controls.SetPointer(isPressing = isPress);
    }

    void ReadKeys()
    {
        if (ButtonEvents.TakeRightPress())
            Set(Key.RightButton, true);
        else
            Set(Key.RightButton, Raylib.IsMouseButtonDown(MouseButton.Right));
        WantsOtherSize = false;
        // Those pressed since the last time, even if they are up again.
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            WantsOtherSize |= pressed == (int)KeyboardKey.F11;
            foreach (var (key, own) in keys)
                if ((int)key == pressed)
                {
                    Set(own, false);
                    Set(own, true);
                }
        }
        foreach (var (key, own) in keys)
            Set(own, Raylib.IsKeyDown(key));
    }

    void Set(Key key, bool isHeld)
    {
        if (held[(int)key] == isHeld)
            return;
        Controls.SetKey(key, held[(int)key] = isHeld);
        bool wasDown = finger.IsDown;
        finger.Hear(key, isHeld, isFree: !isPressing);
        if (wasDown && !finger.IsDown)
            place = new(float.NaN);   // the pointer is the mouse's again
    }

    /// <summary>raylib calls most keys as we do.</summary>
    static IEnumerable<(KeyboardKey, Key)> Pairs()
    {
        string[] digits = ["Zero", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine"];
        foreach (var key in Enum.GetValues<Key>())
        {
            string name = key.ToString();
            if (name.StartsWith("Digit", StringComparison.Ordinal))
                name = digits[name[5] - '0'];
            if (key is not (Key.None or Key.RightButton or Key.F11))   // F11 is the window's own
                yield return (Enum.Parse<KeyboardKey>(name), key);
        }
    }
}
