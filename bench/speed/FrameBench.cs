/*
 * Fills an emptied loop with components that only count, runs it warm, then reads time and this
 * thread's allocated bytes over the same 1000 frames and prints both for one frame.
 */
using System.Diagnostics;

namespace Hurtle.Bench;

/// <summary>What 10,000 components with a frame step cost a frame, and whether a steady frame allocates.</summary>
static class FrameBench
{
    sealed class Counter : Component
    {
        public int count;
        protected override void OnFrame() => count++;
    }

    public static void Run(string[] args)
    {
        Loop.Reset();
        for (int i = 0; i < 10_000; i++)
            new SceneObject().Add<Counter>();
        // Warm-up: what the first frames compile or allocate would otherwise count as a steady
        // frame's cost.
        for (int i = 0; i < 300; i++)
            Loop.RunFrame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < 1000; i++)
            Loop.RunFrame();
        Console.WriteLine($"{watch.Elapsed.TotalMilliseconds / 1000:0.000} ms a frame, {(GC.GetAllocatedBytesForCurrentThread() - before) / 1000.0:0.0} bytes a frame");
    }
}
