/*
 * Gives its test classes a small game of their own: the constructor points Folders.Content at a
 * fresh temporary folder and writes scenes and vehicle templates there. Derived tests may replace
 * these with Write, then start the managers with NewCatalogue and NewRoster.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Hurtle.Tests.Levels;

/// <summary>Three levels of nothing but a start, and two vehicles, in a content folder of their own.</summary>
public abstract class ThreeLevelsTest : GameTest
{
    readonly string folder = Directory.CreateTempSubdirectory("levels").FullName;

    protected ThreeLevelsTest()
    {
        Folders.Content = folder;
        foreach (string level in (string[])["A", "B", "C"])
            Write($"scenes/{level}.json", $$"""{ "children": [ { "name": "Start{{level}}", "at": [0, 5, 0], "StartingPlayerLocation": {} } ] }""");
        Write("templates/Cars/truck.json", """{ "Body": {}, "RearWheelDrive": {} }""");
        Write("templates/Cars/bike.json", """{ "Body": {}, "RearWheelDrive": {} }""");
    }

    public override void Dispose()
    {
        // The base class cleans up first, so the content folder is deleted last.
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Creates missing folders and replaces an existing file, so a test can override what the
    /// constructor wrote.
    /// </summary>
    protected void Write(string path, string text)
    {
        string file = Path.Combine(folder, "common", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// The author callback runs after the defaults are set, so a test can change single values of
    /// the three levels.
    /// </summary>
    protected static LevelSelectController NewCatalogue(Action<LevelSelectController>? author = null) => New<LevelSelectController>(levels =>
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

    protected static NewCarCounterManager NewRoster(Action<NewCarCounterManager>? author = null) => New<NewCarCounterManager>(cars =>
    {
        new SceneObject("Road").Add<Skidmarks>();
        cars.carParameters = [new() { name = "truck" }, new() { name = "bike", specialCode = 2, addMoreCoins = true }];
        author?.Invoke(cars);
    });
}
