using System.Diagnostics.CodeAnalysis;
using Talvori.Serialization.Json;
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Config;

/// <summary>
/// The configuration: a section for each module, read as an object. Whoever asks for a section while another holds it gets the same object,
/// and a patch changes that object in place. A section that is missing or unreadable is an object with its type's defaults.
/// </summary>
public class Config : PropertyTree
{
    readonly Dictionary<PropertyTree, WeakReference<object>> deserializedObjectsReferences = [];
    readonly Dictionary<string, WeakReference<object>> defaultObjectsReferences = [];

    public Config() { }

    /// <summary>Takes over what the tree holds.</summary>
    public Config(PropertyTree tree)
    {
        Properties = tree.Properties;
        PropertyTrees = tree.PropertyTrees;
        HasSequentialLayout = tree.HasSequentialLayout;
    }

    /// <summary>The section whose key is its type's name.</summary>
    public T? GetConfigNode<T>() where T : class
    {
        if (typeof(T).IsAssignableTo(typeof(JsonConfigNode)))
            return GetConfigNode<T>(JsonConfigNode.GetConfigKey(typeof(T)));
        Log.ErrorFormat("Unable to retrieve config node key for config node of type '{0}'. Please provide config node explicitly for this type.", typeof(T).FullName);
        return null;
    }

    public T GetConfigNode<T>(string key) where T : class => GetDeserializedPropertyTree<T>(key);

    /// <param name="key">A section's key, or a path further down.</param>
    public T GetDeserializedPropertyTree<T>(string key) where T : class => (T)GetDeserializedPropertyTree(typeof(T), key);

    public object GetDeserializedPropertyTree(Type type, string key)
    {
        try
        {
            if (GetPropertyTree(key) is { } tree && DeserializePropertyTree(tree, type) is { } section)
                return section;
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Error while deserializing config for key {0}:\n{1}\n{2}\n{3}. Defaulting values", key, e.GetType().Name, e.Message, e.StackTrace);
        }
        return GetDefault(type, key);
    }

    public T? DeserializePropertyTree<T>(PropertyTree tree) where T : class => DeserializePropertyTree(tree, typeof(T)) as T;

    /// <summary>The object made of a tree of this configuration; null if it can't be made.</summary>
    public object? DeserializePropertyTree(PropertyTree tree, Type type)
    {
        if (TryGetLiving(deserializedObjectsReferences, tree, out object? known))
        {
            if (type.IsInstanceOfType(known))
                return known;
            Log.ErrorFormat("Requested property tree as type '{0}' is incompatible with instance cache (type '{1}'). This error might be caused because " +
                "an incorrect type or property tree key was selected for getting a deserialized property tree from Config.", type.FullName, known.GetType().FullName);
        }
        try
        {
            object made = JsonDeserializer.DeserializeWrittenByHand(type, tree, LiveObjectPatch.Apply)!;
            deserializedObjectsReferences[tree] = new(made);
            return made;
        }
        catch (Exception e)
        {
            Log.ErrorFormat("Json deserialization exception.\n{0}", e);
            return null;
        }
    }

    /// <summary>Merges a patch into the configuration and into the sections in use. What fails in one of them doesn't keep it from the others.</summary>
    public override void Update(PropertyTree patch)
    {
        base.Update(patch);
        foreach (var (key, section) in patch.PropertyTrees)
        {
            if (!PropertyTrees.TryGetValue(key, out var own) || !TryGetLiving(deserializedObjectsReferences, own, out object? live))
                continue;
            try
            {
                UpdateContents(live, section);
            }
            catch (Exception e)
            {
                Log.ErrorFormat("The section \"{0}\" failed to take a patch over: {1}", key, e);
            }
        }
        WithdrawnProperty.Remove(this, patch);
    }

    /// <summary>Tells the object made of the whole configuration too, if somebody holds one.</summary>
    public override void OnObjectChanged()
    {
        base.OnObjectChanged();
        if (!TryGetLiving(deserializedObjectsReferences, this, out object? whole))
            return;
        (whole as IContainerUpdateWatcher)?.OwnerContainerUpdated();
        (whole as IPropertyTreeUpdateWatcher)?.OwnerPropertyTreeUpdated();
    }

    /// <summary>Changes a live object as a patch says.</summary>
    public static void UpdateContents(object target, PropertyTree patch) => LiveObjectPatch.Apply(target, patch);

    /// <summary>Whoever asks for a section from now on gets a new object.</summary>
    public void ClearWeakReferences() => deserializedObjectsReferences.Clear();

    object GetDefault(Type type, string key)
    {
        if (TryGetLiving(defaultObjectsReferences, key, out object? known) && type.IsInstanceOfType(known))
            return known;
        Log.InfoFormat("Could not find property tree data under {0}. Defaulting values!", key);
        object made = ReflectionUtility.CreateInstance(type)!;
        defaultObjectsReferences[key] = new(made);
        return made;
    }

    static bool TryGetLiving<TKey>(Dictionary<TKey, WeakReference<object>> references, TKey key, [NotNullWhen(true)] out object? living) where TKey : notnull
    {
        living = null;
        return references.TryGetValue(key, out var reference) && reference.TryGetTarget(out living) && EngineObject.Alive(living);
    }
}
