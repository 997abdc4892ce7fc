/*
 * Checks that what moves by itself hits, waits and stops as it should. Struck sets up one
 * kinematic bar and one crate for an entry of the movers table and returns the crate's top speed,
 * so the slow-motion theory can compare two time scales. The other tests put components on bare
 * objects or boxes, call their handlers by hand where no contact is wanted, and then let frames
 * pass. Game state such as Clock.Scale and GameManager.inGameplay is static, so the order of
 * setting it and of stepping decides what is tested.
 */
using System.Numerics;
using Tumble.Animation;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

public class MoverTests : LevelTest
{
    /// <summary>All that may be solid and moves by itself; each comes at the crate from its far side.</summary>
    static readonly Dictionary<string, Action<SceneObject>> movers = new()
    {
        ["turns"] = bar => bar.Add<Rotate>().rotateSpeed = new(0, 90, 0),
        ["turns by the frame"] = bar => (bar.Add<RotateConstant>().angleSpeed, bar.Get<RotateConstant>()!.axis1) = (1.5f, Vector3.UnitY),
        ["swings"] = bar => (bar.Add<HingeRotate>().MinTiltAngle, bar.Get<HingeRotate>()!.tiltSpeed) = (80, 3),
        ["slides"] = bar =>
        {
            // Struck never starts a run, so the slider has to be told not to wait for gameplay, or
            // it would stay where it is.
            var slider = bar.Add<MoveObject>();
            (slider.moveVector, slider.speed, slider.forceDontWaitingForGameplay) = (new(0, 0, -1), 4, true);
        },
        ["drives"] = bar =>
        {
            // Half a turn points the bar's forward to -Z, where the crate stands.
            bar.Transform.Turn(new(0, 180, 0));
            (bar.Add<DrivingCar>().straightForwardDriving, bar.Get<DrivingCar>()!.speed) = (true, 0.07f);
        },
        ["goes to and fro"] = bar =>
        {
            var end = new SceneObject("End").Transform;
            // The way leads from z 0 to z -6 and so straight through the crate at z -1.5.
            end.Position = new(0, 0.5f, -6);
            (bar.Add<ObstacleMove>().endPosTrans, bar.Get<ObstacleMove>()!.animationTime) = (end, 2);
        },
    };

    /// <summary>How fast a crate is after that has hit it.</summary>
    static float Struck(string mover, float timeScale)
    {
        // The theory calls this twice within one test, so each measurement starts from a reset
        // loop with a bar and a crate of its own.
        Loop.Reset();
        var bar = NewBox("Bar", new(0, 0.5f, 0), new(6, 0.6f, 0.6f), mass: 100);
        // Only the mover under test may move the bar; the hit must not push it back.
        bar.Get<Body>()!.IsKinematic = true;
        movers[mover](bar);
        // The bar reaches from x -3 to 3, so the crate stands near its end. A turn of 90 degrees a
        // second moves that spot, 2.4 m from the middle, at about 3.8 m/s.
        var crate = NewBox("Crate", new(2.4f, 0.5f, -1.5f), new(0.8f), mass: 10).Get<Body>()!;
        // Without gravity, whatever speed the crate gains comes from the hit.
        crate.UseGravity = false;
        Clock.Scale = timeScale;
        float fastest = 0;
        // Slow motion gets more frames for the same game time: 90 at scale 1, 900 at scale 0.1.
        for (int i = 0; i < 90 / timeScale; i++)
        {
            Frames(1);
            // The peak is kept, as the crate may be slower again by the last frame.
            fastest = MathF.Max(fastest, crate.Velocity.Length());
        }
        return fastest;
    }

    public static TheoryData<string> Movers => [.. movers.Keys];

    [Theory, MemberData(nameof(Movers))]
    public void What_is_solid_hits_no_harder_in_slow_motion(string mover)
    {
        float usual = Struck(mover, 1);
        // The lower bound proves that the bar did reach the crate; without it two misses would
        // pass as equal.
        Assert.InRange(usual, 1, 12);
        Assert.InRange(Struck(mover, 0.1f), usual * 0.5f, usual * 1.5f);
    }

    [Fact]
    public void What_is_only_seen_turns_on_in_slow_motion()
    {
        var sign = new SceneObject("Sign");
        sign.Add<Rotate>().rotateSpeed = new(0, 90, 0);
        Clock.Scale = 0.1f;
        // The sign has no body and turns in real time: 60 frames bring it round by 90 degrees, so
        // its forward has no Z left. In scaled time it would have turned 9 degrees, with Z near
        // 0.99.
        Frames(60);
        Assert.Equal(0, sign.Transform.Forward.Z, 0.05f);
    }

    [Fact]
    public void A_hit_stops_all_that_turn_together_and_pays_once()
    {
        var (a, b) = (new SceneObject("A").Add<Rotate>(), new SceneObject("B").Add<Rotate>());
        // Each lists the other, so passing on the hit must not run in circles.
        a.disableWithCollision = [b];
        b.disableWithCollision = [a];
        a.disableDelay = 0.5f;
        Frames(1);
        a.DoCollision(default);
        // The one that was hit waits out its own delay of 0.5 s, while the other stops at once.
        Assert.Equal([true, false], new[] { a.Enabled, b.Enabled });
        Seconds(0.6f);
        Assert.False(a.Enabled);
    }

    [Fact]
    public void Movers_wait_for_the_run_and_come_to_rest_when_told()
    {
        var slider = New<MoveObject>(m => (m.moveVector, m.speed, m.moveOnlyInGameplay) = (new(0, 0, 5), 2, true));
        Seconds(1);
        Assert.Equal(0, slider.Transform.Position.Z);
        GameManager.inGameplay = true;
        Seconds(1);
        // The speed alone sets the pace: 2 m in one second, although moveVector is 5 long.
        Assert.InRange(slider.Transform.Position.Z, 1.9f, 2.1f);
        slider.Stop(4);
        Seconds(3);
        Assert.False(slider.Enabled);
    }

    [Fact]
    public void The_dragon_glides_in_during_a_run_and_breathes_fire_at_the_player_alone()
    {
        var fire = new SceneObject("Fire");
        fire.SetActive(false);
        var dragon = New<CastleDragon>(d => (d.jawFireParticle, d.fireParticlesDelay, d.gameplayTargetPos) = (fire.Add<Tumble.Drawing.ParticleSystem>(), 0.3f, new(0, 0, 3)));
        dragon.OnTriggerEntered(NewBox("Crate", default, Vector3.One).Get<BoxCollider>()!);
        // This is longer than the fire's delay of 0.3 s, so a crate that counted would show by
        // now.
        Seconds(0.5f);
        Assert.False(fire.ActiveSelf);
        var car = NewCar(new(0, 0, 50));
        dragon.OnTriggerEntered(car.Get<BoxCollider>()!);
        // The two waits of 0.2 s lie on either side of the 0.3 s delay.
        Seconds(0.2f);
        Assert.False(fire.ActiveSelf);
        Seconds(0.2f);
        Assert.True(fire.ActiveSelf);
    }

    [Fact]
    public void A_roller_flattens_what_is_small_once_it_has_jumped_and_passes_through_it()
    {
        var car = NewCar(new(0, 1, -20));
        var drum = NewBox("Drum", new(0, 1, -18), new(2), isTrigger: true);
        drum.SetParent(car.Object);
        var roller = drum.Add<RollerTrigger>();
        Frames(1);
        var (crate, hall) = (NewBox("Crate", new(0, 0.5f, 0), new(1), 10), NewBox("Hall", new(9, 0.5f, 0), new(12, 4, 4), 10));
        roller.OnTriggerEntered(crate.Get<BoxCollider>()!);
        // Before the jump a touch leaves the crate at its full height of 1 m.
        Assert.Equal(1, crate.Get<BoxCollider>()!.WorldBounds.Size.Y, 0.01f);
        car.afterJump = true;
        foreach (var thing in new[] { crate, hall })
            roller.OnTriggerEntered(thing.Get<BoxCollider>()!);
        // The crate shrinks to 0.15 m; the hall, 12 m wide and 4 m high, is too big and keeps its
        // height.
        Assert.Equal(0.15f, crate.Get<BoxCollider>()!.WorldBounds.Size.Y, 0.01f);
        Assert.Equal(4, hall.Get<BoxCollider>()!.WorldBounds.Size.Y, 0.01f);
        Assert.True(crate.Get<BoxCollider>()!.IsTrigger);
        // The flattened crate now carries a helper, which makes it solid and movable again when
        // the car's collider leaves it.
        crate.Get<RolledObjectHelper>()!.OnTriggerLeft(car.Get<BoxCollider>()!);
        Assert.False(crate.Get<BoxCollider>()!.IsTrigger || crate.Get<Body>()!.IsKinematic);
    }

    [Fact]
    public void What_is_flat_turns_solid_once_the_roller_is_off_it_and_only_what_it_drags_along_is_an_error()
    {
        var car = NewCar(new(0, 0.9f, 40));
        var crate = NewBox("Crate", new(0, 0.5f, 40), new(1), 10).Get<BoxCollider>()!;
        crate.Body!.IsKinematic = true;
        crate.Object.Add<RolledObjectHelper>().Init(car, crate, crate.Body);
        // Car and crate overlap all this time, which keeps the crate a trigger without any error.
        Seconds(6);
        Assert.True(crate.IsTrigger);   // it came to rest there
        // Both move by the same 12 m, so the crate still sticks in the car but is no longer where
        // it was flattened. That is what gets reported.
        car.Transform.Position += new Vector3(0, 0, 12);
        crate.Transform.Position += new Vector3(0, 0, 12);
        Seconds(3);
        ExpectError("STILL IN THE CAR");
        car.Transform.Position += new Vector3(0, 0, 12);
        Seconds(3);
        Assert.False(crate.IsTrigger);
    }

    [Fact]
    public void What_was_knocked_over_is_gone_at_the_next_load()
    {
        GameElementHelper Gift() => New<GameElementHelper>(g => g.useAllParentsName = true, new SceneObject("Gift"));
        var gift = Gift();
        Assert.True(gift.Object.ActiveSelf);
        gift.SceneObjectCollide();
        // A second object of the same name finds the stored hit and starts inactive; one with
        // another name is untouched.
        Assert.False(Gift().Object.ActiveSelf);
        Assert.True(New<GameElementHelper>(g => g.useAllParentsName = true, new SceneObject("Other")).Object.ActiveSelf);
    }
}
