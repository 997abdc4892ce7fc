/*
 * Checks that thought bubbles and coin notes stay off the player's head. One test lets an
 * AutoPlayer finish a run and measures what is shown in each frame; the other asks BubblePlace
 * directly, with heads at chosen places. Both describe the head as a ShownSpot, a middle and a
 * radius in canvas units.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.UI;

namespace Hurtle.Tests.Screens;

/// <summary>What is told during a run leaves the player's face free.</summary>
public class FreeFaceTests : GameTest
{
    /// <summary>
    /// Half the width and height, as the checks run from -room to room around the middle.
    /// </summary>
    static readonly Vector2 room = new(528, 715);

    [Fact]
    public void Neither_thoughts_nor_coins_cover_his_head_in_a_run()
    {
        LoadMain();
        var player = new AutoPlayer();
        int thoughts = 0, coins = 0;
        while (player.Runs < 1)
        {
            player.BeforeFrame();
            Frames(1);
            if (!GameManager.inGameplay || GameManager.Instance!.canvasRect is not { } canvas || Played.Current?.Head is not { } head)
                continue;
            var spot = ShownSpot.OfHead(head, canvas, Camera.Shown!);
            var bubble = BubblesManager.Instance!.playerBubble;
            if (bubble.IsSeen && bubble.Place is not null)
            {
                thoughts++;
                AssertFree(spot, canvas, ((RectTransform)bubble.turned[0]).Area);
            }
            foreach (var sum in PointsManager.Instance!.hitNotificationAnimBuffer)
                if (sum.Object.ActiveSelf)
                {
                    coins++;
                    AssertFree(spot, canvas, ((RectTransform)sum.txt!.Transform).Area);
                }
        }
        // Without enough samples of both kinds the run would prove nothing, since the loop passes
        // when nothing is shown.
        Assert.True(thoughts > 60 && coins > 10, $"{thoughts} and {coins}");
    }

    static void AssertFree(ShownSpot head, RectTransform canvas, Rect area)
    {
        var (min, max) = (canvas.ToLocal(new(area.Min, 0)).AsVector2(), canvas.ToLocal(new(area.Max, 0)).AsVector2());
        // Clamping the middle into the rectangle gives the rectangle's nearest point, and 0 if the
        // middle lies inside. With a radius of 120, a rectangle 100 units away fails, as more than
        // 108 is needed.
        float apart = Vector2.Distance(Vector2.Clamp(head.Middle, min, max), head.Middle);
        Assert.True(apart > 0.9f * head.Radius, $"{apart} of {head.Radius} units from the middle of his head");
    }

    [Theory]
    [InlineData(0, 0, 120, 0, 1, false)]
    [InlineData(450, 0, 120, 0, 1, true)]    // at the right edge
    [InlineData(-450, 0, 120, 0, 1, false)]
    [InlineData(0, 600, 120, 0, 1, false)]   // below what stands at the top
    [InlineData(0, 0, 120, 0, -1, false)]    // head down
    [InlineData(0, 0, 330, 0, 1, false)]
    [InlineData(0, 0, 700, 0, 1, null)]      // he fills the picture
    [InlineData(0, 950, 120, 0, 1, null)]
    public void A_thought_is_at_the_side_that_has_room(float x, float y, float radius, float crownX, float crownY, bool? isLeft)
    {
        var head = new ShownSpot(new(x, y), radius);
        var crown = new Vector2(crownX, crownY);
        // The call with true counts only if the one with false finds no place; null from both
        // means no bubble.
        var place = BubblePlace.Near(head, crown, false, room) ?? BubblePlace.Near(head, crown, true, room);
        Assert.Equal(isLeft, place?.IsLeft);
        if (place is not { } there)
            return;
        var tip = there.Clear(head, there.Tip);
        // Adds 150 units to the side the bubble extends to. A left one with its tip at -300
        // reaches 450, within 528; with its tip at 300 it reaches back to 150.
        Assert.InRange(MathF.Abs(tip.X) + (there.IsLeft == tip.X < 0 ? 150 : -150), -room.X, room.X);
        Assert.InRange(tip.Y + 150, -room.Y, room.Y);
    }
}
