/*
 * Checks curves, the damped spring and the seeded dice against values that can be worked out by
 * hand.
 */
using Tumble.Maths;

namespace Tumble.Tests.Maths;

public class MathsTests
{
    [Fact]
    public void A_curve_passes_its_keys_and_holds_or_repeats_outside()
    {
        var curve = Curve.Through((0, 1500), (10, 5000), (30, 12000));
        // Time 20 lies halfway between two keys and gives the middle of 5000 and 12000, 8500; 99
        // and -4 hold the end values.
        Assert.Equal([1500, 3250, 5000, 8500, 12000, 12000, 1500], new[] { 0, 5, 10, 20, 30, 99, -4 }.Select(t => MathF.Round(curve.At(t))));
        var ease = Curve.EaseInOut();
        // At 0.25 the ease gives 3 * 0.0625 - 2 * 0.015625 = 0.15625.
        Assert.Equal([0, 0.15625f, 0.5f, 1], new[] { 0, 0.25f, 0.5f, 1 }.Select(ease.At));
        ease.after = Wrap.PingPong;
        Assert.Equal(0.5f, ease.At(1.5f), 1e-5f);
        ease.after = Wrap.Repeat;
        Assert.Equal(0.15625f, ease.At(3.25f), 1e-5f);
    }

    [Fact]
    public void A_spring_reaches_its_goal_without_swinging_over()
    {
        float value = 0, velocity = 0;
        for (int i = 0; i < 120; i++)
        {
            value = Spring.Damp(value, 10, ref velocity, 0.3f, 1 / 60f);
            Assert.InRange(value, 0, 10);
        }
        Assert.Equal(10, value, 0.01f);
    }

    [Fact]
    public void The_same_seed_gives_the_same_dice_within_their_bounds()
    {
        Dice.Seed(5);
        var first = Enumerable.Range(0, 1000).Select(_ => Dice.Whole(-2, 3)).ToList();
        Dice.Seed(5);
        // A draw from Looks in between must not shift the row of the main dice.
        Dice.Looks.Real();   // scenery
        Assert.Equal(first, Enumerable.Range(0, 1000).Select(_ => Dice.Whole(-2, 3)));
        // The upper bound, 3, never comes up.
        Assert.Equal([-2, -1, 0, 1, 2], first.Distinct().Order());
    }
}
