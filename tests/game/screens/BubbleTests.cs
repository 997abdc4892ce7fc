/*
 * Checks when a Bubble opens, closes and accepts another thought. Show opens it at once, even over
 * a thought still waited for, while Change lets the old one close first. The tests step through
 * the times by hand and look at IsShowed on both sides of a change.
 */
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

public class BubbleTests : GameTest
{
    /// <summary>
    /// Tests that need other values copy it using a with expression, so this shared one stays as it
    /// is.
    /// </summary>
    static readonly Thoughts one = new(["wow"], 1, 1, 1, 1, IncreasingInterval: false, Loop: false);

    static Bubble NewBubble() => NewWidget<Bubble>(b => (b.bubbleAnim, b.emojiAnim, b.emojiIcon) = (NewWidget<AnimatedObject>(), NewWidget<AnimatedObject>(), NewWidget<Image>()));

    [Fact]
    public void Who_leaps_before_his_next_thought_has_come_thinks_of_the_leap()
    {
        var bubble = NewBubble();
        bubble.Show(one with { Loop = true });
        Seconds(1);
        bubble.Change(one with { Loop = true });
        Seconds(0.5f);
        Assert.False(bubble.IsShowed);
        // Change has left a thought waiting; Show must replace it at once instead of queuing
        // behind it.
        bubble.Show(one);
        Assert.True(bubble.IsShowed);
        Seconds(2);
        Assert.False(bubble.IsShowed);
    }

    [Fact]
    public void A_new_thought_waits_until_the_bubble_has_closed()
    {
        var bubble = NewBubble();
        bubble.Show(one);
        Seconds(1.4f);   // it closes
        bubble.Change(one);
        // 1.9 seconds after Show the bubble is still closed, and at 2.1 the new thought must be
        // there.
        Seconds(0.5f);
        Assert.False(bubble.IsShowed);
        Seconds(0.2f);
        Assert.True(bubble.IsShowed);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_had_no_thought_may_have_one_later(bool wasAway)
    {
        var bubble = NewBubble();
        bubble.Object.SetActive(!wasAway);
        // Two ways to end up without a thought: the bubble is inactive when asked, or Min is 0.
        // Neither may block the next Show.
        bubble.Show(wasAway ? one : one with { Min = 0 });
        bubble.Object.SetActive(true);
        Seconds(1);
        Assert.False(bubble.IsShowed);
        bubble.Show(one);
        Assert.True(bubble.IsShowed);
    }
}
