using System.ComponentModel;
using System.Diagnostics;
using System.Reflection;
using Talvori.Links;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Desktop;

/// <summary>Opens pages in the player's browser, and sibling games in windows of their own.</summary>
sealed class DesktopLinks : ILinkOpener
{
    /// <summary>Seconds in which a game comes to the front. Until it has, another press means the same: one window is enough.</summary>
    const float LongestStart = 3;

    double busyUntil;

    public DesktopLinks() => App.Focused += isFocused => busyUntil = isFocused ? busyUntil : 0;

    /// <summary>The system's own opener gets the address as its one argument; no shell reads it.</summary>
    public bool OpenPage(Uri address) => Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });

    public bool OpenGame(string name)
    {
        if (Clock.Real < busyUntil)
            return true;
        string program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program);
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(Assembly.GetEntryAssembly()!.Location);
        start.ArgumentList.Add(name);
        bool isStarting = Start(start);
        busyUntil = isStarting ? Clock.Real + LongestStart : 0;
        return isStarting;
    }

    static bool Start(ProcessStartInfo what)
    {
        try
        {
            using var started = Process.Start(what);
            return true;
        }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException or IOException)
        {
            EngineLog.Warning($"\"{what.FileName}\" can't be opened: {e.Message}");
            return false;
        }
    }
}
