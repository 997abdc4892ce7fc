/*
 * Steps the game through runs on the test ramp and judges them by what the game reports. Begin
 * sets the upgrades, loads the scene and starts a run; Play then advances the loop and asks a
 * callback before each frame whether the pointer is down. Note fills the shared events table, from
 * which Seconds and Value work out times and distances. Fixed ways of holding are printed as a
 * table first, then random runs are searched for lost bodies, logged errors and runs without an
 * end.
 */
using System.Diagnostics;
using System.Numerics;
using Hurtle.Vehicles;
using Tumble.Input;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>
/// Plays whole runs on the test ramp. First a table: what holding, tapping and upgrades do to drive and flight. Then runs with random input
/// (1,000, or as many as are asked for): none may get stuck, lose a body below the ground or hold a value that isn't a number.
/// </summary>
static class RunBench
{
    /// <summary>Metres: nothing may be found below the field, or further away than this. Beside the field there is sea.</summary>
    const float Ground = -1, World = 1500;
    /// <summary>
    /// The second number of each is Z, not height: the field spans X from -145 to 145 and Z from
    /// -115 to 375.
    /// </summary>
    static readonly Vector2 fieldFrom = new(-145, -115), fieldTo = new(145, 375);

    /// <summary>Real seconds of a player's patience.</summary>
    const float Longest = 60;

    /// <summary>
    /// Begin empties this for each run, so times are only ever compared within one run.
    /// </summary>
    static readonly Dictionary<string, (float At, Dictionary<string, object?> Values)> events = [];
    static readonly List<Body> bodies = [];
    /// <summary>
    /// Counted by the log handler. PlayAtRandom sets it back to 0, so errors logged during the
    /// table aren't in the final sum.
    /// </summary>
    static int errors;

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 1000;
        int vehicle = args.Length > 1 ? int.Parse(args[1]) : 0;
        BenchGame.Start();
        EngineLog.Written += (level, _) => errors += level == LogLevel.Error ? 1 : 0;
        Report.Written += Note;
        Prefs.SetInt("attemptsCounter", 10);   // nobody is taught any more
        Prefs.SetInt("attemptsEndCounter", 10);
        ShowTable(vehicle);
        PlayAtRandom(runs, vehicle);
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        // A span can't be stored, so its pairs are copied. If a name comes twice, the last value
        // stays.
        var kept = new Dictionary<string, object?>();
        foreach (var (name, value) in values)
            kept[name] = value;
        // TryAdd keeps the first report of a name: a second jump or collision in the same run
        // doesn't move the times.
        events.TryAdd(what, (Clock.Real, kept));
    }

    /// <summary>
    /// NaN if either event hasn't come, which the table prints as it is and PlayAtRandom has to
    /// filter out.
    /// </summary>
    static float Seconds(string from, string to) => events.ContainsKey(from) && events.ContainsKey(to) ? events[to].At - events[from].At : float.NaN;
    static float Seconds(string since) => events.TryGetValue(since, out var e) ? Clock.Real - e.At : 0;
    static float Value(string what, string name) => events.TryGetValue(what, out var e) ? Convert.ToSingle(e.Values[name]) : float.NaN;

    // The table

    static readonly (string Name, Func<float, bool> Holds)[] players =
    [
        ("a second", flown => flown < 0 && Seconds("OnGameplayStart") < 1),
        ("to the lip", flown => flown < 0),
        ("all the time", _ => true),
        ("tap after 0.3 s", flown => flown is < 0 or > 0.3f and < 0.4f),
        ("from 0.3 s on", flown => flown is < 0 or > 0.3f),
        ("from 2 s on", flown => flown is < 0 or > 2),
    ];

    static void ShowTable(int vehicle)
    {
        Console.WriteLine("upgrades  holds             drive   lip km/h   flight   landed at   rest at   whole run");
        foreach (int level in new[] { 0, 100 })
            foreach (var (name, holds) in players)
            {
                Begin(level, vehicle);
                // Time in the air, or -1 before the jump. With a jump at 12.0 s and the clock at
                // 12.35 s, flown is 0.35: the tap and "from 0.3 s on" hold, "from 2 s on" doesn't.
                Play(() => holds(events.TryGetValue("OnCarJumpEvent", out var jump) ? Clock.Real - jump.At : -1), null);
                Console.WriteLine($"{level,8}  {name,-16}{Seconds("OnGameplayStart", "OnCarJumpEvent"),6:0.0} s{Value("OnCarJumpEvent", "speed"),11:0}"
                    + $"{Seconds("OnCarJumpEvent", "OnFirstCollisionEvent"),7:0.0} s{Value("OnFirstCollisionEvent", "distance"),10:0} m{Value("RunEnd", "distance"),8:0} m"
                    + $"{Seconds("OnGameplayStart", "RunEnd"),10:0.0} s");
            }
    }

    /// <summary>
    /// The same level goes to engine and tires. The wait for the game to be ready has no time limit
    /// of its own.
    /// </summary>
    static void Begin(int level, int vehicle)
    {
        Prefs.SetInt("engineUpgradeIndex", level);
        Prefs.SetInt("tiresUpgradeIndex", level);
        Prefs.SetInt("selectedCar", vehicle);
        Controls.SetPointer(false);
        Scenes.Load("test/run");
        Loop.RunFrame();
        while (GameManager.Instance is not { CanStartGameplay: true })
            Loop.RunFrame();
        // Emptied after loading but before the start, so that reports from loading are dropped and
        // those of the start itself are kept.
        events.Clear();
        GameManager.Instance.StartGameplay();
    }

    /// <summary>Until the result comes; false if it doesn't.</summary>
    static bool Play(Func<bool> holds, Action? look)
    {
        float end = Clock.Real + Longest;
        while (GameManager.inGameplay && Clock.Real < end)
        {
            // Only a change is passed on, so a steady hold is one press and not a new one in each
            // frame.
            if (holds() is var held && held != Controls.PointerHeld)
                Controls.SetPointer(held);
            Loop.RunFrame();
            look?.Invoke();
        }
        return !GameManager.inGameplay;
    }

    // Random runs

    static void PlayAtRandom(int runs, int vehicle)
    {
        int stuck = 0, lost = 0, won = 0;
        float longestEnd = 0, frames = 0;
        errors = 0;
        var watch = new Stopwatch();
        // One generator serves all runs and is drawn from in each frame. A run's input therefore
        // depends on all the runs before it, and can't be repeated by starting at its number.
        var chance = new Random(1);
        for (int run = 0; run < runs; run++)
        {
            Dice.Seed(run);
            Begin(chance.Next(101), vehicle);
            float change = 0;
            bool held = true;
            int before = Clock.Frame;
            string? fault = null, suspect = null;
            watch.Start();
            bool ended = Play(() =>
            {
                // A new choice falls after up to 1.5 s, and two times out of three it is to hold.
                if (Clock.Real > change)
                {
                    held = chance.Next(3) > 0;
                    change = Clock.Real + chance.NextSingle() * 1.5f;
                }
                // The sine keeps X between 140 and 940. A new factor in each frame makes the
                // pointer jump about instead of gliding.
                Controls.MovePointer(new Vector2(540 + MathF.Sin(Clock.Real * chance.NextSingle() * 3) * 400, 700));
                return held;
            }, () =>
            {
                if (Clock.Frame % 15 != 0 || fault is not null)
                    return;
                // A driver may be below the ground for a moment, until he is solid.
                string? found = FindFault(out string detail);
                // The same path must turn up in two looks in a row, 15 frames apart. A look that
                // finds nothing, or another body, starts the count again.
                if (found is not null && found == suspect)
                    fault = detail;
                suspect = found;
            });
            watch.Stop();
            frames += Clock.Frame - before;
            float afterHit = Seconds("OnFirstCollisionEvent", "RunEnd");
            // MathF.Max passes NaN on, so a run without a hit has to count as 0 or it would spoil
            // the maximum for good.
            longestEnd = MathF.Max(longestEnd, float.IsNaN(afterHit) ? 0 : afterHit);
            won += GameManager.win ? 1 : 0;
            if (!ended)
                Console.WriteLine($"Run {run} didn't end ({stuck++ + 1}): the vehicle is at {RearWheelDrive.WorldPos}, last event {events.Keys.Last()}");
            if (fault is not null)
                Console.WriteLine($"Run {run}: {fault} ({lost++ + 1})");
        }
        Console.WriteLine($"{runs} random runs: {stuck} without an end, {lost} with a lost body, {errors} errors, {won} won, longest from the first hit to the end {longestEnd:0.0} s");
        // At 60 frames a second, 3,600 frames in 2 s of play give 30 times. The watch runs only
        // during Play, so loading isn't in either number.
        Console.WriteLine($"{frames / 60 / watch.Elapsed.TotalSeconds:0} times faster than real time, {watch.Elapsed.TotalMilliseconds / runs:0} ms a run");
    }

    /// <summary>The path of a body that isn't where it could be.</summary>
    static string? FindFault(out string detail)
    {
        // Overwritten for each body looked at, so it means something only when a path is returned.
        detail = "";
        bodies.Clear();
        bodies.AddRange(Find.All<Body>());
        foreach (var body in bodies)
        {
            var place = body.Transform.Position;
            detail = $"{body.Object.Path} was at {place}, as fast as {body.Velocity}";
            // This must come first: comparisons with NaN are false, so such a body would pass the
            // test of its place below.
            if (!Vectors.IsFinite(place) || !Vectors.IsFinite(body.Velocity))
                return body.Object.Path;
            bool isOverField = place.X > fieldFrom.X && place.X < fieldTo.X && place.Z > fieldFrom.Y && place.Z < fieldTo.Y;
            // Kinematic bodies are spared this test but not the one above. At (100, -5, 0) a body
            // is lost; at (200, -5, 0) it is beside the field and may sink, as long as it stays
            // within World.
            if (!body.IsKinematic && (isOverField && place.Y < Ground || place.Length() > World))
                return body.Object.Path;
        }
        return null;
    }
}
