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

    /// <summary>Call it often: what is pressed and let go between two calls is lost.</summary>
    public void Read()
    {
        Raylib.PollInputEvents();
        int height = Raylib.GetScreenHeight();
        var there = CanvasArea.In(Raylib.GetScreenWidth(), height).ToCanvas(Raylib.GetMousePosition(), height);
        if (there != place)
            Controls.MovePointer(place = there);
        if (Raylib.IsMouseButtonDown(MouseButton.Left) != isPressing)
            Controls.SetPointer(isPressing = !isPressing);
        if (Raylib.GetMouseWheelMove() is not 0 and var notches)
            Controls.TurnWheel(notches);
        foreach (var (key, own) in keys)
        {
            if (Raylib.IsKeyDown(key) == held[(int)own])
                continue;
            held[(int)own] = !held[(int)own];
            Controls.SetKey(own, held[(int)own]);
        }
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
