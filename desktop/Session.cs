/*
 * Takes the program from its options to its exit code. Run settles the folders first, since
 * content, preferences and the claim on the player's data all depend on them, then hands over to
 * Play, or to Check, which only examines the content. Play sets clock, chance and signals, reads
 * the content on another thread while the window opens, loads the first scene and runs frames
 * until something asks for the end. Some more frames then let the game save before sound,
 * preferences and window are closed. Signals reach the frames only through the flag isAskedToEnd.
 */
using System.Runtime.InteropServices;
using Hurtle.Cameras;
using Hurtle.Desktop.Sound;
using Hurtle.Desktop.Unattended;
using Hurtle.Services;
using Talvori;
using Talvori.Links;
using Talvori.Localization;
using Talvori.Web;
using Tumble.Audio;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Desktop;

/// <summary>One run of the program: sets the stage, loads the first scene, and lets frames follow each other until the end.</summary>
static class Session
{
    /// <summary>Seconds that the game may take to save what must be saved.</summary>
    const float LongestGoodbye = 2;

    /// <summary>The system wants the program to end.</summary>
    static volatile bool isAskedToEnd;

    /// <summary>
    /// Gives 0 for a good end, 1 for a failure and 2 where the data folder is taken; a missing
    /// content folder or an unknown build throws before any data folder is chosen.
    /// </summary>
    public static int Run(Options options)
    {
        LastWord.HasReader = !options.IsUnattended && !options.Check;
        Folders.Content = Folders.Shipped ?? throw new FormatException("The folder \"content\" is missing beside the program");
        Folders.Build = options.Build;
        if (!Directory.Exists(Path.Combine(Folders.Content, "builds", options.Build)))
            throw new FormatException($"There is no build \"{options.Build}\"; there are {string.Join(", ", Builds())}");
        // Ends before a data folder is claimed, so content can be checked while a game is running.
        if (options.Check)
            return Check();

        // An unattended run that names its own data folder keeps it and must claim it like a
        // player's; only one without gets a folder that is deleted at the exit.
        bool isForNow = options.IsUnattended && options.Data is null;
        Folders.Data = options.Data ?? (isForNow ? Directory.CreateTempSubdirectory("hurtle").FullName : PlayersFolder(options.Build));
        if (isForNow)   // not in a "finally": where no window can be opened, the program ends at once
            AppDomain.CurrentDomain.ProcessExit += static (_, _) => Directory.Delete(Folders.Data, recursive: true);
        bool isTaken = false;
        // Held until Run returns, thus past the last flush of the preferences in Play.
        using var claim = isForNow ? null : Claim.On(Folders.Data, out isTaken);
        if (isTaken)
            return RefuseToPlay(options);
        Prefs.Open(PreferencesIn(Folders.Data));
        FirstPersonCamera.IsWorkshop = options.Scene.StartsWith("showroom/", StringComparison.Ordinal);
        bool knowsShades = SceneFiles.KnowsShades;   // asked before one level fills in its own
        int result = Play(options, options.Scene);
        if (options.Prepare)
        {
            Models.KeepAll();
            if (!knowsShades)
                SceneFiles.KeepAll();
        }
        return result;
    }

    /// <summary>Two games would overwrite each other's coins. Who started this one from an icon sees no error stream.</summary>
    static int RefuseToPlay(Options options)
    {
        Console.Error.WriteLine("The game is running already");
        if (!options.IsUnattended)
        {
            // Must come before the next line, which points Folders.Data away from the running
            // game's folder.
            Prefs.OpenToRead(PreferencesIn(Folders.Data));   // they know the player's language
            Folders.Data = Directory.CreateTempSubdirectory("hurtle").FullName;
            Play(options, "running");
            Directory.Delete(Folders.Data, recursive: true);
        }
        return 2;
    }

    static string PreferencesIn(string folder) => Path.Combine(folder, "preferences");

    static int Play(Options options, string scene)
    {
        // Headless runs compile nothing ahead, but still take notes if they are to prepare.
        if (options.Prepare)
            CodeAhead.Note();
        else if (!options.Headless)
            CodeAhead.Compile();
        if (options.IsUnattended)
            Clock.Provider = new FrameTime(options.Date);
        else
        {
            Links.Opener = new DesktopLinks();
            Utils.Device.Current = new DesktopDevice();
        }
        (Internet.IsOffline, Internet.IsClosed) = (options.Offline, options.IsUnattended);
        // Without a seed an unattended run takes 0, so that it repeats itself; a player's game
        // differs from start to start.
        Dice.Seed(options.Seed ?? (options.IsUnattended ? 0 : Environment.TickCount));
        if (options.Quality is { } quality)
            QualityManager.Choose(quality == "HQ");
        // Both handlers stay until Play returns. A signal during loading only sets the flag, and
        // the first look at it in RunFrames ends the game.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoftly);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoftly);
        using var run = options.IsUnattended ? new UnattendedRun(options) : null;
        var content = Task.Run(() => OpenContent(scene));   // it takes as long as the window
        if (!options.Headless)
            OpenWindow(options);
        else if (options.Size is var (width, height))
            Canvas.Margin = CanvasArea.In(width, height).Margin;
        // Nothing may load a scene before this. It also throws here what went wrong on the other
        // thread, as it was and not wrapped.
        content.GetAwaiter().GetResult();

        if (!options.Headless)
            LevelsAhead.Expect();
        Boot.BeforeFirstScene(options.Language);
        // Leaves without the goodbye below, as no game has begun; the "using" declarations still
        // clean up.
        if (!LoadFirst(scene))
            return 1;
        Boot.AfterFirstScene();
        if (!options.IsUnattended)
            Window.Name = NameOf(options.Build);
        // Without an unattended run "run?.IsOver" is null, which differs from true, so only the
        // flag and the game itself can end the frames.
        if (options.Services)
            PrintServices();
        else
            RunFrames(() => !isAskedToEnd && !App.IsQuitting && run?.IsOver != true, run, options.Headless);

        // Sets off the saving also where the frames ended by a signal or by the run. No run is
        // passed on below, so its BeforeFrame isn't called during the goodbye.
        App.Quit();
        float end = Clock.Real + LongestGoodbye;
        RunFrames(() => !App.MayEnd && Clock.Real < end, null, options.Headless);
        SoundDesk.Output = new SilentOutput();   // closes the one before
        Prefs.Flush();
        Guard.TellCounts();
        if (!options.Headless)
            Window.Close();
        return run?.Errors > 0 || !Window.CanDraw ? 1 : 0;
    }

    /// <summary>"Hurtle", and for a sibling what the others call it, too: several may be open beside each other.</summary>
    static string NameOf(string build)
    {
        const string Family = "Hurtle";
        // The dot keeps a build "run" from matching an ID that ends in ".sprun".
        string? own = Array.Find(DisplayAppCrossPromoConfig.Instance.crossPromoSettings,
            game => game.AppID_GP.EndsWith($".{build}", StringComparison.OrdinalIgnoreCase))?.AppName;
        return own is null or Family ? Family : $"{Family}: {own}";
    }

    /// <summary>Without its first scene there is no game, and the player learns what the log says.</summary>
    static bool LoadFirst(string scene)
    {
        string? why = null;
        EngineLog.Written += Note;
        // The outcome is read only after the frame below has run; that frame draws no picture.
        var loading = Scenes.Load(scene);
        Loop.RunFrame(withPicture: false);
        EngineLog.Written -= Note;
        if (!loading.Succeeded)
            LastWord.Show(why ?? $"\"{scene}\" can't be loaded");
        return loading.Succeeded;

        // Keeps the first error, as later ones often follow from it; lines of other levels leave
        // it null.
        void Note(LogLevel level, string line) => why ??= level == LogLevel.Error ? line : null;
    }

    /// <param name="firstScene">Read now, so that it is built quickly.</param>
    static void OpenContent(string? firstScene = null)
    {
        // Play calls this on a pool thread, Check directly and without a scene. The types are
        // registered before any scene file is opened.
        GameTypes.Register();
        SdkTypes.Register();
        FrameworkTypes.Register();
        SceneFiles.Open();
        if (firstScene is not null)
            SceneFiles.ReadAhead(firstScene);
    }

    static void OpenWindow(Options options)
    {
        Window.World.Held = options.World;
        // A fixed size makes unattended pictures independent of the monitor; null lets the window
        // choose for a player.
        Window.Open(options.Size ?? (options.IsUnattended ? (540, 960) : null));
        if (!options.IsUnattended)
            SoundDesk.Output = SoundDevice.Open();
    }

    static void RunFrames(Func<bool> goesOn, UnattendedRun? run, bool isHeadless)
    {
        if (!isHeadless)
            Frames.Run(GoesOn);
        else
            while (GoesOn())
                Loop.RunFrame();

        // The run acts first, so that what it does can still prevent the frame. It is therefore
        // called once more than there are frames.
        bool GoesOn()
        {
            run?.BeforeFrame();
            return goesOn();
        }
    }

    static void PrintServices()
    {
        foreach (var (order, service, result, milliseconds) in Core.GetStartTable())
            Console.WriteLine($"{order,2}  {service,-34} {result,-12} {milliseconds,6:0.0} ms");
    }

    static int Check()
    {
        OpenContent();
        // Both checks run to their end, so one call lists the problems of both.
        List<string> problems = [.. ContentCheck.Run(), .. TranslationCheck.Run()];
        foreach (string problem in problems)
            Console.WriteLine(problem);
        Console.WriteLine(problems.Count == 0 ? "All content is sound." : $"{problems.Count} mistakes");
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>Frames go on until what must be saved is saved.</summary>
    static void EndSoftly(PosixSignalContext signal) => signal.Cancel = isAskedToEnd = true;

    static IEnumerable<string> Builds() =>
        Directory.EnumerateDirectories(Path.Combine(Folders.Content, "builds")).Select(b => Path.GetFileName(b)!).Order();

    /// <summary>
    /// Each build has its own folder, so siblings can be played at the same time. DoNotVerify gives
    /// the path even if the system's folder doesn't exist yet, where the default would give an
    /// empty one.
    /// </summary>
    static string PlayersFolder(string build) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "hurtle", build);
}
