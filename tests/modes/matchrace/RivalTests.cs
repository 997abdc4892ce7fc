/*
 * Races the rival against a player who is either simulated by AutoPlayer or placed by hand. The
 * simulated player acts in BeforeFrame, then one frame passes, and the state is checked after it,
 * so that a fault lasting a single frame is noticed too.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.MatchRace;

public class RivalTests : RaceTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(12)]
    public void Nobody_overtakes_who_switches_in_time(int level)
    {
        // Tracks are drawn by chance, so each level is raced three times.
        for (int race = 0; race < 3; race++)
        {
            Start(level);
            var player = new AutoPlayer(new SwitchStyle { Delay = -0.1f });
            while (Race.IsGame)
            {
                player.BeforeFrame();
                Frames(1);
                Assert.Equal(1, CarTypeController.PlayerPosition);
            }
            Assert.True(Race.ItsVictory);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Behind_the_player_the_rival_takes_the_best_form_and_ahead_of_him_often_another_one(bool isAhead)
    {
        int right = 0;
        const int races = 12;
        for (int race = 0; race < races; race++)
        {
            Start(level: 5);
            Frames(2);
            var (player, rival) = (Race.CurrentCar!, Race.OpponentCurrentCar!);
            // Read before the rival is moved, because his current chunk changes once he has
            // crossed the border. The comparison further down reads the chunk he has come to.
            float border = Track.OpponentCurrentChunk!.EndPosition.X;
            rival.WorldPosition = rival.WorldPosition with { X = border };
            player.WorldPosition = player.WorldPosition with { X = border + (isAhead ? -30 : 30) };
            Frames(20);   // longer than he hesitates
            right += Race.OpponentCurrentCarType == Track.OpponentCurrentChunk!.RandomBestCarType ? 1 : 0;
        }
        // Behind the player all twelve choices must be the best form. Ahead of him one other
        // choice in twelve is enough.
        Assert.Equal(isAhead, right < races);
    }

    [Theory]
    [InlineData(0.2f)]
    [InlineData(-0.1f)]
    public void Each_side_has_one_driver_in_his_seat_or_on_the_roof(float delay)
    {
        Start(level: 3);
        var player = new AutoPlayer(new SwitchStyle { Delay = delay });
        int onRoof = 0;
        // Goes on through the finish animation, but for 3600 frames at most, a minute at 60 frames
        // a second.
        for (int frame = 0; frame < 60 * 60 && (Race.IsGame || Race.IsFinishAnim); frame++)
        {
            player.BeforeFrame();
            Frames(1);
            foreach (var acrobat in Find.All<Acrobat>())
            {
                bool isUp = acrobat.figure.Object.ActiveSelf;
                // The figure on the roof and the driver in the seat must differ in being active:
                // both would show him twice, neither would leave the car empty.
                Assert.NotEqual(isUp, (acrobat.itsOpponent ? Race.OpponentCurrentCar : Race.CurrentCar)!.driver!.ActiveSelf);
                onRoof += isUp ? 1 : 0;
            }
        }
        // Proves that somebody was up there at all. Both sides count, so a frame can add two.
        Assert.True(onRoof > 60);
    }
}
