using Hurtle.Desktop.Gl;
using Hurtle.Desktop.World;
using Raylib_cs;
using Tumble.Drawing;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Desktop;

/// <summary>The one window, and the pictures in it.</summary>
static class Window
{
    /// <summary>So many pictures that fail in a row end the game. Each makes anew what it lacks, until no memory is left.</summary>
    const int MostFailures = 10;

    static readonly Queue<string> wanted = new();
    static Screen? screen;
    static int failures;
    static bool isDrawn;

    static Window() => Loop.At(Moment.Picture, Show);

    /// <param name="size">In pixels; null: what suits the monitor.</param>
    public static void Open((int Width, int Height)? size = null, string title = "Hurtle")
    {
        FreedMemory.Keep();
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

    /// <summary>Looks before each frame how wide the window is: the player may have given it another shape.</summary>
    public static void TellMargin()
    {
        int width = Raylib.GetRenderWidth(), height = Raylib.GetRenderHeight();
        if (width > 0 && height > 0)
        {
            var area = CanvasArea.In(width, height);
            (Canvas.Margin, Canvas.MarginAbove) = (area.Margin, area.MarginAbove);
        }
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

    /// <summary>Pictures can be drawn. False once the graphics driver has refused too many.</summary>
    public static bool CanDraw => failures < MostFailures;

    /// <summary>Saves the next picture as a PNG file.</summary>
    public static void SavePicture(string path) => wanted.Enqueue(path);

    /// <summary>Somebody waits for the next picture, to save it.</summary>
    public static bool IsPictureWanted => wanted.Count > 0;

    /// <summary>
    /// The next frame follows at once. Without a graphics card, the driver then colours the end of a picture while the game goes on, and
    /// <see cref="Present"/> shows it: that makes pictures a twelfth faster.
    /// </summary>
    public static bool GoesOn { get; set; }

    /// <summary>Shows the last picture, if that is still to be done. The next one does so by itself.</summary>
    public static void Present()
    {
        if (isDrawn)
            Raylib.SwapScreenBuffer();
        isDrawn = false;
    }

    /// <summary>Shows what there is now.</summary>
    public static void Show()
    {
        if (screen is null || !CanDraw || Raylib.IsWindowMinimized() && !IsPictureWanted)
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
        if (Clock.Provider is not FrameTime || Frames.Timed is not null)
            Quality.Pictures++;   // for a player
        Present();
        screen.Draw(width, height, IsPictureWanted && World.Held is null ? null : World);
        while (wanted.TryDequeue(out string? path))
            Screen.Read("Window", width, height, isOpaque: true).Save(path);
        isDrawn = true;
        if (!GoesOn || Quality.HasGraphicsCard)
            Present();
        if (Clock.Provider is FrameTime)
            Raylib.PollInputEvents();   // else the system takes the window for dead
    }

    /// <summary>To the whole screen, or back.</summary>
    public static void FillScreen()
    {
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);   // it also keeps the window above all others
    }
}
