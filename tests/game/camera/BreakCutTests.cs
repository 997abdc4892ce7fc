/*
 * Checks that the cut to a breaking bone hides what stands between the camera and the driver, but
 * leaves what lies behind him.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Cameras;

public class BreakCutTests : CutTest
{
    [Fact]
    public void As_a_bone_breaks_what_he_has_hit_stays_in_the_picture_and_what_hides_him_goes()
    {
        var (driver, rig) = WatchTumbling();
        Clock.Scale = 0.05f;
        rig.ShowBreak(driver.ragdollObject!.AllInChildren<InjuryScript>()[0].Transform);
        Frames(2);

        // This leads from the camera to the driver. Adding 0.3 of it gives a point beyond him, and
        // taking off 0.5 gives one halfway to the camera.
        var way = driver.position - rig.Cam.Transform.Position;
        var hit = Barrel(driver.position + 0.3f * way);
        var before = Barrel(driver.position - 0.5f * way);
        Frames(3);
        Assert.IsType<BreakCut>(rig.Moment);
        Assert.True(hit.Enabled);
        Assert.False(before.Enabled);
    }

    static MeshRenderer Barrel(Vector3 at)
    {
        var barrel = NewBox("Barrel", at, new(0.8f), mass: 20);
        // Kinematic, so that the barrels neither fall nor roll out of line.
        barrel.Get<Body>()!.IsKinematic = true;
        return barrel.Add<MeshRenderer>();
    }
}
