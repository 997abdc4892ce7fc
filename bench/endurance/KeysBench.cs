using System.Diagnostics;
using System.Globalization;
using Hurtle.Desktop.Keyboard;
using Tumble.UI;
using static Hurtle.Bench.AtWindow;
using static Hurtle.Bench.Sitting;

namespace Hurtle.Bench;

/// <summary>
/// Plays a newcomer's first runs by the keyboard alone: real events from xdotool, and a picture of each press. He goes by what is marked, buys an upgrade
/// before each run, and now and then chooses a level, a vehicle and a setting, spins the wheel and draws a ramp. Needs a screen with a window manager:
/// xvfb-run -s "-screen 0 1080x1920x24" sh -c 'openbox &amp; dotnet run -c Release --project bench [BUILD] keys FOLDER [RUNS] [WIDTHxHEIGHT] [LANGUAGE]'
/// </summary>
static class KeysBench
{
    /// <summary>Seconds: a run, the way from one run to the next, a key that is tapped, and the time to see what it did.</summary>
    const double LongestRun = 300, LongestWay = 180, Tap = 0.07, Look = 0.5;

    /// <summary>How a run is played where holding Space isn't all: +Key goes down, -Key comes up, a number waits. It begins anew until the run is over.</summary>
    static readonly Dictionary<string, string> styles = new()
    {
        ["Dunmarra"] = "+space 0.3 +Down 1 -Down -space 0.5 +space 2 +Left 0.3 -Left 2 +Right 0.5 -Right 4 -space",
        ["Ilvanne"] = "+space 0.3 +Left 0.8 -Left +Down 0.25 -Down 0.3 -space 6",
        ["Lunavar"] = "Return 0.6 Right 0.3",
        ["Nethrin"] = "+space 2 +Left 0.2 -Left 1 +Right 0.2 -Right -space 0.3",
    };

    /// <summary>What the newcomer of the main game does before which run, besides.</summary>
    static readonly Dictionary<int, Action> errands = new()
    {
        [2] = DrawRamp, [4] = () => ChooseFrom("Levels", "Down"), [5] = () => ChooseFrom("Vehicles", "Down"), [6] = ChangeSetting, [8] = () => ChooseFrom("Levels", "Up"),
    };

    /// <summary>Boards that one leaves when one likes.</summary>
    static readonly string[] stays = ["levelSelect", "carSelect", "settings", "languages", "coinsStore", "liveOps_playMenu"];

    public static void Run(string[] args) => Sitting.Play(args, "the keyboard", PlayRun, ComeToMenu);

    static void PlayRun()
    {
        Upgrade();
        if (BenchGame.Build == "Brasmoor" && errands.TryGetValue(Sitting.Run, out var errand))
            errand();
        Drive();
    }

    /// <summary>Answers whatever comes by what is marked, and leaves what marks nothing.</summary>
    static void ComeToMenu()
    {
        const int Patience = 12;
        var watch = Stopwatch.StartNew();
        for (int unmarked = 0; !IsAtMenu && !IsLesson; Wait(Look))
        {
            if (watch.Elapsed.TotalSeconds > LongestWay)
                throw new TimeoutException($"No way back to the menu from {Board}, where \"{Marked}\" is marked");
            bool isMarked = Marked.Length > 0;
            unmarked = isMarked ? 0 : unmarked + 1;
            if (isMarked && !stays.Contains(Board))
                Press("Return");
            else if (isMarked || unmarked % Patience == 0)
                Press("Escape");
        }
    }

    static void Upgrade()
    {
        if (IsLesson)
        {
            Press("Return");   // the lesson marks what it wants
            Wait(1);
            Press("Return");
            Wait(1);
            return;
        }
        string[] cards = See(static () => Find.All<Screens.UpgradeButton>().Where(static card => card.Get<Button>() is { IsInteractable: true } && CoinsManager.Instance!.HasCoins(card.price))
            .Select(static card => card.Object.Name).ToArray());
        if (cards.Length > 0 && Go(cards[Sitting.Run % cards.Length]))
            Press("Return");
        Press("Escape");
    }

    static void Drive()
    {
        var watch = Stopwatch.StartNew();
        for (bool hasBegun = false; !hasBegun || IsInRun; hasBegun |= IsInRun)
        {
            Play(hasBegun ? Style : "+space 0.5 -space 0.5", until: () => IsInRun != hasBegun);
            if (watch.Elapsed.TotalSeconds > LongestRun)
                throw new TimeoutException($"The run doesn't {(hasBegun ? "end" : "begin")} on {Board}");
        }
        Wait(1);
    }

    /// <summary>Does what a line of a style says. At its end no key is held.</summary>
    static void Play(string line, Func<bool>? until = null)
    {
        var held = new HashSet<string>();
        foreach (string step in line.Split(' '))
        {
            if (until?.Invoke() == true)
                break;
            if (double.TryParse(step, CultureInfo.InvariantCulture, out double seconds))
                for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < seconds && until?.Invoke() != true;)
                    Wait(0.05);
            else if (step[0] == '+' && held.Add(step[1..]))
                Send("keydown", step[1..]);
            else if (step[0] == '-' && held.Remove(step[1..]))
                Send("keyup", step[1..]);
            else
                Press(step);
        }
        foreach (string key in held)
            Send("keyup", key);
    }

    /// <summary>Draws a ramp that rises to its end, and drives over it.</summary>
    static void DrawRamp()
    {
        if (!Go("FirstMission"))
            return;
        Press("Return");
        Wait(3);
        if (!Go("Tablet"))
            return;
        Play("+space +Right 1.6 +Up 0.15 -Up 0.5 +Up 0.3 -Up 0.5 -Right -space");
        if (Go("Start"))
            Drive();
        ComeToMenu();
    }

    static void ChooseFrom(string list, string way)
    {
        if (!Go(list))
            return;
        Press("Return");
        Wait(2);
        Press(way);
        Press("Return");
        Wait(3);
        ComeToMenu();
    }

    static void ChangeSetting()
    {
        if (!Go("Settings"))
            return;
        Press("Return");
        Wait(2);
        if (Go("Mirror"))
            Press("Return");
        Press("Escape");
        Wait(2);
    }

    /// <summary>Takes the mark there, as somebody who sees it.</summary>
    static bool Go(string key)
    {
        const int Most = 40;
        for (int i = 0; i < Most; i++)
        {
            if (Marked == key)
                return true;
            Press("Tab");
        }
        Fault($"\"{key}\" can't be reached on {Board}");
        return false;
    }

    static string Style => styles.GetValueOrDefault(BenchGame.Build, "+space 5 -space 0.3");
    static string Marked => See(static () => Find.First<MarkRing>()?.Shown?.Object.Name ?? "");

    static void Press(string key)
    {
        Keep($"{key}-{Marked}");
        Send("keydown", key);
        Wait(Tap);
        Send("keyup", key);
        Wait(Look);
    }
}
