/*
 * Checks the curve through way points on which roads are built. Progress runs from 0 at the first
 * point to 1 at the last and is meant to be even in metres, so most expected values are plain
 * shares of a 100 m road. Near compares places within a small distance. The last two tests pin
 * down the odd case of two points and a separate smoothing helper.
 */
using System.Numerics;

namespace Hurtle.Tests.Vehicles;

public class SplineTests
{
    static readonly Vector3[] bend = [new(0, 0, 0), new(0, 0, 40), new(8, 2, 80), new(20, 6, 118), new(22, 6, 160)];

    static HermitSpline Road(params Vector3[] points) => new([.. points]);

    static void Near(Vector3 expected, Vector3 actual, float by = 0.02f) =>
        Assert.True(Vector3.Distance(expected, actual) <= by, $"Expected {expected}, was {actual}");

    [Fact]
    public void Even_steps_of_progress_are_even_metres_and_lead_through_each_way_point()
    {
        var road = Road(bend);
        float shortest = float.MaxValue, longest = 0;
        // Each step is measured as a straight line between neighbouring samples. The longest may
        // exceed the shortest by 12 %, and 100 steps of either size must enclose the length.
        for (int i = 0; i < 100; i++)
        {
            float way = Vector3.Distance(road.GetPoint(i / 100f), road.GetPoint((i + 1) / 100f));
            (shortest, longest) = (MathF.Min(shortest, way), MathF.Max(longest, way));
        }
        Assert.True(longest < shortest * 1.12f, $"{shortest} to {longest} m");
        Assert.InRange(road.length, 100 * shortest, 100 * longest);
        foreach (var point in bend)
            Near(point, road.FindClosest(point, 3).point, 0.1f);
        Assert.Equal((0f, 22f), (road.FirstPoint.X, road.LastPoint.X));
    }

    [Fact]
    public void Beyond_its_ends_it_goes_on_straight()
    {
        var road = Road(new(0, 0, 0), new(0, 0, 50), new(0, 0, 100));
        Near(new(0, 0, 150), road.GetPoint(1.5f), 3);
        Near(new(0, 0, -50), road.GetPoint(-0.5f), 3);
        // On 100 m of road, 20 m before the start is a progress of -0.2; the 3 m to the side don't
        // count.
        Assert.InRange(road.FindProgress(new(3, 0, -20), 1), -0.22f, -0.18f);
        Assert.InRange(road.FindProgress(new(3, 0, 130), 1), 1.28f, 1.32f);
    }

    [Fact]
    public void Right_and_up_go_with_the_way_ahead()
    {
        var level = Road(new(0, 0, 0), new(0, 0, 50), new(0, 0, 100));
        Near(Vector3.UnitX, level.GetRight(0.5f));
        Near(Vector3.UnitY, level.GetUp(0.5f));
        Near(Vector3.UnitZ, level.GetForward(0));
        var steep = Road(new(0, 0, 0), new(0, 50, 50), new(0, 100, 100));
        Near(Vector3.UnitX, steep.GetRight(0.5f));
        // Up leans back on a slope: at 45 degrees it is at right angles to the way ahead and not
        // to the level ground.
        Near(Vector3.Normalize(new(0, 1, -1)), steep.GetUp(0.5f));
    }

    [Fact]
    public void The_way_on_is_looked_for_only_in_the_direction_in_which_one_drives()
    {
        var road = Road(new(0, 0, 0), new(0, 0, 50), new(0, 0, 100));
        // The search starts from progress 0.5, so the sign of dist has to agree with forward.
        float Find(float at, float dist, bool forward) => road.FindProgress(new(2, 9, at), 0.5f, dist, false, 1, forward);
        Assert.Equal(0.54f, Find(54, 6, true), 0.006f);
        // The point lies 4 m behind, but looking forward the nearest sample is the starting place
        // itself.
        Assert.Equal(0.5f, Find(46, 6, true), 0.006f);
        Assert.Equal(0.46f, Find(46, -6, false), 0.006f);
        Assert.Equal(0, Find(46, 6, false));   // a window that opens to the wrong side has no sample
    }

    [Fact]
    public void Of_two_way_points_the_second_counts_twice()
    {
        var road = Road(new(0, 0, 0), new(0, 0, 100));
        Assert.Equal(5, road.ControlPointCount);
        // The curve runs past its end to 107.4 and comes back to 100, so its length is 107.4 + 7.4
        // = 114.8.
        Assert.Equal(114.8f, road.length, 0.5f);
        Assert.Equal(107.4f, Enumerable.Range(0, 200).Max(i => road.Hermite(i / 200f).Z), 0.1f);
    }

    /// <summary>
    /// The count is 3 points times the rounded smoothness, at least 1, with halves going to the
    /// even number: 2.5 gives 2 * 3 = 6, 3.5 gives 4 * 3 = 12, and 0.3 gives 3.
    /// </summary>
    [Theory]
    [InlineData(2.5f, 6), InlineData(0.3f, 3), InlineData(3.5f, 12)]
    public void A_soft_curve_has_whole_points_for_each_given_one(float smoothness, int count)
    {
        var curve = SplineUtility.MakeSmoothCurve([new(0, 0, 0), new(0, 10, 0), new(10, 10, 0)], smoothness);
        Assert.Equal(count, curve.Length);
        // Smoothing may move what lies between, but both ends stay exactly where they were given.
        Assert.Equal((default, new Vector3(10, 10, 0)), (curve[0], curve[^1]));
    }
}
