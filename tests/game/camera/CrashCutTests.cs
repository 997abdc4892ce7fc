/*
 * Checks the camera's cut to a crash and the slow motion that goes with it. Each test seats a
 * driver, throws him with EnableRagdoll and aims the rig at him by hand; those of the crash then
 * enable the rig and call ShowCrash with the vehicle. The picture is judged by where things fall
 * in the viewport, time by Clock.Scale, and the last test by the near plane that Show chooses.
 */
using System.Numerics;
using Hurtle.Tests.Driver;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Physics;
using Tumble.Time;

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
        // Straight below him, so the two are as far apart in height as the case says and one
        // picture has to hold both, at 4 m as at 27.
        vehicle.Transform.Position = driver.position - below * Vector3.UnitY;
        rig.ShowCrash(vehicle.Transform);
        Frames(2);

        // Viewport heights grow upwards: he belongs in the upper half and the vehicle in the lower
        // one, neither at the very edge.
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

    /// <summary>A bone that breaks then has no slow motion of its own; nor has one behind the result.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Time_doesnt_stay_slow_after_the_crash_of_a_lost_run(bool isOver)
    {
        var vehicle = Vehicle(new(0, 100, 0), Ahead);
        var driver = Driver(vehicle);
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        (rig.target, rig.targetRigid) = (driver.Target, driver.Get<Body>());
        driver.EnableRagdoll(false);
        Frames(2);
        rig.Enabled = true;
        rig.ShowCrash(vehicle.Transform);
        Frames(20);
        // Makes sure that time is slow at all, as the last check would prove nothing otherwise.
        Assert.True(Clock.Scale < 0.5f);
        if (isOver)
            (GameRun.Now.Stage, Clock.Scale) = (GameRun.Stages.Over, 1);   // as the result comes
        else
            rig.SetState(CameraMove.State.finish);
        var skeleton = driver.Get<RagdollSkeleton>()!;
        // Reports a broken bone by hand, after the run has been lost. It must not start another
        // slow motion, and what the crash slowed must be back at 1 within the next 20 frames.
        skeleton.WasInjury(driver.ragdollObject!.AllInChildren<InjuryScript>(inactiveToo: true)[0]);
        Frames(20);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void What_is_too_near_to_be_seen_ends_before_his_face()
    {
        var driver = Driver(Vehicle(new(0, 100, 0), Ahead));
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        (rig.target, rig.targetRigid) = (driver.Target, driver.Get<Body>());
        driver.EnableRagdoll(false);
        Frames(2);

        var turn = new Vector3(-90, 0, 0);
        rig.Show(rig.Face.Position - 2 * Vector3.Transform(Vector3.UnitY, Angles.ToTurn(turn)), turn, 3.5f * Vector3.UnitY);   // he leans towards the camera
        var eye = rig.Cam.Transform;
        float toHead = Vector3.Dot(rig.Face.Position - eye.Position, eye.Forward);
        // The near plane must end at least half a metre before the middle of the head: with the
        // head 1.5 m ahead, it may be at most 1 m away.
        Assert.InRange(rig.Cam.near, 0.01f, toHead - 0.5f);
    }
}
