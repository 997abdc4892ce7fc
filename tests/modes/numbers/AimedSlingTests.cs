/*
 * Plays the aimed sling with a simulated finger. Both tests wait until a run can start, put the
 * pointer on AutoPlayer.Thumb before pressing it, and pull back once the run has begun. One keeps
 * holding, the other lets go and looks at the flying car.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Input;

namespace Hurtle.Tests.Modes.Numbers;

public class AimedSlingTests : GameTest
{
    protected override string Build => "Dunmarra";

    [Fact]
    public void Who_aims_has_all_the_time_that_he_wants()
    {
        Scenes.Load("showroom/aimed");
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the play menu");
        Seconds(2);
        Controls.MovePointer(AutoPlayer.Thumb);
        Controls.SetPointer(true);
        WaitFor(() => GameManager.inGameplay, "the run", seconds: 2);
        Controls.MovePointer(AutoPlayer.Thumb - new Vector2(0, 300));
        // The finger stays down for the whole time, and the run must neither fire nor end by
        // itself.
        Seconds(30);
        Assert.True(GameManager.inGameplay);
    }

    [Theory]
    [InlineData(-300)]
    [InlineData(300)]
    public void A_car_turns_with_its_sling_and_keeps_that_on_its_way_down(float aside)
    {
        Scenes.Load("showroom/aimed");
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the play menu");
        Seconds(2);   // until the key that starts is in its place
        Controls.MovePointer(AutoPlayer.Thumb);
        Controls.SetPointer(true);
        WaitFor(() => GameManager.inGameplay, "the run", seconds: 2);
        Seconds(0.2f);
        Controls.MovePointer(AutoPlayer.Thumb + new Vector2(aside, -300));
        Seconds(1);
        Controls.SetPointer(false);
        Seconds(0.5f);
        var car = Played.Current!;
        // The nose points away from the side of the pull: with aside at 300, Forward.X has to be
        // below -10 / 300, about -0.033, and with -300 above 0.033.
        Assert.True(car.Velocity.Z > 10 && car.Object.Transform.Forward.X * aside < -10, $"{car.Velocity}, {car.Object.Transform.Forward}");
    }
}
