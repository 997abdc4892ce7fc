/*
 * Checks which vehicle the roster picks from three sources: the stored selectedCar, the forcedHero
 * of the current level, and an override by a tap on a special vehicle. It also covers when a
 * change is refused and what happens if vehicle and level change at nearly the same time. Where
 * the level matters to the choice, the catalogue has to exist before the roster.
 */
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

/// <summary>Which vehicle stands in a level: the player's choice, or what the level imposes.</summary>
public class VehicleChoiceTests : ThreeLevelsTest
{
    [Fact]
    public void A_level_can_impose_its_vehicle_until_the_player_takes_a_special_one()
    {
        NewCatalogue(l => l.levelParameters[0].forcedHero = "truck");
        // Index 1 is the bike, but the level's truck must win.
        Prefs.SetInt("selectedCar", 1);
        var cars = NewRoster();
        Assert.Equal("truck", cars.SelectedCarSettings.name);

        // The bike has a specialCode, so a tap on it overrides the level and brings its extra
        // coins. In Prefs, -1 stands for no override, whether stored or missing.
        cars.ChangeCar(1, wasFromClick: true);
        Assert.Equal((1, 1, true), (cars.SelectedCarID, Prefs.GetInt("overrideCar", -1), cars.CanAddMoreCoins()));
        cars.ChangeCar(1, wasFromClick: true);   // a second tap brings the level's own back
        Assert.Equal((0, -1, false), (cars.SelectedCarID, Prefs.GetInt("overrideCar", -1), cars.CanAddMoreCoins()));
        Frames(5);
    }

    [Fact]
    public void A_level_that_is_chosen_from_the_list_brings_the_vehicle_that_it_imposes()
    {
        Write("scenes/Main.json", """
            { "children": [ { "name": "Game", "GameManager": {}, "Skidmarks": {} },
              { "name": "Levels", "LevelSelectController": { "levelParameters": [ { "sceneName": "A", "prefsID": 1 }, { "sceneName": "B", "prefsID": 2, "forcedHero": "bike" } ] } },
              { "name": "Cars", "NewCarCounterManager": { "carParameters": [ { "name": "truck" }, { "name": "bike" } ] } } ] }
            """);
        LoadMain();
        Assert.Equal("truck", NewCarCounterManager.Instance!.CarScript!.Name);

        LevelSelectController.Instance!.ButtonLevel(1);
        // Lets the change begin first, since CanStartGameplay may still be true from the level
        // before and would end the wait at once.
        Frames(1);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the level");

        Assert.Equal("bike", NewCarCounterManager.Instance!.CarScript!.Name);
    }

    [Fact]
    public void A_level_that_imposes_no_vehicle_keeps_the_players_choice()
    {
        // Selects level B, which imposes nothing, so the truck imposed by level A must not count.
        Prefs.SetInt("currentSelectedLevelPrefsID", 22);
        Prefs.SetInt("selectedCar", 1);
        NewCatalogue(l => l.levelParameters[0].forcedHero = "truck");   // some of the others do

        Assert.Equal("bike", NewRoster().SelectedCarSettings.name);
        Frames(5);
    }

    [Fact]
    public void The_vehicle_cannot_be_changed_once_a_run_has_begun()
    {
        var cars = NewRoster();
        WaitFor(() => cars.IsCarLoaded, "the vehicle");

        // Once the stage is Over, ChangeCar must do nothing: the index stays 0 and the loaded
        // vehicle isn't dropped.
        GameRun.Now.Stage = GameRun.Stages.Over;
        cars.ChangeCar(1);

        Assert.Equal((0, true), (cars.SelectedCarID, cars.IsCarLoaded));
    }

    [Fact]
    public void A_vehicle_without_a_template_is_told()
    {
        var cars = NewRoster(c => c.carParameters[0].name = "unicorn");
        Frames(10);

        Assert.Contains(errors, e => e.Contains("There is no vehicle Cars/unicorn"));
        errors.Clear();
        Assert.False(cars.IsCarLoaded);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]   // its own load ends in the frame in which the old level goes
    [InlineData(4)]
    public void A_vehicle_that_comes_as_the_level_goes_stands_in_the_next(int framesBetween)
    {
        var cars = NewRoster();
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded && cars.IsCarLoaded, "level and vehicle");

        cars.ChangeCar(1);
        Frames(framesBetween);
        levels.ButtonLevel(1);
        WaitFor(() => levels.IsLevelLoaded && cars.IsCarLoaded, "the other level and vehicle");

        // The null-safe chain turns a vehicle that was lost with the old level into a plain
        // mismatch with "StartB" instead of an exception.
        Assert.Equal("StartB", cars.CarScript?.Object.Parent?.Name);
    }
}
