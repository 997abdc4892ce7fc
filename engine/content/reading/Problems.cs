using Tumble.Objects;
using Tumble.Storage;

namespace Tumble.Content.Reading;

/// <summary>What is wrong in content files: a line each, with the file, the line, the node and what was expected.</summary>
/// <param name="told">What was told already, for files that are read for several scenes.</param>
sealed class Problems(HashSet<string>? told = null)
{
    readonly List<string> lines = [];
    readonly HashSet<string> known = told ?? [];

    public IReadOnlyList<string> Lines => lines;

    /// <summary>Notes a fault. One fault on one line is told once, however many copies of the node there are.</summary>
    public void Add(Entry at, Node? node, string what)
    {
        if (known.Add($"{at.File}:{at.Line} {what}"))
            lines.Add($"{at.File}:{at.Line}: {(node is { Path.Length: > 0 } ? node.Path + ": " : "")}{what}");
    }

    /// <summary>A fault that names its place itself.</summary>
    public void Add(string line)
    {
        if (known.Add(line))
            lines.Add(line);
    }

    public void Log()
    {
        foreach (string line in lines)
            EngineLog.Error(line);
    }

    public static string NoField(Type type, string name) => $"{type.Name} has no field \"{name}\"{Hint(name, StoredMembers.Of(type).Select(m => m.Name))}";

    /// <summary>"; did you mean "this"?" if one of the names is close, else a list of them if that is short.</summary>
    public static string Hint(string name, IEnumerable<string> known)
    {
        var names = known.Distinct().ToList();
        string? nearest = names.MinBy(k => Distance(name, k));
        if (nearest is not null && Distance(name, nearest) <= (name.Length + 2) / 3)
            return $"; did you mean \"{nearest}\"?";
        return names.Count is > 0 and <= 12 ? $"; there is {string.Join(", ", names)}" : "";
    }

    /// <summary>How many letters must be changed, added or left out to get from one word to the other.</summary>
    static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int change = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
