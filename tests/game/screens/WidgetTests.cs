/*
 * Builds single widgets without loading the main scene, sets their fields in the NewWidget
 * callback and checks them after a call or some time. Covered are the speedometer, the wobbling
 * button, the colour changer and the stunt note.
 */
using MultiProject;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

/// <summary>Small things that screens are made of.</summary>
public class WidgetTests : GameTest
{
    static UiText NewText() => new SceneObject("Text", new RectTransform()).Add<UiText>();

    /// <summary>
    /// The speeds used are 100 and 200 km/h; at about 0.621 miles to the kilometre these are read
    /// as 62 and 124 MPH.
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, false, "", "100 km/h", "200 km/h")]
    [InlineData(MultiProjectTypeEnum.Calvique, false, "0 MPH", "62 MPH", "124 MPH")]
    [InlineData(MultiProjectTypeEnum.Calvique, true, "0 MPH", "62", "124 MPH")]
    public void The_speed_is_read_in_the_builds_unit(MultiProjectTypeEnum build, bool isRaw, string atFirst, string running, string jump)
    {
        // Comes before the meter is made, because its first text is already in the unit of the
        // build.
        MultiProjectTypeConfig.Use(build);
        var needle = new SceneObject("Needle").Transform;
        var meter = NewWidget<Speedometer>(m =>
        {
            (m.speedometerTxt, m.showTxt, m.showRawValue) = (NewText(), true, isRaw);
            (m.indicatorParent, m.speedometerCurve) = (needle, Curve.Linear(-100, 50, 100, -50));
        });
        var seen = new List<string> { meter.speedometerTxt!.Text };
        meter.SetSpeed(-100);   // backwards: only the needle tells
        seen.Add(meter.speedometerTxt.Text);
        meter.SetJumpSpeed(200);
        // The text must stay at the first jump speed, so this later and higher one is not shown.
        meter.SetJumpSpeed(300);
        seen.Add(meter.speedometerTxt.Text);
        Assert.Equal([atFirst, running, jump], seen);
        // The curve gives 50 at -100, so the needle still tells the speed set before the jumps.
        Assert.Equal(50, needle.LocalEuler.Z, 0.1f);
    }

    [Fact]
    public void A_button_wobbles_while_it_is_on_and_goes_back_to_its_rest()
    {
        var wobble = NewWidget<RotateButton>(b =>
        {
            b.Transform.LocalEuler = new(0, 0, 10);
            (b.angleZ, b.useIndependentTime, b.curveDuration) = (Curve.Linear(0, 0, 1, 60), true, 1);
        });
        Seconds(0.5f);
        // Half of the curve's 60 degrees, not 10 + 30: the curve sets the angle and does not add
        // to the rest. At 60 degrees a second a frame more or less is one degree, hence the
        // tolerance.
        Assert.Equal(30, wobble.Transform.LocalEuler.Z, 2f);
        wobble.Disable();
        Seconds(0.2f);
        // Disable holds the angle where it was; only Reset brings back the 10.
        Assert.Equal(30, wobble.Transform.LocalEuler.Z, 2f);
        wobble.Reset();
        Assert.Equal(10, wobble.Transform.LocalEuler.Z, 0.1f);
        wobble.playOnce = true;
        wobble.Enable();
        // Longer than the one second of the curve, after which playOnce must have switched the
        // widget off.
        Seconds(1.5f);
        Assert.False(wobble.Enabled);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1)]
    [InlineData(-3, 0)]
    public void A_colour_beyond_the_list_is_its_last(int asked, int shown)
    {
        Colour[] colours = [new(1, 0, 0), new(0, 1, 0)];
        var panel = NewWidget<Panel>(p => p.colour = new(0, 0, 1));
        var changer = panel.Object.Add<UIColorChanger>();
        changer.newColors = [.. colours];
        // With two colours, 5 ends at index 1 and -3 at index 0.
        changer.SetNewColor(asked);
        Assert.Equal(colours[shown], panel.colour);
        changer.RevertDefColor();
        Assert.Equal(new Colour(0, 0, 1), panel.colour);
    }

    [Fact]
    public void A_note_comes_in_its_place_and_moves_only_if_something_needs_room_then()
    {
        var canvas = NewWidget<Canvas>().Object;
        GuiRectAnim widget = NewWidget<GuiRectAnim>(parent: canvas), panel = NewWidget<GuiRectAnim>(parent: canvas);
        widget.show = panel.show = false;
        var note = NewWidget<StuntNote>(n => (n.widget, n.label, n.group, n.makesRoomFor, n.room) = (widget, NewText(), NewWidget<CanvasGroup>(), panel, 500));
        Seconds(1);
        note.label.Text = "TOTAL DISTANCE";
        panel.show = widget.show = true;
        Frames(1);
        // Nothing was visible before, so the note stands at its full 500 after a single frame,
        // without a slide.
        Assert.Equal((1, 500), (note.group.alpha, note.Transform.LocalPosition.Y));
        panel.show = false;
        Frames(1);
        // Now the note is already visible, so it has to be on its way down after one frame,
        // neither still at 500 nor already at 0.
        Assert.InRange(note.Transform.LocalPosition.Y, 1, 499);
    }
}
