/*
 * Follows the hand that teaches switching in the first race: hidden at first, over the right key
 * near a border, and gone once that key is pressed.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.MatchRace;

public class LessonTests : RaceTest
{
    static SceneObject Hand => Find.First<SwitchLesson>()!.hand;

    [Fact]
    public void In_the_first_race_a_hand_taps_the_form_that_the_ground_wants_until_it_is_chosen()
    {
        Start();
        Seconds(1);   // the row of forms is there
        Assert.False(Hand.ActiveSelf);

        PutBeforeBorder(0.1f);
        WaitFor(() => Hand.ActiveSelf, "the hand", seconds: 2);
        // Single also demands that no second key suits the ground.
        var wanted = Find.First<CarTypeButtonController>()!.Buttons.Single(key => Track.CurrentChunk!.IsHomeOf(key.carTypeEnum));
        Assert.Equal(wanted.Transform.Position, Hand.Transform.Position);

        wanted.ButtonClick();
        Frames(2);
        Assert.Equal((false, System.Numerics.Vector3.One), (Hand.ActiveSelf, wanted.Transform.LocalScale));
    }
}
