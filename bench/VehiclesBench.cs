/*
 * Plays one run for each vehicle and strength and prints a table row from what the game reports
 * meanwhile. Note fills times and values during Play; Between and Value read them afterwards, so a
 * row has to be printed before the next Play clears both.
 */
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Bench;

/// <summary>How the vehicles differ: the first level with each of them, holding all the time, with no upgrades and with ten of engine and boost.</summary>
static class VehiclesBench
{
    static readonly Dictionary<string, float> times = [];
    static readonly Dictionary<string, float> values = [];

    sealed class BuysNothing : PlayStyle
    {
        public override UpgradeButton? Choose(List<UpgradeButton> offers) => null;
    }

    public static void Run(string[] args)
    {
        BenchGame.Start();
        Report.Written += Note;
        Console.WriteLine("upgrades  vehicle       drive  at the lip   flight  first hit   at rest     coins");
        // Vehicle 0 starts without asking for the count, which is read only after a Play has
        // loaded Main.
        foreach (int upgrades in new[] { 0, 10 })
            for (int vehicle = 0; vehicle == 0 || vehicle < NewCarCounterManager.Instance!.CarParameters.Count; vehicle++)
            {
                Play(vehicle, upgrades);
                Console.WriteLine($"{upgrades,8}  {NewCarCounterManager.Instance!.SelectedCarSettings.name,-12}{Between("OnStartGameEvent", "OnCarJumpEvent"),5:0.0} s{Value("OnCarJumpEvent speed"),7:0} km/h"
                    + $"{Between("OnCarJumpEvent", "OnFirstCollisionEvent"),7:0.0} s{Value("OnFirstCollisionEvent distance"),9:0} m{Value("Payout distance"),8:0} m{Value("Payout reward") + Value("Payout bonus"),10:N0}");
            }
    }

    static void Play(int vehicle, int upgrades)
    {
        Prefs.DeleteAll();
        Prefs.SetInt("selectedCar", vehicle);
        Prefs.SetInt("engineUpgradeIndex", upgrades);
        Prefs.SetInt("tiresUpgradeIndex", upgrades);
        // The same seed for each run, so that rows differ by vehicle and upgrades, not by luck.
        Dice.Seed(1);
        Controls.SetPointer(false);
        times.Clear();
        values.Clear();
        Scenes.Load("Main");
        Loop.RunFrame();
        for (var player = new AutoPlayer(new BuysNothing()); player.Runs == 0;)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> told)
    {
        // TryAdd keeps the first time only: later collisions don't move the first hit.
        times.TryAdd(what, Clock.Now);
        // Stored as event and name, such as "Payout distance"; values other than float and int are
        // left out.
        foreach (var (name, value) in told)
            if (value is float or int)
                values.TryAdd($"{what} {name}", Convert.ToSingle(value));
    }

    /// <summary>
    /// If either event never came, the result is NaN and shows as such in the table, not as a false
    /// 0.
    /// </summary>
    static float Between(string from, string to) => times.GetValueOrDefault(to, float.NaN) - times.GetValueOrDefault(from, float.NaN);
    static float Value(string name) => values.GetValueOrDefault(name, float.NaN);
}
