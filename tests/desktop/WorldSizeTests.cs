/*
 * Checks how WorldSize fits the world's resolution to the time that pictures take. Changes closes
 * the loop: the share chosen so far decides how long the next picture takes, and Note is told that
 * time. The tests then look at Share, Coarseness and HeightIn.
 */
using Hurtle.Desktop;

namespace Hurtle.Tests.Desktop;

public class WorldSizeTests
{
    /// <summary>Draws for so many seconds on a machine on which a full world takes so long, besides a frame of 4 ms.</summary>
    static int Changes(WorldSize size, double fullWorld, int seconds)
    {
        int changes = 0;
        for (int i = 0; i < seconds * 60; i++)
        {
            float before = size.Share;
            // The world's cost goes with its pixels, so with the square of the share: 18 ms at
            // 0.6875 become 8.5, and 12.5 with the rest of the frame.
            size.Note(0.004 + fullWorld * before * before);
            changes += size.Share == before ? 0 : 1;
        }
        return changes;
    }

    /// <summary>
    /// At 0.1 even a share of 0.625 takes 43 ms, so that is the lower limit here and not a fit.
    /// </summary>
    [Theory]
    [InlineData(0.005, 1)]
    [InlineData(0.018, 0.6875f)]
    [InlineData(0.1, 0.625f)]
    public void The_world_shrinks_as_far_as_sixty_pictures_a_second_need_it(double fullWorld, float share)
    {
        var size = new WorldSize();
        Changes(size, fullWorld, 10);
        Assert.Equal(share, size.Share);
        Assert.Equal((int)(960 * share), size.HeightIn(1080, 1920));
        Assert.InRange(size.HeightIn(3413, 1920), 540 * share - 1, 540 * share + 1);   // as many pixels
    }

    [Fact]
    public void A_wide_world_may_be_coarser_and_a_tall_window_finer_than_usual()
    {
        var wide = new WorldSize();
        // Called for its effect: it tells the size the window's shape, on which the limits of
        // Share depend.
        wide.HeightIn(3413, 1920);
        Changes(wide, 0.1, 10);
        Assert.Equal(0.5f, wide.Share);

        var tall = new WorldSize();
        tall.HeightIn(1080, 1920);
        Changes(tall, 0.001, 30);
        Assert.Equal(1920, tall.HeightIn(1080, 1920));
    }

    [Fact]
    public void Things_far_away_get_plainer_before_the_world_shrinks()
    {
        var size = new WorldSize();
        // 16 ms a picture is too slow to keep, and Coarseness must give way first.
        while (size.Coarseness == 1)
            size.Note(0.016);
        Assert.Equal(1, size.Share);
        Changes(size, 0.005, 10);
        Assert.Equal(1, size.Coarseness);
    }

    [Fact]
    public void It_grows_again_when_there_is_time_but_does_not_swing()
    {
        var size = new WorldSize();
        Changes(size, 0.03, 10);
        Assert.True(size.Share < 0.7f);
        Changes(size, 0.005, 10);
        Assert.Equal(1, size.Share);
        // A full world takes 17 ms here, just over a sixtieth of a second, and a smaller one has
        // time to spare. That invites swinging, so ten minutes may bring fewer than 20 changes.
        Assert.True(Changes(size, 0.013, 600) < 20);
    }

    [Fact]
    public void After_a_slow_moment_it_takes_back_all_the_room_that_there_is()
    {
        var size = new WorldSize();
        Changes(size, 0.1, 5);
        // From the lower limit it must climb to the share that the similar load of 0.018 reaches
        // from above.
        Changes(size, 0.0175, 10);
        Assert.Equal(0.6875f, size.Share);
    }

    [Fact]
    public void One_picture_that_waits_for_something_else_changes_nothing()
    {
        var size = new WorldSize();
        // One picture in thirty takes half a second, the others 12.8 ms.
        for (int i = 0; i < 600; i++)
            size.Note(i % 30 == 10 ? 0.5 : 0.0128);
        Assert.Equal((1, 1), (size.Share, size.Coarseness));
    }

    [Fact]
    public void Held_it_stays_whatever_a_picture_takes()
    {
        var size = new WorldSize { Held = 0.75f };
        Changes(size, 0.1, 10);
        Assert.Equal(0.75f, size.Share);
    }
}
