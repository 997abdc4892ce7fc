/*
 * Sends buses across the road of the off-road mode and checks how the driver is thrown and how he
 * and his car come back. SendBus makes a kinematic bus, and Pass shifts it step by step while the
 * game runs on, so a test calls Pass rather than Seconds while the bus is to keep rolling. Each
 * bus test calls Drive first, then reads Car, Wheels and Place.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using Hurtle.Vehicles;
using Tumble.Physics;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.OffRoad;

public class StreetTests : OffRoadTest
{
    [Theory]
    [InlineData(8, true)]
    [InlineData(9, false)]
    public void A_street_is_empty_for_who_has_lost_again_and_again(int lost, bool hasTraffic)
    {
        // Stored before the level loads. 8 still has traffic and 9 has none, so the limit lies
        // between them.
        Prefs.SetInt("AttemptsPerLevel", lost);
        LoadMain();
        Assert.Equal(hasTraffic, New<StreetTraffic>().Object.ActiveSelf);
    }

    /// <summary>A bus that crosses the road at 7 m/s, on and on.</summary>
    static Body SendBus(Vector3 at)
    {
        var bus = NewBox("Bus", at, new(2.6f, 3, 10), mass: 2000);
        // A quarter turn lays the 10 m length along X, its way across the road, and leaves 2.6 m
        // along Z.
        bus.Transform.LocalEuler = new(0, 90, 0);
        // No blow slows a kinematic body, so the bus keeps its 7 m/s through the hit.
        bus.Get<Body>()!.IsKinematic = true;
        bus.Add<TrafficVehicle>();
        bus.Add<ThrowsAside>();
        return bus.Get<Body>()!;
    }

    static void Pass(Body bus, float seconds)
    {
        for (int i = 0; i < seconds * 50; i++)
        {
            // A step is 0.14 m, followed by as much game time as it stands for; a Pass of 0.1 s
            // makes five steps.
            bus.MovePosition(bus.Transform.Position + new Vector3(7 / 50f, 0, 0));
            Seconds(1 / 50f);
        }
    }

    [Fact]
    public void Whom_a_bus_hits_flies_out_of_its_lane_and_is_back_on_his_road_in_seven_seconds()
    {
        Drive();
        Car.Transform.Position = new(0, 0.2f, 40);
        Hold(true);
        var bus = SendBus(new(-8, 1.7f, 41));
        float lane = bus.Transform.Position.Z, highest = 0;
        // Twenty times 0.1 s take the bus 14 m, from -8 to 6. The height is read after each,
        // because the peak of the flight is over by the end.
        for (int i = 0; i < 20; i++)
        {
            Pass(bus, 0.1f);
            highest = MathF.Max(highest, Place.Y);
        }
        Assert.True(highest > 1.2f, $"{highest} m high");
        Assert.True(MathF.Abs(Place.Z - lane) > 3.5f, $"{Place} by a lane at {lane}");
        Pass(bus, 5);
        Assert.True(Wheels.Transform.Up.Y > 0.9f && MathF.Abs(Place.X) < 3, $"{Place}");
    }

    [Theory]
    [InlineData(Fall.Place.Side)]
    [InlineData(Fall.Place.Top)]
    [InlineData(Fall.Place.Nose)]
    public void Whom_a_bus_takes_along_is_back_in_his_seat_as_the_fall_is_over(Fall.Place place)
    {
        Drive();
        Car.Transform.Position = new(0, 0.2f, 40);
        var bus = SendBus(new(-8, 1.7f, 41));
        New<LeavesOnCar>(on: bus.Object).kind = "Bus";
        var falls = Car.Get<Falls>()!;
        // The only way left to fall, so the place under test is sure to be used.
        falls.ways = [new Fall { by = ["Bus"], clip = "Swims", place = place }];
        var (driver, eye) = (falls.driver!.Transform, New<OrbitCamera>());
        var seat = driver.LocalPosition;
        float leastFromBus = float.MaxValue;
        // Ends just before the fall does, or after 6 s. The upper bound on Since keeps a large
        // value from before the hit from ending it at once.
        for (float passed = 0; passed < 6 && !(falls.Since >= falls.lasts - 0.04f && falls.Since < 6); passed += 0.02f)
        {
            Pass(bus, 0.02f);
            falls.Film(eye);
            // If the fall never gets this far, the distance stays at MaxValue and the check below
            // fails.
            if (falls.Since is > 1 and < 2)
                leastFromBus = MathF.Min(leastFromBus, Vector3.Distance(driver.Position, bus.Transform.Position));
        }
        Assert.True(leastFromBus < 7, $"{leastFromBus} m from the bus");
        Assert.True(Vector3.Distance(driver.LocalPosition, seat) < 0.5f, $"{driver.LocalPosition}");
    }

    [Fact]
    public void Who_runs_into_its_side_leaps_over_it_and_is_not_dragged_along()
    {
        Drive();
        Hold(true);
        Seconds(3);
        // With half its length, 5 m, before its middle, the bus reaches from -8 to 2 and bars the
        // road from the start.
        var bus = SendBus(new(-3, 1.7f, Place.Z + 9));
        Pass(bus, 2);
        Assert.True(Place.Z > bus.Transform.Position.Z + 3, $"{Place}");
        Pass(bus, 3);
        Assert.Equal(0, Place.X, 3f);
    }
}
