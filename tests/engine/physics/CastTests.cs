/*
 * Checks ray casts, ball casts, overlap queries, world bounds and nearest points against shapes
 * whose faces can be worked out by hand. Row lays three boxes along z for the first two tests, and
 * the others build their own scene with the helpers of PhysicsTest. No test here runs a frame or a
 * physics step, so the queries must see colliders as they were just made, moved or switched off.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

public class CastTests : PhysicsTest
{
    /// <summary>Boxes of a metre at z = 2, 5 and 8; the middle one is a trigger, the last one lies on layer 3.</summary>
    static (Collider Near, Collider Trigger, Collider Far) Row()
    {
        // Half a metre to either side makes the boxes fill z from 1.5 to 2.5, from 4.5 to 5.5 and
        // from 7.5 to 8.5; the distances expected by the callers rest on these faces.
        var (near, trigger, far) = (Wall(new(0, 0, 2), Vector3.One), Wall(new(0, 0, 5), Vector3.One), Wall(new(0, 0, 8), Vector3.One));
        trigger.IsTrigger = true;
        far.Object.Layer = 3;
        return (near, trigger, far);
    }

    [Fact]
    public void A_ray_meets_the_nearest_collider_that_counts_and_none_that_it_starts_in()
    {
        var (near, trigger, far) = Row();
        // The direction is 7 long, yet the distance must come out as 1.5, so it is counted in
        // metres and not in lengths of the direction.
        Assert.True(PhysicsWorld.Raycast(default, new(0, 0, 7), out var hit));
        Assert.Same(near, hit.Collider);
        Assert.Same(near.Object, hit.Object);
        Assert.Null(hit.Body);
        Near(new Vector3(0, 0, 1.5f), hit.Point, 1e-4f);
        Near(-Vector3.UnitZ, hit.Normal, 1e-4f);
        Near(1.5f, hit.Distance, 1e-4f);

        // A start inside a box passes that box over: from z = 2 the next one is the trigger, from
        // z = 5 the far one. With triggers left out, the ray from z = 2 goes on to the far one.
        Assert.True(PhysicsWorld.Raycast(new(0, 0, 2), Vector3.UnitZ, out hit) && hit.Collider == trigger);
        Assert.True(PhysicsWorld.Raycast(new(0, 0, 5), Vector3.UnitZ, out hit) && hit.Collider == far);
        Assert.True(PhysicsWorld.Raycast(new(0, 0, 2), Vector3.UnitZ, out hit, triggersToo: false) && hit.Collider == far);
        Assert.True(PhysicsWorld.Raycast(default, Vector3.UnitZ, out hit, layers: 1 << 3) && hit.Collider == far);
        // The near face is 1.5 m away, so a ray of 1.4 m ends just before it. A direction of zero
        // length is answered with false.
        Assert.False(PhysicsWorld.Raycast(default, Vector3.UnitZ, out _, length: 1.4f));
        Assert.False(PhysicsWorld.Raycast(default, default, out _));
        Assert.True(trigger.Raycast(default, Vector3.UnitZ, out hit) && hit.Collider == trigger);
        Assert.False(trigger.Raycast(default, Vector3.UnitY, out _));
    }

    [Fact]
    public void All_hits_come_in_order_each_collider_once_and_a_ball_also_meets_what_it_starts_in()
    {
        var (near, trigger, far) = Row();
        var hits = new List<RayHit>();
        Assert.Equal(3, PhysicsWorld.RaycastAll(default, Vector3.UnitZ, hits));
        Assert.Equal([near, trigger, far], hits.Select(h => h.Collider));

        hits.Clear();
        // At z = 2.2 the ball already overlaps the near box, which counts at distance 0. It meets
        // the trigger's face at 4.5 when its centre is half a metre before it, at 4.0, hence 4.0 -
        // 2.2 = 1.8.
        Assert.Equal(3, PhysicsWorld.SphereCastAll(new(0, 0, 2.2f), 0.5f, Vector3.UnitZ, hits));
        Assert.Equal([near, trigger, far], hits.Select(h => h.Collider));
        Near(0, hits[0].Distance, 1e-4f);
        Near(1.8f, hits[1].Distance, 1e-3f);
        Near(-Vector3.UnitZ, hits[1].Normal, 1e-3f);
        Assert.True(PhysicsWorld.SphereCast(default, 0.5f, Vector3.UnitZ, out var first) && first.Collider == near);

        hits.Clear();
        // Without a direction the cast still reports what the ball overlaps where it stands.
        Assert.Equal(1, PhysicsWorld.SphereCastAll(new(0, 0, 5), 0.5f, default, hits));
        var found = new List<Collider>();
        // The ball reaches from z = 2.3 to 4.7, which is 0.2 m into the near box and into the
        // trigger.
        Assert.Equal(2, PhysicsWorld.OverlapSphere(new(0, 0, 3.5f), 1.2f, found));
        Assert.Equal([near, trigger], found);
        Assert.Equal(1, PhysicsWorld.OverlapSphere(new(0, 0, 3.5f), 1.2f, found, triggersToo: false));
    }

    [Fact]
    public void A_ray_sees_what_was_made_moved_or_removed_in_the_same_frame()
    {
        var down = -Vector3.UnitY;
        var road = Wall(default, new(10, 1, 10));
        Assert.True(PhysicsWorld.Raycast(new(0, 50, 0), down, out var hit));
        Near(49.5f, hit.Distance, 1e-3f);
        road.Transform.Position = new(0, 5, 0);
        Assert.True(PhysicsWorld.Raycast(new(0, 50, 0), down, out hit));
        Near(44.5f, hit.Distance, 1e-3f);
        // The road keeps its local height of 5 under a hill of height 10, so its top comes to 15.5
        // and the ray from 50 travels 34.5.
        road.Object.SetParent(Object("Hill", new(0, 10, 0)), keepWorld: false);
        Assert.True(PhysicsWorld.Raycast(new(0, 50, 0), down, out hit));
        Near(34.5f, hit.Distance, 1e-3f);
        road.Enabled = false;
        Assert.False(PhysicsWorld.Raycast(new(0, 50, 0), down, out _));
    }

    [Theory]
    [InlineData("box")]
    [InlineData("sphere")]
    [InlineData("capsule")]
    [InlineData("hull")]
    [InlineData("surface")]
    public void Bounds_and_nearest_point_fit_a_turned_and_scaled_shape(string kind)
    {
        var o = Object("Shape", new(3, 2, 1));
        o.Transform.Rotation = Turned(0, 90, 0);
        // The stretch acts on the object's own x, before the turn. A box of 1 by 2 by 3 becomes 2
        // by 2 by 3 and, once turned, 3 by 2 by 2 in the world. Sphere and capsule stay round, so
        // their radius takes the larger factor: 1 becomes 2, and 0.5 becomes 1.
        o.Transform.LocalScale = new(2, 1, 1);
        Collider collider = kind switch
        {
            "box" => Add<BoxCollider>(c => c.Size = new(1, 2, 3)),
            "sphere" => Add<SphereCollider>(c => c.Radius = 1),
            "capsule" => Add<CapsuleCollider>(c => (c.Radius, c.Height, c.Axis) = (0.5f, 3, Axis.Z)),
            _ => Add<MeshCollider>(c => (c.Mesh, c.IsConvex) = (BoxMesh(new(1, 2, 3)), kind == "hull")),
        };
        // x of the object is -z of the world, its z is x.
        var half = kind switch { "sphere" => new Vector3(2), "capsule" => new Vector3(1.5f, 1, 1), _ => new Vector3(1.5f, 1, 1) };
        var bounds = collider.WorldBounds;
        Near(new Vector3(3, 2, 1) - half, bounds.Min, 1e-3f);
        Near(new Vector3(3, 2, 1) + half, bounds.Max, 1e-3f);
        Near(new Vector3(3, 2, 1) + new Vector3(half.X, 0, 0), collider.ClosestPoint(new(20, 2, 1)), 0.01f);
        Assert.True(PhysicsWorld.Raycast(new(20, 2, 1), -Vector3.UnitX, out var hit));
        Near(new Vector3(3 + half.X, 2, 1), hit.Point, 0.01f);
        // A point inside a solid shape is its own nearest point. The surface mesh is left out, as
        // this holds only for shapes with an inside.
        if (kind != "surface")
            Near(new Vector3(3.1f, 2, 1), collider.ClosestPoint(new(3.1f, 2, 1)), 1e-3f);

        Collider Add<T>(Action<T> set) where T : Collider, new()
        {
            var made = o.Add<T>();
            set(made);
            return made;
        }
    }
}
