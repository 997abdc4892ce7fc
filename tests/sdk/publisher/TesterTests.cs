/*
 * Drives the tester panel through simulated pointer input, and checks the corner gesture and the
 * picture counter behind it. Drag feeds whole strokes to the running SDK frame by frame, while the
 * sequence test hands points straight to a CornerGesture.
 */
using System.Numerics;
using Quillfen.HyperCasual;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;

namespace Talvori.Tests.Sdk.Publisher;

public class TesterTests : PublisherTest
{
    static readonly Vector2 size = new(Controls.CanvasWidth, Controls.CanvasHeight);

    /// <summary>One drag through corners, by way of the middle.</summary>
    static void Drag(string corners)
    {
        Controls.MovePointer(size / 2);
        Controls.SetPointer(true);
        Frames(1);
        foreach (string corner in corners.Split(' '))
        {
            Controls.MovePointer(size * new Vector2(corner[1] == 'L' ? 0.1f : 0.9f, corner[0] == 'T' ? 0.9f : 0.1f));
            Frames(1);
            Controls.MovePointer(size / 2);
            Frames(1);
        }
        Controls.SetPointer(false);
        Frames(1);
    }

    [Fact]
    public void Only_one_drag_through_all_corners_shows_the_panel_and_hides_it()
    {
        StartSdk(("TESTER_GUI_ON", "TRUE"));
        var panel = TesterGUI.Instance!;

        // Together these two drags hold the full sequence, so the panel stays hidden only if
        // letting go discards the progress.
        Drag("TL BL BR");
        Drag("TR TL");
        Assert.True(panel.Hidden);
        Drag("TL BL BL BR TR TL BL BR TR TL");   // from anew within the drag: the last ones count
        Assert.False(panel.Hidden);
        Assert.Contains(Find.All<Tumble.UI.UiText>(), text => text.Text == "CRASH TEST");
        Drag("TL BL BR TR TL");
        Assert.True(panel.Hidden);
    }

    [Fact]
    public void Players_have_none()
    {
        // Differs from the test above only in the case of the value: "true" does not create the
        // panel, "TRUE" does.
        StartSdk(("TESTER_GUI_ON", "true"));
        Assert.Null(TesterGUI.Instance);
    }

    [Theory]
    [InlineData("ul;dl", true)]
    [InlineData("", false)]
    [InlineData("TL;XX", false)]
    public void A_sequence_may_be_written_in_other_ways_but_not_in_any(string sequence, bool works)
    {
        // Points run from 0 to 1, and 0.1 lies within the 0.2 margin of a corner. "ul;dl" means
        // top left, then bottom left, so the second point completes it.
        var gesture = new CornerGesture(sequence, 0.2f);
        gesture.Begin();
        gesture.Track(new Vector2(0.1f, 0.9f));
        Assert.Equal(works, gesture.Track(new Vector2(0.1f, 0.1f)));
        if (!works)
            ExpectError("Sequence is");
    }

    [Fact]
    public void The_counter_tells_pictures_not_frames()
    {
        StartSdk();
        POMKIT.ShowFPSCounter(0, 0);
        for (int i = 0; i < 400; i++)
        {
            // A new picture comes with every sixth frame. The expected 10 thus matches 60 frames a
            // second, where counting frames would give 60.
            Quality.Pictures += i % 6 == 0 ? 1 : 0;
            Frames(1);
        }
        Assert.Equal(10, Find.First<FpsCounter>()!.Fps);
    }
}
