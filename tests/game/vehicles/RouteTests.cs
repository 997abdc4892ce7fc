/*
 * Checks the way that traffic and vehicles follow, and the traffic itself. Points lays out way
 * points, from which RacePath makes its route and Traffic its round; Deck, Ground and Crate supply
 * what they meet. Numbers follow from the 20 m between points, so six points make a way of 100 m.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Vehicles;

public class RouteTests : VehicleTest
{
    /// <summary>Way points below an object, 20 m apart along z.</summary>
    static SceneObject Points(int count, float height = 0)
    {
        var parent = new SceneObject("Way");
        for (int i = 0; i < count; i++)
        {
            var point = new SceneObject($"{i}");
            point.SetParent(parent);
            point.Transform.Position = new(0, height, i * 20);
        }
        return parent;
    }

    /// <summary>
    /// The height is that of the upper face, hence the middle half a metre lower. The deck reaches
    /// from z -100 to 300, past both ends of the way.
    /// </summary>
    static void Deck(float height) => NewBox("Deck", new(0, height - 0.5f, 100), new(10, 1, 400)).Layer = Layers.Named("Road");

    [Fact]
    public void A_route_lies_on_its_road_though_that_is_made_after_it()
    {
        var path = New<RacePath>(p => p.wayPointsParent = p.Transform, Points(6, height: 7));
        New<RouteLength>(on: path.Object);
        // The points began at 7 and the road comes only now, at 3, so the path has to settle on it
        // in the frames that follow.
        Deck(height: 3);
        Frames(2);
        Assert.All(path.wayPoints, p => Assert.Equal(3, p.Y, 0.01f));
        Assert.Equal(100, RouteLength.length, 1f);
        Assert.Equal(15, path.startPosition.Z, 0.5f);
        Assert.Same(path, RacePath.FindClosestPath(new(1, 0, 30))!.path);
    }

    [Fact]
    public void A_way_point_below_a_bridge_stays_below_it()
    {
        Deck(height: 0);
        Deck(height: 150);
        // All three stand in the same column: the plain point is put on the upper deck, the one
        // that looks only down finds the lower, and noRay keeps its own height of 9.
        Assert.Equal(150, New<PathPoint>().GetPoint().Y, 0.01f);
        Assert.Equal(0, New<PathPoint>(p => p.onlyDown = true).GetPoint().Y, 0.01f);
        Assert.Equal(9, New<PathPoint>(p => (p.noRay, p.Transform.Position) = (true, new(0, 9, 0))).GetPoint().Y);
    }

    /// <summary>
    /// For 2 to 4 lanes, x = (lane - (lanes - 1) / 2) * 5, so lane 3 of 4 gives 1.5 * 5 = 7.5. The
    /// case of 5 lanes doesn't follow this: its lane 0 stays in the middle.
    /// </summary>
    [Theory]
    [InlineData(2, 0, -2.5f), InlineData(2, 1, 2.5f), InlineData(3, 1, 0), InlineData(4, 3, 7.5f), InlineData(5, 0, 0)]
    public void Lanes_lie_beside_the_middle(int lanes, int lane, float x)
    {
        var path = New<RacePath>(p => (p.wayPointsParent, p.lanes) = (p.Transform, lanes), Points(4));
        Assert.Equal(x, path.GetOffset(lane, 0.5f).X, 0.01f);
    }

    /// <summary>
    /// Heading along z, the share is the sine of the angle to the target: 10 aside and 10 ahead is
    /// 45 degrees, so 0.707 of 30. Heading back, 1 m aside is enough for the full angle, and its
    /// sign tells the side.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0), InlineData(0, 10, 0.707f), InlineData(180, -1, 1), InlineData(180, 1, -1)]
    public void Who_drives_back_steers_as_hard_as_he_can(float heading, float x, float share)
    {
        var car = new SceneObject("Car").Transform;
        car.LocalEuler = new(0, heading, 0);
        Assert.Equal(share * 30, RacePath.CalculateSteerAngle(car, new(x, 0, heading == 0 ? 10 : -10), 30), 0.1f);
    }

    static Traffic NewTraffic(int count, Action<Traffic>? author = null)
    {
        var template = new SceneObject("Template");
        template.SetActive(false);
        template.Add<TrafficVehicle>();
        template.Add<BoxCollider>().Size = new(2);
        template.Add<Body>().IsKinematic = true;
        return New<Traffic>(t =>
        {
            (t.wayPointsParent, t.maxVehicles, t.speedMultiplier) = (Points(6).Transform, count, 0.1f);
            t.carTemplates.Add(template);
            // Runs last, so that a test can override the settings above.
            author?.Invoke(t);
        });
    }

    [Fact]
    public void Traffic_goes_round_at_even_distances_and_pushes_what_is_in_its_way()
    {
        Ground();
        var crate = Crate(new(0, 0.8f, 30));
        var traffic = NewTraffic(4);
        Seconds(1);
        // Four cars on 100 m are 25 m apart, and in the first second each goes about 5 m: 0 + 5,
        // 25 + 5 and so on.
        Assert.Equal([5, 30, 55, 80], traffic.vehicles.Select(v => MathF.Round(v.Transform.Position.Z / 5) * 5));
        Seconds(3);
        // The car that began at 25 is near 45 after 4 s, so the crate from 30 must have been
        // pushed ahead of it.
        Assert.True(crate.Transform.Position.Z > 41, $"{crate.Transform.Position}");
        Seconds(18);   // 110 m, so each has begun anew
        Assert.All(traffic.vehicles, v => Assert.InRange(v.Transform.Position.Z, -1, 101));
    }

    [Fact]
    public void A_struck_car_drives_no_more_and_can_tumble()
    {
        Ground();
        var game = new SceneObject("Game").Add<GameManager>();
        var body = Crate(new(0, 0.8f, 0), mass: 100);
        body.Freeze = Freeze.Rotation;
        New<TrafficCar>(on: body.Object);
        Seconds(0.5f);
        // Time alone doesn't set the car off; it waits for the start event.
        Assert.Equal(0, body.Transform.Position.Z, 0.01f);
        game.OnGameplayStart.Invoke();
        Seconds(0.5f);
        Assert.True(body.Transform.Position.Z > 0.5f);
        New<TrafficCollisionTrigger>(on: NewBox("Post", body.Transform.Position + new Vector3(0, 0, 3), new(2)));
        WaitFor(() => body.Freeze == Freeze.None, "the hit");
    }
}
