using Talvori.Serialization.Json;

namespace Talvori.Config;

/// <summary>
/// A leaf of a patch that takes back what an earlier patch had added: the configuration loses the value, and live objects get what their
/// type gives a new one.
/// </summary>
sealed class WithdrawnProperty() : SmartProperty<string>("null")
{
    /// <summary>
    /// Marks what a counter-patch would set to nothing and the next patch doesn't set either. Whole sections stay nothing: their readers get
    /// defaults anyway.
    /// </summary>
    public static void Mark(PropertyTree counterPatch, PropertyTree nextPatch)
    {
        foreach (var (key, section) in counterPatch.PropertyTrees)
            MarkLeaves(section, nextPatch.PropertyTrees.GetValueOrDefault(key));
    }

    /// <summary>Removes from a tree what a patch withdraws, once it is merged.</summary>
    public static void Remove(PropertyTree from, PropertyTree patch)
    {
        foreach (string key in patch.Properties.Where(leaf => leaf.Value is WithdrawnProperty).Select(leaf => leaf.Key).ToArray())
            from.Properties.Remove(key);
        foreach (var (key, child) in patch.PropertyTrees)
            if (from.PropertyTrees.TryGetValue(key, out var own))
                Remove(own, child);
    }

    static void MarkLeaves(PropertyTree counterPatch, PropertyTree? nextPatch)
    {
        foreach (string key in counterPatch.Properties.Keys.ToArray())
            if (counterPatch.Properties[key] is JsonProperty { ObjectType: JsonObjectType.Null } && nextPatch?.Properties.ContainsKey(key) != true)
                counterPatch.Properties[key] = new WithdrawnProperty();
        foreach (var (key, child) in counterPatch.PropertyTrees)
            MarkLeaves(child, nextPatch?.PropertyTrees.GetValueOrDefault(key));
    }
}
