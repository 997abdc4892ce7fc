using System.Text.RegularExpressions;
using Tumble.Content;

namespace Hurtle.Bench;

/// <summary>Follows scenes and templates from one to the next: whatever names another's path, or its last part alone as code does, leads there.</summary>
static partial class ContentReach
{
    const string Ending = ".json";

    /// <summary>By their paths, such as "scenes/levels/harbour", which several games may have, and by the names of templates alone.</summary>
    static readonly ILookup<string, string> files = Directory.EnumerateFiles(Folders.Shipped!, "*" + Ending, SearchOption.AllDirectories)
        .Where(static f => PathIn(f).Length > 0).SelectMany(static f => KeysOf(PathIn(f)).Select(key => (Key: key, File: f))).ToLookup(static f => f.Key, static f => f.File);

    public static IEnumerable<string> Scenes => files.Where(static f => f.Key.StartsWith("scenes/")).SelectMany(static f => f);

    public static bool IsTest(string file) => file.Contains("/scenes/test/");

    /// <param name="leavesOut">Part of the paths that don't count.</param>
    public static HashSet<string> From(IEnumerable<string> starts, string leavesOut)
    {
        var open = new Queue<string>(starts);
        var met = open.ToHashSet();
        while (open.TryDequeue(out string? file))
            foreach (Match quoted in Quoted().Matches(File.ReadAllText(file)))
                foreach (string found in Find(quoted.Groups[1].Value))
                    if (!found.Contains(leavesOut) && met.Add(found))
                        open.Enqueue(found);
        met.RemoveWhere(static f => !f.EndsWith(Ending));
        return met;
    }

    static IEnumerable<string> Find(string text) =>
        files.Contains("scenes/" + text) || files.Contains("templates/" + text) ? files["scenes/" + text].Concat(files["templates/" + text]) : files[text];

    static IEnumerable<string> KeysOf(string path) => path.StartsWith("templates/") ? [path, path.Split('/')[^1]] : [path];

    /// <summary>Below a build's folder; nothing for what is neither scene nor template.</summary>
    static string PathIn(string file) => Content().Match(file).Groups[1].Value;

    [GeneratedRegex(@"/((?:scenes|templates)/.+)\.json$")]
    private static partial Regex Content();

    [GeneratedRegex(@"""([\w/. -]+)""")]
    private static partial Regex Quoted();
}
