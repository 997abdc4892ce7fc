/*
 * Checks props that stand still until something sets them loose, along with small switches for
 * rooms, scenery and trails. Prop builds a standing KinematicRigid and Ball a body that can fly
 * into it. Tests either let the ball arrive through physics or call EnableRigid or
 * OnTriggerEntered directly. A released prop shows it in three places: its component is disabled,
 * its body is no longer kinematic and its collider is no trigger.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Level;

public class PropTests : GameTest
{
    /// <summary>
    /// Sets neither IsKinematic nor IsTrigger, since KinematicRigid has to see to both. The change
    /// is applied right after the component is added and before any frame runs.
    /// </summary>
    static KinematicRigid Prop(Vector3 at, Action<KinematicRigid>? change = null)
    {
        var o = new SceneObject("Prop");
        o.Transform.Position = at;
        o.Add<Body>().UseGravity = false;
        o.Add<BoxCollider>();
        var prop = o.Add<KinematicRigid>();
        change?.Invoke(prop);
        return prop;
    }

    /// <summary>A ball that flies ahead at 10 m/s.</summary>
    static Body Ball(Vector3 at, string layer)
    {
        var o = new SceneObject("Ball") { Layer = Layers.Named(layer) };
        o.Transform.Position = at;
        o.Add<SphereCollider>();
        var ball = o.Add<Body>();
        (ball.UseGravity, ball.Velocity) = (false, new(0, 0, 10));
        return ball;
    }

    /// <summary>
    /// The Vehicle layer is enough by itself, while a Ragdoll0 body counts only when it carries
    /// AffectOnKinematicRigids.
    /// </summary>
    [Theory]
    [InlineData("Vehicle", false, true)]
    [InlineData("Ragdoll0", false, false)]
    [InlineData("Ragdoll0", true, true)]
    public void It_stands_until_the_player_comes_into_it(string layer, bool isMarked, bool flies)
    {
        var prop = Prop(new(0, 0, 5));
        var ball = Ball(default, layer);
        if (isMarked)
            ball.Object.Add<AffectOnKinematicRigids>();
        // At 10 m/s the ball covers 6 m in this time and so gets to the prop, 5 m ahead.
        Seconds(0.6f);
        Assert.Equal(flies, !prop.Enabled && !prop.Get<Body>()!.IsKinematic);
        Assert.Equal(flies, !prop.Get<BoxCollider>()!.IsTrigger);
    }

    [Fact]
    public void It_takes_others_along_each_once_and_wakes_those_that_wait_for_its_first_hit()
    {
        int events = 0;
        var (first, second, third) = (Prop(default), Prop(new(5, 0, 0)), Prop(new(10, 0, 0)));
        foreach (var prop in new[] { first, second })
            prop.OnTriggerEnterEvent.Add(() => events++);
        // The two name each other, so one release must reach both and still end: two events, not
        // more.
        first.relatedKinematics = [second];
        second.relatedKinematics = [first];
        first.relatedKinematicsOnFirstHit = [third];
        first.delayForKinematicsOnFirstHit = 0.5f;
        Seconds(0.1f);
        // The third waits for the first one's first hit, so a direct call does nothing yet.
        third.EnableRigid();
        Assert.True(third.Get<Body>()!.IsKinematic);

        first.EnableRigid();
        Assert.Equal(2, events);
        Ball(new(0, 0, -3), "Default");   // touches the first one
        // Covers the ball's flight of under 3 m, about 0.3 s, and the delay of 0.5 s after the
        // hit.
        Seconds(1.2f);
        // Being woken doesn't release it; it takes a further call to make it fly.
        Assert.True(third.Enabled);
        third.EnableRigid();
        Assert.False(third.Get<Body>()!.IsKinematic);
    }

    [Fact]
    public void Chance_may_spare_it_and_some_vanish_in_place_of_flying()
    {
        // A probability of 0 rules out the release, so the outcome doesn't hang on luck.
        var spared = Prop(default, p => (p.useProbabilityEnableRigid, p.probabilityEnableRigid) = (true, 0));
        var vanishes = Prop(new(5, 0, 0), p => (p.disableSceneobject, p.disableSceneobjectDelay) = (true, 0.5f));
        vanishes.OnTriggerEnterEvent.Add(() => Assert.Fail("It doesn't fly off"));
        Seconds(0.1f);
        spared.EnableRigid();
        vanishes.EnableRigid();
        // Checked right after the calls: the one that vanishes is still there until its delay of
        // 0.5 s is over.
        Assert.True(spared.Enabled && vanishes.Object.ActiveSelf);
        Seconds(0.6f);
        Assert.False(vanishes.Object.ActiveSelf);
    }

    [Fact]
    public void Scenery_of_several_parts_comes_loose_and_lands()
    {
        NewBox("Ground", new(0, -1, 0), new(20, 2, 20));
        var load = new SceneObject("Load");
        load.Transform.Position = new(0, 3, 0);
        var part = new SceneObject("Part");
        part.SetParent(load, keepWorld: false);
        // The part has a mesh but neither collider nor body, so the helper has to provide what
        // makes the load fall and land.
        part.Add<MeshRenderer>().Mesh = Models.Load("crate")!.Parts[0].Mesh;
        New<KinematicRigidHelper>(h => h.addRigid = [load]).CallHelper();
        Seconds(2);
        // Falling freely for 2 s would take it some 20 m down. The lower bound therefore shows
        // that the ground caught it, the upper one that it came loose at all.
        Assert.InRange(load.Transform.Position.Y, -0.5f, 2);
    }

    [Fact]
    public void A_trail_grows_only_as_long_as_one_holds()
    {
        var trail = new SceneObject("Trail").Add<Trail>();
        New<SwitchOnInput>(s => s.trail = trail);
        foreach (bool holds in new[] { false, true, false })
        {
            Controls.SetKey(Key.Right, holds);
            Frames(1);
            Assert.Equal(holds, trail.IsEmitting);
        }
    }

    [Fact]
    public void A_room_that_another_one_switched_off_stands()
    {
        // The mark stays far off at x 50, so rooms are entered only by the calls below.
        var mark = Ball(new(50, 0, 0), "Default").Object;
        mark.Add<AffectOnKinematicRigids>();
        var walls = new[] { Ball(default, "Default"), Ball(new(5, 0, 0), "Default") };
        var rooms = new List<RoomController>();
        foreach (var wall in walls)
        {
            wall.IsKinematic = true;
            rooms.Add(New<RoomController>(r => r.wallParent = wall.Transform));
        }
        rooms[0].disableRooms = [rooms[1]];
        Frames(1);
        // The order matters: the first room lets its wall go and switches off the second before
        // that one is entered.
        foreach (var room in rooms)
            room.OnTriggerEntered(mark.Get<SphereCollider>()!);
        Assert.Equal([false, true], walls.Select(w => w.IsKinematic));
    }
}
