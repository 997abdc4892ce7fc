using Hurtle.Modes.MatchRace;
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Modes.MatchRace;

public class PickerTests : RaceTest
{
    [Fact]
    public void Each_further_track_costs_more_and_so_do_those_of_later_races()
    {
        Prefs.SetString("coinsValueString", "34000");
        Load(level: 5);
        var picker = ChunkPicker.Instance!;
        var prices = new List<int>();
        for (int i = 0; i < 4; i++)
        {
            prices.Add(picker.CoinsPrice);
            picker.ButtonCoins();
        }
        var kept = Track.Chunks[0];
        picker.ButtonCoins();

        Assert.Equal([8500, 9562, 12750, 18062], prices);
        Assert.Equal(34000u - 8500 - 9562 - 12750, CoinsManager.Instance!.Coins);
        Assert.Equal(kept, Track.Chunks[0]);   // who can't pay keeps his

        Load(level: 10);
        Assert.Equal(16000, ChunkPicker.Instance!.CoinsPrice);
    }

    [Fact]
    public void The_keys_settle_on_the_forms_of_the_track_also_if_the_race_begins_meanwhile()
    {
        Load(level: 5);
        Seconds(0.6f);   // they spin
        GameManager.Instance!.StartGameplay();
        Seconds(0.5f);

        var keys = Find.First<CarTypeButtonController>()!.Buttons;
        Assert.Equal(Race.AvailableCarSprites, keys.Select(k => k.ButtonSprite));
        Assert.All(keys, k => Assert.True(k.button!.interactable));
    }

    [Fact]
    public void Two_forms_leave_nothing_to_choose()
    {
        Load(level: 0);
        Seconds(1);

        Assert.False(ChunkPicker.Instance!.panelAnims[0].show);
    }
}
