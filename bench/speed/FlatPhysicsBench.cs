/*
 * Times a heap of awake 2D crates: each round resets the loop, builds the scene anew, lets it run
 * for a while and then times it, and the quickest round is printed.
 */
using System.Diagnostics;
using Tumble.Physics2D;

namespace Hurtle.Bench;

/// <summary>A hundred 2D crates that never sleep, in heaps on the ground.</summary>
static class FlatPhysicsBench
{
    const int Seconds = 5, Rounds = 5;

    public static void Run(string[] args)
    {
        double best = double.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            Loop.Reset();
            new SceneObject("Ground").Add<EdgeCollider2D>().Points = [new(-100, 0, 0), new(100, 0, 0)];
            // Starts 100 crates between x = -30 and 39.3 at heights 1 to 4, so that neighbours
            // fall onto each other.
            for (int i = 0; i < 100; i++)
            {
                var crate = new SceneObject("Crate");
                crate.Transform.Position = new(i * 0.7f - 30, 1 + i % 4, 0);
                crate.Add<BoxCollider2D>();
                crate.Add<Body2D>().CanSleep = false;
            }
            // These 60 frames stay outside the timing, so the first falls don't count.
            for (int i = 0; i < 60; i++)
                Loop.RunFrame();
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < Seconds * 60; i++)
                Loop.RunFrame();
            // Divides by 250 steps, 50 for each of the 5 seconds, though 300 frames are run.
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMilliseconds / (Seconds * 50));
        }
        Console.WriteLine($"100 awake 2D bodies: {best:F2} ms a step (allowed: 1.5)");
    }
}
