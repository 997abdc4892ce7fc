/*
 * Plays the shipped levels by their index in the catalogue. Load selects a level, the ray test
 * checks where its track ends, and the last test lets an AutoPlayer do a run and reads the outcome
 * from what Report writes.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Levels;

/// <summary>The game's own levels, as the catalogue names them.</summary>
public class CatalogueTests : GameTest
{
    /// <summary>
    /// Indices into LevelParameters. The test below compares the counts, so a new level has to be
    /// added here.
    /// </summary>
    public static TheoryData<int> Levels => [0, 1, 2];

    /// <summary>
    /// The first load provides the controller that takes the choice, and the second starts the game
    /// with that level chosen.
    /// </summary>
    static void Load(int level)
    {
        LoadMain();
        LevelSelectController.Instance!.SetCurrentLevel(level);
        LoadMain();
    }

    [Fact]
    public void Every_level_is_tested_here()
    {
        LoadMain();

        int known = Levels.Count, there = LevelSelectController.Instance!.LevelParameters.Count;
        Assert.True(known == there, $"Levels above names {known} of {there} levels: write down the place of the new one, and it will be tried");
    }

    /// <summary>All distances of a run count from there. A track with other sections needs another start.</summary>
    [Theory, MemberData(nameof(Levels))]
    public void The_track_ends_at_the_origin(int level)
    {
        Load(level);

        // The first ray falls at z = -0.4 and must hit road near height 0; the second, at z = 0.4,
        // must hit nothing. The edge thus lies within 0.4 of the origin.
        var height = new Vector3(0.3f, 8, -0.4f);
        Assert.True(PhysicsWorld.Raycast(height, -Vector3.UnitY, out var road, 20), "There is no track at the lip");
        Assert.Equal(0, road.Point.Y, 0.25f);
        Assert.False(PhysicsWorld.Raycast(height with { Z = 0.4f }, -Vector3.UnitY, out var beyond, 20), $"\"{beyond.Collider?.Name}\" goes on beyond the lip");
    }

    [Theory, MemberData(nameof(Levels))]
    public void A_first_run_drives_flies_far_and_ends_short_of_the_goal(int level)
    {
        Load(level);
        Dictionary<string, float> times = [];
        Dictionary<string, object?> result = [];
        Report.Written += Note;

        Play(new AutoPlayer(), runs: 1);
        Report.Written -= Note;

        float jump = times[nameof(RearWheelDrive.AdditionalEvents.OnCarJumpEvent)];
        Assert.InRange(jump - times[nameof(RearWheelDrive.AdditionalEvents.OnStartGameEvent)], 5, 8);
        Assert.InRange(times["Payout"] - jump, 3, 25);
        Assert.InRange(Convert.ToInt32(result["distance"]), 140, 230);
        Assert.Equal(false, result["won"]);

        void Note(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            // TryAdd keeps the time of the first report of a name, so later repeats can't shift
            // the intervals.
            times.TryAdd(what, Clock.Now);
            if (what == "Payout")
                foreach (var (name, value) in values)
                    result[name] = value;
        }
    }
}
