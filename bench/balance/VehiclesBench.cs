/*
 * Plays one run for each vehicle at two levels of upgrades, and prints a row of what each run
 * reported. Run subscribes Note to Report.Written; during OneRun.Play, Note files times and
 * numbers under the names of events, and Between and Value read them back for the row. Both
 * dictionaries are shared by all runs, so they have to be emptied before each.
 */
namespace Hurtle.Bench;

/// <summary>How the vehicles differ: the first level with each of them, holding all the time, with no upgrades and with ten of engine and boost. * is a win.</summary>
static class VehiclesBench
{
    static readonly Dictionary<string, float> times = [];
    static readonly Dictionary<string, float> values = [];
    static bool hasWon;

    public static void Run(string[] args)
    {
        BenchGame.Start();
        Report.Written += Note;
        Console.WriteLine("upgrades  vehicle       drive  at the lip   flight  first hit   at rest     coins");
        foreach (int upgrades in new[] { 0, 10 })
            for (int vehicle = 0; vehicle == 0 || vehicle < NewCarCounterManager.Instance!.CarParameters.Count; vehicle++)
            {
                times.Clear();
                values.Clear();
                OneRun.Play(vehicle, upgrades);
                Console.WriteLine($"{upgrades,8}  {NewCarCounterManager.Instance!.SelectedCarSettings.name,-12}{Between("OnStartGameEvent", "OnCarJumpEvent"),5:0.0} s{Value("OnCarJumpEvent speed"),7:0} km/h"
                    + $"{Between("OnCarJumpEvent", "OnFirstCollisionEvent"),7:0.0} s{Value("OnFirstCollisionEvent distance"),9:0} m{Value("Payout distance"),8:0} m{(hasWon ? '*' : ' ')}{Value("Payout reward") + Value("Payout bonus"),9:N0}");
            }
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> told)
    {
        // TryAdd keeps the first of each event in a run: a second collision changes neither the
        // time nor the distance of the first.
        times.TryAdd(what, Clock.Now);
        foreach (var (name, value) in told)
            if (value is float or int)
                values.TryAdd($"{what} {name}", Convert.ToSingle(value));
            else if (name == "won")
                hasWon = value is true;
    }

    /// <summary>
    /// NaN if either event never came, so that the row doesn't show a misleading 0.
    /// </summary>
    static float Between(string from, string to) => times.GetValueOrDefault(to, float.NaN) - times.GetValueOrDefault(from, float.NaN);
    static float Value(string name) => values.GetValueOrDefault(name, float.NaN);
}
