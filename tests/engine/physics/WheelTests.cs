/*
 * Drives a four-wheeled car through the 3D physics world and checks its motion against mechanics
 * worked out by hand. Car builds hull and wheels, a test lays the ground, and Seconds or Frames
 * lets time pass between a setting and its check. The wheels are taken to come back front pair
 * first, which the steering relies on. The last test compares whole runs exactly, so it resets the
 * loop before it builds the scene.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Tumble.Tests.Physics;

public class WheelTests : PhysicsTest
{
    /// <summary>A hull of 1200 kg on four wheels whose front is +z, standing on a slope of so many degrees.</summary>
    static (Body Hull, List<WheelCollider> Wheels) Car(float pitch = 0)
    {
        var car = Object("Car", new(0, 0.1f, 0));
        car.Transform.Euler = new(pitch, 0, 0);
        var hull = car.Add<Body>();
        hull.Mass = 1200;
        hull.CentreOfMass = new(0, 0.4f, 0);
        // Three boxes end to end make a hull 4.2 m long. Its underside lies 0.65 - 0.3 = 0.35
        // above the car's origin, a number the landing test uses.
        foreach (float z in new[] { -1.4f, 0, 1.4f })
        {
            var box = car.Add<BoxCollider>();
            (box.Size, box.Centre) = (new(1.7f, 0.6f, 1.4f), new(0, 0.65f, z));
        }
        // The front comes first, so wheels 0 and 1 are the pair that steers. Local positions make
        // the wheels pitch with the hull.
        foreach (float z in new[] { 1.3f, -1.3f })
            foreach (float x in new[] { -0.75f, 0.75f })
            {
                var wheel = Object("Wheel", default, car);
                wheel.Transform.LocalPosition = new(x, 0.55f, z);
                wheel.Add<WheelCollider>();
            }
        return (hull, car.AllInChildren<WheelCollider>());
    }

    [Fact]
    public void A_car_rolls_down_a_slope_and_parks_there()
    {
        var ground = Ground(24);
        var ear = ground.Object.Add<Ear>();
        var (hull, wheels) = Car(24);
        Seconds(2);
        // Rolling freely gains 9.81 * sin 24° = 3.99 m/s a second, so about 7.98 m/s after two.
        Near(9.81f * MathF.Sin(24 * MathF.PI / 180) * 2, hull.Velocity.Length(), 0.4f);
        Assert.All(wheels, wheel => Assert.True(wheel.IsGrounded));
        Assert.Empty(ear.heard);   // wheels make no contacts

        foreach (var wheel in wheels)
            wheel.BrakeTorque = 1000;
        Seconds(4);
        var parked = hull.Transform.Position;
        Seconds(20);
        Near(parked, hull.Transform.Position, 0.01f);
        Assert.True(hull.IsAsleep);
        // The hull is asleep here, so letting go of the brakes has to wake it.
        wheels[0].BrakeTorque = wheels[1].BrakeTorque = wheels[2].BrakeTorque = wheels[3].BrakeTorque = 0;
        Seconds(2);
        Assert.True(hull.Velocity.Length() > 5);

        Assert.True(wheels[0].GetGroundHit(out _));
        // No step runs before the next query, so the wheel must not answer with the hit it found
        // earlier.
        EngineObject.Destroy(ground.Object);
        Assert.False(wheels[0].GetGroundHit(out _));
    }

    [Fact]
    public void Motor_steering_and_grip_do_what_they_say()
    {
        Ground();
        var (hull, wheels) = Car();
        Seconds(1);
        foreach (var wheel in wheels)
            wheel.MotorTorque = 300;
        Seconds(1);
        // 300 / 0.35 = 857 N a wheel; four of them move 1200 kg to 2.86 m/s in a second. Without
        // slip the spin is then 2.86 / 0.35 = 8.2.
        Near(300 / 0.35f * 4 / 1200, hull.Velocity.Z, 0.15f);
        Near(hull.Velocity.Z / 0.35f, wheels[0].Spin, 2);
        wheels[0].GetWorldPose(out var centre, out _);
        Near(0.35f, centre.Y, 0.01f);

        wheels[0].SteerAngle = wheels[1].SteerAngle = 10;
        Seconds(1);
        Assert.True(hull.Transform.Forward.X > 0.05f, "it steers right");

        foreach (var wheel in wheels)
            wheel.ForwardFriction = new FrictionCurve(0.4f, 0.05f);
        // From a standstill, the speed after a second is only what the motor, still at 300, gains
        // on ice: under 0.6 instead of 2.86.
        hull.Velocity = default;
        hull.AngularVelocity = default;
        Seconds(1);
        Assert.True(hull.Velocity.Length() < 0.6f, "on ice the motor finds no grip");
        Assert.True(wheels[0].GetGroundHit(out var hit) && hit.ForwardSlip > 0.4f && hit.Collider.Object.Name == "Ground");
    }

    [Fact]
    public void It_lands_on_its_wheels_without_pressing_the_hull_into_the_ground()
    {
        Ground();
        var (hull, _) = Car();
        hull.Transform.Position = new(0, 8, 0);
        float lowest = 10;
        for (int i = 0; i < 300; i++)
        {
            Frames(1);
            lowest = MathF.Min(lowest, hull.Transform.Position.Y);
        }
        Assert.True(lowest > -0.36f, $"the hull's underside reached {lowest + 0.35f}");
        Near(0, hull.Transform.Position.Y, 0.1f);
        Near(Vector3.UnitY, hull.Transform.Up, 0.01f);
    }

    /// <summary>The solver finds moving things in boxes that it widens by chance, and whatever moves anywhere takes part in the draw.</summary>
    [Fact]
    public void What_it_rolls_over_does_not_depend_on_what_flies_elsewhere()
    {
        Vector3 Drive(int elsewhere)
        {
            Loop.Reset();
            Ground();
            var (hull, _) = Car();
            hull.Velocity = new(0, 0, 13);
            // Six rows of five crates, from z = 3 to 8, move at 8 m/s while the car comes at 13,
            // so it runs into them from behind.
            for (int i = 0; i < 30; i++)
                Crate(new(i % 5 * 0.4f - 0.8f, 0.15f, 3 + i / 5), 0.25f, 1).Velocity = new(i % 3 - 1, 1, 8);
            for (int i = 0; i < elsewhere; i++)
                Ball(new(100, 50, i * 3)).Velocity = new(20, 0, 0);
            Seconds(2);
            return Solved(hull);
        }

        var alone = Drive(0);
        for (int i = 1; i < 5; i++)
            Assert.Equal(alone, Drive(i));
    }
}
