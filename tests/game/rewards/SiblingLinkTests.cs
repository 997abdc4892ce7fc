/*
 * Checks which links StoreLinks.Open accepts and what it makes of them, and how the cross
 * promotion catalogue builds links and merges entries. Links to sibling games become the start of
 * a game, ordinary web pages stay pages, and others are refused.
 */
using Talvori.Links;
using Tumble.Time;

namespace Hurtle.Tests.Rewards;

public class SiblingLinkTests : GameTest
{
    [Fact]
    public void A_link_starts_the_game_that_lies_beside_this_one_and_nothing_else()
    {
        LoadMain();
        Frames(60);
        var opened = new List<string>();
        // The report names what would be opened, so the test can compare targets without starting
        // anything.
        Report.Written += (name, values) =>
        {
            if (name == "WouldOpen")
                opened.Add($"{values[0].Name} {values[0].Value}");
        };
        Assert.True(StoreLinks.Open(DisplayAppCrossPromo.GetCrossPromoUrl("V_Vardelle", "")));
        Assert.True(StoreLinks.Open(StoreLinks.Page.Replace("%@", "hurtle.alvenor")));
        Assert.True(StoreLinks.Open("https://example.org/games"));
        // Decoded, %2f is a slash and the path would climb out of its folder. Both refused links
        // must also leave no entry in the list compared below.
        Assert.False(StoreLinks.Open("https://house.invalid/..%2f..%2fbin?pid=x"));
        Assert.False(StoreLinks.Open("file:///bin/sh"));
        Assert.Equal(["game Vardelle", "game Alvenor", "page https://example.org/games"], opened);

        Assert.Contains("c=empty_campaign", DisplayAppCrossPromo.GetCrossPromoUrl("V_Vardelle", ""));
        Assert.Equal("", DisplayAppCrossPromo.GetCrossPromoUrl("B_Brasmoor", "coins_store"));   // this one
        Assert.Equal("", DisplayAppCrossPromo.GetCrossPromoUrl("3", "coins_store"));
    }

    [Fact]
    public void What_more_is_known_of_a_game_joins_its_entry()
    {
        LoadMain();
        var catalogue = DisplayAppCrossPromoConfig.Instance;
        // The first entry's AppTypeID is X, so it is AdsetName that ties it to Vardelle.
        catalogue.AddAdditionalCrossPromoInfos([new() { AdsetName = "sky", AppTypeID = "X", AppName = "Higher" }, new() { AdsetName = "new", AppTypeID = "D_Delvor", AppName = "Delvor" }]);
        Assert.Equal("Higher", catalogue.GetAppSettingsInfo(DisplayAppEnumType.V_Vardelle)?.AppName);
        Assert.Null(catalogue.GetAppSettingsInfo(DisplayAppEnumType.D_Delvor));   // it has no icon
    }
}
