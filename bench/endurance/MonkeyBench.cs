using System.Diagnostics;
using System.Numerics;
using Hurtle.Services;
using Tumble.Audio;
using Tumble.Input;
using Tumble.UI;
using Key = Tumble.Input.Key;

namespace Hurtle.Bench;

/// <summary>
/// Presses anything at any time, in whatever order, leaves the window and comes back: until 2,000 runs were played, or as many as are asked for. No error may be written, no run paid twice, no coin lost when the scene is loaded anew, no screen stay slow or silent, and nobody
/// may get stuck.
/// </summary>
static class MonkeyBench
{
    /// <summary>Game frames without a new run or screen after which the monkey is stuck: three minutes.</summary>
    const int Patience = 3 * 60 * 60;

    static readonly Random chance = new(1);
    static readonly PlayStyle style = new();
    static readonly Dictionary<string, int> faults = [];
    static int paid, lastChange, ledUntil;
    static IFinger? leader;
    static bool isCounted;

    /// <summary>Coins in the usual career, and in the harder one.</summary>
    static readonly uint[] balances = new uint[2];

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 2000, done = 0, next = runs / 10;
        BenchGame.Start();
        EngineLog.Written += (level, text) =>
        {
            if (level == LogLevel.Error)
                Fault(text.Split('\n')[0]);
        };
        Report.Written += Note;
        CoinsManager.CoinsChangedEvent += Count;
        Scenes.Load("Main");

        var watch = Stopwatch.StartNew();
        Console.WriteLine("   runs   memory   faults");
        bool wasRunning = false;
        while (done < runs)
        {
            Press();
            Loop.RunFrame();
            if (wasRunning && !GameManager.inGameplay)
                done++;
            if (!wasRunning && GameManager.inGameplay && NewCarCounterManager.IsInstanceExists && Find.All<StartingPlayerLocation>().Count != 1)
                Fault("A run begins in no level, or in several");
            wasRunning = GameManager.inGameplay;
            if (!wasRunning && !PageLayer.IsOpen && !BackButtonHandler.IsWaitingScreen && Clock.Frame == lastChange + 2 * 60 && (Clock.Scale, AudioListener.Volume) != Usual(BoardManager.Instance?.CurrentBoard))
                Fault($"{BoardManager.Instance?.CurrentBoard} is shown at speed {Clock.Scale} and volume {AudioListener.Volume}");
            if (Clock.Frame - lastChange > Patience)
            {
                Fault($"Stuck on {BoardManager.Instance?.CurrentBoard}, where {PathOf(EventSystem.UiAt(AutoPlayer.Thumb))} lies under the thumb");
                GameManager.Instance?.RestartLevel();
                lastChange = Clock.Frame;
            }
            if (done < next)
                continue;
            next += Math.Max(runs / 10, 1);
            Console.WriteLine($"{done,7}{GC.GetTotalMemory(forceFullCollection: true) / 1e6,7:0.0} MB{faults.Values.Sum(),9}");
        }
        Console.WriteLine($"{runs / watch.Elapsed.TotalSeconds:0} runs a second");
        foreach (var (text, count) in faults.OrderByDescending(f => f.Value))
            Console.WriteLine($"{count,7}  {text}");
    }

    /// <summary>Speed and volume of a screen: a film has them to itself, and live-ops menus and runs hurry until the coins are counted.</summary>
    static (float Speed, float Volume) Usual(BoardManager.Board? board) => board switch
    {
        BoardManager.Board.waitForPM => (0, 0),
        _ => (!isCounted && (GameManager.liveOps || GameRules.Now.AlwaysLiveOpsScreens) ? GameManager.LiveOpsTimeScale : 1, 1),
    };

    static string PathOf(SceneObject? o) => o is null ? "nothing" : o.Parent is { } above ? $"{PathOf(above)}/{o.Name}" : o.Name;

    static void Fault(string text) => faults[text] = faults.GetValueOrDefault(text) + 1;

    /// <summary>A new scene's wallet announces what it has as a rise from nothing.</summary>
    static void Count(uint before, uint after)
    {
        ref uint balance = ref balances[ExtremeModeController.IsExtreme ? 1 : 0];
        if (before != balance && (before, after) != (0, balance))
            Fault($"A wallet has {after} coins, but the last one had {balance}");
        balance = after;
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        bool isPaid = what is "RESULT_GET" or "LIVE_OPS_RESULT_GET";
        if (isPaid || what is "Board" or "OnGameplayStart" or "Payout")
            lastChange = Clock.Frame;
        if (isPaid || what == "Payout")
            isCounted = !isPaid;
        if (what == "OnGameplayStart")
            paid = 0;
        else if (isPaid && ++paid > 1)
            Fault("A run was paid twice");
    }

    /// <summary>Now and then something else is done than before.</summary>
    static void Press()
    {
        if (IsLed())
            return;
        if (chance.Next(GameManager.inGameplay ? 60 : 12) > 0)
            return;
        switch (chance.Next(20))
        {
            case 19 when Find.All<IFinger>() is { Count: > 0 } fingers:
                (leader, ledUntil) = (fingers[chance.Next(fingers.Count)], Clock.Frame + chance.Next(600));
                break;
            case 0:
                Controls.SetKey(Key.Escape, !Controls.Held(Key.Escape));
                break;
            case 1:
                bool away = chance.Next(2) == 0;
                App.SetFocused(!away);
                App.SetPaused(away);
                break;
            case < 8:
                Controls.MovePointer(new Vector2(chance.Next((int)Canvas.Width), chance.Next((int)Canvas.Height)));
                break;
            case < 14 when PlaceOfButton() is { } place:
                Controls.MovePointer(place);
                break;
            default:
                Controls.SetPointer(!Controls.PointerHeld);
                break;
        }
    }

    /// <summary>For some seconds he does what this way to play wants; then he loses interest, perhaps halfway.</summary>
    static bool IsLed()
    {
        if (Clock.Frame >= ledUntil || leader is EngineObject gone && !EngineObject.Alive(gone) || leader?.Leads(style, out var point) != true)
            return false;
        if (point is { } there)
            Controls.MovePointer(there);
        Controls.SetPointer(point.HasValue);
        return true;
    }

    /// <summary>Any in the picture that isn't covered: behind a question there is only its own.</summary>
    static Vector2? PlaceOfButton()
    {
        var places = new List<Vector2>();
        foreach (var button in Find.All<Button>())
        {
            var rect = (RectTransform)button.Transform;
            var middle = rect.ToWorld(new Vector3(rect.Rect.Centre, 0));
            var place = new Vector2(middle.X, middle.Y);
            if (place is { X: >= 0 and < Canvas.Width, Y: >= 0 and < Canvas.Height } && EventSystem.UiAt(place)?.IsBelow(button.Object) == true)
                places.Add(place);
        }
        return places.Count > 0 ? places[chance.Next(places.Count)] : null;
    }
}
