/*
 * Checks the figures that the hero bowls over. One test plays a whole run and listens to the
 * game's reports to catch the moments that matter; the other builds a group with a single figure
 * and counts its strikes.
 */
using System.Numerics;
using Tumble.Drawing;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Time;

namespace Hurtle.Tests.Driver;

public class BowledTests : GameTest
{
    protected override string Build => "Ivorelle";

    [Fact]
    public void Figures_fly_ahead_of_the_hero_who_slides_into_them_with_his_face_to_us()
    {
        int ahead = 0;
        var facing = new List<float>();
        void Count(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            // The camera and head are compared at the moment a figure falls, since both have moved
            // on by the end. Ahead means more than 5 further along Z than where the figure stood.
            if (what == "FigureFalls" && RagdollController.Ins!.Head is { } head)
                facing.Add(Vector3.Dot(head.Forward, Vectors.Unit(Camera.Shown!.Transform.Position - head.Position)));
            if (what == "RunEnd")
                ahead = Find.All<Bowled>().Count(b => b.figure!.Limbs[0].Transform.Position.Z > b.Transform.Position.Z + 5);
        }
        Report.Written += Count;
        LoadMain();
        Play(new AutoPlayer(), runs: 1);
        // The event is static, so the handler would go on counting in later tests if it stayed.
        Report.Written -= Count;
        Assert.InRange(ahead, 3, 20);   // how he falls is luck
        Assert.InRange(facing.Average(), 0.7f, 1);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void The_last_who_falls_makes_a_strike_only_during_the_run(bool isDecided, int strikes)
    {
        int told = 0;
        var group = new SceneObject("Group").Add<Strike>();
        group.OnStrike.Add(() => told++);
        new SceneObject("Figure").Add<Bowled>().Object.SetParent(group.Object);
        Frames(1);
        GameRun.Now.IsDecided = isDecided;

        // The group has one figure, so a single count is already the last one. Once the run is
        // decided, the same count must tell nothing.
        group.Count();

        Assert.Equal(strikes, told);
    }
}
