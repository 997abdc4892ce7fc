/*
 * Checks the driver in the builds where he is thrown or flies as a hero, and how the camera treats
 * him. The tests launch him without a vehicle, steer him with a pointer, let him land after a win,
 * or switch cameras as he tumbles. They set static state such as the build, GameManager.win and
 * the mirror flag, then run frames and look at forces, poses and clips.
 */
using System.Numerics;
using MultiProject;
using Tumble.Content;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Time;
using static MultiProject.MultiProjectTypeEnum;

namespace Hurtle.Tests.Driver;

/// <summary>The sibling games whose driver is the hero.</summary>
public class HeroTests : DriverTest
{
    /// <summary>
    /// The level throws at 20. Zephrane multiplies that by the power, 20 * 0.5 = 10; the other two
    /// throw at the full 20 with the same power.
    /// </summary>
    [Theory]
    [InlineData(Zephrane, 0.5f, 10)]
    [InlineData(Elmquay, 0.5f, 20)]    // the power doesn't count
    [InlineData(DELVOR, 0.5f, 20)]     // the first level has full power
    public void A_launch_throws_him_by_the_level_and_the_power(MultiProjectTypeEnum build, float power, float speed)
    {
        // Least and greatest are equal, so the throw is 20 wherever between them it is taken.
        var level = new SceneObject("Level").Add<LevelUpgrades>();
        (level.startVelocityMin, level.startVelocityMax) = (new(0, 0, 20), new(0, 0, 20));
        PowerIndicator.power = power;
        var hero = Driver(null, build);
        int jumps = 0;
        RagdollController.OnStartJumpEvent += () => jumps++;

        hero.HandleJump();
        Frames(1);

        Assert.True(hero.physicRagdollEnabled);
        Assert.Equal(1, jumps);
        Assert.Equal(speed, Limbs(hero).Limbs.Average(limb => limb.Velocity.Z), 0.2f);   // but for a little scatter
    }

    /// <summary>
    /// The finger goes from 500 to 700, which is +200. The mirror turns the sign, and with it the
    /// lean, from 270 to 90 degrees.
    /// </summary>
    [Theory]
    [InlineData(false, 200, 270)]   // to the right
    [InlineData(true, -200, 90)]    // to the right in a mirrored picture
    public void A_hero_flies_while_the_player_holds_and_turns_with_his_finger(bool isMirrored, float moved, float leans)
    {
        CameraMirrorController.CameraMirrorVerticalEnabled = isMirrored;
        var hero = Driver(null, Eskavel);
        hero.anim!.clips.AddRange([new("ArmsIn"), new("ArmsOut"), new("FlyingLoop"), new("FallingLoop")]);
        (hero.fallingConstantForce, hero.flyingConstantForce) = (new(0, -100, 0), new(0, 700, 200));
        var force = hero.Get<ConstantForce>()!;
        hero.StartDriving();
        Controls.MovePointer(new(500, 500));
        Controls.SetPointer(true);
        Seconds(1);
        Assert.Equal(default, force.Force);   // the hold doesn't count yet
        // The hold has now lasted 2.2 seconds. It begins to count somewhere after the first
        // second, so both checks keep clear of the exact moment.
        Seconds(1.2f);
        Assert.Equal(hero.flyingConstantForce, force.Force);

        Controls.MovePointer(new(700, 500));
        Seconds(3);
        Assert.Equal(moved, hero.currentMouseDelta);
        Assert.Equal(leans, hero.Transform.Euler.Z, 5f);

        Controls.SetPointer(false);
        Frames(2);
        Assert.Equal(hero.fallingConstantForce, force.Force);
    }

    [Fact]
    public void Who_has_won_runs_out_his_landing_and_cheers_then()
    {
        Ground();
        new SceneObject("Eye").Add<Camera>();
        new SceneObject("Level").Add<LevelUpgrades>();
        var hero = Driver(Vehicle(new(0, 20, 0), Ahead), Vardelle);
        hero.anim!.clips.Add(new("LandingLoop") { length = 0.5f, repeats = true });
        hero.EnableRagdoll(false);
        GameManager.win = true;
        // From 20 up he is still in the air after this time, so having won is not enough to start
        // the landing.
        Seconds(1.2f);
        Assert.False(hero.IsLanding);
        WaitFor(() => hero.IsLanding, "the ground");
        Frames(2);
        Assert.True(hero.anim.IsPlayingClip("LandingLoop"));
        // Longer than two rounds of the half-second clip. It repeats, so it would not end by
        // itself; the landing has to end it, and he must not tumble after it.
        Seconds(1.1f);
        Assert.Equal((false, false, false), (hero.IsLanding, hero.anim.IsPlayingClip("LandingLoop"), hero.physicRagdollEnabled));
    }

    [Fact]
    public void Who_tumbles_before_the_picture_is_in_his_head_is_seen_from_outside()
    {
        var eye = Templates.Instantiate("managers/cameraRig")!.Get<CameraMove>()!;
        var hero = Templates.Instantiate("Drivers/driver")!.Get<RagdollController>()!;
        hero.cameraFPV = new SceneObject("Eyes").Add<Camera>();
        Frames(1);
        hero.EnableCameraFPV();
        // No frame runs after the switch to his own eyes was asked for, so the tumble comes while
        // that switch is under way and has to win.
        hero.EnableRagdoll(true);
        Seconds(1);
        Assert.Equal((true, false), (eye.Cam.Enabled, hero.cameraFPV.Object.ActiveSelf));
    }

    /// <summary>
    /// Eskavel keeps the height between 0.75 and 1: a wish of 0.5 is raised to 0.75 and one of 2 is
    /// cut to 1. Brasmoor leaves it at 1 whatever is wished.
    /// </summary>
    [Theory]
    [InlineData(Eskavel, 0.5f, 0.75f)]
    [InlineData(Eskavel, 2, 1)]
    [InlineData(Brasmoor, 0.5f, 1)]
    public void The_camera_can_flatten_heroes_a_little(MultiProjectTypeEnum build, float wish, float height)
    {
        var driver = Driver(null, build);
        driver.SetAnimTransScale(wish);
        Assert.Equal(new(1, height, 1), driver.anim!.Transform.LocalScale);
    }
}
