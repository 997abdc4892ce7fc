/*
 * Hits a vehicle with made-up collision vectors and checks what bends, breaks or falls off, and
 * how cargo behaves. Breakable puts a vehicle in the air, waits until damage counts and sets round
 * factors, so that a test can work out the dent from the strength of the hit. Dents add up in the
 * hull's morph weights, and wheels, panes, bonnet and colliders follow from those. Tests that hit
 * more than once wait 0.4 s in between, or the later hit would be ignored.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

public class DamageTests : VehicleTest
{
    /// <summary>In the air with damage on; a hit from ahead comes with a speed against its nose.</summary>
    static (CarDamageController Damage, MeshRenderer Hull) Breakable()
    {
        var vehicle = Flying(new(0, 300, 0), default);
        // Hits do nothing at the start of a flight; 1.6 s is long enough for them to count.
        Seconds(1.6f);
        var damage = vehicle.carDamageController!;
        // With the multiplier 4 below, a hit dents by 0.03 of its strength: 20 gives 0.6 and 40
        // gives 1.2.
        damage.collisionForceFactor = 0.0075f;
        damage.blendForceMultiplier = [4, 4, 4, 4];
        damage.frontWheelDetachFactor = 1;
        return (damage, damage.blendedMesh[0]);
    }

    /// <summary>
    /// These are the directions of the push, not of the side: a hit on the front pushes backwards.
    /// </summary>
    static readonly Vector3 Front = new(0, 0, -1), Rear = new(0, 0, 1);

    [Fact]
    public void Each_side_takes_its_own_hits_and_the_worst_dent_has_a_limit()
    {
        var (damage, hull) = Breakable();
        damage.AddCollisionVector(Front * 12);   // too weak
        Seconds(0.4f);
        Assert.Equal(0, hull.GetWeight(0));
        Assert.True(damage.headlights[0].ActiveSelf);

        damage.AddCollisionVector(Front * 20);
        damage.AddCollisionVector(Front * 20);   // right after a hit: does no harm
        // Weight 0 is the front and 2 the rear. Two counted hits would have given 1.2.
        Assert.Equal((0.6f, 0, 0), (MathF.Round(hull.GetWeight(0), 3), hull.GetWeight(1), hull.GetWeight(2)));
        Assert.False(damage.headlights[0].ActiveSelf);
        // The front collider shortens by 0.3 of the dent, here to 0.82, so that it keeps to the
        // bent shape.
        Assert.Equal(1 - 0.3f * 0.6f, damage.collidersTrans[0]!.LocalScale.Z, 0.001f);
        var bonnet = damage.Object.Below("Bonnet")!.Get<MeshRenderer>()!;
        Assert.Equal(hull.GetWeight(0), bonnet.GetWeight(0));   // what hangs on the hull bends with it

        Seconds(0.4f);
        damage.AddCollisionVector(Rear * 1000);
        // 1000 would make a dent of 30, but the weight stops at 3. The front keeps its 0.6.
        Assert.Equal((0.6f, 3), (MathF.Round(hull.GetWeight(0), 3), hull.GetWeight(2)));
    }

    [Fact]
    public void A_bad_dent_costs_a_wheel_a_worse_one_the_whole_axle()
    {
        var (damage, _) = Breakable();
        var lost = new List<string>();
        damage.WheelDetachEvent += lost.Add;
        damage.AddCollisionVector(Front * 40);   // 1.2
        // 1.2 is past the detach factor of 1, yet takes one wheel. Which one isn't settled here,
        // hence the count now and the sorted names later.
        Assert.Single(lost);
        Seconds(0.4f);
        damage.AddCollisionVector(Front * 20);   // 1.8
        Assert.Equal(["FL", "FR"], lost.Order());
        Assert.All(damage.frontWheelColliders, w => Assert.False(w.Enabled));
        Assert.All(damage.rearWheelColliders, w => Assert.True(w.Enabled));
        var wheel = damage.frontWheelColliders[0].Object.Children;
        Assert.Single(wheel);   // only its dust is left
    }

    [Fact]
    public void A_nose_that_gives_way_costs_panes_and_bonnet_and_a_fall_on_the_belly_bends_both_axles()
    {
        var (damage, hull) = Breakable();
        var (panes, smoke) = (damage.Object.Below("Glass")!, damage.Object.Below("Smoke")!);
        damage.AddCollisionVector(new Vector3(0, 40, 0));
        Assert.True(hull.GetWeight(hull.Mesh!.Morphs.ToList().FindIndex(m => m.Name == "dentBelly")) > 1);
        Assert.All(damage.rearWheelColliders.Concat(damage.frontWheelColliders), wheel =>
        {
            wheel.GetWorldPose(out _, out var turn);
            // The sign of the local X makes this point away from the middle of the car on the left
            // as on the right, so one comparison serves both sides.
            var outward = wheel.Transform.LocalPosition.X * damage.Object.Transform.Right;
            Assert.True(Vector3.Dot(Vector3.Transform(Vector3.UnitY, turn), outward) < -0.1f, "It leans inward at the top");
        });
        Assert.Equal((true, false), (panes.ActiveSelf, smoke.ActiveSelf));

        Seconds(0.4f);
        // The belly dent of 1.2 left the panes whole; a front dent of 0.6 breaks them and starts
        // the smoke.
        damage.AddCollisionVector(Front * 20);
        Assert.Equal((false, true), (panes.ActiveSelf, smoke.ActiveSelf));

        Seconds(0.4f);
        var bonnet = damage.Object.Below("Bonnet")!.Get<CarPart>()!;
        // Brings the front to 1.2, and the bonnet leaves. Its leap is measured along the car's up,
        // as the car may be tilted.
        damage.AddCollisionVector(Front * 20);
        Assert.Equal(bonnet.leap, Vector3.Dot(bonnet.Rigid!.Velocity, damage.Object.Transform.Up), 0.01f);   // however fast its car falls
        Assert.Equal(Interpolation.Interpolate, bonnet.Rigid.Interpolation);   // else it stands still in every sixth picture
    }

    [Fact]
    public void Parts_come_off_by_hits_by_dents_and_all_at_once_but_not_before_damage_begins()
    {
        var vehicle = Flying(new(0, 300, 0), default);
        var damage = vehicle.carDamageController!;
        var wing = damage.Object.Below("Wing")!.Get<CarPart>()!;
        Frames(1);
        // The same hit is given twice, now and after the wait, so that time alone makes the
        // difference.
        damage.AddCollisionVector(Rear * 20);
        Assert.True(wing.Rigid!.IsKinematic);
        Seconds(1.6f);

        damage.AddCollisionVector(Rear * 20);
        Assert.False(wing.Rigid.IsKinematic);
        Assert.Null(wing.Object.Parent);

        var door = damage.Object.Below("DoorL")!.Get<CarPart>()!;
        var stone = new SceneObject("Stone").Add<BoxCollider>();
        // Each round touches the door with the stone and takes it away again, so that the next
        // touch is a new contact. A fourth touch must be enough to take the door off.
        for (int hits = 0; door.Rigid!.IsKinematic; hits++)
        {
            Assert.True(hits < 4, "It bears three hits at most");
            stone.Transform.Position = door.Transform.Position;
            Frames(2);
            stone.Transform.Position = new(0, -50, 0);
            Frames(3);
        }

        damage.DetachAllParts(vehicle.trans.Position);
        // Passes on an empty list; a part that is left fails with its name.
        Assert.All(damage.Object.AllInChildren<CarPart>(), part => Assert.Fail($"{part.Name} is still on"));
        // The wing came off earlier, so there is no body left to hand out.
        Assert.Null(wing.EnableAndGetRigid());
    }

    [Fact]
    public void Cargo_lies_still_until_the_jump_and_then_flies_on_without_a_dent_in_the_vehicle()
    {
        var vehicle = Vehicle(new(0, 100, 0), "pick_up");
        var cargo = vehicle.Object.InChildren<EnableAllColliders>()!;
        var cases = cargo.Object.AllInChildren<Body>();
        Start(vehicle);
        vehicle.SetParameters(new());
        // 340 degrees is 20 degrees of nose up. The cases must stay kinematic, or they would slide
        // off before the jump.
        vehicle.trans.Euler = new(340, 0, 0);   // nose up: this one must bear it
        Frames(2);
        Assert.All(cases, body => Assert.True(body.IsKinematic));

        vehicle.rigid!.Velocity = new(0, 0, 30);
        vehicle.takeOff.Jump();
        // The cases take over the vehicle's 30 m/s, give or take 7, or it would fly out from under
        // them.
        Assert.All(cases, body => Assert.InRange(body.Velocity.Z, 23, 37));
        Seconds(1);
        // Cargo that knocks against its own vehicle must not pass for the first hit.
        Assert.False(vehicle.afterFirstHit);
        Assert.All(cases, body => Assert.True(body.Transform.Position.Y > 50));
    }

    [Fact]
    public void Cargo_is_forgotten_with_its_vehicle()
    {
        var vehicle = Vehicle(new(0, 100, 0), "pick_up");
        // The colliders are collected while the vehicle lives, because there is no way to reach
        // them through it once it is destroyed.
        var cases = vehicle.Object.InChildren<EnableAllColliders>()!.Object.AllInChildren<Body>().ConvertAll(body => body.Get<Collider>()!);
        Assert.All(cases, collider => Assert.True(EnableAllColliders.IsContainsCollider(collider)));

        EngineObject.Destroy(vehicle.Object);
        Frames(1);

        // Or each run would keep the whole scene before it in memory.
        Assert.All(cases, collider => Assert.False(EnableAllColliders.IsContainsCollider(collider)));
    }
}
