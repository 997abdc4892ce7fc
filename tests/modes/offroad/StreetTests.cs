using Hurtle.Modes.OffRoad;
using Tumble.Storage;

namespace Hurtle.Tests.Modes.OffRoad;

public class StreetTests : GameTest
{
    protected override string Build => "Nethrin";

    [Theory]
    [InlineData(8, true)]
    [InlineData(9, false)]
    public void A_street_is_empty_for_who_has_lost_again_and_again(int lost, bool hasTraffic)
    {
        Prefs.SetInt("AttemptsPerLevel", lost);
        LoadMain();
        Assert.Equal(hasTraffic, New<StreetTraffic>().Object.ActiveSelf);
    }
}
