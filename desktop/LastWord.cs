using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Hurtle.Desktop;

/// <summary>Says why the game ends before it can be played, also to whoever started it from an icon and sees no error stream.</summary>
static partial class LastWord
{
    const string Title = "Hurtle";

    /// <summary>Somebody can read the message. False in unattended runs: nobody would close it.</summary>
    public static bool HasReader { get; set; }

    public static void Say(string why)
    {
        Console.Error.WriteLine(why);
        Show(why);
    }

    /// <summary>Shows the message alone: the error stream has had the text.</summary>
    public static void Show(string why)
    {
        if (!HasReader)
            return;
        if (OperatingSystem.IsWindows())
            MessageBox(0, why, Title, ErrorIcon);
        else if (Console.IsErrorRedirected && HasScreen)   // else it was read in the terminal
            _ = OperatingSystem.IsMacOS()
                ? Start("osascript", "-e", "on run argv", "-e", "display alert (item 1 of argv) message (item 2 of argv) as critical", "-e", "end run", Title, why)
                : Start("zenity", "--error", "--no-markup", "--title", Title, "--text", why) || Start("kdialog", "--title", Title, "--error", why)
                    || Start("xmessage", "-center", why);
    }

    static bool HasScreen => OperatingSystem.IsMacOS()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>The message outlives the game. Its text is an argument of its own; no shell and no script reads it.</summary>
    /// <returns>False if this desktop has no such program.</returns>
    static bool Start(string program, params string[] arguments)
    {
        try
        {
            Process.Start(new ProcessStartInfo(program, arguments))?.Dispose();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    const uint ErrorIcon = 0x10;

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
