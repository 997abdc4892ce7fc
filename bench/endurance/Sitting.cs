using System.Globalization;
using Hurtle.Desktop;

namespace Hurtle.Bench;

/// <summary>Somebody plays so many runs at the window, with a picture of each press. What goes wrong is counted.</summary>
static class Sitting
{
    static string folder = "";
    static int pictures, faults;

    /// <summary>The run that comes next, or is on; the first is 1.</summary>
    public static int Run { get; private set; }

    /// <param name="args">The folder for pictures, and if wanted: how many runs, the window's size, the language.</param>
    /// <param name="with">What he plays with.</param>
    /// <param name="play">Plays one run, from the menu to its result.</param>
    /// <param name="comeBack">From there to the menu.</param>
    public static void Play(string[] args, string with, Action play, Action comeBack)
    {
        folder = BenchGame.PicturesFolder(args);
        int runs = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 10;
        EngineLog.Written += static (level, line) =>
        {
            if (level == LogLevel.Error)
                Fault(line);
        };
        AtWindow.Run(PlayAll, ["--size", args.Length > 2 ? args[2] : "540x960", .. args.Length > 3 ? ["--lang", args[3]] : Array.Empty<string>()]);
        Console.WriteLine($"{Run - 1} of {runs} runs by {with} alone, {pictures} pictures, {faults} faults (wanted: 0) {(Run == runs + 1 && faults == 0 ? "ok" : "FAILED")}");

        void PlayAll()
        {
            try
            {
                for (Run = 1; Run <= runs; Run++)
                {
                    comeBack();
                    play();
                }
                comeBack();
            }
            catch (TimeoutException e)
            {
                Fault(e.Message);
            }
        }
    }

    /// <summary>What he sees as he presses that.</summary>
    public static void Keep(string press)
    {
        string file = Path.Combine(folder, $"{++pictures:000}-{Board}-{press}.png");
        AtWindow.See(() => { Window.SavePicture(file); return 0; });
        AtWindow.Wait(0.1);
    }

    public static void Fault(string line)
    {
        faults++;
        Console.WriteLine($"run {Run}: {line.Split('\n')[0]}");
    }

    public static string Board => AtWindow.See(static () => $"{BoardManager.Instance?.CurrentBoard}");
    public static bool IsInRun => AtWindow.See(static () => GameManager.inGameplay);
    public static bool IsLesson => AtWindow.See(static () => GameTutorial.IsThirdTutorialEnabled);
    public static bool IsAtMenu => AtWindow.See(static () => GameManager.Instance is { CanStartGameplay: true } && BoardManager.Instance is { CurrentBoard: BoardManager.Board.playMenu }
        && !MenuReader.IsCovered(BoardManager.Board.playMenu));
}
