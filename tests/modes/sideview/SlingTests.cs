using Hurtle.Modes.Sideview;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Tests.Modes.Sideview;

public class SlingTests : GameTest
{
    protected override string Build => "Ilvanne";

    static void Open(int place, int mission)
    {
        Prefs.SetInt("currentSelectedLevelPrefsID", place);
        Prefs.SetInt("lomi", mission);
        LoadMain();
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Who_aims_well_wins_the_first_mission_with_three_cars(int place)
    {
        Open(place, mission: 0);
        Play(new AutoPlayer(), runs: 1);
        Assert.Equal(1, Prefs.GetInt("lomi"));
        Assert.True(CoinsManager.Instance!.CoinValue >= 1000, $"{CoinsManager.Instance.CoinValue} coins");
    }

    [Fact]
    public void Nine_of_ten_full_pulls_at_any_angle_hit_the_car_park_with_all_its_decks()
    {
        string? hit = null;
        Report.Written += (what, values) =>
        {
            if (what is "Wreck" || what is "FirstHit" && $"{values[0].Value}" is not "Line")   // who comes down before it may yet slide into it
                hit ??= $"{values[0].Value}";
        };
        var hits = new List<string>();
        for (float angle = 0; angle <= 45; angle += 5)
        {
            Open(1, mission: 2);
            (SlingshotController.Dictated, hit) = (angle, null);
            var player = new AutoPlayer();
            for (int frame = 0; frame < 60 * 12 && hit is null && SlingshotController.Instance!.currentCarIndex == 0; frame++)
            {
                player.BeforeFrame();
                Loop.RunFrame();
            }
            hits.Add(hit ?? "nothing");
        }
        Assert.True(hits.Count(static what => what != "nothing") >= 9, string.Join(", ", hits));
    }
}
