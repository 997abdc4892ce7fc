/*
 * Checks how finger, keys, wheel and stick become throttle, brakes and steering, and when the view
 * of the thrown driver takes over. Plain Instance here is that of NewMobileVehicleInputProvider,
 * through the static using. The steering mode has to be chosen before Drive, which sets the
 * provider up. TakeWheel does both and leaves the wheel held, and WatchDriver relies on that to
 * reach its crate.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using Hurtle.Vehicles;
using MultiProject;
using Tumble.Content;
using Tumble.Input;
using Tumble.Maths;
using Tumble.Storage;
using Tumble.Time;
using Tumble.UI;
using static Hurtle.Modes.OffRoad.NewMobileVehicleInputProvider;

namespace Hurtle.Tests.Modes.OffRoad;

public class SteeringTests : OffRoadTest
{
    /// <summary>
    /// The build counts as well as the mode: play_auto steers by itself in Nethrin but gives a
    /// wheel in Pallaway.
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Nethrin, "", SteeringType.AutomaticSteering)]
    [InlineData(MultiProjectTypeEnum.Nethrin, "play_auto", SteeringType.AutomaticSteering)]
    [InlineData(MultiProjectTypeEnum.Nethrin, "play_manual", SteeringType.SteeringWheel)]
    [InlineData(MultiProjectTypeEnum.Nethrin, "play_stick", SteeringType.Joystick)]
    [InlineData(MultiProjectTypeEnum.Pallaway, "play_auto", SteeringType.SteeringWheel)]
    public void The_chosen_mode_says_how_one_steers(MultiProjectTypeEnum build, string mode, SteeringType steering)
    {
        LevelModesManager.CurrentLevelMode = mode;
        Drive(build: build);
        Assert.Equal(steering, currentSteering);
    }

    [Fact]
    public void Before_the_run_and_with_an_empty_tank_there_is_no_throttle()
    {
        Drive(fuel: 3);
        GameManager.inGameplay = false;
        Hold(true);
        Controls.SetKey(Tumble.Input.Key.W, true);
        Frames(2);
        // Finger and key are both down, so it is the missing run alone that keeps the throttle at
        // 0.
        Assert.Equal(0, Instance!.Throttle());
        Controls.SetKey(Tumble.Input.Key.W, false);
        GameManager.inGameplay = true;
        Frames(1);
        // The key is up again, but the finger still holds, and that is enough for full throttle.
        Assert.Equal(1, Instance.Throttle());
        // A tank of 3 is used up within these 3.2 seconds of full throttle.
        Seconds(3.2f);
        Assert.Equal(0, Instance.Throttle());
    }

    [Fact]
    public void Who_looks_back_beside_his_road_turns_round_and_comes_back_to_it()
    {
        Drive();
        Car.Transform.Place(new(4, 0.2f, 60), Angles.ToTurn(0, 180, 0));
        // The speed matches the turned car, which therefore really drives away from its goal at
        // first.
        Wheels.Body.Velocity = new(0, 0, -12);
        Hold(true);
        Seconds(12);
        Assert.True(MathF.Abs(Place.X) < 3 && Wheels.Transform.Forward.Z > 0, $"{Place}");
    }

    /// <summary>
    /// Starts a run in manual mode with the finger resting on the middle of a new wheel, so that
    /// callers can state a drag as an offset from the pointer's place. The canvas has to exist
    /// before the wheel, which becomes its child.
    /// </summary>
    static SteeringWheelControl TakeWheel()
    {
        LevelModesManager.CurrentLevelMode = LevelModesManager.Manual;
        Drive();
        NewWidget<Canvas>();
        var wheel = NewWidget<SteeringWheelControl>(parent: Tumble.Objects.Find.First<Canvas>()!.Object);
        ((RectTransform)wheel.Transform).Size = new(1080, 800);
        Instance!.steeringWheel = wheel;
        Frames(2);
        var middle = wheel.Transform.Position;
        Controls.MovePointer(new(middle.X, middle.Y));
        Hold(true);
        Frames(1);
        return wheel;
    }

    [Fact]
    public void A_held_wheel_drives_and_turns_and_runs_back_when_it_is_let_go()
    {
        var wheel = TakeWheel();
        Assert.Equal((true, 1f), (wheel.IsHeld, Instance!.Throttle()));
        Controls.MovePointer(Controls.PointerPosition + new Vector2(200, 0));
        Frames(2);
        // A drag of 200 turns it by 200 * 0.35 / 120 = 0.583, and 0.8 of that, 0.467, reaches the
        // steering.
        Assert.Equal(200 * 0.35f / 120, wheel.Turn, 0.01f);
        Assert.Equal(0.8f * wheel.Turn, Instance.Steering(), 0.01f);
        Hold(false);
        Seconds(0.35f);
        Assert.Equal((0f, 0f), (wheel.Turn, Instance.Throttle()));
    }

    [Fact]
    public void An_arrow_key_turns_it_as_long_as_it_is_held()
    {
        var wheel = TakeWheel();
        Controls.SetKey(Tumble.Input.Key.Left, true);
        Controls.MovePointer(Controls.PointerPosition - new Vector2(200, 0));   // the keyboard's finger goes that way too
        Seconds(0.6f);
        // The drag by itself would give about -0.58, so the full -1 comes from the key.
        Assert.Equal(-1, wheel.Turn);
        Controls.SetKey(Tumble.Input.Key.Left, false);
        Seconds(0.35f);
        // The finger is still down and 200 aside, but what it moved while the key was held doesn't
        // count as a drag.
        Assert.Equal((true, 0f), (wheel.IsHeld, wheel.Turn));
    }

    /// <summary>
    /// Without steering he is watched for about 2.6 seconds, with a drag for less than one. Thrown
    /// up at 8 the car has to land before the drag counts, which puts the end in between.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 2.5f, 2.7f)]
    [InlineData(0, 200, 0.7f, 1)]
    [InlineData(8, 200, 1.4f, 2.2f)]
    public void After_a_hit_the_driver_is_seen_to_the_end_unless_one_steers_and_stands_on_the_wheels(float thrownUp, float drag, float from, float to)
    {
        TakeWheel();
        WatchDriver();
        Wheels.Body.Velocity += thrownUp * Vector3.UnitY;
        Controls.MovePointer(Controls.PointerPosition + new Vector2(drag, 0));
        float hit = Clock.Now;
        while (Instance!.LooksAtDriver)
            Frames(1);
        Assert.InRange(Clock.Now - hit, from, to);
    }

    [Theory]
    [InlineData(100, false, 0.25f)]
    [InlineData(100, true, 1)]
    [InlineData(0, false, 1)]
    public void Time_is_slow_as_he_flies_but_not_by_traffic_or_with_an_empty_tank(float fuel, bool byTraffic, float scale)
    {
        TakeWheel();
        // A constant curve makes the expected scale 0.25 at whatever moment it is read.
        WatchDriver(byTraffic).timeAtHit = Curve.Constant(0.25f);
        // Emptied after the hit, because the car needs fuel to get to the crate.
        Car.currentFuel = fuel;
        Seconds(0.5f);
        Assert.Equal(scale, Clock.Scale);
        GameManager.Instance!.OnGameplayStop.Invoke();
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void Once_the_run_has_ended_he_is_watched_until_its_result()
    {
        TakeWheel();
        WatchDriver();
        GameRun.Now.IsDecided = true;
        // Longer than the 2.7 seconds after which the view would have ended in a run still
        // undecided.
        Seconds(4);
        Assert.True(Instance!.LooksAtDriver);
    }

    /// <summary>Drives until a crate has thrown him.</summary>
    static DriveView WatchDriver(bool byTraffic = false)
    {
        Templates.Instantiate("managers/cameraRig");
        // Both cameras are handed over in the initializer, so the view has them from its start.
        var view = New<DriveView>(static view => (view.atHit, view.withWheel) = (New<OrbitCamera>(), New<OrbitCamera>()));
        var crate = NewBox("Crate", Place + new Vector3(0, 1, 30), new(3, 2, 1), mass: 10);
        if (byTraffic)
            New<TrafficVehicle>(on: crate);
        // The held wheel drives the car to the crate 30 ahead. Ten seconds are the limit, at 60
        // frames a second.
        for (int i = 0; i < 600 && !Instance!.LooksAtDriver; i++)
            Frames(1);
        return view;
    }

    [Fact]
    public void In_reverse_it_drives_back()
    {
        var wheel = TakeWheel();
        wheel.ChangeGear();
        Frames(1);
        // In reverse the held wheel gives brakes instead of throttle, and it is this brake input
        // that moves the car back.
        Assert.Equal((0f, 0.6f), (Instance!.Throttle(), Instance.Brakes()));
        Seconds(3);
        Assert.True(Place.Z < -2, $"{Place}");
    }

    [Fact]
    public void A_stick_drives_brakes_and_turns_until_the_tank_is_empty()
    {
        LevelModesManager.CurrentLevelMode = LevelModesManager.Stick;
        Drive(fuel: 3);
        NewWidget<Canvas>();
        var stick = NewWidget<Joystick>(parent: Tumble.Objects.Find.First<Canvas>()!.Object);
        ((RectTransform)stick.Transform).Size = new(1080, 800);
        Instance!.joystick = stick;
        Frames(2);
        var thumb = new Vector2(stick.Transform.Position.X, stick.Transform.Position.Y);
        Controls.MovePointer(thumb);
        Hold(true);
        Frames(2);
        // Touching the middle already means full throttle and no steering. The stick counts from
        // there as pushed forward.
        Assert.Equal((1f, 0f, 0f), (Instance.Throttle(), Instance.Brakes(), Instance.Steering()));
        // The results fit a travel of 150 for one full step: 75 down leaves 1 - 0.5 = 0.5 of
        // throttle, and 60 aside gives 0.4, of which 0.7 reaches the steering.
        Controls.MovePointer(thumb + new Vector2(60, -75));
        Frames(2);
        Assert.Equal((0.5f, 0f), (Instance.Throttle(), Instance.Brakes()));
        Assert.Equal(0.7f * 0.4f, Instance.Steering(), 0.001f);
        Controls.MovePointer(thumb - new Vector2(0, 550));   // never farther than its edge
        Frames(2);
        Assert.Equal((0f, 1f, -1f), (Instance.Throttle(), Instance.Brakes(), stick.Vertical));
        Controls.MovePointer(thumb);
        Controls.SetKey(Tumble.Input.Key.Left, true);
        Controls.MovePointer(thumb - new Vector2(200, 0));   // the keyboard's finger goes that way too
        Seconds(0.4f);
        // The key moves the stick sideways while it stays forward, so the car goes on driving as
        // it turns.
        Assert.True(stick.Horizontal < -0.7f && stick.Vertical > 0.7f, $"{stick.Horizontal} {stick.Vertical}");
        Controls.SetKey(Tumble.Input.Key.Left, false);
        Seconds(0.4f);
        Assert.Equal((0f, 1f), (stick.Horizontal, stick.Vertical));
        Seconds(3);
        // By now the tank of 3 is empty, and the stick, though still forward, gives no throttle.
        Assert.Equal(0, Instance.Throttle());
    }

    [Fact]
    public void The_first_win_announces_the_wheel_until_somebody_has_seen_the_levels()
    {
        MultiProjectTypeConfig.Use(MultiProjectTypeEnum.Nethrin);
        var prompt = new Tumble.Objects.SceneObject("Prompt");
        prompt.SetActive(false);
        var modes = New<LevelModesManager>(m => m.newModePrompt = prompt);
        // Nothing has been won yet, so this call must leave the prompt hidden.
        modes.TryShowPrompt();
        Assert.False(prompt.ActiveSelf);

        LevelModesManager.CurrentLevelMode = LevelModesManager.Manual;
        modes.NewLevelUnlocked();
        // The win sets the mode back to play_auto, although Manual was chosen just before, and
        // notes play_manual as the mode to announce.
        Assert.Equal(("play_auto", "play_manual"), (LevelModesManager.CurrentLevelMode, LevelModesManager.ShowLevelModePrompt));
        modes.TryShowPrompt();
        Assert.True(prompt.ActiveSelf);

        modes.PromptShowed();
        modes.NewLevelUnlocked();
        // Once the prompt has been seen, another win leaves the note at "showed", so it isn't
        // announced again.
        Assert.Equal((false, "showed"), (prompt.ActiveSelf, LevelModesManager.ShowLevelModePrompt));
    }
}
