/*
 * Each throw builds a ground and a wall, turns the driver into a ragdoll at speed and runs frames
 * until he lies still or time is up. Throw returns the measurements as a Crash, and Run prints
 * them as medians and worst cases. The number of a throw seeds its dice and picks its direction,
 * so a bad one can be repeated alone.
 */
using System.Numerics;
using Hurtle.Ragdolls;
using Tumble.Content;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>
/// Throws the game's driver at 40 m/s against a wall and onto the ground: 300 times, or as often as is asked for. Says how far his joints
/// came apart, in truth and as drawn, how long he took to lie still, and by how many degrees a joint was bent too far by then.
/// </summary>
static class DriverBench
{
    const float Speed = 40, Longest = 15;

    /// <summary>
    /// Gaps are in metres and are the largest of all frames; the bend and IsLost are taken from the
    /// last frame only.
    /// </summary>
    sealed record Crash(float Gap, float DrawnGap, float StillAfter, float BentTooFar, bool IsLost);

    public static void Run(string[] args)
    {
        int times = args.Length > 0 ? int.Parse(args[0]) : 300;
        BenchGame.Start();
        var crashes = Enumerable.Range(0, times).Select(Throw).ToList();
        Tell("joint open, cm", crashes, c => c.Gap * 100);
        Tell("as drawn, mm", crashes, c => c.DrawnGap * 1000);
        Tell("still after, s", crashes, c => c.StillAfter);
        Tell("bent too far, degrees", crashes, c => c.BentTooFar);
        Console.WriteLine($"never still: {crashes.Count(c => c.StillAfter >= Longest)}; below the ground or beyond the wall: {crashes.Count(c => c.IsLost)}");
    }

    static void Tell(string what, List<Crash> crashes, Func<Crash, float> value)
    {
        var sorted = crashes.Select(value).Order().ToList();
        // Of 300 sorted values the median is at index 150 and the worst of 100 at 297, with two
        // after it. Below 100 values the last two columns agree. There must be at least one.
        Console.WriteLine($"{what,-22} median {sorted[sorted.Count / 2],6:F1}   worst of 100 {sorted[sorted.Count * 99 / 100],6:F1}   worst {sorted[^1],6:F1}");
    }

    static Crash Throw(int number)
    {
        Loop.Reset();
        Dice.Seed(number);
        // The ground's top lies at height 0 and the wall's near face at z 19.5, the limits that
        // IsLost tests.
        Box(new(0, -2, 0), new(400, 4, 400));
        Box(new(0, 10, 20), new(200, 20, 1));
        var driver = Templates.Instantiate("Drivers/driver")!.Get<RagdollController>()!;
        driver.Transform.Place(new(0, 4 + 4 * Dice.Real(), 0), Angles.ToTurn(360 * Dice.InSphere()));
        Loop.RunFrame();
        var figure = driver.ragdollObject!.Get<Ragdoll>()!;
        // Joints should only turn a limb, so its local position before the crash is the measure
        // for the drawn gap. The first limb is left out.
        var joints = figure.Limbs.Skip(1).Select(limb => (limb.Transform, Place: limb.Transform.LocalPosition)).ToList();
        driver.EnableRagdoll(true);
        // At 40 m/s the wall is about 0.49 s away. Even throws start upwards, odd ones downwards
        // at 15 m/s, which covers 4 m in 0.27 s.
        foreach (var limb in figure.Limbs)
            limb.Velocity = new(5 * Dice.Real(-1, 1), number % 2 == 0 ? 3 : -15, Speed);

        float gap = 0, drawnGap = 0, movedAt = Clock.Now;
        // One whole second without a limb above 0.1 m/s ends the throw. StillAfter is the last
        // moment of movement, without that second.
        while (Clock.Now < Longest && Clock.Now - movedAt < 1)
        {
            Loop.RunFrame();
            gap = MathF.Max(gap, figure.WorstGap);
            foreach (var (limb, place) in joints)
                drawnGap = MathF.Max(drawnGap, Vector3.Distance(limb.LocalPosition, place));
            if (figure.Limbs.Any(limb => limb.Velocity.Length() > 0.1f))
                movedAt = Clock.Now;
        }
        return new Crash(gap, drawnGap, movedAt, figure.WorstBend, figure.Limbs.Any(l => l.Transform.Position.Y < 0 || l.Transform.Position.Z > 19.5f));
    }

    static void Box(Vector3 at, Vector3 size)
    {
        var o = new SceneObject("Box");
        o.Transform.Position = at;
        o.Add<BoxCollider>().Size = size;
    }
}
