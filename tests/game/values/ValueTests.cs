/*
 * Checks small conversions and gatekeepers: seconds and counts become text, a setting is cached,
 * pauses and vibrations are filtered, and a world point becomes a place on the canvas. The text
 * tests compare one call's result with a string. The others first set shared state such as Prefs,
 * Device.Current or Camera.Shift, then act in a set order and look at what came through, so their
 * steps can't be swapped.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;
using Utils;

namespace Hurtle.Tests.Values;

public class ValueTests : GameTest
{
    [Theory]
    [InlineData(-5, "00:00")]
    [InlineData(307, "05:07")]
    [InlineData(3599, "59:59")]
    [InlineData(3723, "01:02:03")]
    public void Timers_show_hours_only_when_there_are_any(int seconds, string text) => Assert.Equal(text, TimeUtils.GetTimeString(seconds));

    /// <summary>
    /// 45.996 s rounds to 100 hundredths, which must become a whole second (46:00) and not show as
    /// 45:100.
    /// </summary>
    [Theory]
    [InlineData(45.5f, "00:45:50")]
    [InlineData(45.996f, "00:46:00")]
    [InlineData(3723.25f, "01:02:03:25")]
    public void Hundredths_carry_over(float seconds, string text) => Assert.Equal(text, TimeUtils.GetTimeStringWithCentyseconds(seconds));

    /// <summary>
    /// Shortening begins at 10,000 and leaves a negative count in full. Two decimals are kept below
    /// 100 of a unit and one above: 12,345 gives 12.35K, 123,456 gives 123.5K.
    /// </summary>
    [Theory]
    [InlineData(-20_000, "-20,000")]
    [InlineData(9_999, "9,999")]
    [InlineData(10_000, "10K")]
    [InlineData(12_345, "12.35K")]
    [InlineData(123_456, "123.5K")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(123_456_789, "123.5M")]
    public void Large_counts_take_few_letters(int count, string text) => Assert.Equal(text, count.KiloFormat());

    [Fact]
    public void A_stored_value_is_written_only_when_it_changes()
    {
        Prefs.SetInt("boxes", 2);
        var boxes = new StoredValue("boxes", 5);
        Assert.Equal((2, false), (boxes.ValueInt, boxes.ValueBool));

        Prefs.SetInt("boxes", 9);   // by somebody else: not seen, and not overwritten by the value that is known
        boxes.ValueInt = 2;
        Assert.Equal(9, Prefs.GetInt("boxes"));
        boxes.ValueInt = 3;
        Assert.Equal(3, Prefs.GetInt("boxes"));
    }

    [Fact]
    public void A_pause_and_the_loss_of_focus_are_told_once()
    {
        var told = new List<bool>();
        ApplicationPauseHelper.ApplicationPausedEvent += told.Add;
        new SceneObject("Pause").Add<ApplicationPauseHelper>();

        // Being out of focus and being paused count as one state. The pause falls within the loss
        // of focus, so neither its start nor its end is told.
        App.SetFocused(false);
        App.SetPaused(true);
        App.SetPaused(false);
        App.SetFocused(true);

        Assert.Equal([true, false], told);
    }

    [Fact]
    public void Pulses_keep_their_distance_unless_they_are_forced()
    {
        var phone = new Phone();
        Device.Current = phone;
        new SceneObject("Haptics").Add<VibrationController>();
        Vibration.PlayLightVibe();   // nobody has said yet that the player wants them
        Frames(1);

        Vibration.PlayMediumVibe();
        Seconds(0.1f);
        Vibration.PlayLightVibe();
        // A forced pulse starts the wait anew: the light one 0.1 s after it is dropped, the next
        // at 0.2 s gets through.
        Vibration.PlayHeavyVibe(force: true);
        Seconds(0.1f);
        Vibration.PlayLightVibe();
        Seconds(0.1f);
        Vibration.PlayLightVibe();

        Assert.Equal([2, 3, 1], phone.pulses);
    }

    class Phone : Device
    {
        public readonly List<int> pulses = [];
        public override void Pulse(int strength) => pulses.Add(strength);
    }

    [Fact]
    public void A_hint_finds_its_place_however_the_window_shows_the_world()
    {
        const float Shape = 16 / 9f;
        var canvas = NewWidget<Canvas>().Rect;
        var (eye, place) = (New<Camera>(), new Vector3(1, -2, 7));
        (Camera.Shift, Camera.Zoom) = (new(-0.4f, 0.2f), 2);

        var seen = Vector4.Transform(new Vector4(place, 1), eye.ViewIn(Shape).Matrix);
        // Dividing by W gives -1 to 1 on both axes. Half the canvas height scales both, and X is
        // widened by the shape, so the right edge lies at 16/9 of half the height.
        var expected = new Vector2(seen.X * Shape, seen.Y) / seen.W * Canvas.Height / 2;
        Assert.Equal(0, Vector2.Distance(expected, canvas.WorldToCanvas(place, eye)), 0.01f);
    }
}
