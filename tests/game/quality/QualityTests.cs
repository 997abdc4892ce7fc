using Tumble.Drawing;
using Tumble.Storage;

namespace Hurtle.Tests.Qualities;

public class QualityTests : GameTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_level_is_hazy_whenever_the_quality_is_high(int atStart)
    {
        Prefs.SetInt("hqEnabled", atStart);
        LoadMain();
        Assert.Equal(atStart == 1, Atmosphere.Current.hasFog);

        for (int i = 0; i < 3; i++)
        {
            QualityManager.Instance!.SwitchHqEnabled();
            Assert.Equal(QualityManager.Instance.HqEnabled, Atmosphere.Current.hasFog);
        }
    }
}
