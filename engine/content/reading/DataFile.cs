using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>A record of settings in a file of its own: its fields in braces, as a component has them.</summary>
static class DataFile
{
    public static object? Read(Type type, string path, out string fault)
    {
        if (SourceFiles.Read(path + ".json", null, out fault) is not { } root)
            return null;
        var problems = new Problems();
        var node = new Node(null);
        var reader = new ValueReader(problems, new PlainValues(problems), new References(node, problems));
        var value = reader.Read(new Written(root, node, new Scope(node)), type);
        problems.Log();
        object? record = value?.For(new Building([], []));
        if (record is EngineObject { Name: "" } named)
            named.Name = path;
        return record;
    }
}
