/*
 * Parses the JSON text into a tree on first use and keeps that tree; whoever changes it must call
 * MarkDirty, or UpdateIfDirty leaves the text as it was.
 */
using Talvori.Serialization.Json;

namespace Talvori.Config;

/// <summary>A section that carries free-form data as JSON text.</summary>
public abstract class SerializedConfigNode : ConfigNode, IGenericDataProvider
{
    public string serializedGenericData = "";

    PropertyTree? genericData;
    bool isDirty;

    /// <summary>
    /// Parsed once: a later change to the text doesn't reach a tree that exists.
    /// </summary>
    public PropertyTree GenericData => genericData ??= Json.GetPropertyTreeFromJson(serializedGenericData);

    public PropertyTree? GetGenericData(string path) => GenericData.ContainsPropertyTreeKey(path) ? GenericData.GetPropertyTree(path) : null;

    /// <summary>
    /// Walks the path segment by segment, adding an empty tree wherever one is missing.
    /// </summary>
    public PropertyTree GetOrCreateGenericData(string path)
    {
        var at = GenericData;
        foreach (string segment in path.Split(PropertyTree.ConfigTreeSeparatorChar))
        {
            if (!at.PropertyTrees.TryGetValue(segment, out var child))
                at.AddPropertyTree(segment, child = new PropertyTree());
            at = child;
        }
        return at;
    }

    public void MarkDirty() => isDirty = true;

    public void UpdateIfDirty()
    {
        if (isDirty)
            serializedGenericData = Json.GetJsonFromPropertyTree(GenericData);
        isDirty = false;
    }
}
