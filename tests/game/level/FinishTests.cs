/*
 * Sends cars, loose boxes and thrown drivers into gates, shredders and finish zones, and checks
 * slow motion, bursting, rewards and the end of the run. A test starts from a named scene through
 * Throw, from the main scene through LoadMain, or from zones built by hand through NewZone.
 * Outcomes are read mostly from static state: the flags of FinishTarget and FinishTrigger,
 * GameManager and the clock's scale. The last test checks that a load clears such flags, so that
 * one run can't decide the next.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

/// <summary>Gates, shredders and finish lines.</summary>
public class FinishTests : LevelTest
{
    [Fact]
    public void A_gate_slows_time_bursts_and_ends_the_run()
    {
        int ended = 0, burst = 0;
        var car = Throw("gate");
        RearWheelDrive.AdditionalEvents.OnDoEndGameEvent += () => ended++;
        FinishTarget.OnFinishTriggerEvent += () => burst++;
        var gate = Find.First<FinishTarget>()!;
        var pieces = gate.shatterParent!.Object;

        WaitFor(() => Clock.Scale < 1, "slow motion", 4);
        // While time is slowed the gate is still whole; the pieces replace it when the gate is
        // done.
        Assert.Equal((0.2f, true, false), (Clock.Scale, gate.wholeObject!.ActiveSelf, pieces.ActiveSelf));
        WaitFor(() => FinishTarget.IsDone, "the gate", 5);
        Assert.Equal((1, 1, false, true), (ended, burst, gate.wholeObject.ActiveSelf, pieces.ActiveSelf));
        Seconds(0.9f);
        Assert.Equal(1, Clock.Scale);
        // A second hit on a gate that is done must not raise the burst event again.
        gate.HitTarget(car.rigid!);
        Assert.Equal(1, burst);
    }

    [Fact]
    public void Who_gets_stuck_before_the_gate_leaves_slow_motion()
    {
        NewZone<FinishSlowMotionTrigger>();
        var car = NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        WaitFor(() => Clock.Scale == 0.2f, "slow motion", 1);
        // The car stops inside the zone, so it never leaves it; normal time has to come back
        // because it stands still.
        car.rigid!.Velocity = default;
        Seconds(0.3f);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void Who_creeps_up_to_the_gate_isnt_shown_doing_so_for_long()
    {
        NewZone<FinishSlowMotionTrigger>();
        var car = NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        WaitFor(() => Clock.Scale == 0.2f, "slow motion", 1);
        // At 3 m/s it still counts as moving, so slow motion holds after one second, but it must
        // have run out after three.
        car.rigid!.Velocity = new(0, 0, 3);
        Seconds(1);
        Assert.Equal(0.2f, Clock.Scale);
        Seconds(2);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void A_driver_who_tumbles_isnt_kept_in_slow_motion_by_his_vehicle()
    {
        var car = Throw("gate");
        WaitFor(() => Clock.Scale == 0.2f, "slow motion", 4);
        // The car flies on towards the gate, yet time returns to normal because the driver has
        // come off it.
        car.ragdollController!.EnableRagdoll(true);
        Seconds(0.3f);
        Assert.Equal((1, false), (Clock.Scale, FinishTarget.IsDone));
    }

    [Fact]
    public void The_bonus_is_paid_once_and_before_hits_stop_paying()
    {
        LoadMain();
        GameManager.Instance!.StartGameplay();
        NewCarCounterManager.Instance!.CarScript!.Object.SetActive(false);
        // Equal ends of the range make the reward exactly 700, and at a height of 500 the zone is
        // far from the level.
        var gate = NewZone<FinishTarget>(g => g.addPointsRange = new Vector2(700, 700), at: new Vector3(0, 500, 0));
        var hitter = NewBox("Hitter", new Vector3(0, 500, 10), Vector3.One, mass: 1).Get<Body>()!;

        gate.HitTarget(hitter);
        // HitTarget has paid already, so neither this call nor the later hit worth 50 may add
        // anything; if both did, the total would be 1450.
        gate.AddPoints(hitter);
        PointsManager.Instance!.ShowHitNotification(Vector3.Zero, 50);

        Assert.Equal(700, ResultScreenManager.Instance!.totalReward);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_loose_thing_bursts_the_gate_and_the_run_goes_on(bool onlyKills, bool isDone)
    {
        var gate = NewZone<FinishTarget>(g => g.onlyKill = onlyKills);
        var near = NewBox("Near", new Vector3(3, 0, 0), Vector3.One, mass: 5).Get<Body>()!;
        var loose = NewBox("Loose", new Vector3(0, 0, -8), Vector3.One, mass: 50);
        loose.Add<AffectOnKinematicRigids>();
        // Without gravity both keep their height. The loose box needs 0.4 s for 8 m at 20 m/s, so
        // it arrives within the half second.
        near.UseGravity = loose.Get<Body>()!.UseGravity = false;
        loose.Get<Body>()!.Velocity = new Vector3(0, 0, 20);
        Seconds(0.5f);

        // The collider goes off in both cases, which shows the burst; onlyKill decides whether the
        // finish counts as done.
        Assert.Equal((false, isDone), (gate.Get<Collider>()!.Enabled, FinishTarget.IsDone));
        Assert.True(near.Velocity.X > 1, "What lies near is pushed away");
    }

    [Fact]
    public void A_shredder_swallows_the_car_flat_and_the_result_waits()
    {
        var car = Throw("street-shredder");
        WaitFor(() => FinishTarget.IsShredding, "the shredder", 4);
        // Neither the start nor the end of the shredding ends the run; that follows within 1.5 s
        // of the car being swallowed, and the finish is done by then.
        Assert.True(GameManager.inGameplay);
        WaitFor(() => !FinishTarget.IsShredding, "the end of the car", 10);

        var end = Find.First<FinishTarget>()!.shredderEndPosition!.Position;
        Assert.True(Vector3.Distance(end, car.Transform.Position) < 0.8f, $"It ended at {car.Transform.Position}");
        // The car's height is squeezed to about a seventh, with room for 0.08 either way.
        Assert.Equal(0.14f, car.Transform.Scale.Y, 0.08f);
        Assert.True(GameManager.inGameplay);
        Seconds(1.5f);
        Assert.Equal((false, true), (GameManager.inGameplay, FinishTarget.IsDone));
    }

    [Fact]
    public void A_shredder_takes_so_many_things_and_no_more()
    {
        var end = new SceneObject("End").Transform;
        // The count of 3 includes the vehicle, which leaves room for two of the four things.
        var shredder = NewZone<FinishTarget>(s => (s.itsShredder, s.shredderEndPosition, s.shredderObjectCount) = (true, end, 3));
        var things = Enumerable.Range(0, 4).Select(i => NewBox("Thing", new Vector3(i - 1.5f, 0, 0), new Vector3(0.5f), mass: 1)).ToList();
        things.ForEach(t => t.Get<Body>()!.UseGravity = false);
        var camera = Templates.Instantiate("managers/cameraRig")!;   // looks on from within reach
        Frames(5);
        Assert.All(things, t => Assert.Null(t.Parent));   // nothing before the vehicle

        // Passed in directly, as at a height of 9 the vehicle doesn't touch the zone by itself.
        shredder.ShreddIt(NewBox("Vehicle", new Vector3(0, 9, 0), Vector3.One, mass: 1).Get<Body>()!);
        Seconds(1);
        Assert.Equal(2, things.Count(t => t.Parent is not null));
        // What is swallowed gets a parent and turns kinematic; what is left over keeps neither
        // change.
        Assert.All(things, t => Assert.Equal(t.Parent is not null, t.Get<Body>()!.IsKinematic));
        Assert.Null(camera.Parent);
    }

    /// <summary>
    /// Returns with IsShredding already true, because ShreddIt sets it within the call. The caller
    /// needs no wait, and has to end the shredding itself or load anew.
    /// </summary>
    static FinishTarget ShredderAtWork()
    {
        var end = new SceneObject("End").Transform;
        var shredder = NewZone<FinishTarget>(s => (s.itsShredder, s.shredderEndPosition) = (true, end));
        shredder.ShreddIt(NewBox("Vehicle", new Vector3(0, 9, 0), Vector3.One, mass: 1).Get<Body>()!);
        Assert.True(FinishTarget.IsShredding);
        return shredder;
    }

    [Theory, InlineData(false), InlineData(true)]
    public void No_result_waits_for_a_shredder_that_is_switched_off_or_gone(bool isGone)
    {
        var shredder = ShredderAtWork().Object;
        if (isGone)
            EngineObject.Destroy(shredder);
        else
            shredder.SetActive(false);
        // No frame has run since, so the flag must fall within SetActive or Destroy itself;
        // otherwise a result would go on waiting.
        Assert.False(FinishTarget.IsShredding);
    }

    [Theory]
    [InlineData("street-shredder", -8, 25)]
    [InlineData("gate", -8, 25)]
    [InlineData("gate", -2.5f, 4)]   // he only just gets there
    [InlineData("target", -8, 25)]
    public void A_driver_who_flies_there_wins_too(string scene, float from, float speed)
    {
        var car = Throw(scene);
        var target = SceneTarget.Ins!;
        car.rigid!.Velocity = default;   // it lands far from there
        var driver = car.ragdollController!;
        driver.EnableRagdoll(true);
        // The limbs can be placed and thrown only once physics has taken them over.
        WaitFor(() => driver.physicRagdollEnabled, "the driver to tumble", 3);
        // The offset is worked out anew on each pass. It drops to zero once the main body is at
        // (0, 3, from), so limbs that came along with it aren't shifted twice.
        foreach (var limb in driver.ragdollMainRigid!.Object.AllInChildren<Body>())
            limb.Transform.Position += new Vector3(0, 3, from) - driver.ragdollMainRigid.Transform.Position;
        driver.SetWholeRagdollVelocity(new Vector3(0, 2, speed));

        WaitFor(() => GameManager.win, "the driver's win", 4);
        Assert.False(target.Object.ActiveSelf);
    }

    /// <summary>He tumbles, or flies in one piece, and his car is there first.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_shredder_that_swallows_the_car_leaves_the_driver_who_was_thrown_out(bool isLimp)
    {
        var driver = Throw("street-shredder").ragdollController!;
        driver.EnableRagdoll(isLimp);
        WaitFor(() => FinishTarget.IsShredding, "the shredder", 6);
        // Time enough for the shredder to draw him in too. He must still lie near the ground with
        // a body that physics moves, as a swallowed one would be kinematic.
        Seconds(4);
        Assert.InRange(driver.position.Y, 0.2f, 2);
        Assert.False(driver.ragdollMainRigid!.IsKinematic);
    }

    /// <summary>
    /// With neither flag, rolling out undoes the finish. With ignoreExitTrigger the exit is
    /// ignored, and with disableCarRigidOnTrigger the car is held inside and never gets out.
    /// </summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void Who_rolls_out_of_the_finish_again_has_not_finished(bool keeps, bool stops, bool isDone)
    {
        var entered = new List<string>();
        NewZone<FinishTrigger>(f =>
        {
            (f.ignoreExitTrigger, f.disableCarRigidOnTrigger) = (keeps, stops);
            f.OnFinishEnterEvent.Add(() => entered.Add("in"));
            f.OnFinishExitEvent.Add(() => entered.Add("out"));
        });
        // The exit event has fired once during setup, before a car exists, so the later lists
        // begin with it.
        Assert.Equal(["out"], entered);
        var car = NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        // After 0.2 s at 20 m/s the car is at z = -2 and inside; a second later, if nothing holds
        // it, it is near z = 18.
        Seconds(0.2f);
        Assert.True(FinishTrigger.IsDone);
        Seconds(1);

        Assert.Equal((isDone, stops), (FinishTrigger.IsDone, car.rigid!.IsKinematic));
        Assert.Equal(isDone ? ["out", "in"] : ["out", "in", "out"], entered);
    }

    [Fact]
    public void Who_is_partly_in_the_finish_has_finished()
    {
        NewZone<FinishTrigger>();
        var car = NewCar(new Vector3(0, 0, -8), new Vector3(0, 0, 10));
        var trailer = NewBox("Trailer", new Vector3(0, 0, -12), Vector3.One);
        // As a child of the car the trailer counts as part of it, so the finish holds until both
        // are out.
        trailer.SetParent(car.Object);
        var seen = new List<bool>();
        // At 10 m/s the checks fall at 0.5, 1.2 and 1.6 s, with the car at z = -3, 4 and 8 and the
        // trailer 4 m behind.
        foreach (float seconds in new[] { 0.5f, 0.7f, 0.4f })   // the car is in, then only its trailer, then nothing
        {
            Seconds(seconds);
            seen.Add(FinishTrigger.IsDone);
        }
        Assert.Equal([true, true, false], seen);
    }

    [Fact]
    public void A_finish_that_is_gone_holds_nobody()
    {
        var finish = NewZone<FinishTrigger>();
        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        Seconds(0.2f);
        Assert.True(FinishTrigger.IsDone);
        // The car is still inside, so no exit will come to clear the flag; the finish has to do so
        // as it goes.
        EngineObject.Destroy(finish.Object);
        Frames(1);
        Assert.False(FinishTrigger.IsDone);
    }

    [Fact]
    public void The_car_is_led_to_the_middle_of_the_finish_and_set_upright()
    {
        // A cube of 20 m reaches from z = -10 to 10, so the car, due near z = 6 after 2 s, is
        // still being led when it is checked.
        NewZone<FinishCarStabiliser>().Get<BoxCollider>()!.Size = new Vector3(20);
        var car = NewCar(new Vector3(3, 0, -14), new Vector3(0, 0, 10));
        car.Transform.Euler = new Vector3(10, 40, 25);
        Seconds(2);

        var turn = car.Transform.Euler;
        Assert.Equal(0, car.Transform.Position.X, 0.05f);
        // Compared as a difference of angles, since a turn just below 0 may read as nearly 360.
        Assert.Equal(0, Angles.Between(0, turn.Y), 1f);
        Assert.Equal(0, Angles.Between(0, turn.Z), 1f);
        Assert.True(turn.X is > 5 and < 20, $"Its nose keeps its angle, about: {turn.X}");
    }

    [Fact]
    public void What_a_run_left_written_is_gone_with_the_next_load()
    {
        // Leaves IsShredding set by a real shredding; the other flags are written by hand below.
        ShredderAtWork();
        FinishTarget.IsDone = FinishTrigger.IsDone = GameRun.Now.IsLost = GameManager.win = true;
        LoadMain();
        Assert.Equal((false, false, false, false, false),
            (FinishTarget.IsDone, FinishTarget.IsShredding, FinishTrigger.IsDone, TriggerReset.isReseted, GameManager.win));
    }
}
