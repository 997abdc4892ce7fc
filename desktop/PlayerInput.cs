using System.Numerics;
using Raylib_cs;
using Tumble.Input;

namespace Hurtle.Desktop;

/// <summary>Tells the game what the player does with mouse, finger and keys, in canvas units.</summary>
sealed class PlayerInput
{
    static readonly (KeyboardKey There, Key Here)[] keys = [.. Pairs()];

    readonly bool[] held = new bool[Enum.GetValues<Key>().Length];
    Vector2 place = new(float.NaN);
    bool isPressing;

    /// <summary>Brings what happened since the call before.</summary>
    public void Read()
    {
        Raylib.PollInputEvents();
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
        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
            Controls.TurnWheel(notches);
        ReadKeys();
    }

    void Move(Vector2 inWindow)
    {
        int height = Raylib.GetScreenHeight();
        var there = CanvasArea.In(Raylib.GetScreenWidth(), height).ToCanvas(inWindow, height);
        if (there != place)
            Controls.MovePointer(place = there);
    }

    void Press(bool isPress)
    {
        if (isPress != isPressing)
            Controls.SetPointer(isPressing = isPress);
    }

    void ReadKeys()
    {
        // Those pressed since the last time, even if they are up again.
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
            foreach (var (key, own) in keys)
                if ((int)key == pressed)
                {
                    Set(own, false);
                    Set(own, true);
                }
        foreach (var (key, own) in keys)
            Set(own, Raylib.IsKeyDown(key));
    }

    void Set(Key key, bool isHeld)
    {
        if (held[(int)key] != isHeld)
            Controls.SetKey(key, held[(int)key] = isHeld);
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
            if (key != Key.None)
                yield return (Enum.Parse<KeyboardKey>(name), key);
        }
    }
}
