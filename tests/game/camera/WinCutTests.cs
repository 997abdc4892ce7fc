using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;

namespace Hurtle.Tests.Cameras;

public class WinCutTests : DriverTest
{
    [Fact]
    public void The_eye_stays_beside_a_driver_who_has_come_through_a_shredder_himself()
    {
        var driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        driver.EnableRagdoll(false);
        driver.EnablePhysicRagdoll();
        (rig.target, rig.targetRigid) = (driver.Target, driver.ragdollMainRigid);
        Frames(2);
        rig.Enabled = true;
        var hit = driver.Target.Position;
        rig.ShowWin(driver.Target.Object, hit, comesOutAt: NewBox("Exit", hit + 20 * Vector3.UnitZ, Vector3.One).Transform);
        Frames(2);
        float atFirst = Vector3.Distance(rig.Cam.Transform.Position, hit);
        Frames(24);
        Assert.Equal(atFirst, Vector3.Distance(rig.Cam.Transform.Position, hit), 0.5f);
    }
}
