using System.ComponentModel;
using System.Diagnostics;
using Tumble.Storage;
using Utils;

namespace Hurtle.Desktop;

/// <summary>Shows notices by what comes with the player's desktop; where there is nothing of the kind there are none.</summary>
sealed class DesktopDevice : Device
{
    const string Title = "Hurtle";

    readonly List<Timer> timers = [];

    /// <summary>By a timer of its own: a minimised game runs no frames.</summary>
    public override void ScheduleNotice(string text, TimeSpan after) => timers.Add(new Timer(_ => Show(text), null, after, Timeout.InfiniteTimeSpan));

    public override void ClearNotices()
    {
        foreach (var timer in timers)
            timer.Dispose();
        timers.Clear();
    }

    /// <summary>The text is an argument of its own; no shell and no script reads it.</summary>
    static void Show(string text)
    {
        var (program, arguments) = OperatingSystem.IsMacOS()
            ? ("osascript", new[] { "-e", "on run argv", "-e", "display notification (item 1 of argv) with title (item 2 of argv)", "-e", "end run", text, Title })
            : ("notify-send", ["--", Title, text]);
        if (OperatingSystem.IsWindows())
            return;
        try
        {
            Process.Start(program, arguments)?.Dispose();
        }
        catch (Win32Exception e)
        {
            EngineLog.Info($"This desktop shows no notices: {e.Message}");
        }
    }
}
