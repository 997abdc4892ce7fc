/*
 * Plays each level many times by holding the thumb down, and prints statistics of the damage. Play
 * makes a new Crash and runs the game until gameplay ends; meanwhile Note, called by the game's
 * reports, fills in bones, times and result, and Play itself reads dents, lost parts and wheels at
 * the end. Show then sums up one level. The current crash, hitAt and endAt are shared between Play
 * and Note, so runs can only go one after another.
 */
using System.Numerics;
using Hurtle.Ragdolls;
using Hurtle.Results;
using Hurtle.Vehicles;
using Tumble.Input;

namespace Hurtle.Bench;

/// <summary>
/// Crashes in numbers: 100 runs a level, or as many as are asked for, by one who holds, with the upgrades with which players are
/// there. Prints how many bones break and which, how badly the vehicle is dented, and what it loses. Then a vehicle's place in the roster, and a level's name.
/// </summary>
static class CrashesBench
{
    /// <summary>A dent that one sees.</summary>
    const float Seen = 0.25f;

    sealed class Crash
    {
        public readonly List<BoneTypes> Bones = [];
        public readonly float[] Dents = new float[4];
        public int Upgrades, Parts, Wheels, Metres;
        public bool HasWon;
        public float ToThrow, ToRest, ToResult, Pitch;
    }

    /// <summary>
    /// Zero in the two times means not yet, which lets Note take only the first hit and the first
    /// end of a run.
    /// </summary>
    static Crash crash = new();
    static float hitAt, endAt;

    public static void Run(string[] args)
    {
        int runs = args.Length > 0 ? int.Parse(args[0]) : 100, vehicle = args.Length > 1 ? int.Parse(args[1]) : 0;
        string only = args.Length > 2 ? args[2] : "";
        BenchGame.Start();
        Report.Written += Note;
        // Loads a level first, so that LevelSelectController.Instance is there to be asked for the
        // list.
        LevelRun.Begin(0, 0, vehicle);
        var levels = LevelSelectController.Instance!.LevelParameters.Select(l => (l.prefsID, Name: l.sceneName.Split('/')[^1])).ToArray();
        foreach (var (place, (id, name)) in levels.Index().Take(LevelRun.Upgrades.Length))
        {
            // Skips here and does not filter the list before, because place must stay the level's
            // index in the whole list for UpgradesOf.
            if (!name.Contains(only))
                continue;
            var crashes = new List<Crash>();
            for (int i = 0; i < runs; i++)
                crashes.Add(Play(id, LevelRun.UpgradesOf(i, runs, place), vehicle, seed: i));
            Show(name, crashes);
        }
    }

    static Crash Play(int level, int strength, int vehicle, int seed)
    {
        Dice.Seed(seed);
        LevelRun.Begin(level, strength, vehicle);
        // Made after the level has begun, so that reports from loading don't land in this run, and
        // before gameplay starts.
        crash = new() { Upgrades = strength };
        hitAt = endAt = 0;
        var damage = NewCarCounterManager.Instance?.CarScript?.carDamageController;
        // Parts and wheels are gathered before the run, so those that leave the vehicle in the
        // crash are still counted.
        var parts = damage?.Object.AllInChildren<CarPart>() ?? [];
        var wheels = damage is null ? [] : damage.frontWheelColliders.Concat(damage.rearWheelColliders).ToArray();
        GameManager.Instance!.StartGameplay();
        Controls.MovePointer(AutoPlayer.Thumb);
        Controls.SetPointer(true);
        while (GameManager.inGameplay)
        {
            Loop.RunFrame();
            if (crash.ToThrow == 0 && hitAt > 0 && RagdollController.Ins is { ragdollEnabled: true })
                crash.ToThrow = Clock.Real - hitAt;
        }
        crash.ToResult = Clock.Real - endAt;
        // Stops at the shorter of the two lists; zones without a mesh keep 0.
        for (int zone = 0; damage is not null && zone < Math.Min(crash.Dents.Length, damage.blendedMesh.Length); zone++)
            crash.Dents[zone] = damage.blendedMesh[zone].GetWeight(damage.blendedMeshID[zone]);
        // A part counts as off once its collider is no trigger any more; one without a collider
        // never counts.
        crash.Parts = parts.Count(p => p.MyCollider is { IsTrigger: false });
        // A wheel is off when its collider is disabled and fewer than two children are left on it.
        crash.Wheels = wheels.Count(w => !w.Enabled && w.Object.Children.Count < 2);
        return crash;
    }

    static void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        switch (what)
        {
            case "BoneInjured":
                crash.Bones.Add((BoneTypes)values[0].Value!);
                break;
            case "OnFirstCollisionEvent" or "OnRagdollFirstHitEvent" when hitAt == 0:
                hitAt = Clock.Real;
                float pitch = NewCarCounterManager.Instance?.CarScript?.Transform.Euler.X ?? 0;
                // Turns an angle of 0 to 360 into one that is positive with the nose up: 350
                // becomes 10, and 20 becomes -20.
                crash.Pitch = pitch > 180 ? 360 - pitch : -pitch;
                break;
            case "RunEnd" when endAt == 0:
                endAt = Clock.Real;
                crash.ToRest = endAt - hitAt;
                break;
            case "Payout":
                (crash.Metres, crash.HasWon) = (ResultScreenManager.Instance!.totalDistance, ResultScreenManager.Instance.finishedLevel);
                break;
        }
    }

    static void Show(string level, List<Crash> all)
    {
        // Won runs are only counted; the figures below are of lost ones. Min and Average throw if
        // there are none.
        var lost = all.Where(c => !c.HasWon).ToList();
        Console.WriteLine($"{level}: {lost.Count} lost, {all.Count - lost.Count} won; metres {lost.Min(c => c.Metres)} to {lost.Max(c => c.Metres)}");
        // Distinct, as the same bone can be reported more than once. Counts from 0 to 11 are
        // looked at, and those that no run had are left out.
        Console.WriteLine("  different bones broken  " + string.Join("  ", Enumerable.Range(0, 12).Select(n => (n, Count: lost.Count(c => c.Bones.Distinct().Count() == n))).Where(x => x.Count > 0).Select(x => $"{x.n}: {x.Count}")));
        // Compares the earlier half of the lost runs with the later, in the order played: of nine,
        // the first four with the last five. Needs at least two.
        Console.WriteLine($"  of six, broken on the whole: {MeanBones(lost[..(lost.Count / 2)])} with upgrades {lost[0].Upgrades} to {lost[lost.Count / 2 - 1].Upgrades}, {MeanBones(lost[(lost.Count / 2)..])} with {lost[lost.Count / 2].Upgrades} to {lost[^1].Upgrades}");
        Console.WriteLine("  in how many runs  " + string.Join("  ", Enum.GetValues<BoneTypes>().Skip(1).Select(b => $"{b} {lost.Count(c => c.Bones.Contains(b))}")));
        Console.WriteLine($"  dented {lost.Count(c => c.Dents.Max() > Seen)}; nose {Average(0)}, roof {Average(1)}, tail {Average(2)}, belly {Average(3)}; worst dent over 1 in {lost.Count(c => c.Dents.Max() > 1)}");
        // Whole means no dent over Seen and neither a part nor a wheel off.
        Console.WriteLine($"  parts off {lost.Average(c => c.Parts):0.0} (none in {lost.Count(c => c.Parts == 0)}), wheels off {lost.Average(c => c.Wheels):0.0} (none in {lost.Count(c => c.Wheels == 0)}); whole {lost.Count(c => c.Dents.Max() <= Seen && c.Parts + c.Wheels == 0)}");
        Console.WriteLine($"  nose up at the first hit {lost.Min(c => c.Pitch):0} to {lost.Max(c => c.Pitch):0} degrees");
        Console.WriteLine($"  from hit to the run's end {Spread(lost, c => c.ToRest)}, from there to the result {Spread(lost, c => c.ToResult)}");

        string Average(int zone) => $"{lost.Average(c => c.Dents[zone]):0.00}";
    }

    static string MeanBones(List<Crash> crashes) => $"{crashes.Average(c => c.Bones.Distinct().Count()):0.0}";

    static string Spread(List<Crash> crashes, Func<Crash, float> of) => $"{crashes.Min(of):0.0} to {crashes.Max(of):0.0} s (mean {crashes.Average(of):0.0})";
}
