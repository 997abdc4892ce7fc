/*
 * Compares the registered components with what content and source code name, and prints those that
 * stay out of play, then the idle fields. Run has ContentReach follow content from three starting
 * points, for the games, the showroom and the tests, and NamesIn draws component names from the
 * files it reached. Each finding passes through HasReason, which drops what the reasons cover and
 * remembers which reasons were used. The comparison is textual: regular expressions read the
 * sources and the JSON, so a new way of adding components in code needs a new pattern.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Talvori;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>
/// Lists what no player ever meets: components that stand in no scene, or only in the showroom or the tests, and fields that are off
/// everywhere. "unplaced.json" beside this file says why some are meant to be so; what it doesn't name comes first.
/// </summary>
static partial class UnplacedBench
{
    /// <summary>
    /// Folders below the root whose sources are searched. A component that is added only by code
    /// elsewhere doesn't count as added.
    /// </summary>
    static readonly string[] projects = ["engine", "framework", "sdk", "game", "desktop"];

    sealed record Reason(string Why, string[] What);

    /// <param name="args">Part of a folder's or component's name, for these alone.</param>
    public static void Run(string[] args)
    {
        GameTypes.Register();
        SdkTypes.Register();
        FrameworkTypes.Register();
        string root = BenchGame.Root, wanted = args.FirstOrDefault("");
        var sources = projects.SelectMany(p => Directory.EnumerateFiles(Path.Combine(root, p), "*.cs", SearchOption.AllDirectories)).Where(static f => !f.Contains("/obj/")).ToList();
        var folders = FoldersOf(sources);
        // The starting points are source files: strings quoted in them lead to scenes and
        // templates, as those quoted in content do.
        var played = ContentReach.From(sources.Where(static f => !f.Contains("/showroom/")), leavesOut: "/showroom/");
        var shown = ContentReach.From(ContentReach.Scenes.Where(static f => !ContentReach.IsTest(f)), leavesOut: "/scenes/test/");
        // What the games reach counts as shown too, so a component in play can't be listed as
        // missing from the showroom's set.
        shown.UnionWith(played);
        var tested = ContentReach.From(ContentReach.Scenes, leavesOut: "nothing");
        var (inGames, inShowroom, inTests) = (NamesIn(played, Key()), NamesIn(shown, Key()), NamesIn(tested, Key()));
        var added = NamesIn(sources, AddedInCode());

        var components = TypeRegistry.All.Where(t => t.IsAssignableTo(typeof(Component)) && !t.IsAbstract && folders[t].Contains(wanted, StringComparison.Ordinal)).ToList();
        var reasons = ReadReasons(Path.Combine(root, "bench/content/unplaced.json"));
        // HasReason fills this as it is asked, so it is complete only after every Show and the
        // lookup of idle fields.
        var given = new HashSet<string>();
        var apart = components.Where(t => !added.Contains(t.Name) && !Names(inGames, t)).ToList();
        Show("In no scene or template, nor added by code", apart.Where(t => !Names(inTests, t)));
        Show("Only in scenes/test", apart.Where(t => Names(inTests, t) && !Names(inShowroom, t)));
        Show("Only in the showroom, and nothing says why", apart.Where(t => Names(inShowroom, t)));
        // Only components in use are asked for idle fields; the others are listed whole above.
        // ToLookup runs HasReason at once, before the unused reasons are printed.
        var idle = IdleFields.Of(components.Where(t => added.Contains(t.Name) || Names(inShowroom, t)), new AuthoredFields(shown))
            .Select(static f => $"{f.Type.Name.Split('`')[0]}.{f.Field}").Distinct().ToLookup(HasReason);
        Console.WriteLine($"Fields that are off everywhere, and nothing says why: {idle[false].Count()} ({idle[true].Count()} more have a reason)");
        foreach (var of in idle[false].GroupBy(static f => f.Split('.')[0]).OrderBy(static g => g.Key))
            Console.WriteLine($"  {of.Key,-32} {string.Join(", ", of.Select(static f => f.Split('.')[1]))}");
        // With a filter, the reasons for components left out would never be asked for, and would
        // wrongly appear here.
        if (wanted.Length == 0)
            Console.WriteLine($"Reasons that nothing needs any more: {string.Join(", ", reasons.SelectMany(static r => r.What).Where(w => !given.Contains(w)))}");

        bool HasReason(string name)
        {
            var fitting = reasons.SelectMany(static r => r.What).Where(w => Covers(w, name)).ToList();
            // Takes all fitting patterns, not just the first, so that overlapping ones all count
            // as needed.
            given.UnionWith(fitting);
            return fitting.Count > 0;
        }

        void Show(string title, IEnumerable<Type> types)
        {
            var missing = types.Where(t => !HasReason(t.Name)).ToList();
            Console.WriteLine($"{title}: {missing.Count}");
            foreach (var folder in missing.GroupBy(t => folders[t]).OrderBy(static g => g.Key))
                Console.WriteLine($"  {folder.Key,-32} {string.Join(", ", folder.Select(static t => t.Name).Order())}");
        }
    }

    /// <summary>
    /// "Door.*" covers "Door.speed" but not "Door" itself, as the dot stays in the comparison;
    /// "*.speed" covers that field on any type.
    /// </summary>
    static bool Covers(string pattern, string name) =>
        pattern == name || pattern.EndsWith(".*") && name.StartsWith(pattern[..^1], StringComparison.Ordinal) || pattern.StartsWith("*.") && name.EndsWith(pattern[1..], StringComparison.Ordinal);

    /// <summary>
    /// Without the file there are no reasons, and everything found is listed.
    /// </summary>
    static List<Reason> ReadReasons(string file) => File.Exists(file) ? JsonSerializer.Deserialize<List<Reason>>(File.ReadAllText(file),
        new JsonSerializerOptions { PropertyNameCaseInsensitive = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })! : [];

    /// <summary>
    /// Content and code may name a type with or without its namespace.
    /// </summary>
    static bool Names(HashSet<string> names, Type type) => names.Contains(type.Name) || names.Contains(type.FullName!);

    static Dictionary<Type, string> FoldersOf(List<string> sources)
    {
        var declared = new Dictionary<string, string>();
        foreach (string file in sources)
        {
            string text = File.ReadAllText(file);
            // TryAdd keeps the first file that declares a name, so a partial class belongs to the
            // folder met first.
            foreach (Match type in Declared().Matches(text))
                declared.TryAdd($"{Namespace().Match(text).Groups[1]}.{type.Groups[1]}", Path.GetDirectoryName(Path.GetRelativePath(BenchGame.Root, file))!);
        }
        // The type's name at the end lets the filter in Run match a folder or a component with one
        // Contains.
        return TypeRegistry.All.ToDictionary(static t => t, t => declared.GetValueOrDefault(t.FullName!, "") + "/" + t.Name);
    }

    /// <summary>
    /// In AddedInCode only one of the two groups matches and the other is empty, so joining them
    /// gives the name. Key has no second group, which also reads as empty.
    /// </summary>
    static HashSet<string> NamesIn(IEnumerable<string> files, Regex names) =>
        [.. files.SelectMany(f => names.Matches(File.ReadAllText(f))).Select(static m => m.Groups[1].Value + m.Groups[2].Value)];

    /// <summary>
    /// A capitalised JSON key: "Door": gives Door, while "speed": is passed over.
    /// </summary>
    [GeneratedRegex(@"""([A-Z][\w.]*)""\s*:")]
    private static partial Regex Key();

    [GeneratedRegex(@"^namespace ([\w.]+);", RegexOptions.Multiline)]
    private static partial Regex Namespace();

    [GeneratedRegex(@"\bclass (\w+)")]
    private static partial Regex Declared();

    /// <summary>
    /// Add&lt;Door&gt; and AddPart&lt;Door&gt; give Door through the first group, "= typeof(Door);"
    /// through the second.
    /// </summary>
    [GeneratedRegex(@"\bAdd(?:Part)?<([\w.]+)>|= typeof\(([\w.]+)\);")]
    private static partial Regex AddedInCode();
}
