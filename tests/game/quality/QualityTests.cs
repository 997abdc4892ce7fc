using System.Numerics;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Quality;

/// <summary>The choice between a fine picture and a fast one, and what hangs on it.</summary>
public class QualityTests : GameTest
{
    [Fact]
    public void Fog_goes_with_high_quality_and_comes_back_with_it()
    {
        Prefs.SetInt("hqEnabled", 1);
        LoadMain();
        var fog = new List<bool> { Atmosphere.Current.hasFog };
        for (int i = 0; i < 2; i++)
        {
            QualityManager.Instance!.SwitchHqEnabled();
            fog.Add(Atmosphere.Current.hasFog);
        }
        Assert.Equal([true, false, true], fog);
    }
}
