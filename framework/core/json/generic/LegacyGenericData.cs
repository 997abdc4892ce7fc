/*
 * Rebuilds a tree from flat lists of nodes that name their children by propertyGuid. Conversion
 * starts at the root nodes and follows the children through a dictionary of the nodes of both
 * lists. A node with a type is placed by its own path from the top of the tree, one without a type
 * is a plain value and goes below its parent.
 */
namespace Talvori.Serialization.Json;

/// <summary>Generic data as old sections stored it: a flat list of nodes that refer to each other.</summary>
public interface ILegacyGenericDataProvider
{
    List<GenericObjectNode> RootGenericObjects { get; }
    List<GenericObjectNode> GenericObjects { get; }
}

public sealed class GenericObjectNode
{
    public string propertyGuid = "", path = "", value = "", type = "";
    public List<GenericObjectNodeChild> children = [];
}

public sealed class GenericObjectNodeChild
{
    public string name = "", propertyGuid = "";
}

/// <summary>Turns old generic data into the tree that is used now.</summary>
public static class LegacyGenericDataConverter
{
    public static PropertyTree ConvertLegacyGenericDataToContainer(ILegacyGenericDataProvider provider)
    {
        // Of nodes with the same propertyGuid the first one counts; without DistinctBy,
        // ToDictionary would throw on the second.
        var nodes = provider.GenericObjects.Concat(provider.RootGenericObjects).DistinctBy(node => node.propertyGuid).ToDictionary(node => node.propertyGuid);
        var tree = new PropertyTree();
        foreach (var root in provider.RootGenericObjects)
            Convert(root, root.path.Split(PropertyTree.ConfigTreeSeparatorChar)[^1], tree);
        return tree;

        void Convert(GenericObjectNode node, string name, PropertyTree parent)
        {
            // A plain value that is empty adds nothing to the tree.
            if (node.type.Length == 0)
            {
                if (node.value.Length > 0)
                    parent.AddPropertyTree(name, ReadValue(node.value));
                return;
            }
            var target = tree;
            // Walks down from the top and makes the subtrees that are missing, so it doesn't
            // matter whether the parent was converted before.
            foreach (string segment in node.path.Split(PropertyTree.ConfigTreeSeparatorChar))
            {
                if (!target.PropertyTrees.TryGetValue(segment, out var next))
                    target.AddPropertyTree(segment, next = new PropertyTree());
                target = next;
            }
            target.AddOrUpdateProperty(JsonSerializer.EncodedTypeKey, node.type);
            for (int i = 0; i < node.children.Count; i++)
            {
                var child = node.children[i];
                // The child "type" is passed over because node.type already gave the type. A child
                // without a name is a list element and takes its place among the children as its
                // name.
                if (child.name != "type" && nodes.Remove(child.propertyGuid, out var found))   // each node once: the list could run in a circle
                    Convert(found, child.name.Length > 0 ? child.name : IndexNames.Of(i), target);
            }
        }
    }

    static PropertyTree ReadValue(string value)
    {
        var tree = new PropertyTree();
        try
        {
            tree = Json.GetPropertyTreeFromJson(value);
        }
        catch (InvalidJsonFormatException)   // a plain text
        {
        }
        // Also reached after a failed parse, as tree is then still the empty one: the text "hello"
        // is kept whole as the value.
        if (tree.Properties.Count + tree.PropertyTrees.Count == 0)
        {
            tree.AddProperty(JsonSerializer.EncodedValueKey, value);
            return tree;
        }
        // Plain members become subtrees, the form that GenericDataWriter looks for: {"x":1} gives
        // a subtree "x" whose value is "1". ToList is needed because the loop removes from the
        // collection it goes through.
        foreach (var (name, property) in tree.Properties.Where(member => member.Key != "type").ToList())
        {
            tree.RemoveProperty(name);
            var node = new PropertyTree();
            node.AddProperty(JsonSerializer.EncodedValueKey, property.Value);
            tree.AddPropertyTree(name, node);
        }
        return tree;
    }
}
