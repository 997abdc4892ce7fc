using Hurtle.Modes.MatchRace;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.MatchRace;

public class RivalTests : RaceTest
{
    [Fact]
    public void The_rival_gets_further_after_each_win_of_the_player_and_less_far_after_a_loss()
    {
        var paces = new List<float>();
        foreach (bool wins in new[] { true, true, false, true })
        {
            Start();
            Frames(5);
            paces.Add(Race.opponentParent.LocalScale.X);
            Assert.Equal(1, Race.opponentParent.LocalScale.X * Race.OpponentCurrentCar!.Transform.LocalScale.X, 0.001f);   // he himself stays as long as he is
            Race.GameEnd(wins);
        }

        Assert.True(paces[1] > paces[0] && paces[2] > paces[1] && paces[3] < paces[2], string.Join(", ", paces));
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(-0.1f)]
    public void Each_side_has_one_driver_in_his_seat_or_on_the_roof(float delay)
    {
        Start(level: 3);
        var player = new AutoPlayer(new SwitchStyle { Delay = delay });
        int onRoof = 0;
        for (int frame = 0; frame < 60 * 60 && (Race.IsGame || Race.IsFinishAnim); frame++)
        {
            player.BeforeFrame();
            Frames(1);
            foreach (var acrobat in Find.All<Acrobat>())
            {
                bool isUp = acrobat.figure.Object.ActiveSelf;
                Assert.NotEqual(isUp, (acrobat.itsOpponent ? Race.OpponentCurrentCar : Race.CurrentCar)!.driver!.ActiveSelf);
                onRoof += isUp ? 1 : 0;
            }
        }
        Assert.True(onRoof > 60);
    }
}
