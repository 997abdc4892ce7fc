using System.Numerics;
using Hurtle.Levels;
using Hurtle.Results;

namespace Hurtle.Bench;

/// <summary>
/// How long a player waits between a run and its result: from the moment in which he lies still, or from the win, to the page. After a loss that
/// has to be less than a second.
/// </summary>
static class WaitsBench
{
    /// <summary>m/s of the player below which nothing goes on.</summary>
    const float Still = 0.5f;

    static float movedAt, restedAt, shownAt;
    static bool hasWon;

    /// <param name="args">Runs: 12 if nothing is said. Then a seed in place of 1.</param>
    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 12;
        BenchGame.Start();
        Prefs.DeleteAll();
        Dice.Seed(args.Length > 1 ? int.Parse(args[1]) : 1);
        Report.Written += Note;
        Scenes.Load("Main");
        var player = new AutoPlayer();
        var before = default(Vector3);
        while (player.Runs < runs || GameManager.wasInGameplay)
        {
            player.BeforeFrame();
            Loop.RunFrame();
            if (Played.Current is { } played)
            {
                if (Vector3.Distance(played.Position, before) > Still * Clock.Delta)
                    movedAt = Clock.Real;
                before = played.Position;
            }
            if (BoardManager.Instance is { CurrentBoard: BoardManager.Board.resultPage } && ResultScreenManager.Instance?.cardAnim is { show: false })   // the page has come, and shows nothing yet
                shownAt = Clock.Real;
        }
        Tell();
        Console.WriteLine();
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        switch (what)
        {
            case "OnGameplayStart":
                Tell();
                restedAt = shownAt = 0;
                break;
            case "RunEnd" when restedAt == 0:
                restedAt = movedAt;
                break;
            case "Board" when GameManager.inGameplay && BoardManager.Instance is { } boards && MenuReader.IsResult(boards.CurrentBoard):
                shownAt = Clock.Real;
                restedAt = restedAt == 0 ? movedAt : restedAt;
                hasWon = GameManager.win || FinishTarget.IsDone;   // a shredder has yet to let him through
                break;
        }
    }

    static void Tell()
    {
        if (shownAt > 0)
            Console.Write($" {(hasWon ? "won" : "")}{shownAt - restedAt:0.00}");
    }
}
