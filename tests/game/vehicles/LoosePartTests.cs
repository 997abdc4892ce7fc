/*
 * Checks what comes loose from a vehicle and when: a wagon or trailer, its load, body pieces and
 * rear wheels. Each test builds a small scene, adds the component under test, steps simulated time
 * with Frames or Seconds and then reads parent, layer, kinematic or active state. A loose piece
 * shows itself by no longer being kinematic, a lost wheel by being inactive. Where a component
 * waits for the run, the test begins the run by hand.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>Trailers, and pieces that only some vehicles lose.</summary>
public class LoosePartTests : VehicleTest
{
    /// <summary>
    /// Without gravity a box keeps its height while time passes, so a test needs no floor and a box
    /// moves only when something acts on it.
    /// </summary>
    static Body Box(string name, Vector3 at, float mass = 50)
    {
        var body = NewBox(name, at, Vector3.One, mass).Get<Body>()!;
        body.UseGravity = false;
        return body;
    }

    /// <summary>
    /// The build sets the delay: the same wagon is free by 1.1 s in Brasmoor, while in Ulmbrae it
    /// still hangs on at 1.1 s and is gone by 2.6 s. Keep the choice of build ahead of adding the
    /// component.
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, 1.1f, true)]
    [InlineData(MultiProjectTypeEnum.Ulmbrae, 1.1f, false)]
    [InlineData(MultiProjectTypeEnum.Ulmbrae, 2.6f, true)]
    public void A_wagon_leaves_its_vehicle_a_little_after_the_jump(MultiProjectTypeEnum build, float after, bool isLoose)
    {
        MultiProjectTypeConfig.Use(build);
        var vehicle = new SceneObject("Vehicle");
        var wagon = Box("Wagon", new(0, 0, -5));
        wagon.Object.SetParent(vehicle);
        wagon.Object.Add<DetachTrailer>();
        Frames(1);
        new SceneObject("Lip").Add<JumpTrigger>().TriggerNow();
        Seconds(after);
        Assert.Equal(isLoose, wagon.Object.Parent is null);
    }

    [Fact]
    public void A_trailer_stands_with_its_vehicle_until_the_run_and_rolls_on_wheels_of_its_own()
    {
        Ground();
        Body trailer = null!;
        var vehicle = Vehicle(new(0, 0.1f, 0), change: car =>
        {
            trailer = Templates.Instantiate("showroom/trailer", car.Object)!.Get<Body>()!;
            trailer.IsKinematic = true;
            trailer.Transform.LocalPosition = new(0, 0, -4);
            trailer.Get<Joint>()!.ConnectedBody = car.rigid;
        });
        // The trailer already hangs below the car here, yet its wheels must not be counted among
        // the vehicle's four.
        Assert.Equal(4, vehicle.Wheels.Length);
        vehicle.Transform.Position = new(0, 0.1f, 50);
        Frames(3);
        // While kinematic it follows as a child: 50 for the vehicle less the local 4 gives 46.
        Assert.Equal(46, trailer.Transform.Position.Z, 0.5f);
        Start(vehicle);
        Assert.False(trailer.IsKinematic);
    }

    [Fact]
    public void A_trailer_that_the_vehicle_strikes_leaves_its_joint_and_loses_its_load()
    {
        var tractor = Box("Tractor", new(0, 0, 4), 1000);
        var trailer = Box("Trailer", default, 200);
        var joint = trailer.Object.Add<FixedJoint>();
        joint.ConnectedBody = tractor;
        var load = Box("Load", new(0, 3, 0));
        var prop = load.Object.Add<KinematicRigid>();
        var physics = trailer.Object.Add<TrailerPhysics>();
        (physics.joint, physics.relatedKinematics) = (joint, [prop]);
        // Counts the calls, so that a second report of the same parting fails the test as surely
        // as none at all.
        int told = 0;
        physics.OnTrailerDetached.Add(() => told++);
        Seconds(0.2f);
        // The load is still held after 0.2 s at rest, which shows that the blow frees it and not
        // the time.
        Assert.True(load.IsKinematic);

        var vehicle = Box("Vehicle", new(0, 0, -4), 1000);
        vehicle.Object.Layer = Layers.Named("Vehicle");
        // The facing sides are 3 m apart, from -3.5 to -0.5, so at 15 m/s the blow falls after 0.2
        // s, well inside the half second that follows.
        vehicle.Velocity = new(0, 0, 15);
        Seconds(0.5f);
        Assert.Equal((1, false, false), (told, EngineObject.Alive(joint), load.IsKinematic));
    }

    [Fact]
    public void A_rough_place_costs_a_piece_each_time_and_half_of_the_rear_wheels()
    {
        var vehicle = Box("Vehicle", new(0, 0, -6), 1000).Object;
        vehicle.Layer = Layers.Named("Car");
        var pieces = new List<Body>();
        for (int i = 0; i < 2; i++)
        {
            var piece = Box("Piece", new(i * 3 - 1.5f, 5, -6));
            piece.IsKinematic = true;
            piece.Object.SetParent(vehicle);
            piece.Object.Add<VehiclePart>();
            pieces.Add(piece);
        }
        var wheels = new List<WheelCollider>();
        for (int i = 0; i < 2; i++)
        {
            var wheel = new SceneObject("Wheel");
            wheel.SetParent(vehicle);
            wheels.Add(wheel.Add<WheelCollider>());
        }
        // Half of two rear wheels is one, so this limit lets a single wheel go however often the
        // vehicle is hit.
        var damage = vehicle.Add<VehicleDestructionController>();
        (damage.rearWheels, damage.maxDetachedRearWheels) = ([.. wheels], 0.5f);
        var zone = new SceneObject("Rough").Add<BoxCollider>();
        zone.IsTrigger = true;
        var rough = zone.Object.Add<TriggerVehicleDestruction>();
        (rough.collisionLayerMask, rough.tryDetachRearWheel) = (LayerMask.All, true);

        // At 20 m/s it covers 12 m in 0.6 s, from -6 to about 6, and so passes the zone at the
        // origin once.
        vehicle.Get<Body>()!.Velocity = new(0, 0, 20);
        Seconds(0.6f);
        Assert.Single(pieces, p => !p.IsKinematic && p.Object.Parent is null && p.Object.Layer == Layers.Named("VehicleMovablePart"));
        Assert.Single(wheels, w => !w.Object.ActiveSelf);

        // Two more blows meet just one held piece and a used-up wheel limit: the piece must go,
        // the second wheel must stay, and a blow that finds nothing to take must pass quietly.
        damage.TryDestroyVehicle(1, tryDetachRearWheel: true);
        damage.TryDestroyVehicle(1, tryDetachRearWheel: true);
        Assert.DoesNotContain(pieces, p => p.IsKinematic);
        Assert.Single(wheels, w => !w.Object.ActiveSelf);
    }

    [Fact]
    public void A_piece_that_goes_with_the_start_waits_for_the_run()
    {
        var piece = Box("Piece", default);
        piece.IsKinematic = true;
        var part = piece.Object.Add<VehiclePart>();
        (part.changeOnStart, part.unparentOnStartDelay) = (true, 0.1f);
        // Five times the delay goes by first, so what holds the piece is that the run hasn't
        // begun, not the 0.1 s.
        Seconds(0.5f);
        Assert.True(piece.IsKinematic);
        GameManager.inGameplay = true;
        Frames(2);
        Assert.False(piece.IsKinematic);
    }
}
