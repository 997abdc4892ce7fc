using Tumble.Audio;
using Tumble.Content.Reading;
using Tumble.Drawing;
using Tumble.Objects;
using Tumble.Storage;
using Tumble.UI.Fonts;

namespace Tumble.Content;

/// <summary>
/// One question that all content must answer well, such as "does every vehicle have a bumper?". Every class of this kind takes part in the
/// check by itself.
/// </summary>
public interface IContentRule
{
    /// <summary>What is wrong with an object of a scene or template, a line each. The objects have all their values, but don't live.</summary>
    IEnumerable<string> Ask(SceneObject o);
}

/// <summary>One question that a whole scene must answer well. Each rule lives as long as the check, so it can compare scenes.</summary>
public interface ISceneRule
{
    /// <param name="scene">Such as "levels/harbour".</param>
    IEnumerable<string> Ask(string scene, IReadOnlyList<SceneObject> roots);
}

/// <summary>Reads what a build has besides scenes, templates, pictures and sounds, as the game does. Each class of this kind takes part by itself.</summary>
public interface IBuildRule
{
    /// <summary>What is wrong with the build that is open, a line each. Errors that are logged meanwhile count too.</summary>
    IEnumerable<string> Ask();
}

/// <summary>Loads all content, common and of each build, and tells at once what is wrong in it.</summary>
public static class ContentCheck
{
    /// <summary>A line for each fault: file, line, node, and what was expected. None is good.</summary>
    /// <param name="folder">Only scenes and templates below this folder of theirs.</param>
    public static IReadOnlyList<string> Run(string folder = "")
    {
        string build = Folders.Build;
        var shown = EngineLog.Shown;
        var faults = new List<string>();
        var told = new HashSet<string>();
        string at = "";
        EngineLog.Written += Note;
        EngineLog.Shown = LogLevel.Error + 1;
        try
        {
            var rules = All<IContentRule>();
            var sceneRules = All<ISceneRule>();
            var buildRules = folder.Length == 0 ? All<IBuildRule>() : [];
            var done = new Dictionary<string, Plan>();
            foreach (string name in Builds())
            {
                Folders.Build = name;
                Resources.FreeAll();
                var fresh = new List<Plan>();
                foreach (string file in Files(folder))
                {
                    if (done.TryGetValue(file, out var known) && known.IsUpToDate)
                        continue;   // this build has it as the one before
                    at = file;
                    var plan = done[file] = Plan.Check(file, told);
                    fresh.Add(plan);
                    faults.AddRange(plan.Faults);
                    var roots = Templates.BuildLifeless(() => plan.Build(isAlone: true));
                    if (file.StartsWith("scenes/", StringComparison.Ordinal))
                        foreach (var rule in sceneRules)
                            faults.AddRange(rule.Ask(file["scenes/".Length..^".json".Length], roots).Select(fault => $"content/{file}: {fault}"));
                    foreach (var (root, node) in roots.Zip(plan.Roots))
                        Ask(rules, root, node, (o, origin, fault) =>
                        {
                            if (told.Add($"{origin ?? file + o.Path} {fault}"))   // not again for each scene that uses the template
                                faults.Add($"content/{file}: {o.Path[1..]}: {fault}");
                        });
                }
                foreach (var plan in fresh)
                    faults.AddRange(plan.FindLoosePaths(done.Values, told));
                foreach (string picture in ContentFiles.All("pictures/" + folder, "*.png"))
                {
                    at = picture;
                    _ = Picture.Load(picture["pictures/".Length..^".png".Length])?.Pixels;   // the game unpacks it when it shows it
                }
                foreach (string sound in ContentFiles.All("sounds/" + folder, "*.*"))
                {
                    at = sound;
                    if (Path.GetExtension(sound) is not (".wav" or ".ogg"))
                    {
                        faults.Add($"content/{sound}: expected WAV or OGG, which alone can be played");
                        continue;
                    }
                    AudioClips.Load(Path.ChangeExtension(sound["sounds/".Length..], null));
                    if (!AudioClips.IsWhole(ContentFiles.Bytes(sound)))
                        faults.Add($"content/{sound}: the end of the sound is missing");
                }
                foreach (string font in folder.Length == 0 ? ContentFiles.All("fonts", "*.ttf") : [])
                    FontFile.Load(at = font);
                at = name.Length == 0 ? "common" : "builds/" + name;
                foreach (var rule in buildRules)
                    faults.AddRange(rule.Ask().Select(fault => $"content/{at}: {fault}"));
            }
        }
        finally
        {
            Folders.Build = build;
            EngineLog.Shown = shown;
            EngineLog.Written -= Note;
            Resources.FreeAll();
        }
        return [.. faults.Distinct()];

        void Note(LogLevel level, string line)
        {
            if (level == LogLevel.Error)
                faults.Add(line.StartsWith("content/", StringComparison.Ordinal) ? line : $"content/{at}: {line}");
        }
    }

    static List<T> All<T>() =>
        [.. TypeRegistry.All.Where(t => t.IsAssignableTo(typeof(T)) && !t.IsAbstract).Select(t => (T)Activator.CreateInstance(t, nonPublic: true)!)];

    /// <summary>Templates first: a mistake is told where it stands.</summary>
    internal static IEnumerable<string> Files(string folder) =>
        ContentFiles.All("templates/" + folder, "*.json").Concat(ContentFiles.All("scenes/" + folder, "*.json"));

    /// <summary>The common content alone, then each build over it.</summary>
    internal static IEnumerable<string> Builds()
    {
        string builds = Path.Combine(Folders.Content, "builds");
        return Directory.Exists(builds) ? ["", .. Directory.GetDirectories(builds).Select(b => Path.GetFileName(b)!).Order(StringComparer.Ordinal)] : [""];
    }

    static void Ask(List<IContentRule> rules, SceneObject o, Node node, Action<SceneObject, string?, string> tell)
    {
        foreach (var rule in rules)
            foreach (string fault in rule.Ask(o))
                tell(o, node.Origin, fault);
        foreach (var (child, planned) in o.Children.Zip(node.Children))
            Ask(rules, child, planned, tell);
    }
}
