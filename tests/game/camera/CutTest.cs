/*
 * Sets up a tumbling driver and a rig for the tests of camera cuts. The rig gets its target and
 * two frames first and is enabled last, so it starts with someone to look at.
 */
using Hurtle.Tests.Driver;
using Tumble.Content;

namespace Hurtle.Tests.Cameras;

/// <summary>The game's camera on a driver who tumbles high above the ground.</summary>
public abstract class CutTest : DriverTest
{
    protected static (RagdollController Driver, CameraMove Rig) WatchTumbling()
    {
        var driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        driver.EnableRagdoll(false);
        driver.EnablePhysicRagdoll();
        (rig.target, rig.targetRigid) = (driver.Target, driver.ragdollMainRigid);
        Frames(2);
        rig.Enabled = true;
        return (driver, rig);
    }
}
