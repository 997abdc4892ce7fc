using Tumble.Input;
using Tumble.Time;

namespace Hurtle.Tests;

/// <summary>The sibling game whose heroes run up to an edge, jump off it, and fly.</summary>
public class HeroRunTests : GameTest
{
    protected override string Build => "Vardelle";

    [Fact]
    public void He_runs_up_while_the_player_holds()
    {
        LoadMain();
        var player = new AutoPlayer(new TapsAtRandom(1));
        for (int i = 0; i < 700; i++)
        {
            player.BeforeFrame();
            Frames(1);
            var hero = RagdollController.Ins!;
            if (i % 10 == 0) Console.WriteLine($"{i} {GameManager.inGameplay} feet {hero.isRunningStage} {Controls.PointerHeld} z {hero.Transform.Position.Z:0.0} y {hero.Transform.Position.Y:0.00} pos {hero.position} v {hero.velocity} f {hero.Get<Tumble.Physics.ConstantForce>()!.Force} {hero.ragdollEnabled} {hero.animatedRagdollEnabled} {hero.physicRagdollEnabled} dt {Clock.Delta}");
        }
    }
}
