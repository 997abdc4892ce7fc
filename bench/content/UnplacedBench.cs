using System.Text.RegularExpressions;
using Talvori;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>
/// Lists the components that no player ever meets: those that stand in no scene or template of any build and that no code adds, and those
/// that only the showroom or the scenes for tests have. By the folder of the code, so that related ones stand together; apart, with the reason,
/// those that are meant to be so.
/// </summary>
static partial class UnplacedBench
{
    static readonly string[] projects = ["engine", "framework", "sdk", "game"];

    /// <summary>No game of ours has a use for these, on purpose; why they are there all the same.</summary>
    static readonly Dictionary<string, string> kept = new()
    {
        ["AdTrial"] = "asks for pages and banners in the scene that shows them: no game shows any unasked",
        ["BehaviourWatcher"] = "for code that adds it to objects of others",
        ["BoostController"] = "a mark that templates may carry; it does nothing",
        ["CoreCommands"] = "speaks to windows or states of the framework, which no game has yet",
        ["HeroParameterBoost"] = "for heroes who fly by themselves, in a game that has no content yet",
        ["IgnoreLabelParameters"] = "for translations that say a number in words; so far none does",
        ["MaterialFinder"] = "a tool for authors: nobody sees it in a game",
        ["MoreGamesController"] = "the coins store pays for the same visits and the same video",
        ["MoreGamesPanel"] = "shows what MoreGamesController has",

        ["BuildingFloorsController"] = "the house one bursts into: it would hold each run for five seconds",
        ["BuildingsInsideBuffer"] = "the insides of that house",
        ["LandingTrigger"] = "the runway: it takes the vehicle out of the player's hands",
        ["Marker"] = "the line across that runway",
        ["FinishBrick"] = "the goal of bricks, where the first one that falls has won: our targets burst whole",
        ["SceneTargetBrick"] = "a brick of that goal, without its choice of who counts",
        ["Explosion"] = "the mine: it would throw who falls short as far as who flew well",
        ["WallController"] = "the breakable wall: Break Through's has bricks that stay away in the next run",
        ["ConvoyController"] = "the convoy: where vehicles drive by, they are traffic that one can run into",

        // close-ups: while they last, the game's own camera shows nothing
        ["SlowMotionCamera"] = "the bystander's camcorder, in place of the shot of the hit",
        ["SlowMotionTimerTrigger"] = "a close-up in slow motion, in place of the shots of a win",
        ["CameraZoneSwitcher"] = "close-ups from beside the way, in place of the camera that follows",
        ["CameraZoneParameters"] = "how long each of those lasts",
        ["FinishCarStabiliser"] = "holds the camera still behind a finish line, where the shots of a win begin",

        // options for authors
        ["FirstPersonCamera"] = "the view of the game's makers: players never have it",
        ["VehicleDynamicCenterMass"] = "hill climbing: rears a vehicle up after three seconds of throttle, and our roads are driven with it held",
        ["VariableCenterOfMass"] = "the weight that it moves",
        ["CarTouchTypes"] = "other ways to turn in the air, to choose from while a game is made",
        ["FinishTargetDeignore"] = "takes back what a gate may pass through; ours let nothing pass",
        ["PathTrigger"] = "a mark on a road for who builds it: driving through does nothing",
    };

    /// <param name="args">Part of a folder's or component's name, for these alone.</param>
    public static void Run(string[] args)
    {
        GameTypes.Register();
        SdkTypes.Register();
        FrameworkTypes.Register();
        string content = Folders.Shipped!, root = BenchGame.Root;
        var sources = projects.SelectMany(p => Directory.EnumerateFiles(Path.Combine(root, p), "*.cs", SearchOption.AllDirectories)).ToList();
        var added = NamesIn(sources, AddedInCode());
        var files = Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories).ToLookup(f => f.Contains("/scenes/test/"));
        var placed = NamesIn(files[false], Key());
        var tested = NamesIn(files[true], Key());
        var played = NamesIn(Played(files[false], sources), Key());
        var folders = new Dictionary<string, string>();
        foreach (string file in sources)
        {
            string text = File.ReadAllText(file);
            foreach (Match declared in Declared().Matches(text))
                folders.TryAdd($"{Namespace().Match(text).Groups[1]}.{declared.Groups[1]}", Path.GetDirectoryName(Path.GetRelativePath(root, file))!);
        }

        var missing = TypeRegistry.All
            .Where(t => t.IsAssignableTo(typeof(Component)) && !t.IsAbstract && !added.Contains(t.Name) && !played.Contains(t.Name) && !played.Contains(t.FullName!))
            .Select(t => (t.Name, IsShown: placed.Contains(t.Name) || placed.Contains(t.FullName!), Folder: folders[t.FullName!]))
            .Where(t => args.Length == 0 || t.Name.Contains(args[0]) || t.Folder.Contains(args[0]))
            .ToLookup(t => kept.ContainsKey(t.Name) ? t.IsShown ? "showroom" : "kept" : t.IsShown ? "shown" : tested.Contains(t.Name) ? "tested" : "nowhere", t => (t.Name, t.Folder));
        Show("In no scene or template, nor added by code", [.. missing["nowhere"]]);
        Show("Only in scenes/test", [.. missing["tested"]]);
        Show("Only in the showroom, and nothing says why", [.. missing["shown"]]);
        Explain("In the showroom only, on purpose", missing["showroom"]);
        Explain("Without any place, on purpose", missing["kept"]);
    }

    static void Explain(string title, IEnumerable<(string Name, string Folder)> components)
    {
        Console.WriteLine($"{title}: {components.Count()}");
        foreach (var (name, _) in components.OrderBy(static c => c.Name))
            Console.WriteLine($"  {name,-32} {kept[name]}");
    }

    /// <summary>What a game can meet: its scenes but for the showroom, and the templates whose paths, or names alone, stand in these or in code.</summary>
    static List<string> Played(IEnumerable<string> files, List<string> sources)
    {
        var templates = files.Where(f => f.Contains("/templates/")).ToLookup(f => Path.GetFileNameWithoutExtension(f));
        var met = files.Where(f => !f.Contains("/templates/") && !f.Contains("/showroom/")).ToHashSet();
        var open = new Queue<string>(sources.Where(f => !f.Contains("/showroom/")).Concat(met));
        while (open.TryDequeue(out string? file))
            foreach (Match quoted in Quoted().Matches(File.ReadAllText(file)))
                foreach (string template in templates[quoted.Groups[1].Value.Split('/')[^1]])
                    if (template[..^5].EndsWith("/" + quoted.Groups[1].Value, StringComparison.Ordinal) && met.Add(template))
                        open.Enqueue(template);
        return [.. met];
    }

    static void Show(string title, List<(string Name, string Folder)> components)
    {
        Console.WriteLine($"{title}: {components.Count}");
        foreach (var folder in components.GroupBy(c => c.Folder).OrderBy(g => g.Key))
            Console.WriteLine($"  {folder.Key,-32} {string.Join(", ", folder.Select(c => c.Name).Order())}");
    }

    static HashSet<string> NamesIn(IEnumerable<string> files, Regex names) =>
        [.. files.SelectMany(f => names.Matches(File.ReadAllText(f))).Select(m => m.Groups[1].Value + m.Groups[2].Value)];

    [GeneratedRegex(@"""([A-Z][\w.]*)""\s*:")]
    private static partial Regex Key();

    [GeneratedRegex(@"""([\w/. -]+)""")]
    private static partial Regex Quoted();

    [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex Namespace();

    [GeneratedRegex(@"\bclass (\w+)")]
    private static partial Regex Declared();

    [GeneratedRegex(@"\bAdd(?:Part)?<([\w.]+)>|= typeof\(([\w.]+)\);")]
    private static partial Regex AddedInCode();
}
