using System.Diagnostics;
using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;

namespace Hurtle.Bench;

/// <summary>The program as players start it, and somebody at its window: what he presses are real events, from xdotool. He needs a screen with a window manager.</summary>
static class AtWindow
{
    /// <summary>Returns once he has done what he wants; the program ends with it.</summary>
    /// <param name="play">On a thread of its own.</param>
    /// <param name="options">As after ./play.</param>
    public static void Run(Action play, params string[] options)
    {
        string data = Directory.CreateTempSubdirectory("hurtle-window-").FullName;
        Folders.Cache = Path.Combine(Path.GetDirectoryName(BenchGame.Program)!, "cache");   // the build has filled it
        MainThread.Adopt();
        new Thread(() =>
        {
            play();
            MainThread.Post(App.Quit);
        }) { IsBackground = true }.Start();
        Session.Run(Options.Parse([BenchGame.Build, "--data", data, .. options]));
        Directory.Delete(data, recursive: true);
    }

    public static void Send(params string[] what)
    {
        using var hand = Process.Start("xdotool", what);
        hand.WaitForExit();
    }

    public static void Wait(double seconds) => Thread.Sleep((int)(seconds * 1000));

    /// <summary>Asks the game, between two of its frames.</summary>
    public static T See<T>(Func<T> look)
    {
        var answer = new TaskCompletionSource<T>();
        MainThread.Post(() => answer.SetResult(look()));
        return answer.Task.GetAwaiter().GetResult();
    }
}
