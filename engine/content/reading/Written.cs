namespace Tumble.Content.Reading;

/// <summary>What the values of a file can name: the node at the file's top, as "~", and its parameters, as "$name".</summary>
sealed class Scope(Node top, Scope? outer = null)
{
    readonly Dictionary<string, Written> parameters = [];

    public Node Top => top;

    public void Define(string name, Written value) => parameters[name] = value;

    public Written? Find(string name) => parameters.TryGetValue(name, out var value) ? value : outer?.Find(name);

    public IEnumerable<string> Names => outer is null ? parameters.Keys : parameters.Keys.Concat(outer.Names);
}

/// <summary>A value with the node on which it was written, from where its "./" paths start.</summary>
readonly record struct Written(Entry Entry, Node Node, Scope Scope)
{
    public Written With(Entry entry) => this with { Entry = entry };
}
