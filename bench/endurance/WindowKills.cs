/*
 * Checks that what the screen has shown as the player's survives a sudden end of the process. Run
 * works from outside: for each moment it starts the game as a child process on a fresh data
 * folder, reads what the player has before and after, kills it, and starts it again on the same
 * folder to compare. Show is the child's side: it opens the window and puts a Player into the
 * scene, which waits for the game to be ready, acts out the moment and prints Possessions. The two
 * sides share only the folder, the moment's name and the printed lines.
 */
using System.Collections;
using System.Diagnostics;
using System.Numerics;
using System.Globalization;
using System.Text.RegularExpressions;
using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;
using Hurtle.Modes.Doctor;
using Hurtle.Modes.LiveOps;
using Hurtle.Rewards;
using Hurtle.Services;
using Raylib_cs;
using Talvori.Links;
using UI.CarSelect;

namespace Hurtle.Bench;

/// <summary>Kills the game in its window, each time a moment after something has become the player's, and tells what the next start has of it.</summary>
static partial class WindowKills
{
    /// <summary>What a game says of a moment that it doesn't have.</summary>
    const string NotHere = "not here";

    /// <summary>
    /// The names do work too: Run picks by a part of them, the child finds its action by the whole
    /// name, and "before" or "while" in one shortens the time until the kill.
    /// </summary>
    static readonly OrderedDictionary<string, Func<Player, IEnumerator>> moments = new()
    {
        ["a switch of the settings"] = static p => p.SwitchSound(),
        ["another vehicle"] = static p => p.ChooseVehicle(),
        ["an upgrade"] = static p => p.BuyUpgrade(),
        ["coins of a film, a step of the box"] = static p => p.WatchFilm(closes: true),
        ["a film that is over, not closed"] = static p => p.WatchFilm(closes: false),
        ["coins for a visit"] = static p => p.VisitGame(),
        ["the wheel's prize, not claimed"] = static p => p.SpinWheel(),
        ["a film that leads somewhere, over, not closed"] = static p => p.WatchFilmForScreen(),
        ["a lost run before its result"] = static p => p.EndRun(RunEnding.Arrived),
        ["a lost run's result"] = static p => p.EndRun(RunEnding.Arrived, toResult: true),
        ["a won run while he is cheered"] = static p => p.EndRun(RunEnding.Won),
        ["a won run's result"] = static p => p.EndRun(RunEnding.Won, toResult: true),
        ["a treatment or bonus level before its result"] = static p => p.PlayAside(toResult: false),
        ["a treatment's or bonus level's result"] = static p => p.PlayAside(toResult: true),
    };

    /// <summary>Somebody who has played for a while, and has met all that there is. One more upgrade fills no row, which would pay too.</summary>
    const string Preferences = "preferences 1\ni\tattemptsCounter\t20\ni\tattemptsEndCounter\t20\ni\tAttemptsPerLevel\t3\ns\tcoinsValueString\t5000\n"
        + "i\tengineUpgradeIndex\t2\ni\ttiresUpgradeIndex\t2\ni\tofflineEarningUpgradeIndex\t2\nend 7\n";

    /// <summary>
    /// Takes each moment whose name contains the wanted text. One that the game doesn't have is
    /// passed over in silence and counts neither as kept nor as lost.
    /// </summary>
    public static void Run(string wanted)
    {
        int lost = 0;
        foreach (string moment in moments.Keys.Where(m => m.Contains(wanted)))
        {
            string folder = Directory.CreateTempSubdirectory("hurtle-kill-").FullName;
            File.WriteAllText(Path.Combine(folder, "preferences"), Preferences);
            // Two lines are what he has before and after the moment. Where something else soon
            // follows, the kill comes after 1 s instead of 2, to fall ahead of it.
            string[] shown = Play(moment, folder, lines: 2, secondsToLive: moment.Contains("before") || moment.Contains("while") ? 1 : 2);
            if (shown[1] != NotHere)
            {
                // The second start has no moment to act out, so it prints a single line, read from
                // what the first one left in the folder.
                string found = Play("", folder, lines: 1, secondsToLive: 0)[0];
                // Parts are compared in pairs, by their words and then their numbers. Shown "5250
                // coins", a later "5262 coins" is kept and "5000 coins" is lost; "sound off"
                // against "sound on" is lost by its words.
                bool isKept = Covers(found, shown[1]);
                lost += isKept ? 0 : 1;
                Console.WriteLine($"{moment}\n    before  {shown[0]}\n    shown   {shown[1]}\n    kept    {found}  {(isKept ? "ok" : "LOST")}");
            }
            Directory.Delete(folder, recursive: true);
        }
        Console.WriteLine($"{lost} lost (wanted: 0) {(lost == 0 ? "ok" : "FAILED")}");
    }

    /// <summary>No part of it is less than was shown. It may be more: a run's coins go on growing until the kill.</summary>
    static bool Covers(string found, string shown) => found.Split(", ").Zip(shown.Split(", "), static (now, then) =>
        Number().Replace(now, "") == Number().Replace(then, "") && CountIn(now) >= CountIn(then)).All(static isThere => isThere);

    /// <summary>
    /// The first number in a part. A part without one, such as "sound on", gives 0 on both sides,
    /// so that its words alone decide.
    /// </summary>
    static int CountIn(string part) => int.TryParse(Number().Match(part).Value, CultureInfo.InvariantCulture, out int count) ? count : 0;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();

    /// <returns>So many lines that the game said before it was killed.</returns>
    static string[] Play(string moment, string folder, int lines, int secondsToLive)
    {
        // This same program is started again, with arguments that lead to Show; its output is
        // redirected so that the lines can be read here.
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [BenchGame.Build, "kill", "window", moment, folder]) { RedirectStandardOutput = true })!;
        // ReadLine blocks until the game has written, so the kill is timed from the last line and
        // not from the start. The first lines are taken whatever they say: nothing else may be
        // printed before them.
        string[] said = [.. Enumerable.Range(0, lines).Select(_ => game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game ended by itself"))];
        Thread.Sleep(secondsToLive * 1000);
        // Kill gives the process no chance to save on its way out; only what was already written
        // counts. The wait after it keeps the folder from being used again or deleted while the
        // process still ends.
        game.Kill();
        game.WaitForExit();
        return said;
    }

    /// <summary>The game as players start it, with somebody in it who knows what he wants.</summary>
    public static void Show(string moment, string folder)
    {
        MainThread.Adopt();
        Folders.Cache = Path.Combine(Path.GetDirectoryName(BenchGame.Program)!, "cache");
        // Subscribed before the session runs, since the report of the first board is the sign to
        // enter.
        Report.Written += Enter;
        Session.Run(Options.Parse([BenchGame.Build, "--data", folder, "--size", "540x960"]));

        void Enter(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            if (what != "Board")
                return;
            // Boards are reported again and again, but only one player may enter.
            Report.Written -= Enter;
            var player = new SceneObject("Player");
            player.Persist();
            // A name that isn't among the moments gives null, and Live then prints what he has and
            // does nothing more.
            player.Add<Player>().Begin(moments.GetValueOrDefault(moment));
        }
    }

    sealed class Player : Component, ILinkOpener
    {
        /// <summary>What the screen promises beside what he has: coins, upgrades, steps of the box.</summary>
        int coins, upgrades, films;
        /// <summary>
        /// A moment sets this to false when the game has nothing of its kind; Live then prints
        /// NotHere in place of the second line.
        /// </summary>
        bool isHere = true;

        public void Begin(Func<Player, IEnumerator>? moment) => Run(Live(moment));

        /// <summary>
        /// The first line is what he starts with, the second what the screen has promised by the
        /// end of the moment. After that the game simply runs on until it is killed.
        /// </summary>
        IEnumerator Live(Func<Player, IEnumerator>? moment)
        {
            while (GameManager.Instance is not { IsInited: true } || !PomkPluginsBinding.IsReady || !GameManager.IsWorldWhole)
                yield return null;
            yield return Wait.RealSeconds(1);
            Console.WriteLine(Possessions());
            if (moment is null)
                yield break;
            yield return moment(this);
            Console.WriteLine(isHere ? Possessions() : NotHere);
        }

        /// <summary>
        /// Adds what is promised but not yet booked to what the game holds: the coins owed and this
        /// player's own three counts. At the second start those three are 0, so the game itself
        /// must have booked it all.
        /// </summary>
        string Possessions()
        {
            var upgrade = Upgrades.Current;
            int levels = upgrade is null ? 0 : upgrade.LevelOf(Upgrade.Engine) + upgrade.LevelOf(Upgrade.Tires) + upgrade.LevelOf(Upgrade.Earnings);
            // The form matters to Covers: parts are split at a comma and a space, matched by
            // position, and compared by one number each. An unclosed film counts as one more in
            // the box and one fewer to come.
            return $"{CoinsManager.Instance!.Coins + CoinsManager.Owed + coins} coins, {levels + upgrades} upgrades, {Way()}, record {Record()} m, vehicle {(NewCarCounterManager.Instance?.SelectedCarID ?? 0) + 1}, "
                + $"{(MysteryBox.Instance?.MysteryVideoIndex.ValueInt ?? 0) + films} in the box, {BitOperations.PopCount((uint)Prefs.GetInt("videosEarned")) - films} films to come, "
                + $"sound {(Audio.SfxManager.AudioEnabled ? "on" : "off")}";
        }

        /// <summary>How far he has come, with what he has just opened.</summary>
        static string Way()
        {
            // What has been opened but not yet entered counts as reached. From level index 4 and
            // place 2, NextLevel gives (5, 0), printed as level 6, place 1; NextPlace gives (4,
            // 3), printed as level 5, place 4. A level in Played.Current goes before the one
            // worked out here.
            var opened = LevelSelectController.Owed;
            int level = LevelSelectController.CurrentLevelIndex, place = Prefs.GetInt($"currentVariantID_{LevelSelectController.CurrentPrefsID}");
            (level, place) = opened switch { Opening.NextLevel => (level + 1, 0), Opening.NextPlace => (level, place + 1), _ => (level, place) };
            return $"level {(Played.Current?.Level ?? level) + 1}, place {place + 1}, mission {(LiveOpsManager.Instance?.missionIndex ?? 0) + 1}";
        }

        /// <summary>
        /// A decided run counts at once, even if "bestScore" hasn't taken it in, but only when its
        /// result belongs on resultPage.
        /// </summary>
        static int Record() => Math.Max(Prefs.GetInt("bestScore"), GameRun.Now.IsDecided && GameManager.ResultBoard == BoardManager.Board.resultPage ? GameRun.Now.Metres : 0);

        public IEnumerator SwitchSound()
        {
            Audio.SfxManager.Instance!.SwitchSoundEnabled();
            yield return null;
        }

        public IEnumerator ChooseVehicle()
        {
            BoardManager.Instance!.ShowBoard(BoardManager.Board.carSelect);
            // Gives the list time to open before one of its buttons is pressed.
            yield return Wait.RealSeconds(1);
            CarSelectPanel.Instance!.CarButtons.First(static b => b.Index == 2).ButtonClicked();
        }

        public IEnumerator BuyUpgrade()
        {
            CarParameterManager.Instance!.ButtonOf(Upgrade.Engine)!.Get<Tumble.UI.Button>()!.clicked.Invoke();
            yield return null;
        }

        /// <summary>
        /// With closes, it waits until the store has taken the film in, and the game's own numbers
        /// must then show the reward. Without it, the film is over but still open, so the reward
        /// and one step of the box are added as promises.
        /// </summary>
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
            // Skipped when the film stays open, as nothing would end the wait then.
            while (closes && store.CanShowRewardVideo)
                yield return null;
            (coins, films) = closes ? (0, 0) : (reward, 1);
        }

        public IEnumerator VisitGame()
        {
            // The player answers for the links himself, so the visit goes through the game's code
            // without opening a page or another game.
            Links.Opener = this;
            var store = CoinsStorePanel.Instance!;
            while (store.crossPromoOrder.Count == 0)
                yield return null;
            Raylib.SetWindowFocused();
            yield return Wait.RealSeconds(0.5f);
            store.OpenCrossPromo(store.crossPromoOrder[0]);
            // Acts out the visit: the window has the focus, loses it as he leaves, and gets it
            // back after 3.5 s. The moment ends only once the store counts the visit as made.
            new VirtualFinger().LeaveWindows();
            yield return Wait.RealSeconds(3.5f);
            Raylib.SetWindowFocused();
            while (!store.IsCrossPromoUnlocked(store.crossPromoOrder[0]))
                yield return null;
        }

        public IEnumerator SpinWheel()
        {
            // Subscribed before the spin, as the prize is known only from the wheel's report.
            Report.Written += Note;
            FortuneWheelPopup.Instance!.Show();
            FortuneWheelPopup.Instance.DoWheelSpin();
            // Goes on until Note has set one of the two, so the second line already holds the
            // prize though nobody has claimed it.
            while (coins + upgrades == 0)
                yield return null;

            void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
            {
                if (what != "WheelStopped")
                    return;
                // The values are read by position: the kind of prize first, then its amount. Kinds
                // 3 and 5 are added to the coins, the others to the upgrades.
                int value = (int)values[1].Value!;
                if ((int)values[0].Value! is 3 or 5)
                    coins = value;
                else
                    upgrades = value;
            }
        }

        /// <summary>A film for what belongs to a screen: it is there for the next press on its key.</summary>
        public IEnumerator WatchFilmForScreen()
        {
            // Takes the first of the two bonuses that some screen rewards, hidden screens
            // included.
            var bonus = Array.Find([PomkPluginsBinding.BonusType.live_ops_unlocked, PomkPluginsBinding.BonusType.chunk_picker],
                static bonus => Find.All<IVideoReward>(inactiveToo: true).Exists(reward => reward.Rewards(bonus)));
            // Array.Find gives the default value if neither fits, so neither of the two may itself
            // be that default.
            isHere = bonus != default;
            if (!isHere)
                yield break;
            PomkPluginsBinding.Instance!.ShowVideo(bonus);
            while (Find.First<VideoPage>() is not { IsOver: true })
                yield return null;
        }

        /// <param name="toResult">Up to the result's card; else up to the frame in which the run is decided.</param>
        public IEnumerator EndRun(RunEnding how, bool toResult = false)
        {
            // The callback below is called in each frame until the run is decided and its coins
            // are owed; this keeps it from ending a run twice.
            bool isEnded = false;
            yield return Play(toResult, () =>
            {
                if (isEnded || !GameManager.inGameplay)
                    return;
                if (LiveOpsManager.Instance is { liveOpsType: LiveOpsEnumType.Slingshot2D } missions && GameRules.Now.ShootsCars)
                {
                    // Success is declared once. A loss leaves isEnded false, so End is called
                    // again in each frame for as long as gameplay lasts.
                    isEnded = how == RunEnding.Won;
                    if (isEnded)
                        missions.LiveOpsSuccess();
                    else
                        Played.Current?.End(RunEnding.Lost);
                }
                else if (Played.Current is { Distance: > 50 } played)
                {
                    // Reached only beyond 50 m, so that the run has some distance to be paid for
                    // and to show in the record.
                    isEnded = true;
                    played.End(how);
                    GameManager.win = how == RunEnding.Won;   // as a target does
                    if (played is IPlayedFlat)
                        played.End(RunEnding.Arrived);
                }
            });
        }

        /// <summary>The level beside the others, as far as the game has one: for who is good at it.</summary>
        public IEnumerator PlayAside(bool toResult)
        {
            // The result page, even while hidden, tells whether this game has such a level at all.
            isHere = Find.First<BonusLevelResultPage>(inactiveToo: true) is not null;
            if (!isHere)
                yield break;
            if (MiniGameManager.Instance is { } treatments)
                treatments.OpenMinigame();
            else
                GameManager.Instance!.ButtonLiveOps();
            // Nothing is forced here: the automatic thumb has to bring the level to its end by
            // playing it.
            yield return Play(toResult, static () => { });
        }

        static IEnumerator Play(bool toResult, Action inRun)
        {
            var thumb = new AutoPlayer();
            // Both must hold before the moment counts: the run is decided and there are coins owed
            // for it. Stopping at the first alone could print a line without the coins.
            while (!GameRun.Now.IsDecided || CoinsManager.Owed == 0)
            {
                yield return null;
                thumb.BeforeFrame();
                inRun();
            }
            while (toResult && !GameRun.Now.IsOver)
                yield return null;
            // Time for the result's card to come up after the run is over.
            if (toResult)
                yield return Wait.RealSeconds(3);
        }

        /// <summary>
        /// Tells the game that the link was opened, while nothing is.
        /// </summary>
        bool ILinkOpener.OpenPage(Uri address) => true;
        bool ILinkOpener.OpenGame(string name) => true;
    }
}
