/*
 * Exchanges terrains of the track before the race, for coins or for nothing, and checks prices,
 * keys and the panel that offers it. Load opens the menu on a level and starts the picker's price
 * afresh.
 */
using Hurtle.Modes.MatchRace;
using Tumble.Input;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI;

namespace Hurtle.Tests.Modes.MatchRace;

public class PickerTests : RaceTest
{
    [Fact]
    public void Each_further_track_on_a_screen_costs_more()
    {
        Prefs.SetString("coinsValueString", "5000");
        Load(level: 5);
        var picker = ChunkPicker.Instance!;
        var prices = new List<int>();
        // The price is 1000 + 125 * n * n after n purchases. Three of them take 3625 of the 5000
        // coins, and the 1375 left don't cover 2125, so the fourth press and the one after the
        // loop buy nothing.
        for (int i = 0; i < 4; i++)
        {
            prices.Add(picker.CoinsPrice);
            picker.ButtonCoins();
        }
        var kept = Track.Chunks[0];
        picker.ButtonCoins();

        Assert.Equal([1000, 1125, 1500, 2125], prices);
        Assert.Equal(5000u - 1000 - 1125 - 1500, CoinsManager.Instance!.Coins);
        Assert.Equal(kept, Track.Chunks[0]);   // who can't pay keeps his

        Load(level: 10);
        Assert.Equal(1000, ChunkPicker.Instance!.CoinsPrice);
    }

    [Fact]
    public void Two_keys_draw_another_track_for_nothing_one_of_them_with_rare_forms_and_neither_starts_the_race()
    {
        Load(level: 5);
        Seconds(2);
        foreach (string key in new[] { "Track", "Rare" })
        {
            var before = Track.Chunks[0];
            // The pointer rests on the key for a frame before it is pressed. A real press is
            // needed here, since a touch in the menu that got past the key could start the race.
            Controls.MovePointer(KeyPlace.Of(ChunkPicker.Instance!.videoButtonParent!.Below(key)!.Get<Button>()!));
            Frames(1);
            Controls.SetPointer(true);
            Frames(3);
            Controls.SetPointer(false);
            Frames(3);
            Assert.NotEqual(before, Track.Chunks[0]);
        }

        Assert.Equal(CarTypeEnum.TankWheels, Track.ChunksPool.First(terrain => terrain.Name == "Wrecks").BestCarType);
        Assert.Equal((false, 1000), (Race.IsGame, ChunkPicker.Instance!.CoinsPrice));
    }

    [Fact]
    public void The_keys_settle_on_the_forms_of_the_track_also_if_the_race_begins_meanwhile()
    {
        Load(level: 5);
        Seconds(0.6f);   // they spin
        GameManager.Instance!.StartGameplay();
        Seconds(0.5f);

        var keys = Find.First<CarTypeButtonController>()!.Buttons;
        // Compared in order: each key must have stopped at the picture of its own form, though the
        // race began during the spin.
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
