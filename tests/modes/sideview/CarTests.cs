/*
 * Checks the car of the side view, its driver, its upgrades and the camera. Some tests let Drive
 * play a whole run with an AutoPlayer, from empty prefs and a fixed seed, and then read what the
 * game reported. The constructor listens to those reports and fills seen and told, which Drive
 * empties before it loads the level, so they hold one run at a time. The other tests load the
 * level and move the car or the pointer by hand, waiting for states of CarController and GameRun
 * between the steps.
 */
using System.Globalization;
using System.Numerics;
using Hurtle.Levels;
using Hurtle.Modes.Sideview;
using Hurtle.Ragdolls;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics2D;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Sideview;

public class CarTests : GameTest
{
    protected override string Build => "Fenlow";

    /// <summary>
    /// Numbers from the reports under keys such as "Jump.speed". TryAdd keeps the first value of a
    /// run, so a later report of the same name changes nothing.
    /// </summary>
    readonly Dictionary<string, float> seen = [];
    /// <summary>
    /// Every report with its values, in the order they came, so that two runs can be compared line
    /// by line.
    /// </summary>
    readonly List<string> told = [];

    public CarTests() => Report.Written += (what, values) =>
    {
        told.Add(what);
        foreach (var (name, value) in values)
        {
            // The invariant culture keeps the decimal point the same whatever the machine's
            // language.
            told.Add(string.Create(CultureInfo.InvariantCulture, $"{name} {value}"));
            if (value is float or int)
                seen.TryAdd($"{what}.{name}", Convert.ToSingle(value));
        }
    };

    /// <summary>
    /// Plays one run from a known state. The same upgrade level goes to engine and boost, for each
    /// of the ids 1 to 3.
    /// </summary>
    void Drive(int place = 1, int upgrades = 0, int seed = 1)
    {
        // Has to come before the other prefs, which it would wipe, and it keeps one run's results
        // from reaching the next.
        Prefs.DeleteAll();
        SkipLogo();
        Prefs.SetInt("currentSelectedLevelPrefsID", place);
        Prefs.SetInt("attemptsCounter", 5);
        foreach (string key in (string[])["engineUpgradeIndex", "boostUpgradeIndex"])
            for (int id = 1; id <= 3; id++)
                Prefs.SetInt($"{key}{id}", upgrades);
        Dice.Seed(seed);
        Controls.SetPointer(false);
        seen.Clear();
        told.Clear();
        LoadMain();
        Play(new AutoPlayer(), runs: 1);
    }

    [Fact]
    public void Its_parts_hang_on_it()
    {
        LoadMain();
        var car = CarController.Instance!;
        var joints = car.Object.AllInChildren<FixedJoint2D>();
        Assert.NotEmpty(joints);
        // A joint without a connected body gives null here and fails too.
        Assert.All(joints, joint => Assert.Equal(car.Object.Name, joint.ConnectedBody?.Object.Name));
    }

    [Fact]
    public void Put_elsewhere_it_stays_there_as_its_parts_come_along()
    {
        LoadMain();
        var car = CarController.Instance!;
        var place = car.MyPosition + new Vector3(0, 50, 0);
        car.MyPosition = place;
        Frames(3);
        Assert.InRange(Vector3.Distance(place, car.MyPosition), 0, 0.5f);
    }

    [Theory, InlineData(0, true), InlineData(1, false)]
    public void Newcomers_are_told_in_its_flight_what_turns_it(int rounds, bool isTold)
    {
        Prefs.SetInt("TotalLoopCount", rounds);
        LoadMain();
        // Looked up among inactive objects as well, since the hint may be hidden until the flight.
        var hint = Find.First<EnableOnInput>(inactiveToo: true)!.inAirContent!;
        var player = new AutoPlayer();
        bool wasShown = false;
        WaitFor(() =>
        {
            player.BeforeFrame();
            // Checked in each frame, because the hint may be gone again by the first hit.
            wasShown |= hint.InChildren<Tumble.UI.Image>() is not null;
            return CarController.Instance is { HasHit: true };
        }, "the first hit");
        Assert.Equal(isTold, wasShown);
    }

    /// <summary>How fast it turns after half a second of touching one side of the screen in the air; forwards is below 0.</summary>
    static float TurnBy(float side)
    {
        Dice.Seed(1);
        Controls.SetPointer(false);
        Scenes.Load("showroom/halves");
        Frames(1);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the menu");
        // The middle of the screen; the touch in the air is 300 to one side of it, at 240 or 840.
        Controls.MovePointer(new(540, 500));
        Controls.SetPointer(true);
        WaitFor(() => CarController.Instance is { AfterJumpDelay: true, IsOnGround: false }, "the jump");
        Controls.SetPointer(false);
        // A few frames without a touch, so that the next one counts as new and isn't the hold that
        // made it jump.
        Frames(3);
        Controls.MovePointer(new(540 + side * 300, 500));
        Controls.SetPointer(true);
        Seconds(0.5f);
        Controls.SetPointer(false);
        return CarController.Instance!.carRigid.AngularVelocity;
    }

    [Fact]
    public void Each_half_of_the_screen_may_turn_it_its_own_way()
    {
        Scenes.Load("showroom/halves");
        Frames(2);
        CarTouchTypes.Instance!.SwitchTouchBoth(true);
        // TurnBy loads the scene anew, so the switch has to outlast a load. If the left side gives
        // 3, the right one must be below -2.
        Assert.True(TurnBy(-1) > TurnBy(1) + 5);
    }

    [Fact]
    public void A_new_one_leaves_the_lip_and_comes_down_where_the_levels_expect_it_each_time_alike()
    {
        Drive();
        Assert.InRange(seen["Jump.speed"], 24.5f, 27);
        Assert.InRange(seen["FirstHit.distance"], 88, 102);

        // A copy, since told itself may change while the second instance plays. Folders.Data is
        // shared by both, so it is kept here and put back at the end.
        var (first, own) = (told.ToList(), Folders.Data);
        using (var again = new CarTests())   // as in a process of its own
        {
            again.Drive();
            Assert.Equal(first, again.told);
        }
        Folders.Data = own;
    }

    [Theory, InlineData(1), InlineData(2)]
    public void Each_of_the_first_upgrades_takes_it_further_before_it_is_stuck(int place)
    {
        var ends = new List<float>();
        for (int upgrades = 0; upgrades < 4; upgrades++)
        {
            Drive(place, upgrades, seed: 4);   // a bad landing costs as much as an upgrade brings
            ends.Add(seen["RunEnd.distance"]);
        }
        // Pairs each run with the next: 0 with 1, 1 with 2 and 2 with 3 upgrades. After 100 m the
        // next has to bring at least 105.
        Assert.All(ends.Zip(ends.Skip(1)), static pair => Assert.True(pair.Second >= pair.First + 5, $"{pair.First} m, then {pair.Second} m"));
    }

    [Theory, InlineData(1, 14), InlineData(2, 22), InlineData(3, 30)]
    public void Upgrades_take_it_to_the_mast_and_through_the_target_there(int place, int upgrades)
    {
        // NaN lies in no range, so the test fails if the mast is never reported.
        float miss = float.NaN;
        // Measured at the moment of the report, as the car has moved on by the end of the run.
        // With a target at 20, a middle of 3 and the car at 21.5, the miss is 1.5 m.
        Report.Written += (what, _) =>
        {
            if (what == "Mast" && Find.First<HangingTarget>() is { } target)
                miss = MathF.Abs(target.Transform.Position.Y + target.middle - CarController.Position.Y);
        };
        Drive(place, upgrades);
        Assert.InRange(miss, 0, 2.5f);   // who comes rolling leaps up the rest
        Assert.True(seen.ContainsKey("Mast.height"), string.Join(", ", seen));
        Assert.InRange(Prefs.GetInt($"ReachedStars_{place}"), 1, 3);
    }

    [Fact]
    public void The_driver_climbs_out_of_a_car_that_ends_on_its_roof()
    {
        LoadMain();
        var (car, driver) = (CarController.Instance!, Find.First<RoofDriver>()!);
        GameManager.Instance!.StartGameplay();
        Frames(3);
        // Holds the car in the pose given below, so that it neither falls nor rolls off its roof.
        car.carRigid.IsKinematic = true;
        car.Transform.Rotation = Angles.ToTurn(0, 0, 180);
        Frames(1);
        // The driver's transform jumps up at once, but his hips must still be within half a metre
        // of this height after three frames, and reach the transform only half a second later.
        float hips = driver.Hips.Y;
        car.GameOver(destroyCar: false);
        Frames(3);
        Assert.True(driver.Transform.Position.Y > car.Transform.Position.Y + 1 && driver.Transform.Up.Y > 0.9f, $"{driver.Transform.Position} above {car.Transform.Position}");
        Assert.InRange(driver.Hips.Y - hips, -0.5f, 0.5f);   // one sees him climb
        Seconds(0.5f);
        Assert.Equal(driver.Transform.Position.Y, driver.Hips.Y, 0.2f);
    }

    [Fact]
    public void Each_hard_blow_costs_it_a_part_for_the_eye_alone()
    {
        LoadMain();
        var sheds = CarController.Instance!.Get<ShedsParts>()!;
        int all = sheds.parts.Length;
        // One blow more than there are parts: with 5 of them, left runs from 4 to -1, and the last
        // blow must do no harm.
        for (int left = all - 1; left >= -1; left--)
        {
            sheds.Lose(default);
            Assert.Equal(Math.Max(left, 0), sheds.parts.Count(static part => part.Enabled));
        }
        // The parts only vanish from sight; their joints must hold, so the car's physics stay as
        // they were.
        Assert.All(sheds.parts, static part => Assert.False(part.Get<Part2D>()!.AllJointsAreBreaked));
    }

    /// <summary>On its wheels, or through the air.</summary>
    [Theory, InlineData(1), InlineData(12)]
    public void A_car_that_wins_comes_to_a_stand_at_the_finish(float high)
    {
        LoadMain();
        var car = CarController.Instance!;
        GameManager.Instance!.StartGameplay();
        Frames(3);
        var finish = Find.First<FinishTrigger>()!.Transform.Position;
        Controls.SetPointer(true);
        car.Jump();
        // Only then are place and speed set, so that the boost can't add to them.
        WaitFor(() => car.AfterJumpDelay, "the end of the boost", seconds: 2);
        // 12 m before the finish at 26 m/s, so it gets there in about half a second.
        car.MyPosition = finish + new Vector3(-12, high, 0);
        car.MyVelocity = new(26, 0);
        WaitFor(static () => GameRun.Now.IsFinished, "the finish", seconds: 3);
        Controls.SetPointer(false);
        WaitFor(static () => GameRun.Now.IsOver, "the result", seconds: 3);
        Seconds(2);
        Assert.InRange(car.MyPosition.X - finish.X, -4, 9);
        Assert.InRange(car.MyPosition.Y - finish.Y, 0, 1);
        Assert.True(car.MyVelocity.Length() < 0.5f && car.Trans.Up.Y > 0.9f, $"{car.MyVelocity}, {car.Trans.Euler}");
    }

    [Fact]
    public void A_lost_run_is_over_at_once_and_its_driver_ends_another_way_each_time()
    {
        (string?, bool, int) Fall()
        {
            LoadMain();
            var (car, driver) = (CarController.Instance!, Find.First<RoofDriver>()!);
            WaitFor(() => car.AllWheelsTouchingSomething, "the wheels on the ground");
            GameManager.Instance!.StartGameplay();
            Frames(3);
            car.GameOver(destroyCar: false);
            Assert.True(GameRun.Now.IsOver);
            Seconds(2.5f);
            // The height is cut to tenths of a metre, 1.23 becoming 12, so that tiny differences
            // don't pass for another end.
            return (driver.Pose, driver.Object.ActiveInTree, (int)(10 * (driver.Transform.Position.Y - car.MyPosition.Y)));
        }
        // ToList plays the six runs once; without it each use of ends would play them again.
        var ends = Enumerable.Range(0, 6).Select(_ => Fall()).ToList();
        Assert.True(ends.Distinct().Count() >= 5, string.Join(", ", ends));
    }

    /// <summary>Who slides on behind his result has lost, and doesn't cheer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void It_reaches_the_finish_only_before_its_result(bool isLate)
    {
        LoadMain();
        var car = CarController.Instance!;
        GameManager.Instance!.StartGameplay();
        Frames(3);
        // The late case waits for the result before the car is put at the finish; otherwise both
        // cases are the same.
        if (isLate)
        {
            car.GameOver(destroyCar: false);
            WaitFor(static () => GameRun.Now.IsOver, "the result");
        }
        Controls.SetPointer(true);   // else it has come to rest before its finish hears of it
        car.TeleportAtTheEnd();
        Frames(10);
        Assert.Equal(!isLate, GameRun.Now.IsFinished);
    }

    [Fact]
    public void The_camera_swings_to_its_other_side_the_short_way()
    {
        LoadMain();
        var views = Find.First<RunViews>()!;
        // Brings the camera to -36 degrees almost at once. From there to 40 the short way is 76
        // degrees through 0; the long way would leave the range below.
        views.onMenu = new() { turn = new(0, -36, 0), seconds = 0.01f };
        Frames(3);
        views.onMenu = new() { turn = new(0, 40, 0), seconds = 0.5f };
        for (int i = 0; i < 40; i++)
        {
            Frames(1);
            // Taken as a signed angle from 0, so that 324 degrees reads as -36.
            Assert.InRange(Angles.Between(0, views.Transform.LocalEuler.Y), -37, 41);
        }
    }
}
