/*
 * Checks what water, lava, spikes, trampolines and moving obstacles do to a car or its driver.
 * Some tests throw the car into a named scene, others build one zone and send a car through it at
 * a known speed, so that the waits follow from distance and speed. Falls and spikes set a static
 * flag first and end the run some time later, and several tests look into that gap. What happens
 * there, such as leaving the spikes or winning, can still change the outcome.
 */
using System.Numerics;
using MultiProject;
using Tumble.Animation;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

/// <summary>Water, lava, spikes and trampolines, and what moves them.</summary>
public class HazardTests : LevelTest
{
    [Theory]
    [InlineData("water")]
    [InlineData("lava")]
    public void Who_falls_in_has_ended_his_run_and_is_seen_to_before_the_result_comes(string scene)
    {
        var car = Throw(scene);
        WaitFor(() => TriggerReset.isReseted, "the fall", 5);
        Assert.Equal((true, true, false), (car.hasReseted, GameManager.triggerResetInvoked, GameManager.win));
        // The run goes on for at least 0.7 s after the fall and must be over by 1.2 s.
        Seconds(0.7f);
        Assert.True(GameManager.inGameplay);
        WaitFor(() => !GameManager.inGameplay, "the end of the run", 0.5f);
    }

    [Fact]
    public void With_a_driver_aboard_only_he_counts()
    {
        NewZone<TriggerReset>();
        var car = NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        var driver = new SceneObject("Driver");
        driver.SetActive(false);   // he only has to be there
        // With a driver set, the car passing through the zone isn't a fall; the second car has
        // none, so it counts itself.
        car.ragdollController = driver.Add<RagdollController>();
        // The car needs 0.3 s to the middle of the zone, so after 0.6 s it has gone through.
        Seconds(0.6f);
        Assert.False(TriggerReset.isReseted);

        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        Seconds(0.6f);
        Assert.True(TriggerReset.isReseted);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void After_a_finish_or_a_win_nothing_is_lost_any_more(bool finished, bool won)
    {
        NewZone<TriggerReset>();
        (FinishTrigger.IsDone, GameManager.win) = (finished, won);
        NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));
        Seconds(0.6f);
        Assert.False(TriggerReset.isReseted);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_zone_that_starts_the_level_again_takes_no_win_away(bool won, bool startsAgain)
    {
        LoadMain();
        var game = GameManager.Instance!;
        game.StartGameplay();
        (GameManager.win, NewCarCounterManager.Instance!.CarScript!.afterJump) = (won, true);
        // DoReset is called directly, and at a height of 500 nothing enters the zone by chance.
        NewZone<TriggerReset>(z => z.hardReset = true, at: new Vector3(0, 500, 0)).DoReset();
        Frames(3);
        // Starting again loads the scene anew, which destroys the old GameManager; after a win it
        // must still be alive.
        Assert.Equal(startsAgain, !EngineObject.Alive(game));
    }

    [Fact]
    public void Spikes_stop_the_car_hold_it_and_end_the_run()
    {
        var car = Throw("spikes");
        WaitFor(() => SpikesTrigger.IsOnSpikes, "the spikes", 5);
        WaitFor(() => car.isEnded, "the end of the run", 2);
        var at = car.Transform.Position;
        Seconds(1);
        // The car stays held after the run has ended, though the flag for the spikes is already
        // down.
        Assert.Equal((true, false), (car.rigid!.IsKinematic, SpikesTrigger.IsOnSpikes));
        Assert.True(Vector3.Distance(at, car.Transform.Position) < 0.01f);
        Assert.True(car.Object.AllInChildren<CarPart>().Count < 3, "Its parts stayed on it");
    }

    [Fact]
    public void Spikes_end_the_run_of_who_has_left_his_car_too_but_before_his_result_he_may_still_win()
    {
        var car = Throw("spikes");
        car.ragdollController!.EnableRagdoll(false);
        WaitFor(() => SpikesTrigger.IsOnSpikes, "the spikes", 5);
        WaitFor(() => car.isEnded, "the end of the run", 2);
        // The car has ended but the run isn't over yet, and in this gap a hit on the target still
        // wins.
        Assert.False(GameRun.Now.IsOver);
        New<SceneTarget>().HitTarget(car.ragdollController.ragdollMainRigid!);
        Assert.True(GameManager.win);
    }

    [Fact]
    public void Moving_spikes_take_the_car_along_for_two_of_their_ways()
    {
        var mover = new SceneObject("Mover");
        var end = new SceneObject("End").Transform;
        end.Position = new Vector3(0, 3, 0);
        var spikes = NewZone<SpikesTrigger>();
        // The spikes hang on the mover, so a car held by them has to rise with it towards y = 3.
        spikes.Object.SetParent(mover);
        var move = mover.Add<ObstacleMove>();
        (move.endPosTrans, move.animationTime) = (end, 1.5f);
        var car = NewCar(new Vector3(0, 0, -6), new Vector3(0, 0, 20));

        WaitFor(() => SpikesTrigger.IsOnSpikes, "the spikes", 2);
        float caught = Clock.Now, deepest = car.Transform.Position.Y, highest = deepest;
        // The limit of 5 s makes a car that is never released fail the test instead of looping for
        // ever.
        while (!car.isEnded && Clock.Now < caught + 5)
        {
            Frames(1);
            highest = MathF.Max(highest, car.Transform.Position.Y);
        }
        // One way takes 1.5 s, so two ways, up and down again, make 3 s.
        Assert.Equal(3, Clock.Now - caught, 0.05f);
        // The car must have been carried up, not just held where it was caught.
        Assert.True(highest > 2, $"It only rose to {highest} m");
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Who_leaves_the_spikes_in_time_is_free(bool forcesEnd, bool isEnded)
    {
        NewZone<SpikesTrigger>(s => s.forceEnd = forcesEnd);
        var car = NewCar(new Vector3(0, 0, -4.5f), new Vector3(0, 0, 40));
        WaitFor(() => SpikesTrigger.IsOnSpikes, "the spikes", 1);
        // Lifted clear of the spikes before they end the run. With forceEnd the run ends all the
        // same and gravity stays off; without it the car gets its gravity back.
        car.Transform.Position = new Vector3(0, 20, 0);
        Seconds(1.5f);
        Assert.Equal((isEnded, !isEnded, false), (car.isEnded, car.rigid!.UseGravity, SpikesTrigger.IsOnSpikes));
    }

    [Fact]
    public void A_trampoline_gives_a_falling_car_its_speed_back_and_more()
    {
        var cloth = NewZone<TrampolineTrigger>();
        var car = NewCar(new Vector3(0, 4, 0), new Vector3(0, -10, 0));
        WaitFor(() => !cloth.Get<Collider>()!.Enabled, "the touch", 1);
        // The collider goes off at the touch, but the speed changes between 0.05 and 0.1 s later,
        // from 10 down to 18 up and 1 forward.
        Seconds(0.05f);
        Assert.Equal(new Vector3(0, -10, 0), car.rigid!.Velocity);   // the cloth gives way first
        Seconds(0.05f);
        Assert.Equal(new Vector3(0, 18, 1), car.rigid.Velocity);
        Seconds(1.1f);
        // For a car the cloth is solid again after about 1.2 s; for a driver, in the next test, it
        // stays off.
        Assert.True(cloth.Get<Collider>()!.Enabled);
    }

    [Fact]
    public void A_trampoline_throws_a_driver_once()
    {
        var car = Throw("trampoline");
        var cloth = Find.First<TrampolineTrigger>()!;
        var driver = car.ragdollController!;
        driver.EnableRagdoll(true);
        WaitFor(() => driver.physicRagdollEnabled, "the driver to tumble", 3);
        var pelvis = driver.ragdollMainRigid!;
        // The offset becomes zero once the pelvis is 6 m above the cloth, so limbs that moved with
        // it aren't shifted again.
        foreach (var limb in pelvis.Object.AllInChildren<Body>())
            limb.Transform.Position += cloth.Transform.Position + new Vector3(0, 6, 0) - pelvis.Transform.Position;
        driver.SetWholeRagdollVelocity(new Vector3(0, -8, 0));

        WaitFor(() => !cloth.Get<Collider>()!.Enabled, "the touch", 2);
        float highest = 0;
        for (int i = 0; i < 180; i++)
        {
            Frames(1);
            // The peak is kept, since he may be falling again when the 180 frames are over.
            highest = MathF.Max(highest, pelvis.Transform.Position.Y);
        }
        Assert.True(highest > 12, $"He only rose to {highest} m");
        Assert.False(cloth.Get<Collider>()!.Enabled);
    }

    /// <summary>
    /// A round takes 6 s: 2 out, 1 at rest, 2 back, 1 at rest. So 1 s and 4 s are halfway, 2.5 s is
    /// the rest at 10 and 5.5 s the rest at 0.
    /// </summary>
    [Theory]
    [InlineData(1, 5)]
    [InlineData(2.5f, 10)]
    [InlineData(4, 5)]
    [InlineData(5.5f, 0)]
    public void An_obstacle_goes_to_and_fro_and_rests_at_both_ends(float seconds, float place)
    {
        var end = new SceneObject("End").Transform;
        end.Position = new Vector3(10, 0, 0);
        var move = new SceneObject("Obstacle").Add<ObstacleMove>();
        (move.endPosTrans, move.animationTime, move.intervalTime) = (end, 2, 1);
        Seconds(seconds);
        Assert.Equal(place, move.Transform.Position.X, 0.3f);
    }
}
