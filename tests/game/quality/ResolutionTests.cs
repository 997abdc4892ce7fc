/*
 * Feeds the resolution controls a chosen picture rate, frame by frame, and reads the scale they
 * settle on. The first two tests switch off the limits on when a control may decide, so that it
 * reacts while the scene runs; the last keeps the defaults and needs a second control before
 * anything changes.
 */
using Tumble.Drawing;
using Tumble.Time;

namespace Hurtle.Tests.Qualities;

/// <summary>The world gets smaller where pictures are too few, and larger again.</summary>
public class ResolutionTests : GameTest
{
    /// <summary>Plays for so long on a machine that manages so many pictures a second.</summary>
    static void Play(float seconds, float rate)
    {
        float due = 0;
        for (int i = 0; i < seconds * 60; i++)
        {
            // Carries the fraction over, as the counter takes whole pictures only. At a rate of 25
            // each frame adds 0.417, so the first picture is counted in the third frame, at 1.25,
            // and 0.25 remains.
            due += rate / 60;
            Quality.Pictures += (int)due;
            due -= (int)due;
            Loop.RunFrame();
        }
    }

    static T Control<T>(Action<T>? author = null) where T : ResolutionControl, new() => New<T>(c =>
    {
        (c.BasedOnSceneAvg, c.OnlyOnSceneChange, c.InvokeRecursively) = (false, false, -1);
        author?.Invoke(c);
    });

    [Fact]
    public void It_goes_down_in_steps_to_its_floor_and_back_to_full_size()
    {
        Quality.Window = (1920, 1080);
        Control<DynamicResolution>();
        var heights = new List<int>();
        for (int i = 0; i < 12; i++)
        {
            Play(2.02f, i < 6 ? 25 : 58);
            heights.Add((int)(1080 * Quality.Scale));
        }
        // The first step goes to 0.82 of 1080, which is 885; later ones take 0.92 of the last,
        // until 648, or 0.6, holds as the floor. At 58 pictures the heights may only rise, back to
        // 1080.
        Assert.Equal([885, 814, 749, 689, 648, 648], heights[..6]);
        Assert.Equal(heights[6..].Order(), heights[6..]);
        Assert.Equal(1080, heights[^1]);
    }

    [Theory]
    [InlineData(0, 1)]       // nobody sees any pictures: an unattended run
    [InlineData(35, 1)]
    [InlineData(12, 0.5f)]
    public void The_second_kind_goes_further(float rate, float scale)
    {
        Control<DynamicResolution2>();
        Play(20, rate);
        Assert.Equal(scale, Quality.Scale);
        // The scale is static and would otherwise stay at 0.5 for whoever runs next.
        Quality.Scale = 1;
    }

    [Fact]
    public void As_it_is_made_it_decides_once_a_scene_and_nobody_sees_it_happen()
    {
        New<DynamicResolution>();
        Play(10, 20);
        Assert.Equal(1, Quality.Scale);
        // The first control saw 20 pictures a second for ten seconds and left the scale alone. The
        // next one acts on that within a tenth of a second.
        New<DynamicResolution>();
        Play(0.1f, 20);
        Assert.Equal(0.82f, Quality.Scale, 0.001f);
    }
}
