/*
 * Checks the 3D world as a whole: that runs repeat exactly, that slow motion is smooth, that
 * bodies outlive a scene, that resting costs no memory and that degenerate shapes still fall.
 * Crash builds a scene sensitive to tiny differences and Digits turns its outcome into text to
 * compare. Tests that run a scene more than once clear the old one first, by Loop.Reset or by
 * loading a scene, since leftover bodies would join in.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

public class WorldTests : PhysicsTest
{
    /// <summary>A heap, a driver and a wall: enough to go another way at the slightest difference.</summary>
    static List<Body> Crash()
    {
        Ground();
        Wall(new(0, 3, 12), new(20, 6, 1));
        // Integer division stacks the crates three to a layer, so i = 19 lies in the seventh, at y
        // = 6.5. The driver, at 30 m/s, is at the heap after about 0.3 s.
        for (int i = 0; i < 20; i++)
            Crate(new(i % 3 * 0.9f, 0.5f + i / 3, 9 + i % 2 * 0.3f), 0.8f);
        var driver = Figure.Make(new(0.4f, 2.5f, 0));
        driver.LetGo();
        foreach (var limb in driver.Limbs)
            limb.Velocity = new(0, 2, 30);
        return Find.All<Body>();
    }

    /// <summary>
    /// Bit patterns in hexadecimal hide nothing by rounding: 1 becomes 3f800000, and a change in
    /// the last bit changes the text.
    /// </summary>
    static string Digits(List<Body> bodies) =>
        string.Join(" ", bodies.Select(b => $"{BitConverter.SingleToInt32Bits(Solved(b).X):x}{BitConverter.SingleToInt32Bits(Solved(b).Y):x}{BitConverter.SingleToInt32Bits(Solved(b).Z):x}"));

    [Fact]
    public void The_same_run_gives_the_same_digits_whatever_was_played_before()
    {
        var bodies = Crash();
        Steps(200);
        string first = Digits(bodies);
        // Another crate, seven steps and a scene change shift whatever the engine counts or keeps.
        // The crate has to be gone after the load, or the second list would hold one body more.
        Loop.Reset();
        Crate(default);
        Steps(7);
        Scenes.Builder = _ => true;
        Scenes.Load("Main");
        Frames(1);
        bodies = Crash();
        Steps(200);
        Assert.Equal(first, Digits(bodies));
    }

    [Fact]
    public void Slow_motion_shows_the_same_path_in_small_steps()
    {
        Vector3[] Path(float scale)
        {
            Loop.Reset();
            Ground();
            Wall(new(0, 3, 12), new(20, 6, 1));
            var crate = Crate(new(0, 2, 0));
            crate.Velocity = new(0, 4, 12);
            crate.AddForce(new(3000, 0, 0));
            Clock.Scale = scale;
            var path = new List<Vector3>();
            float biggest = 0;
            var last = crate.Transform.Position;
            for (int i = 0; i < 60 * 1.5f / scale; i++)
            {
                Loop.RunFrame();
                biggest = MathF.Max(biggest, Vector3.Distance(last, crate.Transform.Position));
                last = crate.Transform.Position;
                // Takes a point for each 0.1 s of game time: every 6th frame at scale 1, every
                // 60th at 0.1, so both paths have 15 points. Their first frames end 0.015 s apart,
                // which at 12 m/s is 0.18 m and explains part of the 0.35 allowed below.
                if (i % (int)MathF.Round(6 / scale) == 0)
                    path.Add(last);
            }
            // The limit is 0.35 m at scale 1 and 0.035 m at 0.1. A crate shown only where whole
            // steps end would stand still and then jump further than that.
            Assert.True(biggest < 14 / 60f * scale * 1.5f, $"at {scale} it jumped by {biggest} in a frame");
            return [.. path];
        }

        var normal = Path(1);
        var slow = Path(0.1f);
        for (int i = 0; i < Math.Min(normal.Length, slow.Length); i++)
            Near(normal[i], slow[i], 0.35f);
    }

    [Fact]
    public void What_persists_goes_on_in_the_next_scene()
    {
        var crate = Crate(new(0, 100, 0));
        crate.Object.Persist();
        Seconds(0.5f);
        float speed = crate.Velocity.Y;
        Scenes.Builder = _ => true;
        Scenes.Load("Next");
        Frames(1);
        // The ground is laid only now because it must belong to the new scene. From 100 m the fall
        // takes about 4.5 s, so the crate has landed well before the last check.
        Ground();
        Steps(1);
        Assert.True(crate.Velocity.Y < speed);
        Seconds(7);
        Near(0.5f, crate.Transform.Position.Y);
    }

    [Fact]
    public void At_rest_a_step_allocates_nothing()
    {
        Ground();
        for (int i = 0; i < 30; i++)
            Crate(new(i % 6 * 1.1f, 0.6f + i / 6 * 1.1f, 0)).Object.Add<Ear>();
        var zone = Object("Zone", default).Add<BoxCollider>();
        zone.IsTrigger = true;
        zone.Object.Add<Ear>();
        // Lets the crates drop their small gaps and settle first, so that only the resting state
        // is measured, with the ears and the trigger in place.
        Seconds(2);
        Assert.Equal(0, Allocated(() => Frames(1)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    public void Things_without_size_weight_or_volume_fall_like_others(float none)
    {
        Ground();
        var ball = Ball(new(0, 5, 0), radius: none);
        (ball.Mass, ball.InertiaFactor) = (none, none);
        var box = Crate(new(2, 5, 0), size: none);
        var sheet = Object("Sheet", new(4, 5, 0));
        // One slanted triangle has an extent along each axis but encloses no volume from which to
        // work out a mass or a centre.
        sheet.Add<MeshCollider>().Mesh = new Mesh("Leaning", [new() { Position = new(0, 0, 0) }, new() { Position = new(1, 1, 0) }, new() { Position = new(1, 1, 1) }], [0, 1, 2]);
        sheet.Add<Body>();
        Seconds(0.5f);

        Assert.All([ball.Transform, box.Transform, sheet.Transform], t => Near(5 - 9.81f / 8, t.Position.Y, 0.2f));
        Assert.False(PhysicsWorld.SphereCast(new(0, 9, 0), none, Vector3.UnitY, out _));
    }
}
