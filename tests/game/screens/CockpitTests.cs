/*
 * Checks the moving parts of the cockpit: gear choice, the lever's path, the tilt of the
 * dashboard, and the ornament and glass after a crash. Most build a component with New and set
 * only the fields they need. Movement is sampled frame by frame where the path or the largest
 * swing matters, not just the end.
 */
using System.Numerics;
using Tumble.Maths;
using Tumble.Objects;

namespace Hurtle.Tests.Screens;

public class CockpitTests : GameTest
{
    [Theory]
    [InlineData(0, 0), InlineData(10, 0), InlineData(10.1f, 1), InlineData(99, 2)]
    public void A_gear_holds_up_to_its_top_speed(float speed, int gear) =>
        Assert.Equal(gear, New<GearboxPanel>(p => p.gearsMaxSpeed = [10, 20, 30]).GetGearIndex(speed));

    [Fact]
    public void The_gear_lever_goes_back_across_and_in()
    {
        var game = new SceneObject("Game").Add<GameManager>();
        var display = New<Speedometer>();
        var lever = new SceneObject("Lever").Transform;
        New<GearboxPanel>(p => (p.handle, p.gearsPos, p.gearsMaxSpeed, p.lerpSpeed) = (lever, [new(-1, 1), new(1, 1)], [10, 20], 4));
        // Raised by hand once the panel exists, so that the panel can hear it.
        game.OnGameplayStart.Invoke();
        Seconds(2);
        Assert.Equal(new Vector3(-1, 1, 0), lever.LocalPosition);
        display.currentSpeed = 15;
        bool wentBack = false;
        for (int i = 0; i < 90; i++)
        {
            Frames(1);
            wentBack |= MathF.Abs(lever.LocalPosition.Y) < 0.06f;
            // Sideways movement is allowed only near the middle line: (0, 0.05) passes, (0, 1)
            // fails.
            Assert.True(MathF.Abs(lever.LocalPosition.Y) < 0.1f || MathF.Abs(lever.LocalPosition.X) > 0.9f, $"{lever.LocalPosition} cuts the corner");
        }
        // Without this, a lever that jumped from one gear to the other would pass the corner
        // check.
        Assert.True(wentBack);
        Assert.Equal(new Vector3(1, 1, 0), lever.LocalPosition);
    }

    [Theory]
    [InlineData(2, 2), InlineData(30, 4), InlineData(-30, -4), InlineData(170, 4)]
    public void The_dashboard_tilts_within_its_bounds_also_upside_down(float roll, float tilts)
    {
        var turn = DashboardAltitudeController.ClampRotation(Angles.ToTurn(0, 0, roll), new(0, 0, 4));
        // Measured as a signed difference from 0, so that an angle of 356 compares as -4.
        Assert.Equal(tilts, Angles.Between(0, Angles.FromTurn(turn).Z), 0.05f);
    }

    [Fact]
    public void A_crash_makes_the_ornament_swing_and_cracks_the_glass()
    {
        var ornament = New<DashboardHangingOrnament>();
        var crack = new SceneObject("Crack");
        crack.SetActive(false);
        var glass = New<DashboardBrokenGlass>(g => (g.brokenGlassTrans, g.maxRandomScale) = (crack.Transform, 1.2f));
        // Returns the largest tilt within 120 frames, since a single look might catch the ornament
        // passing through its middle. Calling it moves time on.
        float Swing()
        {
            float most = 0;
            for (int i = 0; i < 120; i++)
            {
                Frames(1);
                most = MathF.Max(most, MathF.Abs(Angles.Between(0, ornament.Transform.LocalEuler.Z)));
            }
            return most;
        }
        float before = Swing();
        ornament.EnableCrash();
        glass.Show();
        Assert.True(Swing() > 5 * before);
        Assert.True(crack.ActiveSelf);
        Assert.InRange(crack.Transform.LocalScale.X, 1, 1.2f);
        Seconds(8);
        // The swing has to calm down to at most 15 but not below what it was before the crash.
        Assert.InRange(Swing(), before, 15);
    }
}
