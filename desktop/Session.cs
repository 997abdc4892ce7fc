using System.Runtime.InteropServices;
using Hurtle.Desktop.Sound;
using Hurtle.Desktop.Unattended;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Desktop;

/// <summary>One run of the program: sets the stage, loads the first scene, and lets frames follow each other until the end.</summary>
static class Session
{
    const float LongestGoodbye = 2;

    public static int Run(Options options)
    {
        Folders.Content = FindContent();
        Folders.Build = options.Build;
        if (!Directory.Exists(Path.Combine(Folders.Content, "builds", options.Build)))
            throw new FormatException($"There is no build \"{options.Build}\"; there are {string.Join(", ", Builds())}");
        SceneFiles.Open();
        if (options.Check)
            return Check();

        Folders.Data = options.Data ?? (options.IsUnattended ? Directory.CreateTempSubdirectory("hurtle").FullName : PlayersFolder(options.Build));
        if (options.IsUnattended)
            Clock.Provider = new FrameTime();
        Dice.Seed(options.Seed ?? (options.IsUnattended ? 0 : Environment.TickCount));
        Prefs.Open(Path.Combine(Folders.Data, "preferences"));
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoftly);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoftly);

        using var unattended = options.IsUnattended ? new UnattendedRun(options) : null;
        Scenes.Load(options.Scene);
        if (options.Headless)
            RunFrames(unattended!);
        else
            RunInWindow(options, unattended);
        SoundDesk.Output = new SilentOutput();   // closes the one before
        Prefs.Flush();
        if (options.IsUnattended && options.Data is null)
            Directory.Delete(Folders.Data, recursive: true);
        return unattended?.Errors > 0 ? 1 : 0;
    }

    static void RunInWindow(Options options, UnattendedRun? run)
    {
        var (width, height) = options.Size ?? (540, 960);
        Window.Open(width, height);
        Quality.Level = options.Quality == "HQ" || options.Quality is null && Quality.HasGraphicsCard ? 1 : 0;
        Window.Run(() =>
        {
            run?.BeforeFrame();
            foreach (string file in run?.TakePicturesDue() ?? [])
                Window.SavePicture(file);
            return run?.IsOver != true && !App.IsQuitting;
        });
        App.Quit();
        float end = Clock.Real + LongestGoodbye;
        Window.Run(() => !App.MayEnd && Clock.Real < end);
        Window.Close();
    }

    /// <summary>As fast as the machine can.</summary>
    static void RunFrames(UnattendedRun run)
    {
        while (!run.IsOver)
        {
            run.BeforeFrame();
            Loop.RunFrame();
        }
        App.Quit();
        for (float end = Clock.Real + LongestGoodbye; !App.MayEnd && Clock.Real < end;)
            Loop.RunFrame();
    }

    static int Check()
    {
        var problems = ContentCheck.Run();
        foreach (string problem in problems)
            Console.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? "All content is sound." : $"{problems.Count} mistakes");
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>Frames go on until what must be saved is saved.</summary>
    static void EndSoftly(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainThread.Post(App.Quit);
    }

    /// <summary>Beside the program, or in the project that it was built from.</summary>
    static string FindContent()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            if (Directory.Exists(Path.Combine(at.FullName, "content", "common")))
                return Path.Combine(at.FullName, "content");
        throw new FormatException("The folder \"content\" is missing beside the program");
    }

    static IEnumerable<string> Builds() =>
        Directory.EnumerateDirectories(Path.Combine(Folders.Content, "builds")).Select(b => Path.GetFileName(b)!).Order();

    static string PlayersFolder(string build) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "hurtle", build);
}
