/*
 * Checks the simpler rider, who sits on a vehicle until he is thrown off. HandleTriggerEnter,
 * called by hand in the first test and brought on by a real contact in the second, frees him and
 * gives him his speed from that of the vehicle. Gravity is off for the vehicles, so places and
 * speeds can be worked out.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Driver;

public class RagdollSimpleControllerTests : DriverTest
{
    /// <summary>
    /// Ahead he keeps his share of 20: 0.5 gives 10. The upward speed replaces a fall instead of
    /// adding to it, so 4 against a fall of 12 gives 4 and not -8; with none, the fall of 12 stays.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 12, -12, 0)]
    [InlineData(0.5f, 4, 0, 4, 10)]
    [InlineData(0.5f, 4, 12, 4, 10)]
    public void Flies_on_with_the_speed_that_he_keeps_and_up_when_his_vehicle_is_stopped(float kept, float up, float falls, float upwards, float ahead)
    {
        var vehicle = Vehicle(new(0, 5, 0), new(0, -falls, 20));
        vehicle.UseGravity = false;
        var seat = new SceneObject("Rider") { Layer = Layers.Named("Ragdoll1") };
        seat.SetParent(vehicle.Object, keepWorld: false);
        var body = seat.Add<Body>();
        var rider = seat.Add<RagdollSimpleController>();
        (rider.myVehicleRigid, rider.mainRigid, rider.speedKeptAtHit, rider.ejectionSpeed) = (vehicle, body, kept, up);
        // The rider needs this time to learn the speed of 20, as the vehicle is stopped right
        // before he is thrown off.
        Seconds(0.1f);

        vehicle.Velocity = new(0, -falls, 0);
        rider.HandleTriggerEnter();
        Assert.Equal(new Vector3(0, upwards, ahead), body.Velocity, (a, b) => Vector3.Distance(a, b) < 0.2f);
        Assert.Equal(body.Velocity, rider.SpeedOff(vehicle), (a, b) => Vector3.Distance(a, b) < 0.2f);   // as fast as who is thrown off with him
    }

    [Fact]
    public void Rides_along_until_something_solid_touches_him_and_falls_in_slow_motion()
    {
        var vehicle = Vehicle(new(0, 5, 0), Ahead);
        vehicle.UseGravity = false;
        var seat = new SceneObject("Rider") { Layer = Layers.Named("Ragdoll1") };
        seat.SetParent(vehicle.Object, keepWorld: false);
        seat.Transform.LocalPosition = new(0, 1.5f, 0);
        seat.Add<SphereCollider>();
        var body = seat.Add<Body>();
        body.IsKinematic = true;
        var rider = seat.Add<RagdollSimpleController>();
        (rider.myVehicleRigid, rider.mainRigid, rider.canTriggerWin) = (vehicle, body, true);
        // The gate spans heights 7 to 8, over the vehicle's top at 5.5 and in the way of the rider
        // at 6.5.
        NewBox("Gate", new(0, 7.5f, 10), new(10, 1, 1));

        // At 20 he has come 6 far after 0.3 seconds, short of the gate at 9.5; after 0.7 it would
        // be 14, so he has met it.
        Seconds(0.3f);
        Assert.False(rider.physicEnabled);
        Seconds(0.4f);
        Assert.True(rider.physicEnabled);
        Assert.Null(seat.Parent);
        Assert.Equal(0.1f, Clock.Scale);
        Assert.False(body.IsKinematic);
        Seconds(2);
        Assert.Equal(1, Clock.Scale);
    }
}
