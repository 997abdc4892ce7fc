/*
 * Races the player's form against an opponent over a row of terrains and checks switching, speed,
 * allocation and the finish. Start loads a level and begins the race; many tests then move the
 * forms by hand, so that a border or the end comes when they want it, while others leave the
 * switching to an AutoPlayer. What happened is read from the controller or gathered from its
 * events, to which a test must subscribe before it acts.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.MatchRace;

public class RacingTests : RaceTest
{
    [Fact]
    public void Switches_at_borders_count_up_and_a_late_one_starts_again()
    {
        Start(level: 3);
        var heard = new List<(bool, int)>();
        CarTypeController.CarTypeChangedEvent += (_, isPerfect, count) => heard.Add((isPerfect, count));

        for (int i = 0; i < 2; i++)
        {
            PutBeforeBorder(2);
            // Switched two metres before the border to the form that the next terrain wants, which
            // counts as perfect. The twenty frames carry it across, so that NextChunk is another
            // one in the second round.
            Assert.True(Race.ChangeCar(Track.NextChunk!.BestCarType, force: false));
            Frames(20);   // over the border
        }
        PutBeforeBorder(40);
        Race.ChangeCar(Race.AvailableCarTypes.Find(f => f != Race.CurrentCarType), force: false);

        // The count stands at 1 before the first switch, so two perfect ones tell 2 and 3, and the
        // one made 40 metres from the border sets it back to 1.
        Assert.Equal([(true, 2), (true, 3), (false, 1)], heard);
    }

    [Fact]
    public void A_switch_hands_over_place_and_speed_and_puts_the_new_form_on_the_ground()
    {
        Start(level: 3);
        Seconds(2);
        var old = Race.CurrentCar!;
        // Lifted by four, so that a new form which simply took over the whole position would be
        // found in the air instead of at height 0.
        old.LocalPosition += new System.Numerics.Vector3(0, 4, 0);
        var next = Race.AvailableCars.First(c => c != old);

        Assert.True(Race.ChangeCar(next.MyCarType, force: false));
        // The form is already the current one, so the second call must refuse.
        Assert.False(Race.ChangeCar(next.MyCarType, force: false));

        Assert.Equal((old.LocalPosition.X, 0, old.Velocity), (next.LocalPosition.X, next.LocalPosition.Y, next.Velocity));
        Assert.False(old.Object.ActiveSelf);
        Assert.Equal(next.Transform, CameraFollow.Instance!.target);
    }

    [Fact]
    public void Before_the_race_no_key_switches()
    {
        Load(level: 3);
        var before = Race.CurrentCar;

        Assert.False(Race.ChangeCar(Race.AvailableCarTypes.Find(f => f != Race.CurrentCarType), force: false));

        Assert.Equal(before, Race.CurrentCar);
    }

    [Fact]
    public void Who_drives_into_the_wrong_terrain_slows_down_and_sinks()
    {
        Start(level: 3);
        Seconds(2);
        Assert.True(Race.CurrentCar!.Velocity > 17, $"{Race.CurrentCar.Velocity} m/s on his own terrain");
        PutBeforeBorder(1);
        Frames(30);

        var terrain = Track.CurrentChunk!;
        // Half a second after the border the speed has come within 1 of the terrain's share of
        // VehicleSpeed; the height is given another second and a half.
        Assert.Equal(Race.VehicleSpeed * terrain.GetSpeedMultiplier(Race.CurrentCarType), Race.CurrentCar.Velocity, 1f);
        Seconds(1.5f);
        Assert.Equal(terrain.GetTargetHeight(Race.CurrentCarType), Race.CurrentCar.LocalPosition.Y, 0.05f);
    }

    [Fact]
    public void Between_two_switches_a_race_allocates_nothing()
    {
        Start(level: 12);
        // Whatever the start of the race allocates has to be over before the measuring begins.
        Seconds(2);
        var (player, opponent) = (Race.CurrentCar!, Race.OpponentCurrentCar!);

        Assert.Equal(0, Allocated(() =>
        {
            player.WorldPosition = player.WorldPosition with { X = 20 };   // so that no border comes
            opponent.WorldPosition = opponent.WorldPosition with { X = 18 };
            Frames(1);
        }));
    }

    [Fact]
    public void If_both_pass_the_end_in_one_frame_the_race_ends_once_and_the_player_has_won()
    {
        Start();
        var ends = new List<bool>();
        CarTypeController.LevelEndedEvent += (_, _, isWon, _) => ends.Add(isWon);
        var end = Track.EndLevelPos.X + 1;
        // Both are put behind the end anew in each frame until neither has a terrain left to
        // enter, so they reach the finish together. The frames after the loop leave time for a
        // second ending, which must not come.
        while (Track.NextChunk is not null || Track.OpponentNextChunk is not null)
        {
            Race.CurrentCar!.WorldPosition = Race.CurrentCar.WorldPosition with { X = end };
            Race.OpponentCurrentCar!.WorldPosition = Race.OpponentCurrentCar.WorldPosition with { X = end };
            Frames(1);
        }
        Frames(10);

        Assert.Equal([true], ends);
        Assert.True(Race.IsFinishAnim);
    }

    [Fact]
    public void The_winner_stops_at_the_arch_of_his_perfect_switches()
    {
        Start();
        // The finish animation counts as part of the race here, so Play returns only when that is
        // over too.
        Play(new AutoPlayer(new SwitchStyle { Delay = -0.1f }), ofRace: () => Race.IsGame || Race.IsFinishAnim);
        Seconds(4);

        // Platforms count from 0, so three perfects belong to platform 2.
        int place = Race.CurrentPerfects - 1;
        Assert.Equal(2, place);
        Assert.Equal(ChunkFinish.Instance!.platforms[place].Position.X, Race.CurrentCar!.WorldPosition.X, 6f);
    }

    [Fact]
    public void Behind_the_line_the_land_of_the_last_terrain_goes_on()
    {
        for (int level = 0; level < 6; level++)
        {
            Start(level);
            var looks = ChunkFinish.Instance!.looks;
            Assert.All(Track.ChunksPool, terrain => Assert.Contains(looks, look => look.terrain == terrain));
            var shown = Assert.Single(looks, static look => look.beside!.ActiveSelf);
            // Only the beginning is compared, because a terrain on the track may carry a longer
            // name than the one in the pool.
            Assert.StartsWith(shown.terrain!.Name, Track.Chunks[^1].Name);
        }
    }

    [Fact]
    public void Who_switches_in_time_wins_and_who_never_does_loses()
    {
        Assert.Equal((true, false), (Wins(new SwitchStyle { Delay = -0.1f }), Wins(new SwitchStyle { Switches = false })));
    }

    /// <summary>
    /// Both styles get the same level, so only the switching can make the difference. The victory
    /// is read once IsGame has fallen.
    /// </summary>
    static bool Wins(SwitchStyle style)
    {
        Start(level: 5);
        Play(new AutoPlayer(style), ofRace: () => Race.IsGame);
        return Race.ItsVictory;
    }

    /// <summary>
    /// The player moves inside the condition, because WaitFor asks it again and again while the
    /// game runs on. A race that doesn't end within 90 seconds fails.
    /// </summary>
    static void Play(AutoPlayer player, Func<bool> ofRace) =>
        WaitFor(() =>
        {
            player.BeforeFrame();
            return !ofRace();
        }, "the end of the race", seconds: 90);
}
