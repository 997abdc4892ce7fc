/*
 * Throws the ragdoll from Figure into walls and checks that its joints stay closed, that it comes
 * to rest and that it stays on the right side. The figure is kinematic at first; LetGo hands its
 * limbs over to physics, and speeds are given only after that. Gaps are judged twice, by the
 * figure's own WorstGap and by the distance between the transforms as drawn.
 */
using System.Numerics;
using Tumble.Objects;
using Tumble.Physics;

namespace Tumble.Tests.Physics;

public class RagdollTests : PhysicsTest
{
    /// <summary>Metres between the two ends of each joint, as the picture shows them.</summary>
    static float WorstDrawnGap(Ragdoll figure)
    {
        float worst = 0;
        foreach (var joint in figure.Object.AllInChildren<CharacterJoint>())
            worst = MathF.Max(worst, Vector3.Distance(joint.Transform.Position, joint.Closed.Position));
        return worst;
    }

    [Fact]
    public void After_a_crash_into_a_wall_every_joint_is_closed_and_the_figure_lies_still()
    {
        Ground();
        Wall(new(0, 10, 8.5f), new(60, 20, 1));
        for (int i = 0; i < 8; i++)
        {
            var figure = Figure.Make(new(i * 5 - 20, 4, 0));
            // Turning the root turns the whole figure, so the eight of them hit the wall in
            // different poses.
            figure.Transform.Euler = new(i * 77, i * 50, i * 31);
            figure.LetGo();
            foreach (var limb in figure.Limbs)
                limb.Velocity = new(i - 4, 3, 40);
        }
        // Collected once before the loop, as the same eight figures are watched in each frame.
        var figures = Find.All<Ragdoll>();
        float worst = 0;
        for (int i = 0; i < 60 * 9; i++)
        {
            Frames(1);
            foreach (var figure in figures)
            {
                worst = MathF.Max(worst, figure.WorstGap);
                Assert.True(WorstDrawnGap(figure) < 1e-3f);
            }
        }
        Assert.True(worst < 0.05f, $"a joint was open by {worst} m");
        Assert.All(figures, figure =>
        {
            Assert.True(figure.HasLanded);
            // The wall is 1 m thick around z = 8.5, so its near face is at 8 and a limb beyond
            // that has gone into it.
            Assert.All(figure.Limbs, limb => Assert.True(limb.Transform.Position is { Y: > 0, Z: < 8 } && limb.Velocity.Length() < 0.1f));
        });
    }

    [Fact]
    public void A_driver_leaves_his_car_without_being_shot_out_and_never_appears_in_a_wall()
    {
        Ground();
        var car = Crate(new(0, 1, 0), mass: 1200);
        car.Get<BoxCollider>()!.Size = new(1.7f, 1.2f, 4);
        car.Velocity = new(0, 0, 20);
        var driver = Figure.Make(new(0, 1.3f, 0.3f), car.Object);
        var wall = Wall(new(0, 5, 12), new(40, 10, 1));
        wall.Object.Add<Ear>().onContact = contact =>
        {
            // The wall hears of later contacts too, perhaps with the limbs themselves; only the
            // first may let the driver go.
            if (!driver.Limbs[0].IsKinematic)
                return;
            // He is let go within the callback of the crash, while still overlapping the car,
            // which is why the car is passed along. The push that follows is a change of speed and
            // so lifts heavy and light limbs alike.
            driver.LetGo(car);
            foreach (var limb in driver.Limbs)
                limb.AddForce(new(0, 2.5f, 0), ForceMode.VelocityChange);
        };
        float fastest = 0;
        for (int i = 0; i < 300; i++)
        {
            Frames(1);
            foreach (var limb in driver.Limbs)
                fastest = MathF.Max(fastest, limb.Velocity.Length());
            // The wall's near face is at 11.5, which leaves the pelvis a tenth of a metre.
            if (!driver.Limbs[0].IsKinematic)
                Assert.True(driver.Limbs[0].Transform.Position.Z < 11.6f);
        }
        // Without this the check on the pelvis could pass simply because he was never let go.
        Assert.False(driver.Limbs[0].IsKinematic);
        Assert.True(fastest < 28, $"a limb flew at {fastest} m/s");
    }

    [Fact]
    public void A_figure_that_is_torn_apart_comes_together_again_at_the_pelvis()
    {
        Ground();
        var figure = Figure.Make(new(0, 2, 0));
        figure.LetGo();
        Seconds(2);
        Wall(new(0, 2, 1.5f), new(20, 4, 0.2f));
        figure.Limbs[3].Transform.Position += new Vector3(0, 0.3f, 3);   // an arm behind a wall
        Seconds(2);
        Assert.True(figure.WorstGap < 0.03f);
        // The wall reaches from z = 1.4 to 1.6, so its middle divides the two sides, and the arm
        // must come back to the pelvis's side.
        Assert.All(figure.Limbs, limb => Assert.True(limb.Transform.Position.Z < 1.5f));
    }
}
