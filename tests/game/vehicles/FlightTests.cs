/*
 * Follows a vehicle from the lip to the landing: boost, thrown driver, drag, kick, downforce, sea
 * and runway. Most tests get a vehicle already in the air from Flying, work the pointer as a
 * player would and let game time pass. Holding the pointer spends a boost of about one second, and
 * a press made in the air also throws the driver out. Whatever a flight should find, such as
 * gravity, upgrades or a pointer already held, is set before Flying is called.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;

namespace Hurtle.Tests.Vehicles;

public class FlightTests : VehicleTest
{
    static readonly Vector3 High = new(0, 100, 0), Ahead = new(0, 0, 30);

    [Fact]
    public void A_tap_throws_the_driver_out_and_boosts_until_it_is_let_go_or_runs_out()
    {
        var vehicle = Flying(High, Ahead);
        var eye = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        // Counts how often the boost ran dry. Letting go early must not count, so it stands at 1
        // after both presses.
        int empty = 0;
        RearWheelDrive.OnBoostEndEvent += () => empty++;
        Hold(true);
        Assert.True(vehicle.addFlyingBoost && vehicle.ragdollController!.ragdollEnabled && eye.Shake);
        Seconds(0.5f);
        Hold(false);
        Assert.False(vehicle.addFlyingBoost || eye.Shake);
        // Half a second of holding uses up half the boost; the 0.7 s further down are more than
        // what is left.
        Assert.InRange(vehicle.boostTimeNormalized, 0.45f, 0.55f);
        Seconds(1);
        Assert.InRange(vehicle.boostTimeNormalized, 0.45f, 0.55f);   // nothing fills it up

        Hold(true);
        Seconds(0.7f);
        Assert.Equal((false, false, 1), (vehicle.addFlyingBoost, eye.Shake, empty));
        Hold(false);
        // A new press finds the boost empty and must not start it again.
        Hold(true);
        Assert.False(vehicle.addFlyingBoost);
    }

    [Fact]
    public void What_hides_a_thrown_driver_is_seen_through_as_long_as_it_does()
    {
        Flying(High, Ahead);
        var eye = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        Hold(true);
        var crate = Templates.Instantiate("props/crate")!;
        // Kinematic, so that it neither falls nor gets pushed out of the line of sight.
        crate.Get<Body>()!.IsKinematic = true;
        crate.Transform.LocalScale = new(5);
        var surface = crate.InChildren<MeshRenderer>()!;
        var own = surface.SharedMaterials[0];
        for (int i = 0; i < 30; i++)
        {
            // Eye and driver both move, so the crate is put halfway between them anew for each
            // frame.
            crate.Transform.Position = (eye.Cam.Transform.Position + RagdollController.Ins!.position) / 2;
            Frames(1);
        }
        Assert.InRange(surface.SharedMaterials[0]!.colour.A, 0, 0.2f);

        crate.Transform.Position = default;
        Seconds(0.5f);
        // Looking opaque is not enough: the very material it had before must be back.
        Assert.Same(own, surface.SharedMaterials[0]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_shorter_than_a_frame_is_heard_and_leaves_no_boost_on(bool isStopped)
    {
        var vehicle = Flying(High, Ahead);
        vehicle.forceBraking = isStopped;
        int boosts = 0;
        vehicle.OnBoostStateChanged.Add(on => boosts += on ? 1 : 0);
        Frames(1);
        // Down and up fall within one frame, so code that looked at the pointer once a frame would
        // miss the tap. Under forced braking the boost is still announced once, but the driver
        // stays in.
        Controls.SetPointer(true);
        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal((1, false, !isStopped), (boosts, vehicle.addFlyingBoost, vehicle.ragdollController!.ragdollEnabled));
    }

    [Fact]
    public void Who_holds_on_over_the_lip_boosts_his_vehicle_until_it_runs_out()
    {
        // Pressed before the jump, so this is no tap in the air and the driver stays seated until
        // the boost is spent.
        Controls.SetPointer(true);
        Frames(1);
        var vehicle = Flying(High, Ahead);
        // Just short of the full second: 30 + 5 * 0.9 makes 34.5 m/s before air takes its share.
        Seconds(0.9f);
        Assert.True(vehicle.addFlyingBoost && !vehicle.ragdollController!.ragdollEnabled);
        Assert.InRange(vehicle.rigid!.Velocity.Z, 33, 36);   // 5 m/s² along its nose, less what air takes
        Seconds(0.2f);
        Assert.True(vehicle.ragdollController!.ragdollEnabled);
    }

    [Fact]
    public void A_boost_ends_with_the_run()
    {
        var vehicle = Flying(High, Ahead);
        Hold(true);
        Assert.Equal(50, vehicle.exhoustParticles[0].rate);
        GameManager.Instance!.EndGameplay(false);
        // Ending the run must switch the boost off by itself, as the pointer is still down; the
        // exhaust falls back from 50 to 4.
        Assert.Equal((false, false, 4), (vehicle.Enabled, vehicle.addFlyingBoost, vehicle.exhoustParticles[0].rate));
    }

    [Fact]
    public void A_drag_rolls_what_is_seen_and_pushes_aside_while_the_body_stays_level()
    {
        var vehicle = Flying(High, Ahead);
        // Placed before the press, so that the drag is measured from 500 and not from where the
        // pointer was.
        Controls.MovePointer(new(500, 700));
        Hold(true);
        for (int i = 0; i < 30; i++)
        {
            Controls.MovePointer(new(500 + i * 8, 700));
            Frames(1);
        }
        Assert.True(vehicle.targetInputRotation < -20, $"{vehicle.targetInputRotation}");
        var pivot = vehicle.Object.Below("InputRotation")!.Transform;
        // Angles here run from 0 to 360, so a roll of -20 reads as 340; below 355 means at least 5
        // degrees.
        Assert.True(pivot.LocalEuler.Z is > 180 and < 355);
        Assert.True(vehicle.rigid!.Velocity.X > 0.5f);
        Assert.True(vehicle.trans.Up.Y > 0.99f);
    }

    /// <summary>
    /// The kick is 15 * b * b + b / 2, with b held between 0 and 1.1: 0.5 gives 4, 2 gives 18.7 and
    /// -1 gives nothing.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 15 * 0.25f + 0.25f)]
    [InlineData(2, 15 * 1.21f + 0.55f)]    // more than 1.1 counts as 1.1
    [InlineData(-1, 0)]
    public void The_lip_gives_a_kick_that_is_soon_over(float jumpBoost, float expected)
    {
        var upgrades = new Tumble.Objects.SceneObject("Upgrades").Add<CarParameterManager>();
        upgrades.currentParameters.jumpBoost = jumpBoost;
        // Without gravity and with no speed at the start, the speed after a second is the kick
        // alone.
        PhysicsWorld.Gravity = default;
        var vehicle = Flying(High, default);
        Seconds(1);
        Assert.Equal(expected, vehicle.rigid!.Velocity.Length(), 0.6f);
        Assert.False(vehicle.allowBoost);
    }

    /// <summary>
    /// The force depends on the build and on gravity, but not in proportion to the latter: 5 / 9.81
    /// of 10000 would be 5097, and 6000 is wanted.
    /// </summary>
    [Theory]
    [InlineData(MultiProjectTypeEnum.Brasmoor, -9.81f, -10000)]
    [InlineData(MultiProjectTypeEnum.Brasmoor, -5, -6000)]
    [InlineData(MultiProjectTypeEnum.Wyndrel, -9.81f, -5000)]
    [InlineData(MultiProjectTypeEnum.Kestrow, -9.81f, -15000)]
    public void It_is_pressed_on_the_track_until_it_leaves_it(MultiProjectTypeEnum build, float gravity, float force)
    {
        PhysicsWorld.Gravity = new(0, gravity, 0);
        var vehicle = Vehicle(High, build: build);
        Start(vehicle);
        Assert.Equal(force, vehicle.ConstForce!.LocalForce.Y);
        vehicle.takeOff.Jump();
        Assert.Equal(0, vehicle.ConstForce!.LocalForce.Y);
    }

    [Fact]
    public void It_waits_on_its_pad_however_long_that_takes_and_then_drives()
    {
        Ground();
        var vehicle = Vehicle(new(0, 0.1f, 0));
        // Long enough for the body to fall asleep. Starting has to wake it, or it would stay on
        // its pad.
        Seconds(8);
        Assert.True(vehicle.rigid!.IsAsleep);
        var place = vehicle.trans.Position;
        Start(vehicle);
        Controls.SetPointer(true);
        Seconds(2);
        Assert.True(vehicle.trans.Position.Z > place.Z + 2, $"{vehicle.trans.Position} from {place}");
        Assert.Equal(0, vehicle.trans.Position.X, 0.001f);
    }

    [Fact]
    public void Who_is_thrown_into_the_sea_goes_limp_at_its_surface_also_where_something_else_notices_him_there()
    {
        var size = new Vector3(400, 50, 400);
        // Its top lies at 75 + 50 / 2 = 100, and the vehicle starts 5 above. The second trigger
        // fills the same space without being water.
        NewBox("Sea", new(0, 75, 0), size, isTrigger: true).Layer = Layers.Named("Water");
        NewBox("Splashes", new(0, 75, 0), size, isTrigger: true);
        var vehicle = Flying(High + 5 * Vector3.UnitY, Ahead);
        var driver = vehicle.ragdollController!;
        driver.EnableRagdoll(false);
        WaitFor(() => driver.position.Y < 100, "him to fall in", 5);
        Assert.False(driver.physicRagdollEnabled);
        // He isn't limp yet when the wait ends; after the reset he must be.
        vehicle.SoftResetGameplay(false);
        Assert.True(driver.physicRagdollEnabled);
    }

    [Fact]
    public void A_runway_lets_it_glide_down_lays_it_flat_and_ends_the_run()
    {
        Ground();
        var runway = new SceneObject("Runway");
        runway.Transform.Position = new(0, 5, 40);
        // The trigger reaches from z 10 to 70 and from the ground up to 10. At 25 m/s the vehicle
        // is inside after 0.4 s at most.
        var box = runway.Add<BoxCollider>();
        (box.Size, box.IsTrigger) = (new(20, 10, 60), true);
        runway.Add<LandingTrigger>();
        var vehicle = Flying(new(0, 7, 0), new(0, -4, 25));
        // 0.4 radians of nose down gives a forward Y of about -0.39, so the check for -0.15 proves
        // that it was levelled.
        vehicle.trans.Rotation = Quaternion.CreateFromYawPitchRoll(0, 0.4f, 0);
        Seconds(0.8f);
        // Kinematic while the runway guides it; later the body is given back to physics to roll
        // out.
        Assert.True(vehicle.rigid!.IsKinematic);
        Assert.False(vehicle.Enabled);
        Seconds(0.9f);
        Assert.False(vehicle.rigid.IsKinematic);
        Assert.InRange(vehicle.trans.Position.Y, 0, 2);
        Assert.InRange(vehicle.trans.Position.Z, 15, 35);
        Assert.True(vehicle.trans.Forward.Y > -0.15f, $"{vehicle.trans.Forward}");
        WaitFor(() => vehicle.isEnded, "the end of the run", 20);   // nobody brakes it: it may roll on
    }
}
