using System.Diagnostics;
using Raylib_cs;
using Tumble.Time;

namespace Hurtle.Desktop;

/// <summary>Lets frames of the game follow each other before a window.</summary>
static class Frames
{
    /// <summary>Seconds between two pictures of a run that nobody waits for, and of a menu while the player is at another window.</summary>
    const double GlimpseEvery = 0.25, MenuGlimpseEvery = 0.1;

    /// <summary>What the last picture took after its frame.</summary>
    static TimeSpan presenting;

    /// <summary>Gets the milliseconds of each picture. While somebody wants them, unattended runs draw each frame, as for a player.</summary>
    public static Action<double>? Timed { get; set; }

    /// <summary>
    /// Runs frames while the answer is yes, which it asks for before each. With a player, sixty a second; unattended, as fast as the
    /// machine can, with a glimpse now and then.
    /// </summary>
    public static void Run(Func<bool> goesOn)
    {
        if (Clock.Provider is FrameTime)
            RunUnattended(goesOn);
        else
            RunForPlayer(goesOn);
    }

    static void RunUnattended(Func<bool> goesOn)
    {
        long last = Stopwatch.GetTimestamp();
        while (goesOn())
        {
            Window.TellMargin();
            if (Timed is not null)
            {
                Draw();
                continue;
            }
            bool isSeen = Stopwatch.GetElapsedTime(last).TotalSeconds > GlimpseEvery;
            Loop.RunFrame(withPicture: isSeen || Window.IsPictureWanted);
            if (isSeen)
                last = Stopwatch.GetTimestamp();   // a slow picture must not make the next one due
        }
    }

    static void RunForPlayer(Func<bool> goesOn)
    {
        var input = new PlayerInput();
        var pace = new Pace(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()));
        var watch = Stopwatch.StartNew();
        double last = 0, glimpse = 0;
        while (goesOn())
        {
            Window.TellMargin();
            input.Read();
            if (input.WantsOtherSize)
                Window.FillScreen();
            TellApp();
            double now = watch.Elapsed.TotalSeconds;
            bool isGlimpseDue = now > glimpse + (App.IsPaused ? GlimpseEvery : MenuGlimpseEvery);
            if (App.IsPaused && !App.IsQuitting)
            {
                if (isGlimpseDue)
                {
                    Window.Show();   // other windows uncover it
                    glimpse = now;
                }
                Thread.Sleep(20);
                last = watch.Elapsed.TotalSeconds;
                continue;
            }
            int frames = pace.FramesDue(now - last);
            last = now;
            if (frames == 0)
            {
                Present();
                Thread.Sleep(1);
                continue;
            }
            for (int i = 1; i < frames && goesOn(); i++)
                Loop.RunFrame(withPicture: false);
            if (Attention.IsElsewhere && !isGlimpseDue)
            {
                Loop.RunFrame(withPicture: false);
                continue;
            }
            glimpse = now;
            Draw();
        }
    }

    static void Draw()
    {
        long start = Stopwatch.GetTimestamp();
        Window.GoesOn = true;
        Loop.RunFrame();
        Window.GoesOn = false;
        var time = Stopwatch.GetElapsedTime(start) + presenting;
        presenting = default;
        Window.World.Note(time.TotalSeconds);
        Timed?.Invoke(time.TotalMilliseconds);
    }

    /// <summary>There is time left: the last picture needn't wait for the next one.</summary>
    static void Present()
    {
        long start = Stopwatch.GetTimestamp();
        Window.Present();
        presenting += Stopwatch.GetElapsedTime(start);
    }

    static void TellApp()
    {
        App.SetFocused(!Attention.IsElsewhere);
        App.SetPaused(Raylib.IsWindowMinimized() || Attention.IsElsewhere && GameRun.Now.IsOn);   // a run waits for its player
        if (Raylib.WindowShouldClose())
            App.Quit();
    }
}
