/*
 * Checks how a terrain rates the forms: the speed and height that each gets from its entry, and
 * which form is drawn as the best. Both tests use the table that Terrain builds.
 */
using Hurtle.Modes.MatchRace;
using static Hurtle.Modes.MatchRace.CarTypeEnum;

namespace Hurtle.Tests.Modes.MatchRace;

public class ChunkTypeTests : GameTest
{
    /// <summary>
    /// Heights belong to the alternatives by position: Yacht gets 2 and Submarine 3, while Ufo, the
    /// third, finds none and takes the 1 of its entry.
    /// </summary>
    static ChunkType Terrain() => New<ChunkType>(c => c.vehicleParams =
    [
        new() { carType = Jeep, speedMultiplier = 0.4f, targetHeight = -1 },
        new() { carType = Boat, speedMultiplier = 1, targetHeight = 1, alternativeCarTypes = [Yacht, Submarine, Ufo], alternativeCarHeight = [2, 3] },
        new() { carType = Tank, speedMultiplier = 1 },
    ]);

    [Theory]
    [InlineData(Jeep, 0.4f, -1)]
    [InlineData(Boat, 1, 1)]
    [InlineData(Submarine, 1, 3)]
    [InlineData(Ufo, 1, 1)]          // has no height of its own
    [InlineData(Train, 0.5f, 0)]     // isn't listed
    public void Each_form_goes_as_fast_and_as_high_as_its_entry_says(CarTypeEnum form, float speed, float height)
    {
        var chunk = Terrain();

        Assert.Equal((speed, height), (chunk.GetSpeedMultiplier(form), chunk.GetTargetHeight(form)));
    }

    [Fact]
    public void The_fastest_entry_gives_the_best_forms_and_clones_keep_what_was_drawn()
    {
        var chunk = Terrain();
        var drawn = new HashSet<CarTypeEnum>();
        for (int i = 0; i < 100; i++)
        {
            // Clearing forces a new draw. Both values are read before cloning, so the clone has to
            // carry them over and can't just draw its own.
            chunk.ClearCachedValues(useLegendary: false);
            var best = (chunk.BestCarType, chunk.RandomBestCarType);
            drawn.Add(best.BestCarType);
            var copy = chunk.Object.Clone().Get<ChunkType>()!;
            Assert.Equal(best, (copy.BestCarType, copy.RandomBestCarType));
        }
        // Tank is as fast as Boat but comes later in the list, so only Boat and its alternatives
        // are drawn. The set is sorted by BestCarTypes because it promises no order itself.
        Assert.Equal([Boat, Yacht, Submarine, Ufo], drawn.Order(Comparer<CarTypeEnum>.Create((a, b) => chunk.BestCarTypes.IndexOf(a) - chunk.BestCarTypes.IndexOf(b))));

        chunk.ClearCachedValues(useLegendary: true);
        Assert.Equal(Submarine, chunk.BestCarType);
    }
}
