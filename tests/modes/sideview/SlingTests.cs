/*
 * Checks the sling missions: pulls, shots, skips, wins and losses, the camera and the layout of
 * the scenes. Open writes the saved place and mission before it loads the scene, so a test starts
 * at a chosen mission. Shots come either from the pointer, by Pull and a release, or from
 * AutoPlayer with an angle set in SlingshotController.Dictated. Reports written during a shot are
 * gathered in wrecks and firstHit, which Shoot clears and the tests read afterwards.
 */
using Hurtle.Modes.LiveOps;
using Hurtle.Modes.Sideview;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics2D;
using Tumble.Storage;
using Tumble.Time;
using Utils.Localizations;

namespace Hurtle.Tests.Modes.Sideview;

public class SlingTests : GameTest
{
    protected override string Build => "Ilvanne";

    readonly List<string> wrecks = [];
    string? firstHit;

    /// <summary>
    /// Of the values in a report only the first is kept. Wrecks pile up in the order in which they
    /// are reported, while each new FirstHit replaces the one before.
    /// </summary>
    public SlingTests() => Report.Written += (what, values) =>
    {
        if (what == "Wreck")
            wrecks.Add($"{values[0].Value}");
        else if (what == "FirstHit")
            firstHit = $"{values[0].Value}";
    };

    /// <summary>
    /// Place counts from 1 and mission from 0: Open(3, 0) stores lovi 2 and lomi 0. The values must
    /// be stored before LoadMain if the scene is to start with them.
    /// </summary>
    static void Open(int place, int mission)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", place);
        Prefs.SetInt("lomi", mission);
        Prefs.SetInt("lovi", place - 1);   // he comes there for the first time
        LoadMain();
    }

    /// <summary>A full pull, up to the end of the shot.</summary>
    void Shoot(int place, int mission, float angle)
    {
        Open(place, mission);
        (SlingshotController.Dictated, firstHit) = (angle, null);
        wrecks.Clear();
        var player = new AutoPlayer();
        // The shot is over once the next car is up, input is blocked or the sling is gone;
        // otherwise the loop gives up after 720 frames, 12 seconds at 60 a second.
        for (int frame = 0; frame < 60 * 12 && SlingshotController.Instance is { currentCarIndex: 0, blockInput: false }; frame++)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
    }

    /// <summary>By Escape, by the right button, and by another window that comes to the front.</summary>
    [Theory, InlineData(Key.Escape), InlineData(Key.RightButton), InlineData(null)]
    public void A_pull_that_is_taken_back_shoots_nothing(Key? key)
    {
        Open(1, mission: 0);
        var sling = SlingshotController.Instance!;
        Pull();
        if (key is { } pressed)
            Controls.SetKey(pressed, true);
        else
            App.SetFocused(false);
        // The pointer is still down in these two frames. The release comes only afterwards, and
        // must not fire a pull that was already taken back.
        Frames(2);
        App.SetFocused(true);
        Controls.SetPointer(false);
        Seconds(1);
        Assert.Equal((false, 0), (sling.IsPulled, sling.ShotsFired));
        Pull();
        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal(1, sling.ShotsFired);
    }

    /// <summary>
    /// Presses at (540, 900), drags to the given point and leaves the pointer down, so the caller
    /// decides when to let go. The two frames between let the sling see the press before the move.
    /// By default the drag is 340 in x and 140 in y.
    /// </summary>
    static void Pull(float x = 200, float y = 760)
    {
        Controls.MovePointer(new(540, 900));
        Controls.SetPointer(true);
        Frames(2);
        Controls.MovePointer(new(x, y));
        Seconds(0.5f);
    }

    /// <summary>What the last car has thrown over may fall much later.</summary>
    [Theory, InlineData(1, 1, false), InlineData(3, 0, true)]
    public void A_wreck_takes_the_band_out_of_nobodys_hand_unless_it_wins(int falls, int shots, bool isWon)
    {
        Open(1, mission: 1);
        Frames(5);
        Pull();
        // ToList settles which cars are to fall before the first one is destroyed. One wreck
        // leaves the band in the hand and the release shoots; three win the mission, so the band
        // is gone and the release shoots nothing.
        foreach (var parked in Find.All<SceneCar2D>().Take(falls).ToList())
            parked.DestroyCar();
        Frames(2);
        Assert.Equal((!isWon, isWon), (SlingshotController.Instance!.IsPulled, LiveOpsManager.Instance!.win));
        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal(shots, SlingshotController.Instance.ShotsFired);
    }

    /// <summary>By its key, which Escape presses too.</summary>
    [Fact]
    public void Who_has_touched_the_sling_can_leave_it()
    {
        Open(1, mission: 0);
        Frames(5);
        Controls.MovePointer(new(540, 900));
        Controls.SetPointer(true);
        Frames(2);
        Controls.SetPointer(false);
        Assert.True(GameManager.inGameplay);
        Seconds(1);
        Escape();
        WaitFor(static () => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        Pull();
        Controls.SetPointer(false);
        Frames(2);
        var sling = SlingshotController.Instance!;
        foreach (int next in (int[])[1, 2])   // the one in the air, and the one that waits
        {
            Seconds(1);
            Escape();
            Assert.Equal((next, true), (sling.currentCarIndex, GameManager.inGameplay));
            // Pressed again at once, Escape changes nothing; the second's wait at the head of the
            // loop is what lets the next press count.
            Escape();   // once too often
            Assert.Equal(next, sling.currentCarIndex);
        }

        GuiRectAnim skip = BoardManager.Instance!.GetBoard(BoardManager.Board.gamePlayLO)!.controllsAnims.Single();
        Assert.True(skip.show);
        Seconds(1);
        Escape();
        Assert.Equal((3, false), (sling.currentCarIndex, skip.show));   // no car is left, and nothing to skip

        static void Escape()
        {
            Controls.SetKey(Key.Escape, true);
            Frames(2);
            Controls.SetKey(Key.Escape, false);
            Frames(2);
        }
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Who_aims_well_wins_the_first_mission_with_three_cars(int place)
    {
        Open(place, mission: 0);
        Play(new AutoPlayer(), runs: 1);
        Assert.Equal(1, Prefs.GetInt("lomi"));
        Assert.True(CoinsManager.Instance!.CoinValue >= 1000, $"{CoinsManager.Instance.CoinValue} coins");
    }

    [Theory]
    [InlineData(0.5f, true)]    // something rolls on, and hits before the loss is counted
    [InlineData(3, false)]
    public void A_loss_is_final_once_its_page_counts(float later, bool isWon)
    {
        // The page is shown by hand after an EndGameplay without one, so the time until the late
        // success is exact. After 0.5 seconds the success still turns the loss into a win: index 2
        // and the full reward. After 3 seconds it comes too late: the index stays at 1 and a third
        // is paid.
        Open(1, mission: 1);
        var (missions, page) = (LiveOpsManager.Instance!, LiveOpsResultScreenController.Instance!);
        GameManager.Instance!.StartGameplay();
        Frames(5);
        GameManager.Instance.EndGameplay(showResutPage: false);
        BoardManager.Instance!.ShowBoard(BoardManager.Board.liveOps_resultPage);
        Seconds(later);
        missions.LiveOpsSuccess();
        Seconds(4);
        int full = missions.currentParameters.rewardValue;
        Assert.Equal((isWon, isWon ? 2 : 1), (missions.win, missions.missionIndex));
        Assert.Equal(isWon ? full : full / 3f, page.totalReward, 0.5f);
        Assert.Equal(missions.Pay(isWon ? 2 : 1).ToString("N0", System.Globalization.CultureInfo.InvariantCulture), page.nextRewardTxt!.Text);
    }

    [Theory, InlineData(1, "2"), InlineData(3, "1")]
    public void After_the_last_mission_the_page_names_the_level_that_comes(int place, string next)
    {
        // Mission 2 is the third and last of a place. From place 1 the page names 2, and from
        // place 3 it goes round to 1.
        Open(place, mission: 2);
        GameManager.Instance!.StartGameplay();
        Frames(5);
        LiveOpsManager.Instance!.LiveOpsSuccess();
        Seconds(4);
        Assert.Equal([next], LiveOpsResultScreenController.Instance!.nextSeriesTxt!.Parameters);
    }

    /// <summary>However quick or slow the finger is.</summary>
    [Theory, InlineData(0, 0.05f, 0), InlineData(0, 2, 0), InlineData(340, 0.05f, 1), InlineData(340, 2, 1)]
    public void The_distance_of_a_pull_says_whether_it_was_one(float drag, float seconds, int shots)
    {
        Open(1, mission: 0);
        Frames(5);
        Controls.MovePointer(new(540, 900));
        Controls.SetPointer(true);
        Frames(1);
        // A drag of 340 ends at (200, 730) and shoots after 0.05 seconds as well as after 2; a
        // drag of 0 shoots in neither case.
        Controls.MovePointer(new(540 - drag, 900 - drag / 2));
        Seconds(seconds);
        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal((shots, false), (SlingshotController.Instance!.ShotsFired, SlingshotController.Instance.IsPulled));
    }

    [Fact]
    public void The_menu_says_what_a_mission_pays_with_the_earnings_just_bought()
    {
        Open(1, mission: 0);
        ((IUpgrades)Car2DParameters.Instance!).Raise(Upgrade.Earnings);
        Assert.Equal(Digits.Grouped(LiveOpsManager.Instance!.Pay(0)), Find.First<MissionCard>()!.reward.Text);
    }

    [Fact]
    public void Who_aims_has_all_the_time_that_he_wants()
    {
        Open(1, mission: 2);
        Frames(5);
        var sling = SlingshotController.Instance!;
        // The sling is called directly here, without a pointer press. Neither 30 seconds of
        // holding the band nor 30 seconds with the next car waiting may end the gameplay.
        sling.OnSlingshotDown();
        Seconds(30);
        Assert.True(GameManager.inGameplay && sling.IsPulled);
        Controls.MovePointer(new(100, 100));
        Frames(2);
        sling.OnSlingshotUp();
        WaitFor(() => sling.currentCarIndex == 1, "the next car", seconds: 20);
        Seconds(30);
        Assert.True(GameManager.inGameplay);
    }

    [Fact]
    public void A_car_that_falls_out_of_the_world_ends_its_shot()
    {
        Open(1, mission: 0);
        var sling = SlingshotController.Instance!;
        Frames(5);
        sling.OnSlingshotDown();
        Controls.MovePointer(new(100, 100));
        Frames(3);
        sling.OnSlingshotUp();
        // Moved to x 2000 and a height of -30 just after the release, the car has to give way to
        // the next one within 5 seconds.
        sling.CurrentCar!.MyPosition = new(2000, -30, 0);
        WaitFor(() => sling.currentCarIndex == 1, "the next car", seconds: 5);
    }

    [Fact]
    public void Nine_of_ten_full_pulls_at_any_angle_hit_the_car_park_with_all_its_decks()
    {
        int hits = 0;
        // From 0 to 45 in steps of 5 makes ten shots, each in a freshly loaded scene, and one may
        // miss. A shot hits if a car was wrecked or if its first contact was reported as anything
        // but Line.
        for (float angle = 0; angle <= 45; angle += 5)
        {
            Shoot(1, mission: 2, angle);
            hits += wrecks.Count > 0 || firstHit is not (null or "Line") ? 1 : 0;   // who comes down before it may yet slide into it
        }
        Assert.InRange(hits, 9, 10);
    }

    [Fact]
    public void The_driver_flies_on_as_his_car_hits_something()
    {
        Open(1, mission: 0);
        var driver = Find.First<RoofDriver>()!;
        SlingshotController.Dictated = 12;
        var player = new AutoPlayer();
        for (int frame = 0; frame < 60 * 8 && !driver.HasLeft; frame++)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
        Assert.NotNull(firstHit);
        Seconds(0.3f);
        Assert.True(driver.Get<Body2D>()!.Velocity.Length() > 2);
        WaitFor(() => driver.Transform.Position.Y < 3, "his fall to the ground: no deck holds him", seconds: 4);
        Seconds(1);
        Assert.True(driver.Transform.Position.Y > 0.4f, $"{driver.Transform.Position}");   // he lies on it, not in it
    }

    /// <summary>So newcomers begin: he falls over the sling's own tower.</summary>
    [Theory, InlineData(1), InlineData(3)]
    public void One_sees_the_driver_of_a_weak_shot_until_the_next_car(int place)
    {
        Open(place, mission: 0);
        Frames(5);
        Pull(410, 830);
        // The drag is 130 by 70 instead of 340 by 140, and the range makes sure that it really
        // gives a weak shot.
        Assert.InRange(SlingshotController.Instance!.Stretch, 0.05f, 0.3f);
        Controls.SetPointer(false);
        var car = SlingshotController.Instance.CurrentCar!;
        WaitFor(() => car.HitAt is not null, "the first hit", seconds: 3);
        Seconds(0.2f);
        // Samples five times a second for as long as the camera follows. The driver's hips must
        // stay in the middle 80 percent of the view each time, with Z above 0 so that he is in
        // front of the camera.
        for (; CameraMove2D.Instance!.state == CameraMove2D.State.follow; Seconds(0.2f))
        {
            var seen = Camera.Main!.ToViewport(car.Chassis.Driver!.Hips);
            Assert.True(seen is { X: > 0.1f and < 0.9f, Y: > 0.1f and < 0.9f, Z: > 0 }, $"{seen}");
        }
    }

    [Fact]
    public void One_sees_each_car_leave_the_sling()
    {
        Open(1, mission: 2);
        var sling = SlingshotController.Instance!;
        for (int shot = 0; shot < 2; shot++)
        {
            // Both conditions matter: the next car may be up while the camera still follows the
            // last driver.
            WaitFor(() => sling.currentCarIndex == shot && CameraMove2D.Instance!.state == CameraMove2D.State.slingshot, "the car in the band");
            Seconds(1);
            Pull(200, 1200);
            Controls.SetPointer(false);
            for (int i = 0; i < 6; i++)
            {
                Seconds(0.1f);
                var seen = Camera.Main!.ToViewport(sling.CurrentCar!.MyPosition);
                Assert.True(seen is { X: > 0.15f and < 0.9f, Y: > 0.1f and < 0.9f }, $"Car {shot}: {seen}");
            }
        }
    }

    /// <summary>Two far wrecks in a row: between them one sees whom the eye has come back to.</summary>
    [Fact]
    public void No_view_flashes_by_between_two_far_wrecks()
    {
        Open(2, mission: 0);
        Seconds(1);
        var (camera, wreck) = (CameraMove2D.Instance!, Find.First<SceneCar2D>()!.Transform);
        camera.SetCloseUp(wreck);
        WaitFor(() => camera.state == CameraMove2D.State.slingshot, "the end of the first close-up", seconds: 3);
        Seconds(0.1f);
        // Asked for 0.1 seconds after the return, the second close-up has to wait: at 0.4 seconds
        // the sling is still in view, at 0.7 the close-up has begun.
        camera.SetCloseUp(wreck);
        Seconds(0.3f);
        Assert.Equal(CameraMove2D.State.slingshot, camera.state);
        Seconds(0.3f);
        Assert.Equal(CameraMove2D.State.cameraCloseUp, camera.state);
    }

    /// <summary>However short the shot was, one sees its driver come down; unless he who plays has seen enough.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void No_fall_is_cut_short_but_by_a_press(bool presses)
    {
        Open(3, mission: 0);
        var sling = SlingshotController.Instance!;
        SlingshotController.Dictated = 12;
        var player = new AutoPlayer();
        for (int frame = 0; frame < 60 * 8 && sling.CurrentCar!.HitAt is null; frame++)
        {
            player.BeforeFrame();
            Loop.RunFrame();
        }
        // The shot is ended right after the hit. 2.5 seconds later the next car is already up
        // while the camera still follows the driver; a press then brings it back within 0.1
        // seconds, and without one it returns by itself within another 2.5.
        sling.CurrentCar!.TryGameOver();
        Seconds(2.5f);
        Assert.Equal((1, CameraMove2D.State.follow), (sling.currentCarIndex, CameraMove2D.Instance!.state));
        float far = CameraMove2D.Instance.Transform.Position.X;
        Controls.SetPointer(presses);
        WaitFor(() => CameraMove2D.Instance.state == CameraMove2D.State.slingshot, "the next car", seconds: presses ? 0.1f : 2.5f);
        Assert.InRange(CameraMove2D.Instance.Transform.Position.X, sling.Transform.Position.X, far / 2);   // it cuts there
    }

    [Theory]
    [InlineData(1, 0, 12, "Parked0")]
    [InlineData(1, 0, 21, "Parked1")]
    [InlineData(1, 2, 32, "Parked2")]
    [InlineData(2, 1, 52, "Parked2")]   // beside the ball, which rolls over it
    [InlineData(3, 0, 10, "Parked0")]
    public void Each_target_has_its_angle(int place, int mission, float angle, string target)
    {
        Shoot(place, mission, angle);
        // The first wreck is the one that counts, since a car may go on to knock over others; with
        // none the value is null and the test fails.
        Assert.Equal(target, wrecks.FirstOrDefault());
    }

    /// <summary>A car flies in one plane: what hung behind it would stop it in free air.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Parcels_rise_and_sink_in_the_plane_of_the_shots_and_go_through_nothing(int place)
    {
        Open(place, mission: 0);
        foreach (var mission in LiveOpsSceneManager.Instance!.variants.SelectMany(static variant => variant.Children))
        {
            var parcels = mission.AllInChildren<WoodenContsruction2D>(inactiveToo: true).Select(static parcel => Way(parcel)).ToList();
            var cars = mission.AllInChildren<SceneCar2D>(inactiveToo: true).Select(static car => Way(car)).ToList();
            foreach (var (which, way) in parcels.Index())
            {
                string parcel = $"parcel {which} of {mission.Parent!.Name}/{mission.Name}: {way}";
                Assert.True(way.Min.Y > 0, $"In the ground: {parcel}");
                Assert.True(way.Min.Z < -1 && way.Max.Z > 1, $"Beside the shots: {parcel}");
                // Each parcel is compared only with those after it, so a pair is tested once, and
                // with all cars of the mission.
                Assert.False(parcels.Skip(which + 1).Concat(cars).Any(way.Meets), $"In another's way: {parcel}");
            }
        }
    }

    /// <summary>All that it takes up while it rises and sinks, with its balloons.</summary>
    static Bounds Way(Component thing)
    {
        // The animation is set to 0, 1/4, 1/2 and 3/4 of its duration and the bounds of the meshes
        // under the animated object are joined, so what hangs beside the thing counts too. Without
        // an AnimatedObject above it, the thing's own meshes are taken, the same in all four
        // rounds.
        var moved = thing.Object.InParents<AnimatedObject>();
        var way = Bounds.Empty;
        for (int quarter = 0; quarter < 4; quarter++)
        {
            moved?.SetAnimation(moved.AnimDuration * quarter / 4);
            foreach (var seen in (moved?.Object ?? thing.Object).AllInChildren<MeshRenderer>(inactiveToo: true))
                way = way.With(seen.Bounds);
        }
        return way;
    }
}
