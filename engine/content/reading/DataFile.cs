using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>
/// A record of settings in a file of its own: its fields in braces, as a component has them. With "use" it begins as another file's: records
/// in it merge, lists take the place of the other's.
/// </summary>
static class DataFile
{
    const string Use = "use";

    public static object? Read(Type type, string path, out string fault)
    {
        if (SourceFiles.Read(path + ".json", null, out fault) is not { } root)
            return null;
        var problems = new Problems();
        if (StoredMembers.Find(type, Use) is null)
            root = Complete(root, problems, []);
        var node = new Node(null);
        var reader = new ValueReader(problems, new PlainValues(problems), new References(node, problems));
        var value = reader.Read(new Written(root, node, new Scope(node)), type);
        problems.Log();
        object? record = value?.For(new Building([], []));
        if (record is EngineObject { Name: "" } named)
            named.Name = path;
        return record;
    }

    static Entry Complete(Entry root, Problems problems, HashSet<string> users)
    {
        if (root[Use] is not { } use)
            return root;
        var own = new Entry(EntryKind.Table, root.File, root.Line);
        own.Fields.AddRange(root.Fields.Where(f => f.Key != Use));
        string fault = $"expected the path of a file, not {use}";
        if (!users.Add(root.File))
            fault = $"{use} leads back to itself";
        else if (use.Kind == EntryKind.Text && SourceFiles.Read(use.Text + ".json", use.File, out fault) is { } other)
            return Complete(other, problems, users).Merged(own);
        problems.Add(use, null, fault);
        return own;
    }
}
