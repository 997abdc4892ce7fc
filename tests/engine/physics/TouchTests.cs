/*
 * Tests who is told of contacts and triggers, how often and in which order, also when bodies are
 * moved, switched off, handed to another parent or destroyed meanwhile. Listen puts an Ear on an
 * object and Zone makes a trigger box without a body; the tests then run steps and compare the
 * lists of heard entries. Since these lists are compared as a whole, an entry too many fails as
 * surely as a missing one. Where the order is not part of the rule, the list is sorted first.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

public class TouchTests : PhysicsTest
{
    static Ear Listen(Component where) => where.Object.Add<Ear>();

    static BoxCollider Zone(Vector3 at, float size = 2)
    {
        var zone = Object("Zone", at).Add<BoxCollider>();
        zone.Size = new(size);
        zone.IsTrigger = true;
        return zone;
    }

    [Fact]
    public void Two_bodies_tell_each_other_once_that_they_touch()
    {
        var ground = Ground();
        var crate = Crate(new(0, 3, 0));
        // A second collider on the same body touches the ground as well, yet the pair may be told
        // only once.
        Object("Second half", new(1, 3, 0), crate.Object).Add<BoxCollider>();
        var ear = Listen(crate);
        var groundEar = Listen(ground);
        Vector3 normal = default;
        ear.onContact = contact => normal = contact.Points[0].Normal;
        Seconds(3);
        Assert.Equal(["hit Ground"], ear.heard);
        Assert.Equal(["hit Crate"], groundEar.heard);
        Near(Vector3.UnitY, normal, 0.01f);
        // The crate's underside falls 2.5 m, so it arrives at about 7 m/s. The speed is that of
        // the other one as seen by the listener, so it points up for the crate and down for the
        // ground.
        Near(MathF.Sqrt(2 * 9.81f * 2.5f), ear.speeds[0].Y, 0.3f);   // before the hit, as the ground comes
        Near(-ear.speeds[0], groundEar.speeds[0]);
        Assert.True(ear.contactStays > 50);
        EngineObject.Destroy(crate.Object);
        Steps(2);
        // The parting is told even though the crate is destroyed, and its name can still be read.
        Assert.Equal(["hit Crate", "off Crate"], groundEar.heard);
    }

    [Fact]
    public void Touches_of_one_step_are_told_in_the_order_in_which_the_colliders_came()
    {
        var told = new List<(int, int)>();
        for (int i = 0; i < 100; i++)
        {
            // Spaced 0.99 m apart, balls 1 m across overlap their neighbours in a row or column by
            // a centimetre, while diagonal ones are 1.4 m apart and don't touch.
            var ball = Ball(new(i % 10 * 0.99f, 0, i / 10 * 0.99f));
            ball.UseGravity = false;
            ball.Object.Name = i.ToString();
            Listen(ball).onContact = contact => told.Add((int.Parse(ball.Name), int.Parse(contact.Other.Name)));
        }
        Steps(1);
        told.RemoveAll(pair => pair.Item1 > pair.Item2);   // each is told to both
        // Ten rows with nine neighbouring pairs make 90, and the columns add as many.
        Assert.Equal(180, told.Count);
        // Pairs sort by the first number and then by the second, which is the order in which the
        // balls were made.
        Assert.Equal(told.Order(), told);
    }

    [Theory]
    [InlineData("dynamic", "static", true)]
    [InlineData("dynamic", "dynamic", true)]
    [InlineData("kinematic", "static", true)]
    [InlineData("kinematic", "kinematic", true)]
    [InlineData("static", "static", false)]
    public void A_trigger_hears_whoever_comes_if_one_of_the_two_has_a_body(string first, string second, bool isHeard)
    {
        // The second round makes the guest a trigger too, which must change nothing in who hears
        // what.
        foreach (bool both in new[] { false, true })
        {
            var zone = Zone(default, 1);
            Dress(zone, second);
            var guest = Object("Guest", new(5, 0, 0)).Add<BoxCollider>();
            guest.IsTrigger = both;
            Dress(guest, first);
            var zoneEar = Listen(zone);
            var guestEar = Listen(guest);
            Steps(2);
            Assert.Empty(zoneEar.heard);
            guest.Transform.Position = new(0.5f, 0, 0);
            Steps(5);
            Assert.Equal(isHeard ? ["in Guest"] : [], zoneEar.heard);
            Assert.Equal(isHeard ? ["in Zone"] : [], guestEar.heard);
            // Of the five steps the first tells the entry and the other four a stay, so one step
            // never tells both.
            Assert.Equal(isHeard ? 4 : 0, zoneEar.triggerStays);
            guest.Transform.Position = new(5, 0, 0);
            Steps(2);
            Assert.Equal(isHeard ? ["in Guest", "out Guest"] : [], zoneEar.heard);
            EngineObject.Destroy(zone.Object);
            EngineObject.Destroy(guest.Object);
            // Lets the destroyed pair go before the next round builds its own at the same place.
            Frames(1);
        }

        static void Dress(Collider collider, string kind)
        {
            if (kind == "static")
                return;
            var body = collider.Object.Add<Body>();
            body.IsKinematic = kind == "kinematic";
            body.UseGravity = false;
        }
    }

    [Fact]
    public void A_trigger_is_told_to_the_colliders_object_and_to_its_bodys_for_each_collider()
    {
        var zone = Listen(Zone(default));
        var car = Crate(new(0, 0, 10));
        car.UseGravity = false;
        car.IsKinematic = true;
        // The door has a collider but no body of its own, so it belongs to the car's body above
        // it.
        var door = Object("Door", new(1, 0, 10), car.Object).Add<BoxCollider>();
        var (onCar, onDoor, above) = (Listen(car), Listen(door), Object("Garage", default).Add<Ear>());
        car.Object.SetParent(above.Object);
        car.Transform.Position = default;
        Steps(2);
        // The zone hears once for each collider. The car hears for its own and for the door's, the
        // door only for itself, and the garage above the body nothing.
        Assert.Equal(["in Crate", "in Door"], zone.heard.Order());
        Assert.Equal(["in Zone", "in Zone"], onCar.heard);
        Assert.Equal(["in Zone"], onDoor.heard);
        Assert.Empty(above.heard);
    }

    [Fact]
    public void What_a_rider_met_ends_for_him_alone_when_he_is_switched_off()
    {
        var ground = Listen(Ground());
        Zone(new(0, 1, 0));
        var car = Crate(new(0, 30, 0));
        car.IsKinematic = true;
        // The rider has a body of his own, so although he is a child of the car, his touches are
        // not the car's.
        var rider = Crate(new(0, 0.5f, 0), parent: car.Object);
        var (onCar, onRider) = (Listen(car), Listen(rider));
        Seconds(0.5f);
        Assert.Equal(["hit Ground", "in Zone"], onRider.heard.Order());
        rider.Object.SetActive(false);
        Steps(2);
        // The car 30 m up never heard anything, and the rider's end must not reach it either; the
        // ground is told that he left.
        Assert.Empty(onCar.heard);
        Assert.Equal(["hit Crate", "off Crate"], ground.heard);
    }

    [Fact]
    public void A_door_that_goes_over_to_another_body_leaves_the_zone_for_the_old_one_and_enters_it_for_the_new()
    {
        var zone = Listen(Zone(default));
        var (car, crane) = (Crate(new(0, 0, 10)), Crate(new(0, 0, -10)));
        car.IsKinematic = crane.IsKinematic = true;
        var door = Object("Door", default, car.Object).Add<BoxCollider>();
        var (onCar, onCrane, onDoor) = (Listen(car), Listen(crane), Listen(door));
        Steps(2);
        // The door stays where it is in the world, inside the zone, and only its body changes. So
        // the bodies hear a leaving and an entering, but zone and door, for whom nothing changed,
        // hear nothing new.
        door.Object.SetParent(crane.Object);
        Steps(2);
        Assert.Equal(["in Zone", "out Zone"], onCar.heard);
        Assert.Equal(["in Zone"], onCrane.heard);
        Assert.Equal(["in Zone"], onDoor.heard);
        Assert.Equal(["in Door"], zone.heard);
    }

    [Fact]
    public void Neither_a_switch_to_kinematic_nor_a_new_parent_fakes_a_parting()
    {
        var ground = Ground();
        var zone = Listen(Zone(new(0, 1, 0)));
        var crate = Crate(new(0, 0.5f, 0));
        var ear = Listen(crate);
        Seconds(0.5f);
        Assert.Equal(["in Zone", "hit Ground"], ear.heard);
        // None of the changes up to the next check moves the crate away from ground or zone, so
        // the lists must stay as they are: neither a parting nor a second meeting.
        crate.IsKinematic = true;
        Steps(5);
        crate.Object.SetParent(Object("Spike", new(3, 0, 0)));
        Steps(5);
        crate.IsKinematic = false;
        Steps(5);
        crate.Object.SetParent(null);
        Seconds(2);
        Assert.Equal(["in Zone", "hit Ground"], ear.heard);
        Assert.Equal(["in Crate"], zone.heard);
        crate.IsKinematic = true;
        // A real departure is still told, even though the crate is kinematic by now and rests on
        // ground without a body.
        crate.Transform.Position = new(0, 20, 0);
        Steps(2);
        Assert.Equal(["in Zone", "hit Ground", "out Zone", "off Ground"], ear.heard);
    }

    [Fact]
    public void A_zone_that_was_switched_off_before_its_first_step_leaves_no_ghost_behind()
    {
        var zone = Zone(default, 2);
        // Switched off before a step has run, the zone must not turn up in a query: the count of 1
        // is the crate alone.
        zone.Object.SetActive(false);
        Crate(default).UseGravity = false;
        Steps(2);
        Assert.Equal(1, PhysicsWorld.OverlapSphere(default, 5, []));

        zone.Object.SetActive(true);
        var ear = Listen(zone);
        Steps(2);
        Assert.Equal(["in Crate"], ear.heard);
    }

    [Fact]
    public void Colliders_and_layers_pass_through_each_other_as_long_as_they_are_told_to()
    {
        var ground = Ground();
        var zone = Zone(new(0, 1, 0));
        var crate = Crate(new(0, 0.5f, 0));
        var ear = Listen(crate);
        var own = crate.Get<Collider>()!;
        PhysicsWorld.IgnoreCollision(own, zone);
        Seconds(3);
        Assert.Equal(["hit Ground"], ear.heard);
        // The crate has to be asleep here, because the next two changes must reach a body that no
        // longer moves.
        Assert.True(crate.IsAsleep);

        PhysicsWorld.IgnoreCollision(own, zone, false);
        Steps(2);
        Assert.Equal(["hit Ground", "in Zone"], ear.heard);
        PhysicsWorld.IgnoreCollision(ground, own);
        Seconds(0.3f);
        // In 0.3 s it falls about 0.44 m from its height of 0.5. Had it gone on sleeping, it would
        // still be at 0.5.
        Assert.True(crate.Transform.Position.Y < 0.3f, "it sinks through the ground on which it slept");
        PhysicsWorld.IgnoreCollision(ground, own, false);

        crate.Transform.Position = new(0, 3, 0);
        // Takes away the speed gained while sinking, so the fall starts from rest: 4.9 m in one
        // second, from 3 to about -1.9.
        crate.Velocity = default;
        // The rule is set before the ground moves to layer 5, and is read back below with the
        // layers swapped, since it holds both ways.
        PhysicsWorld.LayersCollide(0, 5, false);
        ground.Object.Layer = 5;
        Seconds(1);
        Assert.True(crate.Transform.Position.Y < -1);
        Assert.False(PhysicsWorld.LayersCollide(5, 0));
    }

    [Fact]
    public void Disabled_components_hear_inactive_objects_do_not_and_who_was_destroyed_meanwhile_neither()
    {
        var zone = Zone(default);
        var first = Listen(zone);
        var second = Listen(zone);
        // A disabled component still hears; it is an inactive object that does not.
        first.Enabled = false;
        var (one, other) = (Crate(new(0, 0, 5)), Crate(new(0, 0, 7)));
        foreach (var crate in new[] { one, other })
        {
            crate.IsKinematic = true;
            crate.Transform.Position = default;
        }
        // Both crates enter in the same step. The first to be told destroys the other crate and
        // the second listener, so neither the other crate's entry nor the second listener's call
        // may follow.
        first.onTrigger = _ =>
        {
            EngineObject.Destroy(other.Object);
            EngineObject.Destroy(second);
        };
        Steps(3);
        Assert.Equal(["in Crate"], first.heard);
        Assert.Empty(second.heard);
        zone.Object.SetActive(false);
        Steps(2);
        zone.Object.SetActive(true);
        Steps(2);
        // No "out Crate" stands between the two entries, because the zone was inactive when the
        // crate left it.
        Assert.Equal(["in Crate", "in Crate"], first.heard);
    }

    [Fact]
    public void Once_a_listener_has_destroyed_the_other_one_no_further_listener_hears_of_it()
    {
        Ground();
        var coin = Zone(new(0, 1, 0));
        var car = Crate(new(0, 1, 0));
        var box = Crate(new(0, 4, 0));
        var (first, second) = (Listen(car), Listen(car));
        first.onTrigger = other => EngineObject.Destroy(other.Object);
        // The ground has no body, so nothing is destroyed there and the second listener hears of
        // it as well. Zone and falling crate are gone after the first call, and the second
        // listener never learns of them.
        first.onContact = contact => EngineObject.Destroy(contact.OtherBody.OrNull()?.Object);
        Seconds(2);
        // Partings, which begin with "o", are left aside, for only the meetings matter here.
        Assert.Equal(["in Zone", "hit Ground", "hit Crate"], first.heard.Where(h => !h.StartsWith("o")));
        Assert.Equal(["hit Ground"], second.heard.Where(h => !h.StartsWith("o")));
    }

    [Fact]
    public void A_callback_may_turn_the_world_upside_down()
    {
        Ground();
        for (int i = 0; i < 40; i++)
        {
            var crate = Crate(new(i % 4 * 0.9f, 1 + i * 0.6f, i % 3 * 0.9f));
            var ear = Listen(crate);
            // A copy for each round: the callbacks run after the loop, when the shared i has
            // reached 40.
            int what = i;
            ear.onContact = contact =>
            {
                // Cleared first, so each crate plays its trick only once. Forty crates and eight
                // tricks give five of each.
                ear.onContact = null;
                switch (what % 8)
                {
                    case 0: EngineObject.Destroy(contact.Other.Name == "Crate" ? contact.Other : null); break;
                    case 1: EngineObject.Destroy(crate.Object); break;
                    case 2: Crate(new(0, 30, 0)); break;
                    case 3: crate.IsKinematic = true; break;
                    case 4: crate.Get<Collider>()!.IsTrigger = true; break;
                    case 5: crate.Object.SetActive(false); break;
                    case 6: crate.Transform.Position += new Vector3(0, 5, 0); break;
                    case 7: crate.Object.Add<FixedJoint>().ConnectedBody = contact.OtherBody; break;
                }
            };
        }
        Seconds(6);
        // A crate turned into a trigger falls through the ground, but six seconds of free fall
        // give only about 59 m/s. Speeds beyond 100 mean that the solver has blown up.
        Assert.All(Find.All<Body>(), body => Assert.True(Vectors.IsFinite(body.Transform.Position) && body.Velocity.Length() < 100));
    }

    [Fact]
    public void In_slow_motion_a_stay_still_comes_once_a_step()
    {
        var zone = Listen(Zone(default));
        var crate = Crate(default);
        crate.IsKinematic = true;
        Clock.Scale = 0.1f;
        // The first step tells the entry, so the loop below counts frames for stays alone.
        Steps(1);
        int frames = 0;
        for (; zone.triggerStays < 3; frames++)
            Loop.RunFrame();
        // At a tenth of the speed a step takes many frames, here from 8 to 16 for each of three
        // stays. A stay told once per frame would be done after 3 frames.
        Assert.InRange(frames, 24, 50);
    }
}
