using Talvori.Serialization.Json;

namespace Talvori.Config;

/// <summary>
/// A leaf of a patch that takes back what an earlier patch had added: the configuration loses the value, and live objects get what their
/// type gives a new one.
/// </summary>
sealed class WithdrawnProperty() : SmartProperty<string>("null")
{
    /// <summary>Marks in a counter-patch what only the last patch had brought and the next one doesn't set.</summary>
    public static void Mark(PropertyTree counterPatch, PropertyTree? nextPatch, PropertyTree? config)
    {
        if (nextPatch is not null && config is not null)
            ReplaceBrought(counterPatch, nextPatch, config);
        foreach (string key in counterPatch.Properties.Keys.ToArray())
            if (WasNothing(counterPatch, key) && !Has(nextPatch, key))
                counterPatch.Properties[key] = new WithdrawnProperty();
        foreach (var (key, child) in counterPatch.PropertyTrees)
            Mark(child, nextPatch?.PropertyTrees.GetValueOrDefault(key), config?.PropertyTrees.GetValueOrDefault(key));
    }

    /// <summary>Where the last patch had set a whole tree to null, a counter-patch gets that tree from the build.</summary>
    public static void TakeBack(PropertyTree counterPatch, PropertyTree build)
    {
        foreach (var (key, own) in build.PropertyTrees)
            if (counterPatch.PropertyTrees.TryGetValue(key, out var child))
                TakeBack(child, own);
            else if (WasNothing(counterPatch, key))
            {
                counterPatch.Properties.Remove(key);
                counterPatch.PropertyTrees.Add(key, own);
            }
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

    /// <summary>Where both patches bring a tree that the build doesn't have, the next one's must not mix with the last one's.</summary>
    static void ReplaceBrought(PropertyTree counterPatch, PropertyTree nextPatch, PropertyTree config)
    {
        foreach (var (key, next) in nextPatch.PropertyTrees)
            if (WasNothing(counterPatch, key) && config.PropertyTrees.TryGetValue(key, out var brought))
            {
                counterPatch.Properties.Remove(key);
                counterPatch.PropertyTrees.Add(key, AllBut(next, brought));
            }
    }

    static PropertyTree AllBut(PropertyTree kept, PropertyTree brought)
    {
        var withdrawn = new PropertyTree();
        foreach (string key in brought.Properties.Keys.Concat(brought.PropertyTrees.Keys))
            if (kept.PropertyTrees.TryGetValue(key, out var child) && brought.PropertyTrees.TryGetValue(key, out var broughtChild))
                withdrawn.PropertyTrees.Add(key, AllBut(child, broughtChild));
            else if (!Has(kept, key))
                withdrawn.Properties.Add(key, new WithdrawnProperty());
        return withdrawn;
    }

    static bool Has(PropertyTree? tree, string key) => tree is not null && (tree.Properties.ContainsKey(key) || tree.PropertyTrees.ContainsKey(key));

    static bool WasNothing(PropertyTree counterPatch, string key) =>
        counterPatch.Properties.GetValueOrDefault(key) is JsonProperty { ObjectType: JsonObjectType.Null };
}
