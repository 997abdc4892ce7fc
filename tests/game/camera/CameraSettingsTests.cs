/*
 * Checks what a level and its zones may change about the camera, by running the scene for whole
 * frames or seconds and then reading the rig's public state. Level wishes are plain fields on a
 * component, so a test sets them before the next frame and looks at the rig after it. Zones switch
 * whole cameras on and off as a moving body passes, and a simpler rig replaces the usual one while
 * still using its camera and target.
 */
using System.Numerics;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Cameras;

/// <summary>What levels and vehicles change about the camera.</summary>
public class CameraSettingsTests : GameTest
{
    [Fact]
    public void A_level_has_its_own_distances_and_lets_the_camera_catch_up_after_the_launch()
    {
        var rig = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        Frames(1);
        var level = new SceneObject("Level");
        var wishes = level.Add<CameraParameters>();
        (wishes.changeCameraDeltaVector0, wishes.deltaVector0) = (true, new(0, 7, 0));
        (wishes.changeCameraLerpOnJump, wishes.changeCameraDeltaVector1OnJump, wishes.deltaVector1OnJump) = (true, true, new(0, 20, 0));
        (wishes.changePhysicsCamera, wishes.newFarClipPlane, wishes.changeFarClipPlane) = (true, 300, true);
        Frames(1);
        // The wished offset ends up as the camera's local position. The wishes name no rotation
        // speed, so the 1000 has to hold without one.
        Assert.Equal((new(0, 7, 0), 300, 1000), (rig.Cam.Transform.LocalPosition, rig.Cam.far, CameraMove.AutoRotationSpeed));

        new SceneObject("Launch").Add<AnimationBeginningGame>().StartAnimation();
        Frames(2);
        // The three readings fit an even climb: 0.1 at the launch, 0.55 after one more second,
        // which is halfway, and 1 before the last check.
        Assert.Equal(0.1f, rig.CameraLerpSpeed, 0.02f);
        Seconds(1);
        Assert.Equal(0.55f, rig.CameraLerpSpeed, 0.02f);
        Assert.Equal(new(0, 20, 0), rig.deltaVector1);
        Seconds(1.5f);
        Assert.Equal(1, rig.CameraLerpSpeed);
    }

    [Fact]
    public void A_zone_shows_its_own_camera_while_the_vehicle_is_in_it()
    {
        Camera Zone(float z, bool stays)
        {
            var zone = new SceneObject("Zone") { Tag = "CameraZone" };
            zone.Transform.Position = new(0, 0, z);
            var box = zone.Add<BoxCollider>();
            (box.Size, box.IsTrigger) = (new(4, 4, 4), true);
            zone.Add<CameraZoneParameters>().onlyEnterZone = stays;
            var eye = new SceneObject("Eye");
            eye.SetParent(zone);
            var camera = eye.Add<Camera>();
            camera.Enabled = false;
            return camera;
        }

        // The vehicle starts at z = 0 with 10 m/s. It is in the middle of the first zone after 1
        // s, between the zones after 2 s, and at z = 40 after 4 s, past the second zone's far side
        // at 32. That second camera still shows, since its zone only reacts to entering.
        var (first, second) = (Zone(10, stays: false), Zone(30, stays: true));
        var vehicle = new SceneObject("Vehicle");
        (vehicle.Add<Body>().UseGravity, vehicle.Add<SphereCollider>().Radius) = (false, 0.5f);
        vehicle.Add<CameraZoneSwitcher>();
        vehicle.Get<Body>()!.Velocity = new(0, 0, 10);

        Seconds(1);
        Assert.Equal((true, false), (first.Enabled, second.Enabled));
        Seconds(1);
        Assert.Equal((false, false), (first.Enabled, second.Enabled));
        Seconds(2);
        Assert.Equal((false, true), (first.Enabled, second.Enabled));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_simpler_rig_takes_over_and_keeps_the_distance_of_each_state(bool isOfLevel)
    {
        LoadMain();
        var rig = CameraMove.Instance!;
        var simple = (isOfLevel ? new SceneObject("Level") : rig.Object).Add<CameraMoveSimple>();
        simple.startParameters.cameraDelta = new(0, 3, -6);
        simple.jumpParameters.cameraDelta = new(0, 8, -2);
        WaitFor(() => !rig.Enabled && simple.Enabled, "the simpler rig");
        Seconds(3);
        // The offset is measured from the target in world axes, so it must not depend on which way
        // the vehicle faces.
        Assert.True(Vector3.Distance(new(0, 3, -6), rig.Cam.Transform.Position - rig.target!.Position) < 0.01f);
        Assert.Equal(0.5f, rig.Cam.ToViewport(rig.target.Position).Y, 0.01f);

        rig.SetState(CameraMove.State.jump);
        Seconds(3);
        Assert.True(Vector3.Distance(new(0, 8, -2), rig.Cam.Transform.Position - rig.target.Position) < 0.01f);
    }
}
