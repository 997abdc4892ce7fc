using System.Numerics;
using Hurtle.Desktop;
using Talvori.Web;
using Tumble.Input;
using Tumble.UI;
using Button = Tumble.UI.Button;
using Key = Tumble.Input.Key;

namespace Hurtle.Bench;

/// <summary>Presses anything, and does whatever else a player may do in the wrong moment.</summary>
sealed class Monkey(int seed)
{
    /// <summary>Seconds for which he leaves: a look at another window, and so long that coins wait for him, which may buy an upgrade.</summary>
    static readonly int[] absences = [2, 2, 20, 20, 2000];

    static readonly (int Width, int Height)[] windows = [(540, 960), (540, 960), (960, 960), (960, 540)];

    readonly Random chance = new(seed);
    readonly PlayStyle style = new();
    IFinger? leader;
    int ledUntil;

    /// <summary>Now and then something else is done than before: seldom in a run or a film, which would never come to its end.</summary>
    public void Press()
    {
        if (IsLed() || chance.Next(GameManager.inGameplay || BackButtonHandler.IsWaitingScreen ? 60 : 12) > 0)
            return;
        switch (chance.Next(24))
        {
            case 0:
                Controls.SetKey(Key.Escape, !Controls.Held(Key.Escape));
                break;
            case 1:
                Leave(absences[chance.Next(absences.Length)]);
                break;
            case 2:
                Internet.IsOffline = chance.Next(3) == 0;
                break;
            case 3:
                var (width, height) = windows[chance.Next(windows.Length)];
                Canvas.Margin = CanvasArea.In(width, height).Margin;
                break;
            case 4 when Find.All<IFinger>() is { Count: > 0 } fingers:
                (leader, ledUntil) = (fingers[chance.Next(fingers.Count)], Clock.Frame + chance.Next(600));
                break;
            case 5 or 6 when KeyPlace.Find(static key => key.Object.Name == "Levels") is { } levels:
                Tap(levels);
                break;
            case < 12:
                Controls.MovePointer(new Vector2(chance.Next((int)Canvas.Width), chance.Next((int)Canvas.Height)));
                break;
            case < 19 when Find.All<Button>().FindAll(KeyPlace.IsInReach) is { Count: > 0 } keys:
                var key = KeyPlace.Of(keys[chance.Next(keys.Count)]);
                if (chance.Next(2) == 0)
                    Tap(key);
                else
                    Controls.MovePointer(key);
                break;
            default:
                Controls.SetPointer(!Controls.PointerHeld);
                break;
        }
    }

    public static void LetGo()
    {
        if (Controls.PointerHeld)
            Controls.SetPointer(false);
        if (Controls.Held(Key.Escape))
            Controls.SetKey(Key.Escape, false);
    }

    static void Tap(Vector2 place)
    {
        Controls.SetPointer(false);
        Controls.MovePointer(place);
        Controls.SetPointer(true);
        Controls.SetPointer(false);
    }

    /// <summary>For another window, and this one is put away: no frame comes until he is back.</summary>
    static void Leave(int seconds)
    {
        App.SetFocused(false);
        App.SetPaused(true);
        ((FrameTime)Clock.Provider).Advance(seconds * 60);
        App.SetFocused(true);
        App.SetPaused(false);
    }

    /// <summary>For some seconds he does what this way to play wants; then he loses interest, perhaps halfway.</summary>
    bool IsLed()
    {
        if (Clock.Frame >= ledUntil || leader is EngineObject gone && !EngineObject.Alive(gone) || leader?.Leads(style, out var point) != true)
            return false;
        if (point is { } there)
            Controls.MovePointer(there);
        Controls.SetPointer(point.HasValue);
        return true;
    }
}
