using System.Diagnostics;
using System.Runtime.InteropServices;
using Hurtle.Desktop.Gl;
using Hurtle.Desktop.World;
using Raylib_cs;
using Tumble.Drawing;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Desktop;

/// <summary>The one window: shows each picture, and brings input, focus and the wish to end.</summary>
static partial class Window
{
    /// <summary>Seconds between two pictures of a run that nobody waits for.</summary>
    const double GlimpseEvery = 0.25;

    /// <summary>The same of a menu while the player is at another window.</summary>
    const double MenuGlimpseEvery = 0.1;

    /// <summary>So many pictures that fail in a row end the game. Each makes anew what it lacks, until no memory is left.</summary>
    const int MostFailures = 10;

    static readonly Queue<string> wanted = new();
    static Screen? screen;
    static int failures;

    static Window() => Loop.At(Moment.Picture, Show);

    /// <param name="size">In pixels; null: what suits the monitor.</param>
    public static void Open((int Width, int Height)? size = null, string title = "Hurtle")
    {
        KeepFreedMemory();
        Pattern.Begin();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // "Always run": else raylib sleeps while the window is minimised, and the system's wish to end isn't heard.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow);
        var (width, height) = size ?? (540, 960);
        NoWindow.Expect();
        Raylib.InitWindow(width, height, title);
        NoWindow.Forget();
        Raylib.SetExitKey(KeyboardKey.Null);
        GL.Open();
        ButtonEvents.Open();
        Quality.HasGraphicsCard = GL.HasCard;
        if (size is null)
            SuitMonitor();
        SetIcon();
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Fill();
        screen = new Screen();
        TellMargin();
    }

    /// <summary>
    /// While the game loads, the window has its curtain's colour, and not black. The first of these pictures still have the size from before
    /// the window manager got to it.
    /// </summary>
    static unsafe void Fill()
    {
        const int Pictures = 4;
        for (int i = 0; i < Pictures; i++)
        {
            GL.ClearColor(0.22f, 0.19f, 0.62f, 1);
            GL.Clear(GL.ColourBit);
            Raylib.SwapScreenBuffer();
            Thread.Sleep(5);
            Raylib.PollInputEvents();
        }
    }

    /// <summary>Before each frame: the player may have given the window another shape.</summary>
    static void TellMargin()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (width > 0 && height > 0)
            Canvas.Margin = CanvasArea.In(width, height).Margin;
    }

    /// <summary>As large as the monitor lets a window be; without a graphics card in the canvas' shape, and no higher than it is quick.</summary>
    static void SuitMonitor()
    {
        const float Share = 0.86f;   // the rest is for title bars and the system's own
        const int SmallestWidth = 180;   // below it nothing can be read
        Raylib.SetWindowMinSize(SmallestWidth, SmallestWidth * 16 / 9);
        int monitor = Raylib.GetCurrentMonitor();
        int monitorWidth = Raylib.GetMonitorWidth(monitor), monitorHeight = Raylib.GetMonitorHeight(monitor);
        if (monitorHeight <= 0)
            return;
        int height = (int)(monitorHeight * Share), width = Math.Min((int)(monitorWidth * Share), height * 16 / 9);
        if (!Quality.HasGraphicsCard)
        {
            height = Math.Min(height, Math.Max(960, monitorHeight * 2 / 3));   // on a very fine monitor 960 are tiny
            width = height * 9 / 16;
        }
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X + (monitorWidth - width) / 2, (int)corner.Y + (monitorHeight - height) / 2);
    }

    static void SetIcon()
    {
        var icon = Raylib.LoadImage(Path.Combine(Folders.Content, "common", "pictures", "icons", "app-icon.png"));
        if (!Raylib.IsImageValid(icon))
            return;
        Raylib.ImageResize(ref icon, 128, 128);
        Raylib.ImageFormat(ref icon, PixelFormat.UncompressedR8G8B8A8);
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    public static void Close()
    {
        screen = null;
        Raylib.CloseWindow();
    }

    /// <summary>In the title bar, and in the list of windows.</summary>
    public static string Name { set => Raylib.SetWindowTitle(value); }

    /// <summary>How large the world is drawn at present.</summary>
    public static WorldSize World { get; } = new();

    /// <summary>Gets the milliseconds of each picture. While somebody wants them, unattended runs draw each frame, as for a player.</summary>
    public static Action<double>? Timed { get; set; }

    /// <summary>
    /// Runs frames while the answer is yes, which it asks for before each. With a player, sixty a second; unattended, as fast as the
    /// machine can, with a glimpse now and then.
    /// </summary>
    public static void Run(Func<bool> goesOn)
    {
        var input = new PlayerInput();
        var pace = new Pace(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()));
        bool isUnattended = Clock.Provider is FrameTime;
        var watch = Stopwatch.StartNew();
        double last = 0, glimpse = 0;
        while (goesOn())
        {
            TellMargin();
            if (isUnattended && Timed is not null)
            {
                DrawFrame();
                continue;
            }
            if (isUnattended)
            {
                bool isSeen = watch.Elapsed.TotalSeconds > last + GlimpseEvery;
                Loop.RunFrame(withPicture: isSeen || wanted.Count > 0);
                if (isSeen)
                    last = watch.Elapsed.TotalSeconds;   // a slow picture must not make the next one due
                continue;
            }
            input.Read();
            if (input.WantsOtherSize)
                FillScreen();
            TellApp();
            double now = watch.Elapsed.TotalSeconds;
            bool isGlimpseDue = now > glimpse + (App.IsPaused ? GlimpseEvery : MenuGlimpseEvery);
            if (App.IsPaused && !App.IsQuitting)
            {
                if (isGlimpseDue)
                {
                    Show();   // other windows uncover it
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
            DrawFrame();
        }
    }

    static void DrawFrame()
    {
        long start = Stopwatch.GetTimestamp();
        Loop.RunFrame();
        var time = Stopwatch.GetElapsedTime(start);
        World.Note(time.TotalSeconds);
        Timed?.Invoke(time.TotalMilliseconds);
    }

    /// <summary>False once the graphics driver has refused too many pictures.</summary>
    public static bool CanDraw => failures < MostFailures;

    /// <summary>Saves the next picture as a PNG file.</summary>
    public static void SavePicture(string path) => wanted.Enqueue(path);

    static void Show()
    {
        if (screen is null || !CanDraw || Raylib.IsWindowMinimized() && wanted.Count == 0)
            return;
        try
        {
            Show(screen);
            failures = 0;
        }
        catch (Exception e)
        {
            if (++failures == 1)
                EngineLog.Error($"A picture failed: {e}");
            if (CanDraw)
                return;
            LastWord.Say($"The game ends, since this machine can't draw its pictures: {e.Message.Split('\n')[0]}");
            App.Quit();
        }
    }

    static void Show(Screen screen)
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (Clock.Provider is not FrameTime || Timed is not null)
            Quality.Pictures++;   // for a player
        screen.Draw(width, height, wanted.Count > 0 && World.Held is null ? null : World);
        while (wanted.TryDequeue(out string? path))
            Screen.Read("Window", width, height, isOpaque: true).Save(path);
        Raylib.SwapScreenBuffer();
        if (Clock.Provider is FrameTime)
            Raylib.PollInputEvents();   // else the system takes the window for dead
    }

    static void FillScreen()
    {
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);   // it also keeps the window above all others
    }

    static void TellApp()
    {
        App.SetFocused(!Attention.IsElsewhere);
        App.SetPaused(Raylib.IsWindowMinimized() || Attention.IsElsewhere && GameRun.Now.IsOn);   // a run waits for its player
        if (Raylib.WindowShouldClose())
            App.Quit();
    }

    /// <summary>
    /// Without a graphics card, Linux' C library gives memory back to the system after each draw and asks for it again with the next: half
    /// of the drawing thread's time. And the system hands memory out in so small pages that the first picture waits for thousands of them.
    /// </summary>
    static unsafe void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3, LargePages = 14, LargePage = 2 << 20, Room = 256 << 20;
        _ = SetMemoryOption(TrimThreshold, 1 << 29);
        _ = SetMemoryOption(TopPad, 64 << 20);
        _ = SetMemoryOption(MapThreshold, 1 << 29);
        void* room = NativeMemory.Alloc(Room);   // nothing of it is used yet; the library keeps it for what comes
        _ = AdviseOnMemory(((nint)room + LargePage - 1) & -LargePage, Room - LargePage, LargePages);
        NativeMemory.Free(room);
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetMemoryOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int AdviseOnMemory(nint start, nint length, int advice);
}
