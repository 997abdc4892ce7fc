using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;
using Hurtle.Rewards;
using Hurtle.Services;
using Raylib_cs;
using Talvori.Links;
using UI.CarSelect;

namespace Hurtle.Bench;

/// <summary>Kills the game in its window, each time 2 s after it has shown the player something as his, and tells what the next start has of it.</summary>
static partial class WindowKills
{
    static readonly OrderedDictionary<string, Func<Player, IEnumerator>> moments = new()
    {
        ["a switch of the settings"] = static p => p.SwitchSound(),
        ["another vehicle"] = static p => p.ChooseVehicle(),
        ["an upgrade"] = static p => p.BuyUpgrade(),
        ["coins of a film, a step of the box"] = static p => p.WatchFilm(closes: true),
        ["a film that is over, not closed"] = static p => p.WatchFilm(closes: false),
        ["coins for a visit"] = static p => p.VisitGame(),
        ["the wheel's prize, not claimed"] = static p => p.SpinWheel(),
        ["a lost run's result"] = static p => p.EndRun(RunEnding.Arrived),
        ["a won run's result"] = static p => p.EndRun(RunEnding.Won),
    };

    /// <summary>Somebody who has played for a while, and has met all that there is. One more upgrade fills no row, which would pay too.</summary>
    const string Preferences = "preferences 1\ni\tattemptsCounter\t20\ni\tattemptsEndCounter\t20\ni\tAttemptsPerLevel\t3\ns\tcoinsValueString\t5000\n"
        + "i\tengineUpgradeIndex\t2\ni\ttiresUpgradeIndex\t2\ni\tofflineEarningUpgradeIndex\t2\nend 7\n";

    public static void Run(string wanted)
    {
        int lost = 0;
        foreach (string moment in moments.Keys.Where(m => m.Contains(wanted)))
        {
            string folder = Directory.CreateTempSubdirectory("hurtle-kill-").FullName;
            File.WriteAllText(Path.Combine(folder, "preferences"), Preferences);
            string[] shown = Play(moment, folder, lines: 2, secondsToLive: 2);
            string found = Play("", folder, lines: 1, secondsToLive: 0)[0];
            bool isKept = Covers(found, shown[1]);
            lost += isKept ? 0 : 1;
            Console.WriteLine($"{moment}\n    before  {shown[0]}\n    shown   {shown[1]}\n    kept    {found}  {(isKept ? "ok" : "LOST")}");
            Directory.Delete(folder, recursive: true);
        }
        Console.WriteLine($"{lost} lost (wanted: 0) {(lost == 0 ? "ok" : "FAILED")}");
    }

    /// <summary>No part of it is less than was shown. It may be more: a run's coins go on growing until the kill.</summary>
    static bool Covers(string found, string shown) => found.Split(", ").Zip(shown.Split(", "), static (now, then) =>
        Number().Replace(now, "") == Number().Replace(then, "") && CountIn(now) >= CountIn(then)).All(static isThere => isThere);

    static int CountIn(string part) => int.TryParse(Number().Match(part).Value, CultureInfo.InvariantCulture, out int count) ? count : 0;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();

    /// <returns>So many lines that the game said before it was killed.</returns>
    static string[] Play(string moment, string folder, int lines, int secondsToLive)
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [BenchGame.Build, "kill", "window", moment, folder]) { RedirectStandardOutput = true })!;
        string[] said = [.. Enumerable.Range(0, lines).Select(_ => game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game ended by itself"))];
        Thread.Sleep(secondsToLive * 1000);
        game.Kill();
        game.WaitForExit();
        return said;
    }

    /// <summary>The game as players start it, with somebody in it who knows what he wants.</summary>
    public static void Show(string moment, string folder)
    {
        MainThread.Adopt();
        Folders.Cache = Path.Combine(Path.GetDirectoryName(BenchGame.Program)!, "cache");
        Report.Written += Enter;
        Session.Run(Options.Parse([BenchGame.Build, "--data", folder, "--size", "540x960"]));

        void Enter(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            if (what != "Board")
                return;
            Report.Written -= Enter;
            var player = new SceneObject("Player");
            player.Persist();
            player.Add<Player>().Begin(moments.GetValueOrDefault(moment));
        }
    }

    sealed class Player : Component, ILinkOpener
    {
        /// <summary>What the screen promises beside what he has: coins, upgrades, levels, steps of the box.</summary>
        int coins, upgrades, levels, films;

        public void Begin(Func<Player, IEnumerator>? moment) => Run(Live(moment));

        IEnumerator Live(Func<Player, IEnumerator>? moment)
        {
            while (GameManager.Instance is not { IsInited: true } || !PomkPluginsBinding.IsReady || LevelSelectController.Instance is not { IsLevelLoaded: true })
                yield return null;
            yield return Wait.RealSeconds(1);
            Console.WriteLine(Possessions());
            if (moment is null)
                yield break;
            yield return moment(this);
            Console.WriteLine(Possessions());
        }

        string Possessions()
        {
            var upgrade = Upgrades.Current!;
            return $"{CoinsManager.Instance!.Coins + CoinsManager.Owed + coins} coins, "
                + $"{upgrade.LevelOf(Upgrade.Engine) + upgrade.LevelOf(Upgrade.Tires) + upgrade.LevelOf(Upgrade.Earnings) + upgrades} upgrades, "
                + $"level {LevelSelectController.CurrentLevelIndex + 1 + levels}, vehicle {NewCarCounterManager.Instance!.SelectedCarID + 1}, "
                + $"{MysteryBox.Instance!.MysteryVideoIndex.ValueInt + films} in the box, sound {(Audio.SfxManager.AudioEnabled ? "on" : "off")}";
        }

        public IEnumerator SwitchSound()
        {
            Audio.SfxManager.Instance!.SwitchSoundEnabled();
            yield return null;
        }

        public IEnumerator ChooseVehicle()
        {
            BoardManager.Instance!.ShowBoard(BoardManager.Board.carSelect);
            yield return Wait.RealSeconds(1);
            CarSelectPanel.Instance!.CarButtons.First(static b => b.Index == 2).ButtonClicked();
        }

        public IEnumerator BuyUpgrade()
        {
            CarParameterManager.Instance!.ButtonOf(Upgrade.Engine)!.Get<Tumble.UI.Button>()!.clicked.Invoke();
            yield return null;
        }

        public IEnumerator WatchFilm(bool closes)
        {
            var store = CoinsStorePanel.Instance!;
            store.ShowStore();
            yield return Wait.RealSeconds(1);
            int reward = store.RewardVideoValue;
            store.TryAddRewardVideoCoins(null, null);
            while (Find.First<VideoPage>() is not { IsOver: true })
                yield return null;
            if (closes)
                Find.First<VideoPage>()!.Close();
            while (closes && store.CanShowRewardVideo)
                yield return null;
            (coins, films) = closes ? (0, 0) : (reward, 1);
        }

        public IEnumerator VisitGame()
        {
            Links.Opener = this;
            var store = CoinsStorePanel.Instance!;
            while (store.crossPromoOrder.Count == 0)
                yield return null;
            Raylib.SetWindowFocused();
            yield return Wait.RealSeconds(0.5f);
            store.OpenCrossPromo(store.crossPromoOrder[0]);
            new VirtualFinger().LeaveWindows();
            yield return Wait.RealSeconds(3.5f);
            Raylib.SetWindowFocused();
            while (!store.IsCrossPromoUnlocked(store.crossPromoOrder[0]))
                yield return null;
        }

        public IEnumerator SpinWheel()
        {
            Report.Written += Note;
            FortuneWheelPopup.Instance!.Show();
            FortuneWheelPopup.Instance.DoWheelSpin();
            while (coins + upgrades == 0)
                yield return null;

            void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
            {
                if (what != "WheelStopped")
                    return;
                int value = (int)values[1].Value!;
                if ((int)values[0].Value! is 3 or 5)
                    coins = value;
                else
                    upgrades = value;
            }
        }

        public IEnumerator EndRun(RunEnding how)
        {
            var thumb = new AutoPlayer();
            bool isEnded = false;
            while (CoinsManager.Owed == 0)
            {
                yield return null;
                thumb.BeforeFrame();
                if (isEnded || Played.Current is not { Distance: > 50 } played)
                    continue;
                isEnded = played.End(how);
                GameManager.win = how == RunEnding.Won;   // as a target does
            }
            levels = how == RunEnding.Won ? 1 : 0;
        }

        bool ILinkOpener.OpenPage(Uri address) => true;
        bool ILinkOpener.OpenGame(string name) => true;
    }
}
