using Tumble.Content.Reading;
using Tumble.Drawing.Import;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.Time;

namespace Tumble.Content;

/// <summary>Lets <see cref="Scenes"/> load what lies in "scenes/", and names the layers as "layers.json" lists them.</summary>
public static class SceneFiles
{
    /// <summary>Called once, when the program starts. Twice does no harm.</summary>
    public static void Open()
    {
        Scenes.Builder = Build;
        NameLayers();
        Loop.WasReset -= NameLayers;
        Loop.WasReset += NameLayers;
    }

    /// <summary>Understands a scene before it is loaded. Any thread may do it.</summary>
    public static void ReadAhead(string scene) => Plan.Get($"scenes/{scene}.json");

    /// <summary>Whether the cache has shades of shapes. What is new in a scene is added when it is first read.</summary>
    public static bool KnowsShades => File.Exists(KeptOpenness.Path);

    /// <summary>Reads the scenes and templates of all sibling games, so that the cache has the shades of their shapes and no first visit waits.</summary>
    public static void KeepAll()
    {
        string build = Folders.Build;
        var read = new Dictionary<string, Plan>();
        foreach (string name in ContentCheck.Builds())
        {
            Folders.Build = name;
            foreach (string file in ContentCheck.Files(""))
                if (!read.TryGetValue(file, out var known) || !known.IsUpToDate)
                    read[file] = Plan.Check(file, []);
        }
        Folders.Build = build;
    }

    static bool Build(Scene scene)
    {
        Plan.LookForChanges();
        string file = $"scenes/{scene.Name}.json";
        if (Plan.Get(file) is not { } plan || SourceFiles.Read(file, null, out _) is not { Kind: EntryKind.Table })
            return false;
        plan.Build();
        return true;
    }

    static void NameLayers()
    {
        if (SourceFiles.Read("layers.json", null, out string fault) is { } layers)
            Layers.Define(layers.Items.Select(l => l.Text));
        else if (ContentFiles.Find("layers.json") is not null)
            EngineLog.Error(fault);
    }
}
