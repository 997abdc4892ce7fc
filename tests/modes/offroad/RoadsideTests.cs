/*
 * Leaves a car without fuel on its roof near a bus and a barrel and checks how RoadsideScenes.Show
 * sets it up again. Four runs follow each other in one test, each removing its objects, so that
 * the choice of scene can be compared with the run before.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using Tumble.Objects;
using Tumble.Physics;

namespace Hurtle.Tests.Modes.OffRoad;

public class RoadsideTests : OffRoadTest
{
    [Fact]
    public void Who_breaks_down_on_his_roof_in_a_lane_is_shown_upright_beside_it_each_time_in_another_scene()
    {
        // Null differs from any name, so the first run passes this comparison.
        string? last = null;
        for (int run = 0; run < 4; run++)
        {
            Drive(fuel: 0);
            var bus = NewBox("Bus", new(-40, 1.7f, 60), new(2.6f, 3, 10), mass: 2000);
            bus.Transform.LocalEuler = new(0, 90, 0);
            bus.Get<Body>()!.IsKinematic = true;
            bus.Add<ThrowsAside>();
            var barrel = NewBox("Barrel", new(0, 0.5f, 76), new(1, 1, 1), mass: 20);
            // The roll of pi puts the roof down, and z = 62 lies within the lane of the bus at z =
            // 60.
            Car.Transform.Place(new(3, 1.5f, 62), Quaternion.CreateFromYawPitchRoll(1, 0, MathF.PI));
            var scene = Car.Get<RoadsideScenes>()!.Show()!;
            Assert.True(Car.Transform.Up.Y > 0.95f, $"{Car.Transform.Up}");
            // The car must end at least 10 from the middle of that lane, so at z = 50 or less or
            // at 70 or more, and clear of the barrel at z = 76.
            Assert.True(MathF.Abs(Place.Z - 60) >= 10 && Vector3.Distance(Place, barrel.Transform.Position) > 2, $"{Place}");
            Assert.Equal(RoadsideScene.Cause.Dry, scene.after);
            Assert.NotEqual(last, scene.Object.Name);
            last = scene.Object.Name;
            EngineObject.Destroy(Car.Object);
            EngineObject.Destroy(bus);
            EngineObject.Destroy(barrel);
            Frames(1);
        }
    }
}
