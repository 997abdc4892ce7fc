using System.Text.RegularExpressions;

namespace Hurtle.Bench;

/// <summary>Prints what there is to measure, by folder: each with what its class says of itself up to the first stop. The rest tells its arguments.</summary>
static partial class BenchList
{
    const string Mark = "Bench.cs";

    public static void Show()
    {
        string root = Path.Combine(BenchGame.Root, "bench");
        foreach (var folder in Directory.EnumerateFiles(root, "*" + Mark, SearchOption.AllDirectories).Order().GroupBy(static f => Path.GetDirectoryName(f)!).OrderBy(static f => f.Key))
        {
            if (folder.Key != root)
                Console.WriteLine($"\n{Path.GetFileName(folder.Key)}");
            foreach (string file in folder)
                Console.WriteLine($"  {Path.GetFileName(file)[..^Mark.Length].ToLowerInvariant(),-13}{Purpose().Match(File.ReadAllText(file)).Groups[1].Value.ReplaceLineEndings("").Replace("///", "")}");
        }
    }

    [GeneratedRegex(@"<summary>\W*(.+?)[.:;](\s|</)", RegexOptions.Singleline)]
    private static partial Regex Purpose();
}
