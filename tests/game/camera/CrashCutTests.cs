using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;
using Tumble.Physics;

namespace Hurtle.Tests.Cameras;

public class CrashCutTests : DriverTest
{
    [Theory]
    [InlineData(4)]
    [InlineData(27)]
    public void Who_flies_above_his_vehicle_as_it_crashes_is_in_the_picture_with_it(float below)
    {
        var vehicle = Vehicle(new(0, 100, 0), Ahead);
        var driver = Driver(vehicle);
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        (rig.target, rig.targetRigid) = (driver.Target, driver.Get<Body>());
        driver.EnableRagdoll(false);
        Seconds(1);
        rig.Enabled = true;
        vehicle.Transform.Position = driver.position - below * Vector3.UnitY;
        rig.ShowCrash(vehicle.Transform);
        Frames(2);

        Vector3 him = rig.Cam.ToViewport(driver.position), it = rig.Cam.ToViewport(vehicle.Transform.Position);
        Assert.InRange(him.X, 0.2f, 0.8f);
        Assert.InRange(him.Y, 0.5f, 0.85f);
        Assert.InRange(it.X, 0.2f, 0.8f);
        Assert.InRange(it.Y, 0.1f, 0.5f);

        Vector3 both = rig.Cam.Transform.Position - driver.position;
        Frames(75);
        Vector3 face = rig.Cam.Transform.Position - driver.position;
        Assert.True(face.Y < both.Y, $"{face} isn't lower than {both}: the camera has not come down to his face");
    }
}
