using System.Diagnostics;
using System.Numerics;
using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Tumble.Physics;

namespace Hurtle.Bench;

/// <summary>Four hundred crates fall into a heap: once through our objects with all contacts told, once through the bare solver.</summary>
static class PhysicsBench
{
    const int Side = 10, Layers = 4, Seconds = 3, Rounds = 7;

    public static void Run(string[] args)
    {
        double bare = double.MaxValue, ours = double.MaxValue;
        for (int i = 0; i < Rounds; i++)
        {
            bare = Math.Min(bare, Bare());
            ours = Math.Min(ours, Ours(out long bytes, out int told));
            if (i == Rounds - 1)
                Console.WriteLine($"{told} contact callbacks in {Seconds} s, {bytes} bytes allocated in a step once it runs");
        }
        Console.WriteLine($"400 bodies, a step: bare solver {bare:F3} ms, through our objects {ours:F3} ms, {ours / bare:F2} times (allowed: 1.2)");
    }

    static IEnumerable<Vector3> Places()
    {
        var random = new Random(1);
        for (int y = 0; y < Layers; y++)
            for (int x = 0; x < Side; x++)
                for (int z = 0; z < Side; z++)
                    yield return new Vector3(x * 1.1f + random.NextSingle() * 0.1f, 1 + y * 1.2f, z * 1.1f + random.NextSingle() * 0.1f);
    }

    static double Bare()
    {
        using var world = new World { SolveMode = SolveMode.Deterministic, SubstepCount = 8 };
        var ground = world.CreateRigidBody();
        ground.AddShape(new BoxShape(400, 4, 400));
        ground.Position = new(0, -2, 0);
        ground.Friction = 0.6f;
        ground.MotionType = MotionType.Static;
        foreach (var place in Places())
        {
            var body = world.CreateRigidBody();
            body.AddShape(new BoxShape(1));
            body.SetMassInertia(10);
            body.Friction = 0.6f;
            body.Damping = (0, 0.001f);
            body.EnableCcd = true;
            body.DeactivationThreshold = (0.2f, 0.15f);
            body.Position = place;
        }
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Seconds * 50; i++)
            world.Step(0.02f, false);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / (Seconds * 50);
    }

    static double Ours(out long bytes, out int told)
    {
        Loop.Reset();
        var ground = new SceneObject("Ground").Add<BoxCollider>();
        ground.Size = new(400, 4, 400);
        ground.Centre = new(0, -2, 0);
        foreach (var place in Places())
        {
            var crate = new SceneObject("Crate");
            crate.Transform.Position = place;
            crate.Add<BoxCollider>();
            crate.Add<Body>().Mass = 10;
            crate.Add<Counter>();
        }
        Counter.told = 0;
        long start = Stopwatch.GetTimestamp(), before = 0;
        for (int i = 0; i < Seconds * 60; i++)
        {
            if (i == Seconds * 60 - 60)
                before = GC.GetAllocatedBytesForCurrentThread();
            Loop.RunFrame();
        }
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / (Seconds * 50);
        bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / 50;
        told = Counter.told;
        return time;
    }

    sealed class Counter : Component, IContactEntered, IContactStayed
    {
        public static int told;
        public void OnContactEntered(Contact contact) => told++;
        public void OnContactStayed(Contact contact) => told++;
    }
}
