/*
 * Checks how vehicles steer, how a prop changes with the chosen vehicle, and how a traffic car
 * runs over its stretch. Each test builds the few scene objects it needs by hand: `New` hands the
 * component to a callback that sets its fields. The test then calls the component directly or lets
 * `Frames` step the scene. No vehicle template or level is loaded, so the expected numbers follow
 * from the positions set here.
 */
using System.Numerics;
using MultiProject;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

/// <summary>What differs from vehicle to vehicle, and vehicles that nobody plays.</summary>
public class VariantTests : GameTest
{
    [Theory]
    [InlineData(20, 22.5f, 18)]
    [InlineData(-20, -22.5f, -18)]
    [InlineData(0, 0, 0)]
    public void Each_front_wheel_steers_on_its_own_circle(float angle, float left, float right)
    {
        var car = new SceneObject("Car");
        car.Add<Body>().IsKinematic = true;
        var wheels = new WheelBase[4];
        for (int i = 0; i < 4; i++)
        {
            var wheel = new SceneObject("Wheel");
            wheel.SetParent(car);
            // Wheels 0 and 1 form the front axle and 2 and 3 the rear one, with even indices at
            // the left. This gives a wheelbase of 3 and a track of 2, on which the expected angles
            // rest.
            wheel.Transform.LocalPosition = new(i % 2 == 0 ? -1 : 1, 0, i < 2 ? 1.5f : -1.5f);
            wheels[i] = wheel.Add<WheelCollider>();
        }
        var steering = New<CarWheelsSteering>(s => (s.wheels, s.steerWheels) = (wheels, wheels[..2]), car);
        // At 20 degrees the middle of the turning circle lies 3 / tan 20 = 8.24 to the side. With
        // half the track, atan(3 / 7.24) gives 22.5 and atan(3 / 9.24) gives 18. Zero has a row of
        // its own because 3 / tan 0 has no value.
        steering.ApplySteer(angle);
        Assert.Equal(left, wheels[0].SteerAngle, 0.1f);
        Assert.Equal(right, wheels[1].SteerAngle, 0.1f);
        Assert.Equal(0, wheels[2].SteerAngle);
    }

    [Fact]
    public void Off_the_road_it_steers_along_the_route_behind_a_bend_too()
    {
        MultiProjectTypeConfig.Use(MultiProjectTypeEnum.Nethrin);
        var way = new SceneObject("Way");
        // Points 0 to 9 run 180 along z, and points 10 to 19 turn a right angle and run 200 along
        // x.
        for (int i = 0; i < 20; i++)
        {
            var point = new SceneObject($"{i}");
            point.SetParent(way);
            point.Transform.Position = new(MathF.Max(0, i - 9) * 20, 0, MathF.Min(i, 9) * 20);
        }
        var road = New<RacePath>(p => p.wayPointsParent = p.Transform, way);
        var wheel = new SceneObject("Wheel").Add<WheelCollider>();
        wheel.Transform.LocalPosition = new(1, 0, 0);
        var steering = New<CarWheelsSteering>(s => (s.steerWheels, s.EnableSteering, s.towardFinishTarget) = ([wheel], true, false));
        Frames(1);
        steering.JumpTrigger_OnJumpEvent();
        // The car is set on the route and turned along it at each step, so at the end there is
        // nothing to correct and the wheel should stand near 0. The steps go up to 0.8 to get well
        // past the bend at point 9 of 19.
        for (float at = 0; at < 0.8f; at += 0.03f)
        {
            steering.Transform.Place(road.spline!.GetPoint(at), Angles.Look(road.spline.GetForward(at)));
            Frames(1);
        }
        Assert.Equal(0, wheel.SteerAngle, 1f);
    }

    [Fact]
    public void A_vehicle_that_faces_backwards_steers_with_all_it_has()
    {
        var steering = New<CarWheelsSteering>();
        // The target lies 30 degrees to the right, as atan(10 / 17.32) shows, and 20 is expected
        // for it. After the half turn the second target lies about 169 degrees to the left, where
        // the angle stops at -40.
        Assert.Equal(20, steering.SteerAngle(new(10, 0, 17.32f)), 0.1f);
        steering.Transform.Rotation = Angles.ToTurn(0, 180, 0);
        Assert.Equal(-40, steering.SteerAngle(new(10, 0, 50)));
    }

    [Fact]
    public void A_thing_stands_where_the_chosen_vehicle_needs_it()
    {
        SceneObject usual = new("Usual"), forBus = new("For the bus");
        var action = New<CustomCarAction>(a =>
        {
            a.customActions = [new() { triggerOnCarNames = ["bus"], customLocPos = new(0, 3, 0) }];
            a.customObjectActions = [new() { itsDefault = true, enableObjects = [usual], disableObjects = [forBus] }, new() { triggerOnCarNames = ["bus"], enableObjects = [forBus], disableObjects = [usual] }];
        });
        // Set before the first frame, as this is the place to which the thing must return later.
        action.Transform.LocalPosition = new(1, 0, 0);
        Frames(1);
        action.SelectedCar(new() { name = "bus" });
        Assert.Equal((new Vector3(0, 3, 0), false, true), (action.Transform.LocalPosition, usual.ActiveSelf, forBus.ActiveSelf));
        // No entry names the van, so the place falls back to (1, 0, 0) and the objects to the
        // entry marked `itsDefault`.
        action.SelectedCar(new() { name = "van" });
        Assert.Equal((new Vector3(1, 0, 0), true, false), (action.Transform.LocalPosition, usual.ActiveSelf, forBus.ActiveSelf));
    }

    [Fact]
    public void Traffic_begins_its_stretch_again()
    {
        Transform At(float z)
        {
            var o = new SceneObject("Place");
            o.Transform.Position = new(0, 0, z);
            return o.Transform;
        }
        var car = New<DrivingCar>(c => (c.straightForwardDriving, c.speed, c.minPoint, c.maxPoint) = (true, 1, At(0), At(10)));
        // The place is checked after each frame, since a car that overshoots `maxPoint` for a
        // single frame would go unnoticed at the end.
        for (int i = 0; i < 50; i++)
        {
            Frames(1);
            Assert.InRange(car.Transform.Position.Z, 0, 10);
        }
    }
}
