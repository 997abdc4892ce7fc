using System.ComponentModel;
using System.Diagnostics;
using System.Reflection;
using Talvori.Links;
using Tumble.Storage;

namespace Hurtle.Desktop;

/// <summary>Opens pages in the player's browser, and sibling games in windows of their own.</summary>
sealed class DesktopLinks : ILinkOpener
{
    /// <summary>The system's own opener gets the address as its one argument; no shell reads it.</summary>
    public bool OpenPage(Uri address) => Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });

    public bool OpenGame(string name)
    {
        string program = Environment.ProcessPath!;
        var start = new ProcessStartInfo(program);
        if (Path.GetFileNameWithoutExtension(program) == "dotnet")
            start.ArgumentList.Add(Assembly.GetEntryAssembly()!.Location);
        start.ArgumentList.Add(name);
        return Start(start);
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
