/*
 * Checks what rivals are shown with: a flag found by country, a complete set of generated
 * parameters, and no name at all without a network.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Objects;
using Utils;

namespace Hurtle.Tests.Modes.MatchRace;

public class OpponentTests : RaceTest
{
    /// <summary>
    /// Upper and lower case both find a flag; an unknown or empty region gets the default one.
    /// </summary>
    [Theory]
    [InlineData("pl", "icons/flag-pl")]
    [InlineData("ZH_tw", "icons/flag-cn")]
    [InlineData("XX", "icons/flag-default")]
    [InlineData("", "icons/flag-default")]
    public void Players_find_their_flag_by_their_country(string region, string flag)
    {
        Load();

        Assert.Equal(Tumble.Drawing.Picture.Load(flag), OpponentNames.Instance!.FindFlag(region));
    }

    [Fact]
    public void Rivals_have_a_flag_and_a_name_that_fits()
    {
        Load();
        for (int i = 0; i < 500; i++)
            Assert.True(OpponentNames.Instance!.GenerateOpponentParams().IsReady);
    }

    [Fact]
    public void Without_a_network_nobody_has_a_name()
    {
        // Has to be in place before the race loads, so that the labels come up without a network.
        Device.Current = new Offline();
        Start();
        Seconds(1);

        Assert.All(Find.All<PlayerNameLabel>(inactiveToo: true), label => Assert.False(label.anims[0].Object.ActiveInTree));
    }

    sealed class Offline : Device
    {
        public override bool HasNetwork => false;
    }
}
