/*
 * Checks how walls of bricks break: what comes down with a broken part, what fast and slow
 * vehicles do to it, and what is remembered for the next run. Wall turns rows of text into
 * kinematic bricks under one ShutterPartsConfig, Brick finds them again by name, and Stands tells
 * whether one is still unbroken. Tests break a brick by calling ActivateShutterPart or
 * CollisionDetected, then give the structure time to find out what has lost its hold.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Level;

public class StructureTests : LevelTest
{
    /// <summary>Bricks of 1 m, in rows from below; a space is a gap.</summary>
    static ShutterPartsConfig Wall(float above, params string[] rows)
    {
        var wall = new SceneObject("Wall");
        // Kept inactive until the bricks are in and the builder has its settings, so that the
        // structure starts up with the whole wall in place.
        wall.SetActive(false);
        var structure = wall.Add<ShutterPartsConfig>();
        wall.Add<StructureBuilder>().above = above;
        wall.Get<StructureBuilder>()!.beside = 0;
        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < rows[y].Length; x++)
            {
                if (rows[y][x] == ' ')
                    continue;
                // Names give row, then column: Brick12 is in the second row from below, third from
                // the left. At 0.96 m the bricks leave gaps of 4 cm.
                var brick = NewBox($"Brick{y}{x}", new(x, y + 0.5f, 0), new(0.96f), mass: 50);
                brick.Get<Body>()!.IsKinematic = true;
                brick.SetParent(wall);
                brick.Add<ShutterPart>();
            }
        wall.SetActive(true);
        return structure;
    }

    /// <summary>
    /// Inactive ones are searched too, because a broken brick may have vanished.
    /// </summary>
    static ShutterPart Brick(string name) => Find.All<ShutterPart>(inactiveToo: true).Find(p => p.Name == name)!;

    static bool Stands(string name) => !Brick(name).IsActivated();

    [Fact]
    public void What_holds_nowhere_comes_down_and_what_hangs_on_the_ground_stays()
    {
        Wall(0, "X X", "X XXX", "    XX");   // the two on top hang on their neighbour, which stands on the right pillar
        Seconds(0.9f);
        Brick("Brick02").ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
        // Losing the support doesn't bring it down at once; that shows only after the wait below.
        Assert.True(Stands("Brick12"));
        Seconds(0.3f);
        Assert.Equal([true, true, false, false, false, false, false], new[] { "Brick00", "Brick10", "Brick02", "Brick12", "Brick13", "Brick14", "Brick24" }.Select(Stands));
    }

    [Fact]
    public void What_only_breaks_along_with_a_part_that_stands_elsewhere_does_not_hang_on_it()
    {
        Wall(0, "X X", "X X");
        // With holds off, the link to the standing Brick10 passes on breakage but gives no
        // support, so Brick12 must fall once Brick02 is gone.
        Brick("Brick12").connectedShutterParts.Add(new(Brick("Brick10"), 0.7f) { holds = false });
        Brick("Brick02").ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
        Seconds(1.1f);
        Assert.Equal([true, false], new[] { "Brick10", "Brick12" }.Select(Stands));
    }

    [Theory]
    [InlineData(20, true, 18)]
    [InlineData(8, false, 8)]
    public void Fast_vehicles_lose_speed_to_what_vanishes_and_for_slow_ones_it_falls(float speed, bool vanishes, float speedAfter)
    {
        var structure = Wall(1, "X", "X");
        // The car flies well clear of the wall, so the one hit is the call below.
        var car = NewCar(new(0, 5, -20), new(0, 0, speed));
        Played.Come(car);
        Frames(2);
        Brick("Brick00").CollisionDetected(car.Transform);
        Assert.Equal(!vanishes, Brick("Brick00").Object.ActiveSelf);
        Assert.False(Brick("Brick10").Get<Body>()!.IsKinematic);   // the one on it always falls
        Assert.Equal(speedAfter, car.rigid!.Velocity.Z, 0.1f);
        // Of the two bricks none is left, whether it vanished or fell.
        Assert.Equal(0, structure.GetCompletionFactor());
        if (vanishes)
            return;
        car.rigid.Velocity = new(0, 0, 30);
        Assert.True(structure.CurrentState());   // once slow, it is solid for the rest of the run
        Assert.Equal(30, car.rigid.Velocity.Z, 0.1f);
    }

    [Fact]
    public void What_is_broken_stays_away_in_the_next_run_and_only_that()
    {
        Wall(0, "XXXXX", "XXXXX");
        Frames(2);
        foreach (string name in new[] { "Brick10", "Brick12" })
            Brick(name).ActivateShutterPart(forceRigid: true, allowActivationConnectedParts: false);
        // The key is made from the hash of the brick's path, so the next wall must use the same
        // names to find it.
        Assert.Equal(1, Prefs.GetInt("GameElementHelper_Collide_" + Tumble.Maths.TextHash.Of("Wall//Brick12")));
        EngineObject.Destroy(Find.First<ShutterPartsConfig>()!.Object);
        Frames(2);
        var next = Wall(0, "XXXXX", "XXXXX");
        Frames(2);
        // Two of ten bricks are gone, which leaves 0.8.
        Assert.Equal(0.8f, next.GetCompletionFactor(), 0.001f);
        Assert.Equal([false, true, false], new[] { "Brick10", "Brick11", "Brick12" }.Select(Stands));
    }

    /// <summary>
    /// Stored keys contain this number, so with another hash the entries already saved would no
    /// longer be found.
    /// </summary>
    [Fact]
    public void Stored_names_have_the_numbers_that_players_files_know() => Assert.Equal(1099313834, Tumble.Maths.TextHash.Of("abc"));
}
