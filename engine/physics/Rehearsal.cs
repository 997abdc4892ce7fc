using System.Numerics;
using Jitter2;
using Jitter2.Collision.Shapes;
using Tumble.Time;

namespace Tumble.Physics;

/// <summary>
/// Lets a few boxes fall on one another in a world of their own, out of sight. The first hit of a new process else waits for a hundred methods to
/// be compiled: a frame of 20 to 50 ms just as the wall breaks.
/// </summary>
public static class Rehearsal
{
    const int Boxes = 8, Steps = 90;

    static Task? begun;

    /// <summary>On another thread, while a menu shows; once a process. Unattended runs do without: they must repeat, and nobody sees them stutter.</summary>
    public static void Begin()
    {
        if (Clock.Provider is not FrameTime)
            begun ??= Task.Run(Play);
    }

    /// <summary>Now, and on this thread.</summary>
    public static void Play()
    {
        using var world = new World { SolveMode = SolveMode.Deterministic, SubstepCount = Step.SubstepsInAll };
        var ground = world.CreateRigidBody();
        ground.AddShape(new BoxShape(20, 1, 20));
        ground.MotionType = Jitter2.Dynamics.MotionType.Static;
        for (int i = 0; i < Boxes; i++)
        {
            var box = world.CreateRigidBody();
            box.AddShape(new BoxShape(3, 1.5f, 1.6f));
            box.Position = new Vector3(i % 2 * 1.5f, 1.5f + i * 1.6f, i % 3 * 0.3f);
        }
        for (int i = 0; i < Steps; i++)
            world.Step(Clock.FixedStep, multiThread: false);
    }
}
