/*
 * Checks the tracks that Race.CreateLevel lays and the tolerances that Track applies at their
 * borders. Load brings up a level, and calling CreateLevel again draws another track for the same
 * level, so the tests can sample many of them through Track.Chunks and Track.AvailableChunks.
 */
using Hurtle.Modes.MatchRace;

namespace Hurtle.Tests.Modes.MatchRace;

public class TrackTests : RaceTest
{
    /// <summary>
    /// At level 4, for example, a track has 3 different terrains in 4 or 5 chunks.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 3, 3)]
    [InlineData(1, 2, 4, 5)]
    [InlineData(4, 3, 4, 5)]
    [InlineData(9, 3, 4, 6)]
    [InlineData(12, 3, 5, 7)]
    public void All_tracks_of_a_level_can_be_driven_and_none_repeats_a_terrain_in_a_row(int level, int terrains, int shortest, int longest)
    {
        Load(level);
        var lengths = new HashSet<int>();
        // Enough draws for each allowed length to turn up, as the last assertion wants exactly
        // that set: for level 12 it is 5, 6 and 7.
        for (int i = 0; i < 200; i++)
        {
            Race.CreateLevel();

            var row = Track.Chunks.Select(c => c.BestCarType).ToList();
            lengths.Add(row.Count);
            Assert.Equal(terrains, row.Distinct().Count());
            // Zipping the row with itself shifted by one pairs each chunk with its follower.
            Assert.All(row.Zip(row.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
            Assert.False(Track.Chunks[0].dontUseAsFirst);
            Assert.All(Track.Chunks, c => Assert.Contains(Race.AvailableCars, car => c.IsHomeOf(car.MyCarType)));
            // Exact equality: the chunks join without gap or overlap.
            Assert.All(Track.Chunks.Zip(Track.Chunks.Skip(1)), pair => Assert.Equal(pair.First.EndPosition, pair.Second.StartPosition));
            Frames(1);   // the track before it goes
        }
        Assert.Equal(Enumerable.Range(shortest, longest - shortest + 1), lengths.Order());
    }

    [Fact]
    public void The_first_track_of_all_begins_with_the_car()
    {
        Load();

        Assert.Equal(CarTypeEnum.Mustang, Race.CurrentCarType);
        Assert.Equal(CarTypeEnum.Mustang, Track.Chunks[0].BestCarType);
    }

    [Fact]
    public void Terrains_that_never_share_a_track_and_a_pool_that_is_too_small_still_give_one()
    {
        Load(5);
        var pool = Track.ChunksPool;
        var first = pool.First(c => !c.dontUseAsFirst);
        // Forbids one chunk beside every other in the pool. A track may then leave it out or
        // consist of it alone, which is what the assertion in the loop accepts.
        Track.ignoreChunkPairs = [.. pool.Where(c => c != first).Select(c => new ChunkPair { chunk1 = first, chunk2 = c })];
        for (int i = 0; i < 50; i++)
        {
            Race.CreateLevel();

            Assert.True(Track.AvailableChunks.Count == 1 || !Track.AvailableChunks.Contains(first));
        }
    }

    [Theory]
    [InlineData(0, 7.5f)]
    [InlineData(4, 7.5f)]
    [InlineData(7, 6)]
    [InlineData(9, 5)]
    [InlineData(20, 5)]
    public void Borders_forgive_less_from_level_to_level_and_the_finish_always_the_same(int level, float tolerance)
    {
        Load(level);
        var chunk = Track.Chunks[0];
        var end = chunk.EndPosition;

        Assert.Equal(tolerance, Track.PerfectTolerance, 0.001f);
        // At level 4 this means 7.4 before the border is close enough and 7.6 past it is not. The
        // finish, below, draws its limit between 8.7 and 8.8 at each level given.
        Assert.True(Track.IsCloseEnough(chunk, end with { X = end.X - tolerance + 0.1f }));
        Assert.False(Track.IsCloseEnough(chunk, end with { X = end.X + tolerance + 0.1f }));
        Assert.True(Track.IsCloseEnoughFinish(chunk, end with { X = end.X - 8.7f }));
        Assert.False(Track.IsCloseEnoughFinish(chunk, end with { X = end.X - 8.8f }));
    }
}
