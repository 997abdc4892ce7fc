/*
 * Checks two displays that turn raw figures into bars. CarParameterValues places each vehicle
 * within the spread of all values added since Init, so the values must be in before a share is
 * read. BoostBar hands its fill to the image and switches a warning on at a threshold.
 */
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Tests.Vehicles;

public class NumbersTests : GameTest
{
    [Fact]
    public void Bars_place_each_vehicle_between_the_worst_and_the_best()
    {
        CarParameterValues.Init();
        float[] speeds = [1, 1.5f, 2], weights = [1000, 1500, 2000];
        for (int i = 0; i < 3; i++)
        {
            CarParameterValues.AddValue(i, CarParameterValues.ValueType.SPEED, speeds[i]);
            CarParameterValues.AddValue(i, CarParameterValues.ValueType.WEIGHT, weights[i]);
        }
        // Speed 1.5 lies halfway between 1 and 2: (1.5 - 1) / (2 - 1) = 0.5.
        Assert.Equal([0, 0.5f, 1], Enumerable.Range(0, 3).Select(i => CarParameterValues.GetValuePercent(i, 0)));
        // Weight runs the other way: the lightest, 1000, counts as best and gets 1.
        Assert.Equal([1, 0.5f, 0], Enumerable.Range(0, 3).Select(i => CarParameterValues.GetValuePercent(i, 1)));
        Assert.Equal(0, CarParameterValues.GetValuePercent(0, 2));   // nobody tells a length

        CarParameterValues.Init();
        CarParameterValues.AddValue(0, CarParameterValues.ValueType.SPEED, 3);
        Assert.Equal(1, CarParameterValues.GetValuePercent(0, 0));   // all alike
    }

    [Fact]
    public void The_boost_bar_warns_once()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        var warning = new SceneObject("Warning", new RectTransform());
        var bar = canvas.Add<BoostBar>();
        bar.barImage = canvas.Add<Bar>();
        var warn = new BoostBarAnimation { startOnBoostPercent = 0.25f, enableWithAnim = [warning] };
        bar.boostBarAnimations = [warn];
        warn.Init();

        bar.BarFillAmount(0.3f);
        Assert.False(warning.ActiveSelf);
        // The threshold itself counts, so a fill of exactly 0.25 already shows the warning.
        bar.BarFillAmount(0.25f);
        Assert.Equal((true, 0.25f), (warning.ActiveSelf, bar.barImage.value));
        // Hidden by hand, it must stay hidden while the fill sinks further.
        warning.SetActive(false);
        bar.BarFillAmount(0.1f);
        Assert.False(warning.ActiveSelf);
    }
}
