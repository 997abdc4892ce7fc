/*
 * Feeds Pace with the lengths of simulated pictures and checks how many game frames it wants for
 * each.
 */
using Hurtle.Desktop;

namespace Hurtle.Tests.Desktop;

public class PaceTests
{
    /// <summary>The frames of each picture, the display's time shaking a little as it really does.</summary>
    static List<int> Show(Pace pace, double picturesASecond, int pictures)
    {
        var shake = new Random(1);
        // The factor lies between 0.95 and 1.05, so at 60 a picture lasts 15.8 to 17.5 ms. The
        // fixed seed makes each run the same.
        return [.. Enumerable.Range(0, pictures).Select(_ => pace.FramesDue((1 + 0.1 * (shake.NextDouble() - 0.5)) / picturesASecond))];
    }

    [Theory]
    [InlineData(58)]
    [InlineData(59.94)]
    [InlineData(60)]
    [InlineData(62)]
    public void On_displays_of_about_sixty_each_picture_shows_one_frame(double rate)
    {
        var pace = new Pace((int)Math.Round(rate));
        Show(pace, rate, 60);   // until it trusts the display
        Assert.All(Show(pace, rate, 2000), frames => Assert.Equal(1, frames));
    }

    [Theory]
    [InlineData(30, 1, 3)]
    [InlineData(75, 0, 2)]
    [InlineData(144, 0, 1)]
    public void On_others_sixty_frames_a_second_are_spread_evenly(int rate, int least, int most)
    {
        // Twenty seconds at sixty frames are 1200, give or take ten.
        var frames = Show(new Pace(rate), rate, rate * 20);
        Assert.InRange(frames.Sum(), 1190, 1210);
        Assert.All(frames, f => Assert.InRange(f, least, most));
    }

    [Fact]
    public void A_machine_that_is_too_slow_slows_the_game_down_and_has_nothing_to_catch_up_on()
    {
        var pace = new Pace(60);
        // A picture of 0.2 s is worth 12 frames, but at most 6 may come. The rest must not turn up
        // in the next second.
        Assert.All(Show(pace, 5, 20), frames => Assert.InRange(frames, 1, 6));
        Assert.InRange(Show(pace, 60, 60).Sum(), 58, 66);
    }
}
