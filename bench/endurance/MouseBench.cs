using System.Diagnostics;
using System.Numerics;
using Hurtle.Desktop;
using Raylib_cs;
using Tumble.UI;
using static Hurtle.Bench.AtWindow;
using static Hurtle.Bench.Sitting;

namespace Hurtle.Bench;

/// <summary>
/// Plays a newcomer's first runs by the mouse alone: real clicks from xdotool, and a picture of each. He presses what a simulated player would, and now
/// and then opens a list by the word below its key, leaves it by its arrow, and clicks twice on an upgrade. Needs a screen with a window manager:
/// xvfb-run -s "-screen 0 1080x1920x24" sh -c 'openbox &amp; dotnet run -c Release --project bench [BUILD] mouse FOLDER [RUNS] [WIDTHxHEIGHT] [LANGUAGE]'
/// </summary>
static class MouseBench
{
    /// <summary>Seconds: a run, the way to the menu, a click, and what he looks at before the next; from one moment in which he lets go to the next, and such a moment.</summary>
    const double LongestRun = 300, LongestWay = 180, Click = 0.07, Look = 0.5, Hold = 5, LetsGo = 0.3;

    static readonly PlayStyle style = new();
    static readonly MenuReader eyes = new(style);

    public static void Run(string[] args) => Sitting.Play(args, "the mouse", PlayRun, ComeToMenu);

    static void PlayRun()
    {
        if (Sitting.Run > 3 && !IsInRun)
            foreach (string list in (ReadOnlySpan<string>)["Levels", "Vehicles", "FirstMission"])
                OpenByWord(list);
        Drive();
        Wait(1);
    }

    static void ComeToMenu()
    {
        for (var watch = Stopwatch.StartNew(); !IsInRun && (!IsAtMenu || NextPress is not null || IsLesson); Wait(Look))   // a lesson ends in a run
        {
            if (watch.Elapsed.TotalSeconds > LongestWay)
                throw new TimeoutException($"No way back to the menu from {Board}");
            if (NextPress is { } place)
                Press(place, See(() => EventSystem.UiAt(place)?.InParents<Button>()?.Name) ?? "ground");
        }
    }

    /// <summary>The menu's upgrades too, each with a click that may be a double one.</summary>
    static Vector2? NextPress => See(static () => eyes.NextPress(BoardManager.Instance!.CurrentBoard));

    /// <summary>A click on the name of a key leads where the key does; the arrow there leads back.</summary>
    static void OpenByWord(string key)
    {
        if (See(() => KeyPlace.Find(b => b.Name == key) is null ? null : Tumble.Objects.Find.All<Button>().Find(b => b.Name == key)?.Object.InChildren<Talvori.UI.Label>()) is not { } word)
            return;
        Press(See(() => KeyPlace.Of(word)), key);
        Wait(1.5);
        if (IsInRun || IsAtMenu)
            Fault($"The word of \"{key}\" led to {(IsInRun ? "a run" : "nothing")}");
        else if (See(static () => KeyPlace.Find(static b => b.Get<BackButtonHandler>() is not null)) is { } back)
            Press(back, "Back");
        ComeToMenu();
    }

    /// <summary>Holds the screen, and lets go for a moment now and then; or touches what this way to play wants touched.</summary>
    static void Drive()
    {
        var watch = Stopwatch.StartNew();
        bool isDown = false;
        for (bool hasBegun = false; !hasBegun || IsInRun; hasBegun |= IsInRun)
        {
            bool holds = watch.Elapsed.TotalSeconds % Hold > LetsGo;
            var place = See(() => Touch(holds));
            if (place is { } there)
                Point(there);
            if (place.HasValue != isDown)
                Send((isDown = !isDown) ? "mousedown" : "mouseup", "1");
            if (watch.Elapsed.TotalSeconds > LongestRun)
                throw new TimeoutException($"The run doesn't {(hasBegun ? "end" : "begin")} on {Board}");
        }
        if (isDown)
            Send("mouseup", "1");
    }

    static Vector2? Touch(bool holds)
    {
        foreach (var finger in Tumble.Objects.Find.All<IFinger>())
            if (finger.Leads(style, out var place))
                return place;
        return holds ? AutoPlayer.Thumb : null;
    }

    static void Press(Vector2 place, string what)
    {
        Keep(what);
        Point(place);
        Send("mousedown", "1");
        Wait(Click);
        Send("mouseup", "1");
        Wait(Look);
    }

    /// <param name="place">On the canvas.</param>
    static void Point(Vector2 place)
    {
        var at = See(() =>
        {
            int height = Raylib.GetScreenHeight();
            return Raylib.GetWindowPosition() + CanvasArea.In(Raylib.GetScreenWidth(), height).ToWindow(place, height);
        });
        Send("mousemove", $"{(int)at.X}", $"{(int)at.Y}");
    }
}
