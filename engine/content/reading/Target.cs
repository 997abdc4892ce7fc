using Tumble.Objects;

namespace Tumble.Content.Reading;

/// <summary>
/// A path that names a node and perhaps one of its components: "./Needle" from the node itself, "../Panel" from its parent, "~/Shell" from
/// the top of the file, "/Managers/GameManager" from the top of the scene, with ":Component" or ":Component[1]" where that isn't clear.
/// </summary>
readonly record struct Target(string Path, string Component, int Index)
{
    /// <summary>Whether a text is such a path; else it names a template or another file.</summary>
    public static bool IsPath(string text) => text.Length > 0 && text[0] is '.' or '/' or '~' or ':';

    public static Target Parse(string text)
    {
        int colon = text.LastIndexOf(':');
        if (colon < 0)
            return new Target(text, "", 0);
        string component = text[(colon + 1)..];
        int bracket = component.IndexOf('[');
        int index = bracket > 0 && int.TryParse(component[(bracket + 1)..].TrimEnd(']'), out int number) ? number : 0;
        return new Target(text[..colon], bracket > 0 ? component[..bracket] : component, index);
    }

    /// <summary>Which of an object's components is meant, as one that fits the wanted type; -1 if none is.</summary>
    public int Choose(IReadOnlyList<Type> components, Func<Type, bool> fits)
    {
        int left = Index;
        for (int i = 0; i < components.Count; i++)
            if ((Component.Length == 0 || components[i].Name == Component || components[i].FullName == Component) && fits(components[i]) && left-- == 0)
                return i;
        return -1;
    }

    public override string ToString() => Component.Length == 0 ? Path : $"{Path}:{Component}";
}
