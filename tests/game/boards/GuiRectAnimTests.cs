/*
 * Checks how a panel slides in from an edge and out again, what its button and callbacks do
 * meanwhile, and what goes with it when it hides. The constructor builds the one panel the tests
 * share in form, a button with a GuiRectAnim on a canvas. The tests call Show or Hide, let time
 * run and compare the place with the one at rest; 2.1 seconds are enough for a slide to end.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Time;
using Tumble.UI;

namespace Hurtle.Tests.Boards;

public class GuiRectAnimTests : GameTest
{
    readonly GuiRectAnim slide;

    public GuiRectAnimTests()
    {
        var canvas = new SceneObject("Canvas", new RectTransform());
        canvas.Add<Canvas>();
        var panel = new SceneObject("Panel", new RectTransform());
        panel.SetParent(canvas, keepWorld: false);
        ((RectTransform)panel.Transform).SetBox(340, 100, 400, 200);
        panel.Add<Button>();
        slide = panel.Add<GuiRectAnim>();
    }

    Vector3 Place => slide.Transform.LocalPosition;

    [Theory]
    [InlineData(GuiRectAnim.AnimDirection.up, 0, 1081.2f)]
    [InlineData(GuiRectAnim.AnimDirection.down, 0, -1081.2f)]
    [InlineData(GuiRectAnim.AnimDirection.left, -754.8f, 0)]
    [InlineData(GuiRectAnim.AnimDirection.right, 754.8f, 0)]
    public void It_comes_from_just_beyond_its_edge_and_leaves_through_it(GuiRectAnim.AnimDirection edge, float x, float y)
    {
        var rest = Place;
        slide.myDirection = edge;

        slide.Show();
        // No frame has run yet, so Show itself has to set the panel beyond the edge, or it would
        // flash at its place first.
        Assert.Equal(new Vector3(x, y, 0), Place - rest, Near);
        Seconds(2.1f);
        // Compared without tolerance: the slide has to end exactly at rest, or small errors would
        // add up from show to show.
        Assert.Equal(rest, Place);

        slide.Hide();
        Seconds(2.1f);
        Assert.Equal(new Vector3(x, y, 0), Place - rest, Near);
    }

    [Fact]
    public void It_moves_in_real_time_and_its_button_works_only_at_rest()
    {
        // Game time stands still from here on, so the slide can only get on by real time.
        Clock.Scale = 0;
        int shown = 0;
        var button = slide.Get<Button>()!;

        slide.Show(() => shown++);
        Seconds(0.3f);
        Assert.Equal((true, false, 0), (slide.IsAnimating, button.interactable, shown));
        Seconds(1.8f);
        Assert.Equal((false, true, 1), (slide.IsAnimating, button.interactable, shown));

        slide.Show(() => shown++);   // shown already: told at once
        Assert.Equal(2, shown);
        slide.Hide();
        // Checked without a frame in between: the button is dead as soon as Hide is called, not
        // when the panel has left.
        Assert.False(button.interactable);
    }

    [Fact]
    public void It_slides_as_smoothly_after_a_day()
    {
        float[] first = Way();
        ((FrameTime)Clock.Provider).Advance(24 * 60 * 60 * 60);
        Frames(1);
        Assert.All(Way().Zip(first), at => Assert.Equal(at.Second, at.First, 0.1f));

        // Records the height in 30 frames of a fresh slide. It hides the panel at once first, so
        // both recordings start from the same place.
        float[] Way()
        {
            slide.HideImmediately();
            slide.Show();
            return [.. Enumerable.Range(0, 30).Select(_ =>
            {
                Frames(1);
                return Place.Y;
            })];
        }
    }

    [Fact]
    public void A_delayed_show_is_dropped_by_a_hide()
    {
        new SceneObject("Game").Add<GameManager>();
        slide.HideImmediately();

        slide.Show(0.5f);
        // The hide comes within the half second of waiting. Three seconds later the panel would
        // long have come if the wait had gone on.
        slide.Hide();
        Seconds(3);
        Assert.False(slide.show);

        slide.Show(0.5f);
        // 0.4 s is still short of the delay of 0.5 s, and 0.6 s is past it.
        Seconds(0.4f);
        Assert.False(slide.show);
        Seconds(0.2f);
        Assert.True(slide.show);
    }

    [Fact]
    public void Hidden_ones_can_leave_the_scene_and_take_others_with_them()
    {
        var badge = new SceneObject("Badge");
        slide.relatedSceneObjects.Add(badge);
        slide.disableObjectOnHide = true;

        slide.HideImmediately();
        Assert.Equal((false, false), (slide.Object.ActiveSelf, badge.ActiveSelf));
        slide.Show();
        Assert.Equal((true, true), (slide.Object.ActiveSelf, badge.ActiveSelf));
        Seconds(2.1f);
        slide.Hide();
        // The object has to stay active while it slides out, and goes only at the end.
        // HideImmediately has no slide to wait for and switches it off at once.
        Assert.True(slide.Object.ActiveSelf);
        Seconds(2.1f);
        Assert.False(slide.Object.ActiveSelf);
    }

    static bool Near(Vector3 a, Vector3 b) => Vector3.Distance(a, b) < 0.05f;
}
