using MultiProject;
using Tumble.Content;
using Tumble.Maths;
using Tumble.Objects;
using Tumble.Physics;
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

/// <summary>Three levels of nothing but a start, and two vehicles, in a content folder of their own.</summary>
public class LevelSelectControllerTests : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("levels").FullName;

    public LevelSelectControllerTests()
    {
        Folders.Content = folder;
        foreach (string level in (string[])["A", "B", "C"])
            Write($"scenes/{level}.json", $$"""{ "children": [ { "name": "Start{{level}}", "at": [0, 5, 0], "StartingPlayerLocation": {} } ] }""");
        Write("templates/Cars/truck.json", """{ "Body": {}, "RearWheelDrive": {} }""");
        Write("templates/Cars/bike.json", """{ "Body": {}, "RearWheelDrive": {} }""");
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Write(string path, string text)
    {
        string file = Path.Combine(folder, "common", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    static LevelSelectController NewCatalogue(Action<LevelSelectController>? author = null) => New<LevelSelectController>(levels =>
    {
        levels.levelParameters =
        [
            new() { sceneName = "A", prefsID = 11, gravity = -9, forcedHero = "" },
            new() { sceneName = "B", prefsID = 22, gravity = -4, progressBarScale = 2 },
            new() { sceneName = "C", prefsID = 33 },
        ];
        levels.liveOpsSceneParameters.sceneName = "C";
        author?.Invoke(levels);
    });

    static NewCarCounterManager NewRoster(Action<NewCarCounterManager>? author = null) => New<NewCarCounterManager>(cars =>
    {
        new SceneObject("Road").Add<Skidmarks>();
        cars.carParameters = [new() { name = "truck" }, new() { name = "bike", specialCode = 2, addMoreCoins = true }];
        author?.Invoke(cars);
    });

    /// <summary>Authored first, then created.</summary>
    static T New<T>(Action<T> author) where T : Component, new()
    {
        var o = new SceneObject(typeof(T).Name);
        o.SetActive(false);
        var component = o.Add<T>();
        author(component);
        o.SetActive(true);
        return component;
    }

    [Fact]
    public void The_chosen_level_is_loaded_with_its_rules_and_takes_the_vehicle()
    {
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

        levels.SetCurrentLevel(3);
        Assert.Equal((0, 1, 4, 0), (levels.CurrentSelectedLevelIndex, levels.TotalLoopCount, levels.TotalLevelID, Prefs.GetInt("engineUpgradeIndex22")));

        levels.loopLevels = false;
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

    [Fact]
    public void A_level_can_impose_its_vehicle_until_the_player_takes_a_special_one()
    {
        NewCatalogue(l => l.levelParameters[0].forcedHero = "truck");
        Prefs.SetInt("selectedCar", 1);
        var cars = NewRoster();
        Assert.Equal("truck", cars.SelectedCarSettings.name);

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
        Frames(1);
        WaitFor(() => GameManager.Instance is { CanStartGameplay: true }, "the level");

        Assert.Equal("bike", NewCarCounterManager.Instance!.CarScript!.Name);
    }

    [Fact]
    public void A_level_that_imposes_no_vehicle_keeps_the_players_choice()
    {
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

        GameManager.wasInGameplay = true;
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

    [Fact]
    public void One_scene_can_serve_several_levels()
    {
        Write("scenes/A.json", """
            { "children": [
              { "name": "Level", "LevelUpgrades": { "maxUpgradeLvl": 10, "startVelocityMin": [0, 0, 10], "startVelocityMax": [0, 0, 20], "curve": { "line": [[0, 0], [1, 1]] } } },
              { "name": "Prop" },
              { "name": "Versions", "LevelVersionController": {
                "levelVersionObjects": [ { "gObject": "/Prop", "versionPositions": [[1, 0, 0], [2, 0, 0]], "versionActiveSelf": [true, false] } ],
                "useLevelUpgradesVersionObject": true, "levelUpgradesVersionObject": { "maxUpgradeLvl": [10, 20] } } } ] }
            """);

        var levels = NewCatalogue(l => l.levelParameters[0].levelVersion = 1);
        WaitFor(() => levels.IsLevelLoaded, "the level");

        var prop = Scenes.Find("A")!.Roots[1];
        Assert.Equal((2f, false), (prop.Transform.Position.X, prop.ActiveSelf));
        Assert.Equal(15, LevelUpgrades.Ins!.GetStartingVelocity(10).Z, 0.01f);
        Assert.Equal(20, LevelUpgrades.Ins.GetStartingVelocity(99).Z, 0.01f);
    }

    [Fact]
    public void Variants_are_played_one_after_another()
    {
        Write("scenes/A.json", """
            { "children": [ { "name": "Goals", "LevelVariants": { "variantParent": "." }, "children": [ { "name": "One" }, { "name": "Two" } ] } ] }
            """);
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded, "the level");
        var goals = Scenes.Find("A")!.Roots[0];
        Assert.Equal((true, false), (goals.Children[0].ActiveSelf, goals.Children[1].ActiveSelf));

        levels.UnlockNextLevelVariant();
        Assert.Equal((1, 1, 0), (Prefs.GetInt("currentVariantID_11"), Prefs.GetInt("unlockedVariantID_11"), levels.CurrentSelectedLevelIndex));
        levels.loopLevels = true;
        levels.UnlockNextLevelVariant();
        Assert.Equal(1, levels.CurrentSelectedLevelIndex);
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

        Assert.Equal("StartB", cars.CarScript?.Object.Parent?.Name);
    }

    [Fact]
    public void Each_level_has_a_variant_of_its_own()
    {
        foreach (string level in (string[])["A", "B"])
            Write($"scenes/{level}.json", """
                { "children": [ { "name": "Goals", "LevelVariants": { "variantParent": "." }, "children": [ { "name": "One" }, { "name": "Two" }, { "name": "Three" } ] } ] }
                """);
        Prefs.SetInt("currentVariantID_22", 2);
        var levels = NewCatalogue();
        WaitFor(() => levels.IsLevelLoaded, "the level");
        Assert.Equal(0, levels.CurrentVariantIndex);

        levels.ButtonLevel(1);
        WaitFor(() => levels.IsLevelLoaded, "the second level");

        Assert.Equal((2, 2), (levels.CurrentVariantIndex, LevelVariants.Instance!.CurrentVariant));
    }
}
