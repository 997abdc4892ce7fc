using Tumble.Content;
using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Tests.Content;

/// <summary>Gives each test a content folder of its own, which it fills with files.</summary>
public abstract class ContentTest : EngineTest
{
    readonly string before = Folders.Content, folder = Directory.CreateTempSubdirectory("content").FullName;

    protected ContentTest()
    {
        Folders.Content = folder;
        TypeRegistry.Add(typeof(ContentTest).Assembly, _ => "Tests");
        Write("common/layers.json", """["Default", "Vehicle", "Road"]""");
        SceneFiles.Open();
    }

    /// <summary>The game's own content, where the tests lie in its repository.</summary>
    protected static string GameContent => Folders.Shipped!;

    protected void UseRealModels() => Directory.CreateSymbolicLink(Path.Combine(folder, "common/models"), Path.Combine(GameContent, "common/models"));

    protected void Write(string path, string text)
    {
        string full = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full)!);
        File.WriteAllText(full, text);
    }

    /// <summary>Loads a scene with these children in place of what was there.</summary>
    protected Scene Load(string children)
    {
        Write("common/scenes/Test.json", $$"""{ "children": [ {{children}} ] }""");
        return LoadScene("Test");
    }

    protected static Scene LoadScene(string name)
    {
        var operation = Scenes.Load(name);
        Frames(1);
        Assert.True(operation.Succeeded);
        return operation.Scene!;
    }

    protected static SceneObject At(Scene scene, string path)
    {
        string[] names = path.Split('/', 2);
        var root = scene.Roots.First(r => r.Name == names[0]);
        return (names.Length == 1 ? root : root.Below(names[1]))!;
    }

    public override void Dispose()
    {
        Folders.Content = before;
        Folders.Build = "";
        Directory.Delete(folder, true);
        base.Dispose();
    }
}
