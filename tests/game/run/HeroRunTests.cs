/*
 * Plays the build with the running heroes from the start to the result, with a held pointer as the
 * control. Press and JumpOff bring the hero to the stage a test needs, and WaitFor then lets the
 * simulation run until he lands or the result comes. Three stages follow one another: running,
 * flying and tumbling as a ragdoll.
 */
using Tumble.Audio;
using Tumble.Drawing;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Run;

/// <summary>The sibling game whose heroes run up to an edge, jump off it, and fly.</summary>
public class HeroRunTests : GameTest
{
    protected override string Build => "Vardelle";

    static RagdollController Hero => RagdollController.Ins!;

    /// <summary>
    /// The pointer stays down until a test lets go of it, so after JumpOff the hero is still being
    /// steered from this point.
    /// </summary>
    static void Press()
    {
        Controls.MovePointer(new(500, 500));
        Controls.SetPointer(true);
    }

    static void JumpOff()
    {
        LoadMain();
        Press();
        // Outside gameplay the running flag alone would not tell whether he has jumped, so both
        // conditions are asked for.
        WaitFor(() => GameManager.inGameplay && !Hero.isRunningStage, "the edge", 6);
    }

    [Fact]
    public void He_runs_while_the_player_holds_and_flies_off_the_edge()
    {
        LoadMain();
        float start = Hero.Transform.Position.Z;
        Press();
        Seconds(1.5f);
        Assert.True(Hero.isRunningStage);
        float way = Hero.Transform.Position.Z - start;
        Assert.InRange(way, 10, 30);
        Seconds(0.2f);
        // The way covered in the last 0.2 seconds, divided by that time, has to match the velocity
        // he reports to within 0.1.
        Assert.Equal(Hero.velocity.Z, (Hero.Transform.Position.Z - start - way) / 0.2f, 0.1f);   // what the speedometer shows

        Controls.SetPointer(false);
        Seconds(5);   // whoever stands there has time
        // Without the finger he stands still, yet the run neither ends nor leaves the running
        // stage.
        Assert.True(GameManager.inGameplay && Hero.isRunningStage);
        float here = Hero.Transform.Position.Z;
        Seconds(1);
        Assert.Equal(here, Hero.Transform.Position.Z, 0.01f);

        Press();
        WaitFor(() => !Hero.isRunningStage, "the edge", 6);
        Seconds(1.5f);
        // No upgrade has been bought in this test, so the force that carries him is the one for
        // level 0.
        Assert.Equal(LevelUpgrades.Ins!.GetFlyingVelocity(0), Hero.Get<ConstantForce>()!.Force);
        Assert.True(Hero.Transform.Position.Z > 25);
        Assert.False(Hero.physicRagdollEnabled);
        WaitFor(() => Hero.physicRagdollEnabled, "his landing", 6);
        WaitFor(() => !GameManager.inGameplay, "the result", 20);
        Assert.True(ResultScreenManager.Instance!.totalDistance > 120);
    }

    [Fact]
    public void He_cries_out_as_he_comes_down()
    {
        JumpOff();
        WaitFor(() => Hero.physicRagdollEnabled, "his landing", 12);
        Assert.Contains(Hero.Object.Components, c => c is AudioSource { IsPlaying: true, Clip.Name: "sayAah" or "ragdollHitOuch" or "ragdollHitUgh" });
    }

    [Theory]
    [InlineData(300)]
    [InlineData(-300)]
    public void He_flies_to_the_side_to_which_the_finger_moves(int pixels)
    {
        JumpOff();
        Seconds(1);
        // The finger moves from 500 to 800 or 200. Multiplying by the sign below lets one
        // comparison serve both sides.
        Controls.MovePointer(new(500 + pixels, 500));
        Seconds(1.5f);
        Assert.True(Hero.velocity.X * MathF.Sign(pixels) > 2);
    }

    [Fact]
    public void With_a_camera_on_his_head_the_player_sees_with_his_eyes_until_he_tumbles()
    {
        Prefs.SetInt("selectedCar", 1);
        JumpOff();
        var main = CameraMove.Instance!.Cam;
        Assert.True(main.Enabled);
        Seconds(2);
        Assert.False(main.Enabled);
        // Apart from the main camera there must be exactly one, and it has to hang below this
        // hero.
        Assert.Single(Find.All<Camera>(), eyes => eyes != main && eyes.Object.InParents<RagdollController>() == Hero);
        WaitFor(() => Hero.physicRagdollEnabled, "his landing", 6);
        Assert.True(main.Enabled);
    }

    [Fact]
    public void After_a_win_he_is_lifted_out_of_the_sea_behind_the_target()
    {
        // High upgrade levels carry him as far as the target, so the win comes from the jump
        // itself.
        Prefs.SetInt("engineUpgradeIndex", 14);
        Prefs.SetInt("tiresUpgradeIndex", 14);
        JumpOff();
        WaitFor(() => GameManager.win, "the target", 8);
        WaitFor(() => !GameManager.inGameplay, "the result", 20);
        // He ends between 1 and 2.5 above the surface of the water, so neither sunk nor left high
        // in the air.
        Assert.InRange(Hero.position.Y, Find.First<WaterBody>()!.GetYBound() + 1, Find.First<WaterBody>()!.GetYBound() + 2.5f);
        // An upward part of 0.9 allows a tilt of about 25 degrees.
        Assert.True(Hero.ragdollMainRigid!.Transform.Up.Y > 0.9f);
    }
}
