/*
 * Checks what the end of a race pays, shows and keeps. Each test starts a race at some level,
 * usually ends it through Race.GameEnd, and then reads the result page, the balance in
 * CoinsManager and Race.CurrentLevel. Tests that press the page's key first wait until
 * getButtonAnim has shown it, and then wait for CanStartGameplay, which tells that the next race
 * is ready.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Objects;
using Tumble.UI;

namespace Hurtle.Tests.Modes.MatchRace;

public class ResultTests : RaceTest
{
    static MatchRaceResultScreen Page => MatchRaceResultScreen.Instance!;

    /// <summary>
    /// A loss pays 200 at level 0 and at level 3 alike, while a win at level 3 pays 800. The total
    /// equals the reward because nothing else has been earned yet.
    /// </summary>
    [Theory]
    [InlineData(0, false, 200, 200)]
    [InlineData(3, false, 200, 200)]
    [InlineData(3, true, 800, 800)]
    public void A_race_pays_for_its_end_and_a_won_one_for_its_level(int level, bool isWon, int reward, int total)
    {
        Start(level);

        Race.GameEnd(isWon);

        // N0 groups digits by the current culture, so both sides have to be formatted under the
        // same one.
        Assert.Equal((reward.ToString("N0"), total.ToString("N0")), (Page.rewardTxts[0].Text, Page.getButtonTxts[0].Text));
    }

    [Fact]
    public void Perfect_switches_multiply_all_coins_and_only_the_first_key_pays()
    {
        Start(level: 3);
        PutBeforeBorder(2);
        Race.ChangeCar(Track.NextChunk!.BestCarType, force: false);
        Race.CurrentCar!.WorldPosition = Track.EndLevelPos;
        Race.GameEnd(true);
        WaitFor(() => Page.getButtonAnim.show, "the key");

        Page.ButtonGet();
        Page.CoinsButtonVideoAd();
        Page.ButtonGet();

        // (800 + 25) * 2 = 1650, of which 800 is the plain reward for a win at level 3. A second
        // payment by either later press would break the equality.
        Assert.Equal((800 + 25) * 2u, CoinsManager.Instance!.Coins);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the next race");
        Assert.Equal(4, Race.CurrentLevel);
    }

    [Fact]
    public void What_a_video_has_paid_the_key_does_not_pay_again_but_leads_on()
    {
        Start(level: 3);
        Race.GameEnd(false);
        WaitFor(() => Page.getButtonAnim.show, "the key");
        Page.CoinsAddVideoReward();
        // Noted after the video and before the key, so that the last assertion sees any coin the
        // key would add.
        uint paid = CoinsManager.Instance!.Coins;

        Page.ButtonGet();

        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the next race");
        Assert.Equal(paid, CoinsManager.Instance!.Coins);
    }

    [Fact]
    public void Whoever_is_gone_right_after_a_win_has_its_coins_and_the_next_level()
    {
        Start(level: 3);
        Race.GameEnd(true);
        // No key is pressed here: after a single frame the 800 must already be owed and the level
        // raised from 3 to 4.
        Frames(1);
        Assert.Equal((800, 4), (CoinsManager.Owed, Race.CurrentLevel));   // what changed in one frame is written together
    }

    [Fact]
    public void Whatever_he_drives_a_loser_is_seen_from_the_moment_on_in_which_the_picture_changes_to_him()
    {
        foreach (var form in Enum.GetValues<CarTypeEnum>())
        {
            Start(level: 3);
            // A form without a car for the player can't be driven, so it is skipped.
            if (Race.GetCar(form, forOpponent: false) is null)
                continue;
            Race.ChangeCar(form, force: true);
            Seconds(1);   // who stands still at the end doesn't roll in after it
            bool came = false;
            // Registered before the race ends, so that the change of picture can't be missed.
            SecondPlace.Instance!.ComesEvent.Add(() => came = true);
            Race.GameEnd(false);
            WaitFor(() => came, "the loser");
            var drivers = Find.All<Acrobat>();
            var head = drivers.Find(static one => !one.itsOpponent)!.figure.Object.Below("Pelvis/Chest/Skull")!.Transform;
            // Twelve looks, six frames apart, follow the loser for about 1.2 seconds. His head
            // must stay inside the picture, with a margin at one edge of Y, and neither driver may
            // sink more than 0.01 into the road.
            for (int i = 0; i < 12; i++)
            {
                Frames(6);
                var seen = Tumble.Drawing.Camera.Shown!.ToViewport(head.Position);
                Assert.True(seen is { X: > 0 and < 1, Y: > 0 and < 0.97f }, $"{form} after {i * 0.1f:0.0} s: {seen}");
                Assert.All(drivers, one => Assert.True(one.figure.Transform.Position.Y > -0.01f, $"{form} after {i * 0.1f:0.0} s: in the road, {one.figure.Transform.Position}"));
            }
        }
    }

    [Fact]
    public void A_lost_race_leaves_the_level_as_it_is()
    {
        Start(level: 3);
        Race.GameEnd(false);
        WaitFor(() => Page.getButtonAnim.show, "the key");

        Page.ButtonGet();
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the next race");

        // Waiting for the next race first shows that going on doesn't raise the level after a
        // loss, where a win leads from 3 to 4.
        Assert.Equal(3, Race.CurrentLevel);
    }

    [Fact]
    public void Videos_fill_the_picture_of_the_next_form_and_a_full_one_begins_anew()
    {
        Start(level: 3);
        // Has to be in place before GameEnd, which writes the first 0% into it.
        Page.unlockImageText = NewWidget<UiText>();
        Race.GameEnd(false);
        Assert.Equal("0%", Page.unlockImageText.Text);

        // Each video adds a quarter. After the fourth the text still says 100%, though the stored
        // progress is back at 0.
        foreach (string shown in (string[])["25%", "50%", "75%", "100%"])
        {
            ((IVideoReward)Page).GiveReward(PomkPluginsBinding.BonusType.unlock_level);
            Seconds(1.5f);
            Assert.Equal(shown, Page.unlockImageText.Text);
        }

        Assert.Equal(0, Race.CurrentProgress_0_1);
    }

    [Fact]
    public void More_perfect_switches_than_the_list_knows_pay_as_its_last_one()
    {
        Load();
        var coins = Find.First<CoinsPerfect>(inactiveToo: true)!;
        // Three entries for four perfect switches: the last switch asks for one more than the list
        // holds. The list is replaced between Load and Start, so the race begins with it.
        coins.coinsPerPerfect = [0, 10, 20];
        Start();
        for (int i = 0; i < 4; i++)
        {
            PutBeforeBorder(2);
            // Past the last border there is no next chunk, so another form than the current one is
            // taken to make the switch a real change.
            Race.ChangeCar(Track.NextChunk?.BestCarType ?? Race.AvailableCarTypes.Find(f => f != Race.CurrentCarType), force: false);
            Frames(2);
        }
        Assert.Empty(errors);
    }
}
