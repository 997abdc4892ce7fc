/*
 * Covers how LevelSelectController loads, switches and remembers levels, mostly with the three
 * tiny levels of the base class. NewCatalogue and NewRoster start the level and the vehicle, which
 * load over several frames, so tests wait with WaitFor or Frames before they look. What is
 * remembered goes through Prefs, under keys that use a level's prefsID and not its place in the
 * list. The vehicle's parent tells which level it stands in.
 */
using Tumble.Content;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

public class LevelSelectControllerTests : ThreeLevelsTest
{
    [Fact]
    public void The_chosen_level_is_loaded_with_its_rules_and_takes_the_vehicle()
    {
        // 22 is the prefsID of level B, not an index. It must be found under the old key, moved to
        // the new one, and the old key removed.
        Prefs.SetInt("currentSelectedLevelID", 22);   // where older versions kept it
        var levels = NewCatalogue();
        var cars = NewRoster();

        WaitFor(() => levels.IsLevelLoaded && cars.IsCarLoaded, "level and vehicle");
        Frames(1);

        Assert.Equal((-4f, 1000f), (PhysicsWorld.Gravity.Y, levels.currentLevelFinishDistance));
        Assert.Equal("StartB", StartingPlayerLocation.Instance!.Name);
        Assert.Equal((22, false), (Prefs.GetInt("currentSelectedLevelPrefsID"), Prefs.Has("currentSelectedLevelID")));
    }

    [Fact]
    public void The_vehicle_moves_from_level_to_level()
    {
        var cars = NewRoster();
        WaitFor(() => cars.IsCarLoaded, "the vehicle");
        // Keeps the object itself, since the same vehicle has to survive when its level is
        // unloaded; a newly built one would fail the Alive checks.
        var vehicle = cars.CarScript!.Object;
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded, "the first level");
        Assert.Equal("StartA", vehicle.Parent!.Name);

        levels.ButtonLevel(1);
        WaitFor(() => levels.IsLevelLoaded, "the second level");
        Assert.Equal(("StartB", true), (vehicle.Parent!.Name, EngineObject.Alive(vehicle)));

        levels.LoadLiveOpsScene();
        Frames(3);
        Assert.Equal(("StartC", true), (vehicle.Parent!.Name, EngineObject.Alive(vehicle)));
        Assert.Null(Scenes.Find("B"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Of_two_levels_chosen_one_right_after_the_other_the_second_is_played(int framesBetween)
    {
        var cars = NewRoster();
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded && cars.IsCarLoaded, "level and vehicle");
        Frames(1);
        int told = 0;
        // Subscribed after the first level has loaded, so told counts the two choices below. It
        // must end at 1: the overtaken level B is neither announced nor left in Scenes.
        LevelSelectController.LevelLoadedEvent += (_, _, _) => told++;

        levels.ButtonLevel(1);
        Frames(framesBetween);
        levels.ButtonLevel(2);
        Frames(5);

        Assert.Equal((true, 1, "StartC"), (levels.IsLevelLoaded, told, cars.CarScript!.Object.Parent!.Name));
        Assert.Null(Scenes.Find("B"));
    }

    [Fact]
    public void After_the_last_level_comes_the_first_again_or_the_last_stays()
    {
        var levels = NewCatalogue(l => l.loopLevels = true);
        Prefs.SetInt("engineUpgradeIndex22", 5);
        new SceneObject("Upgrades").Add<CarParameterManager>();

        // Index 3 is one past the last. With looping it becomes level 0 of loop 1, TotalLevelID is
        // 3 + 0 + 1 = 4, and the stored engine upgrade falls from 5 to 0.
        levels.SetCurrentLevel(3);
        Assert.Equal((0, 1, 4, 0), (levels.CurrentSelectedLevelIndex, levels.TotalLoopCount, levels.TotalLevelID, Prefs.GetInt("engineUpgradeIndex22")));

        levels.loopLevels = false;
        // Without looping the last level, index 2, stays and the loop count doesn't grow, but
        // TotalLevelID still moves on to 7.
        levels.SetCurrentLevel(3);
        Assert.Equal((2, 1, 7), (levels.CurrentSelectedLevelIndex, levels.TotalLoopCount, levels.TotalLevelID));
        Frames(2);
    }

    [Fact]
    public void Stars_are_kept_by_the_levels_own_number_and_never_fall()
    {
        var levels = NewCatalogue();
        levels.SetReachedStars(2);
        levels.SetReachedStars(1);

        // The later 1 doesn't overwrite the 2. The key carries prefsID 11, and both a level
        // without stars and the index -1 give 0.
        Assert.Equal((2, 2, 0, 0), (Prefs.GetInt("ReachedStars_11"), levels.GetReachedStars(), levels.GetReachedStars(1), levels.GetReachedStars(-1)));
        Frames(2);
    }

    [Fact]
    public void A_level_without_a_scene_is_told_and_no_run_can_start()
    {
        bool? succeeded = null;
        LevelSelectController.LevelLoadedEvent += (_, success, _) => succeeded = success;

        var levels = NewCatalogue(l => l.levelParameters[0].sceneName = "Atlantis");
        Frames(3);

        Assert.Contains(errors, e => e.Contains("The level \"Atlantis\" has no scene"));
        errors.Clear();
        Assert.Equal((false, false), (succeeded, levels.IsLevelLoaded));
    }

    [Fact]
    public void The_content_check_finds_levels_and_vehicles_that_lead_nowhere()
    {
        // A and B share prefsID 1 and so would share what is stored under it. The base class has a
        // template for the truck but none for the unicorn.
        Write("templates/managers/levels.json", """
            { "LevelSelectController": { "levelParameters": [ { "sceneName": "A", "prefsID": 1 }, { "sceneName": "Atlantis", "prefsID": 2 }, { "sceneName": "B", "prefsID": 1 } ] } }
            """);
        Write("templates/managers/vehicles.json", """{ "NewCarCounterManager": { "carParameters": [ { "name": "truck" }, { "name": "unicorn" } ] } }""");

        Assert.Equal(
            [
                "content/templates/managers/levels.json: levels: a level names the scene \"Atlantis\", which doesn't exist",
                "content/templates/managers/levels.json: levels: A and B have the same prefsID, 1",
                "content/templates/managers/vehicles.json: vehicles: the roster names the vehicle \"unicorn\", which has no template in Cars/",
            ], ContentCheck.Run("managers"));
    }
}
