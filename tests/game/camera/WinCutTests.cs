/*
 * Checks two rules of the winning picture on a tumbling driver from WatchTumbling: where the eye
 * stays, and what may stand before him. Both start with ShowWin and then let frames pass.
 */
using System.Numerics;

namespace Hurtle.Tests.Cameras;

public class WinCutTests : CutTest
{
    [Fact]
    public void The_eye_stays_beside_a_driver_who_has_come_through_a_shredder_himself()
    {
        var (driver, rig) = WatchTumbling();
        var hit = driver.Target.Position;
        // The exit is 20 m off, so an eye that went over to it would change its distance to the
        // hit by far more than the half metre allowed.
        rig.ShowWin(driver.Target.Object, hit, comesOutAt: NewBox("Exit", hit + 20 * Vector3.UnitZ, Vector3.One).Transform);
        Frames(2);
        float atFirst = Vector3.Distance(rig.Cam.Transform.Position, hit);
        Frames(24);
        Assert.Equal(atFirst, Vector3.Distance(rig.Cam.Transform.Position, hit), 0.5f);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_hides_the_winner_is_gone_unless_it_is_his_vehicle(bool isVehicle)
    {
        var (driver, rig) = WatchTumbling();
        rig.ShowWin(driver.Target.Object, driver.Target.Position);
        var thing = NewBox("Thing", default, new(0.1f), mass: 1);
        if (isVehicle)
            thing.Add<RearWheelDrive>().Enabled = false;
        for (int i = 0; i < 30; i++)
        {
            // Put back midway before each frame, since both the eye and the driver may move.
            thing.Transform.Position = (rig.Cam.Transform.Position + driver.Target.Position) / 2;
            Frames(1);
        }
        Assert.Equal(isVehicle, thing.ActiveSelf);
    }
}
