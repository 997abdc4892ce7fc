namespace Talvori.Serialization.Json;

// Names from the time when trees were called containers, for callers that still use them.
public static partial class Json
{
    [Obsolete($"Use {nameof(GetJsonFromPropertyTree)}")]
    public static string GetJsonFromContainer(PropertyTree tree) => GetJsonFromPropertyTree(tree);

    [Obsolete($"Use {nameof(GetPropertyTreeFromJson)}")]
    public static PropertyTree GetContainerFromJson(string input) =>
        throw new NotSupportedException("This operation is no longer supported, due to Container being removed");

    [Obsolete($"Use {nameof(SerializeToPropertyTree)}")]
    public static PropertyTree SerializeToContainer(object? value) => SerializeToPropertyTree(value);

    [Obsolete($"Use {nameof(DeserializeFromPropertyTree)}")]
    public static object? DeserializeFromContainer(Type type, object? tree) => DeserializeFromPropertyTree(type, tree as PropertyTree);

    [Obsolete($"Use {nameof(DeserializeFromPropertyTree)}")]
    public static T? DeserializeFromContainer<T>(object? tree) => DeserializeFromPropertyTree<T>(tree as PropertyTree);
}
