using Tumble.Objects;
using Tumble.Time;

namespace Hurtle.Tests.Driver;

public class BowledTests : GameTest
{
    protected override string Build => "Ivorelle";

    [Fact]
    public void Figures_fly_ahead_of_the_hero_who_bowls_them_over()
    {
        int ahead = 0;
        void Count(string what, ReadOnlySpan<(string Name, object? Value)> values)
        {
            if (what == "RunEnd")
                ahead = Find.All<Bowled>().Count(b => b.figure!.Limbs[0].Transform.Position.Z > b.Transform.Position.Z + 5);
        }
        Report.Written += Count;
        LoadMain();
        Play(new AutoPlayer(), runs: 1);
        Report.Written -= Count;
        Assert.InRange(ahead, 5, 20);
    }
}
