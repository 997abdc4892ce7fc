/*
 * Sends physics bodies through trigger zones and checks what the zones change. Most tests build a
 * zone with NewZone, put a body into it with Visitor or NewCar, let time run with Seconds or
 * Frames, and then look at counters, object states or body values. Time has to run between a move
 * and its assertion, because entering and leaving are noticed by the running game and not by a
 * call from the test. The flight test at the end has no zone: it switches IsInAir on a played Bird
 * by hand.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Level;

/// <summary>Zones that tell, fling, free, switch and show something as the player comes through.</summary>
public class TriggerTests : LevelTest
{
    /// <summary>Something that is in the zone from the next step on.</summary>
    static Body Visitor(string layer = "Car", Vector3 at = default)
    {
        // Gravity is off so that the box stays where it was put, however long a test waits. With
        // gravity it would fall out of the zone and cause exits that the test didn't ask for.
        var o = NewBox("Visitor", at, Vector3.One, mass: 10);
        o.Layer = Layers.Named(layer);
        o.Get<Body>()!.UseGravity = false;
        return o.Get<Body>()!;
    }

    /// <summary>
    /// Moves the body a hundred units up instead of destroying it, so the same body can come back.
    /// The short wait lets the zone notice the exit, so callers can assert at once.
    /// </summary>
    static void Leave(Body visitor)
    {
        visitor.Transform.Position = new Vector3(0, 100, 0);
        Seconds(0.05f);
    }

    [Fact]
    public void The_vehicle_is_told_of_once_as_it_comes_and_once_as_it_leaves()
    {
        int came = 0, left = 0;
        NewZone<ColliderTriggerEvent>(zone =>
        {
            zone.OnEnterEvent.Add(() => came++);
            zone.OnExitEvent.Add(() => left++);
        });
        // Stays in the zone to the end, so the exit that is counted below can come from the car
        // alone.
        Visitor("Default");
        var car = Visitor("Vehicle");
        // Two full visits, yet the expected counts are (1, 1) and not (2, 2): the second visit
        // must raise neither event again.
        for (int i = 0; i < 2; i++)
        {
            car.Transform.Position = default;
            Seconds(0.05f);
            Leave(car);
        }
        Assert.Equal((1, 1), (came, left));
    }

    [Fact]
    public void A_camera_beside_the_way_shows_until_he_leaves_or_his_run_ends()
    {
        var eye = new SceneObject("Eye");
        eye.SetActive(false);
        // With leastSeen at 0.5 the camera outlasts short exits. The first Leave comes about 0.05
        // s after it appears, far below half a second, so the eye must still be active afterwards.
        NewZone<TriggerCamera>(zone => (zone.cameraTrans, zone.leastSeen) = (eye.Transform, 0.5f));
        GameManager.inGameplay = true;
        var car = NewCar(default);
        Played.Come(car);
        var player = car.rigid!;
        Seconds(0.05f);
        for (int i = 0; i < 2; i++)   // he leaps along its edge
        {
            Assert.True(eye.ActiveSelf);
            Leave(player);
            Assert.True(eye.ActiveSelf);
            player.Transform.Position = default;
            Seconds(0.05f);
        }
        // Now he has been inside for more than 0.5 s since he last came back, so the next exit
        // hides the camera within the 0.05 s that Leave waits.
        Seconds(0.5f);
        Assert.True(eye.ActiveSelf);
        Leave(player);
        Assert.False(eye.ActiveSelf);

        player.Transform.Position = default;
        Seconds(0.05f);
        Assert.True(eye.ActiveSelf);
        // He is still in the zone, and the camera has been back for about 0.05 s of its 0.5 s. The
        // end of gameplay therefore hides it without an exit and without regard to leastSeen.
        GameManager.inGameplay = false;
        Seconds(0.05f);
        Assert.False(eye.ActiveSelf);
    }

    [Fact]
    public void The_late_event_follows_the_last_who_came_by_real_time()
    {
        int came = 0, late = 0;
        NewZone<TriggerEvent>(zone =>
        {
            zone.layerMask = LayerMask.All;
            zone.OnEnterEvent.Add(() => came++);
            zone.OnEnterEventWithDelay.Add(() => late++);
        });
        Visitor();
        Seconds(0.5f);
        Visitor();
        Seconds(0.1f);
        // Slows the game clock to a tenth, to tell real time from game time. At the first check
        // 1.4 s of real time have passed since the first visitor but 0.9 s since the second, and
        // late is still 0, so the second one restarted the wait. By the last check game time has
        // moved on only about 0.21 s since the second, real time 1.2 s.
        Clock.Scale = 0.1f;
        Seconds(0.8f);
        Assert.Equal((2, 0), (came, late));
        Seconds(0.3f);
        Assert.Equal((2, 1), (came, late));
    }

    /// <summary>
    /// For this zone the layer "Car" is the player, and "Vehicle" is not. The second case expects
    /// that nothing at all has changed.
    /// </summary>
    [Theory]
    [InlineData("Car", true)]
    [InlineData("Vehicle", false)]
    public void The_player_frees_bodies_and_is_changed_himself(string layer, bool isPlayer)
    {
        // Fifty units away from the zone, so it can be freed through the zone's list but not by
        // touching it.
        var held = NewBox("Held", new(50, 0, 0), Vector3.One, mass: 5).Get<Body>()!;
        held.IsKinematic = true;
        var (bare, hidden, shown) = (new SceneObject("Bare"), new SceneObject("Hidden"), new SceneObject("Shown"));
        hidden.SetActive(false);
        NewZone<TriggerRigidbody>(zone =>
        {
            (zone.enableRigidbodies, zone.addRigidbodies, zone.enableObjects, zone.disableObjects) = ([held], [bare], [hidden], [shown]);
            (zone.changeVelocity, zone.newVelocity, zone.newMass) = (true, new(0, 7, 0), 99);
        });
        var visitor = Visitor(layer);
        Seconds(0.05f);
        // For the player, held is freed, bare gets a Body of mass 1, hidden appears and shown
        // goes. The visitor then rises at 7 but keeps its mass of 10, although newMass is 99:
        // setting that value alone doesn't change the mass.
        Assert.Equal((!isPlayer, isPlayer, isPlayer, !isPlayer),
            (held.IsKinematic, bare.Get<Body>() is { Mass: 1 }, hidden.ActiveSelf, shown.ActiveSelf));
        Assert.Equal((isPlayer ? 7 : 0, 10), ((int)MathF.Round(visitor.Velocity.Y), (int)visitor.Mass));
    }

    [Fact]
    public void A_row_of_things_flies_up_and_effects_follow_one_another()
    {
        var thing = NewBox("Thing", new(50, 0, 0), Vector3.One, mass: 5).Get<Body>()!;
        thing.IsKinematic = true;
        thing.Object.SetActive(false);
        List<ParticleSystem> effects = [.. Enumerable.Range(0, 3).Select(_ => New<ParticleSystem>())];
        foreach (var effect in effects)
            effect.Object.SetActive(false);
        // With both interval values at 0.5 the effects start at about 0, 0.5 and 1 s. After 0.1 s
        // one is on, and after 1.2 s all three are.
        NewZone<TriggerActivateParticleAndAddForce>(zone =>
            (zone.rigidsToAddForce, zone.particlesToEnabled, zone.particleInterval) = ([thing], effects, new(0.5f, 0.5f)));
        Visitor();
        Seconds(0.1f);
        Assert.True(thing.Object.ActiveSelf && !thing.IsKinematic && thing.Velocity.Length() > 0.1f);
        Assert.Equal([true, false, false], effects.Select(e => e.Object.ActiveSelf));
        Seconds(1.1f);
        Assert.All(effects, static e => Assert.True(e.Object.ActiveSelf));
    }

    /// <summary>
    /// A negative angular target leaves the visitor's own 0.5 as it is, while 4 is approached like
    /// the linear drag.
    /// </summary>
    [Theory]
    [InlineData(-1, 0.5f)]
    [InlineData(4, 4)]
    public void Thick_air_holds_back_a_tenth_more_with_each_step(float angular, float angularInTheEnd)
    {
        NewZone<TriggerPhysics>(zone => (zone.targetDrag, zone.angularTargetDrag) = (2, angular));
        var visitor = Visitor("Default");
        (visitor.Drag, visitor.AngularDrag) = (0, 0.5f);
        // Physics steps and frames needn't coincide, so this waits for the first frame in which
        // the drag has moved. A tenth of the gap to 2 gives 0.2 after one step, and 0.2 + 0.18 =
        // 0.38 after two.
        while (visitor.Drag == 0)
            Frames(1);
        Assert.InRange(visitor.Drag, 0.19f, 0.39f);   // one step, or two in one frame
        Seconds(2);
        // Closing a tenth of the gap per step comes ever nearer to the target without a clean hit,
        // so the comparer accepts a summed difference below 0.02.
        Assert.Equal((2f, angularInTheEnd), (visitor.Drag, visitor.AngularDrag), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.02f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_switches_itself_off_or_whoever_came(bool itself)
    {
        var zone = NewZone<TriggerDisableObject>(zone => zone.selfDisabe = itself);
        var visitor = Visitor("Default");
        Seconds(0.05f);
        // Exactly one of the two goes: the zone if selfDisabe is set, otherwise the visitor.
        Assert.Equal((!itself, itself), (zone.Object.ActiveSelf, visitor.Object.ActiveSelf));
    }

    [Fact]
    public void Fog_closes_in_but_leaves_something_to_be_seen_and_the_last_zone_wins()
    {
        var air = Atmosphere.Own;
        (air.fogStart, air.fogEnd) = (300, 1000);
        NewZone<TriggerFog>();
        NewZone<TriggerFog>(static zone => zone.fogAnimStartEnd = new(200, 600), new(0, 0, 50));
        var lost = Visitor("Vehicle");                       // nobody's: it hangs on no vehicle
        Seconds(0.2f);
        Assert.Equal(300, air.fogStart);
        Leave(lost);

        // The layer sits on the hull, a child, and not on the root that is moved. The lone box
        // above had the layer "Vehicle" but no parent, and the fog ignored it.
        var car = NewBox("Car", new(0, 0, 0), new(0.1f), mass: 10);
        car.Get<Body>()!.UseGravity = false;
        var hull = NewBox("Hull", default, Vector3.One);
        hull.Layer = RearWheelDrive.CarLayerValue;
        hull.SetParent(car);
        // Start and end both move while the fog closes in, so their distance is checked in each
        // frame and not just at the end. It may not shrink below about 35.
        for (int i = 0; i < 30; i++)
        {
            Frames(1);
            Assert.True(air.fogEnd >= air.fogStart + 34.9f, $"{air.fogStart} to {air.fogEnd}");
        }
        Assert.InRange(air.fogStart, 30, 120);
        // Takes the car out of the first zone and into the second, whose 200 and 600 must replace
        // what the first was aiming at.
        car.Transform.Position = new(0, 0, 50);
        Seconds(6);
        Assert.Equal((200, 600), (MathF.Round(air.fogStart), MathF.Round(air.fogEnd)));
    }

    [Fact]
    public void Splashes_take_turns()
    {
        ParticleSystem[] splashes = [.. Enumerable.Range(0, 3).Select(static _ => New<ParticleSystem>())];
        NewZone<TriggerParticle>(zone => (zone.waterLayerMask, zone.waterSplashParticles) = (LayerMask.All, splashes));
        var order = new List<int>();
        for (int i = 0; i < 5; i++)
        {
            // Parks the splashes high up before each visit, so that the one found below 10 is the
            // one the zone has just moved. If none had moved, FindIndex would add -1 to the order.
            foreach (var splash in splashes)
                splash.Transform.Position = new(0, 500, 0);
            var visitor = Visitor("Default");
            Seconds(0.05f);
            order.Add(Array.FindIndex(splashes, static s => s.Transform.Position.Y < 10));
            Leave(visitor);
        }
        Assert.Equal([0, 1, 2, 0, 1], order);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_surface_looks_different_while_the_vehicle_is_on_it(bool stays)
    {
        var (before, lit) = (new Material(), new Material { glow = 1 });
        var seen = New<MeshRenderer>(r => r.SharedMaterials = [before]);
        NewZone<ChangeMaterialTrigger>(zone => (zone.rendererToApply, zone.materialOnEnter, zone.onlyEnable) = (seen, lit, stays));
        Frames(2);
        var car = NewCar(default);
        Seconds(0.05f);
        Assert.Same(lit, seen.SharedMaterials[0]);
        Leave(car.rigid!);
        // With onlyEnable the lit material stays after the exit; without it the very same earlier
        // material object must be back.
        Assert.Same(stays ? lit : before, seen.SharedMaterials[0]);
    }

    /// <summary>
    /// A played thing without a body, whose flight a test can begin and end by setting IsInAir, so
    /// no physics is needed.
    /// </summary>
    sealed class Bird : Component, IPlayed
    {
        public Body? Body => null;
        public Vector3 Position => default;
        public int Distance => 0;
        public bool IsInAir { get; set; }
        public bool End(RunEnding how) => false;
    }

    [Theory, InlineData(0, true), InlineData(0.5f, false)]
    public void What_shows_in_flight_may_leave_out_hops(float delay, bool showsHop)
    {
        var bird = New<Bird>();
        Played.Come(bird);
        var content = new SceneObject("Content");
        content.SetActive(false);
        // With a delay of 0.5 a hop of one frame and 0.3 s shows nothing, while the later flight
        // of 0.7 s does. With 0 the content appears in the first frame, and landing hides it
        // within a frame in both cases.
        New<EnableOnInput>(e => (e.inAirDelay, e.inAirContent, e.inputDownInAirObject, e.inputUpInAirObject) = (delay, content, new("Down"), new("Up")));
        Seconds(1);
        bird.IsInAir = true;
        Frames(1);
        Assert.Equal(showsHop, content.ActiveSelf);
        Seconds(0.3f);
        Assert.Equal(showsHop, content.ActiveSelf);
        bird.IsInAir = false;
        Frames(1);
        Assert.False(content.ActiveSelf);
        bird.IsInAir = true;
        Seconds(0.7f);
        Assert.True(content.ActiveSelf);
    }
}
