/*
 * Checks for three vehicles that the camera of a lost run holds the driver's face in the upper
 * middle of the picture. The camera is given its target and a frame before Rest is called, and
 * then the car is set spinning and the face is looked up again after each frame.
 */
using System.Numerics;
using Hurtle.Modes.OffRoad;
using Tumble.Drawing;
using Tumble.Objects;

namespace Hurtle.Tests.Modes.OffRoad;

public class ResultViewTests : OffRoadTest
{
    [Theory]
    [InlineData("off_roader")]
    [InlineData("rough_pick_up")]
    [InlineData("rough_truck")]
    public void After_a_lost_run_the_drivers_face_is_above_the_result_though_the_car_spins_on(string vehicle)
    {
        Drive(name: vehicle);
        var eye = New<OrbitCamera>();
        var camera = eye.Object.Add<Camera>();
        eye.FollowTarget = Car.Transform;
        Frames(1);
        eye.Rest();
        // 5 radians a second turn the car by up to about 95 degrees in the 20 frames that follow.
        Wheels.Body.AngularVelocity = new(0, 5, 0);
        var face = Car.Object.InChildren<DriversFace>()!.Transform;
        for (int i = 0; i < 20; i++)
        {
            Frames(1);
            // Asked in the first frame alone, because the car then turns away under the camera.
            Assert.True(i > 0 || Vector3.Dot(eye.Transform.Position - face.Position, Car.Transform.Forward) > 5, "from behind");
            var seen = camera.ToViewport(face.Position);
            Assert.True(seen is { X: > 0.3f and < 0.7f, Y: > 0.7f and < 0.95f }, $"{seen}");
        }
    }
}
