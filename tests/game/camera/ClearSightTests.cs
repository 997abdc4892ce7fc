using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Cameras;

/// <summary>What stands before who was thrown vanishes, and nothing else does.</summary>
public class ClearSightTests : DriverTest
{
    readonly CameraMove rig;
    readonly RagdollController driver;

    public ClearSightTests()
    {
        driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        driver.EnableRagdoll(false);
        driver.EnablePhysicRagdoll();
        (rig.target, rig.targetRigid) = (driver.Target, driver.ragdollMainRigid);
        Frames(2);
        rig.Enabled = true;
        Clock.Scale = 0.001f;   // he hardly moves
    }

    void See(CameraMove.State state)
    {
        rig.SetState(state);
        rig.CutToView();
        Frames(2);
    }

    Vector3 Between => Vector3.Lerp(driver.position, rig.Cam.Transform.Position, 0.5f);

    static MeshRenderer Box(Vector3 at, Vector3 size)
    {
        var box = NewBox("Box", at, size, mass: 5);
        box.Get<Body>()!.IsKinematic = true;
        return box.Add<MeshRenderer>();
    }

    [Fact]
    public void As_he_flies_out_of_his_vehicle_it_stays()
    {
        See(CameraMove.State.jump);
        var hull = Box(Between, new(0.5f));
        hull.Object.Add<RearWheelDrive>().Enabled = false;
        Frames(10);
        Assert.True(hull.Enabled);
        See(CameraMove.State.landing);
        Frames(10);
        Assert.False(hull.Enabled);
    }
}
