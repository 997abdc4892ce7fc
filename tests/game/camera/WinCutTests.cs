using System.Numerics;

namespace Hurtle.Tests.Cameras;

public class WinCutTests : CutTest
{
    [Fact]
    public void The_eye_stays_beside_a_driver_who_has_come_through_a_shredder_himself()
    {
        var (driver, rig) = WatchTumbling();
        var hit = driver.Target.Position;
        rig.ShowWin(driver.Target.Object, hit, comesOutAt: NewBox("Exit", hit + 20 * Vector3.UnitZ, Vector3.One).Transform);
        Frames(2);
        float atFirst = Vector3.Distance(rig.Cam.Transform.Position, hit);
        Frames(24);
        Assert.Equal(atFirst, Vector3.Distance(rig.Cam.Transform.Position, hit), 0.5f);
    }
}
