namespace Talvori.Data.Configuration;

public static class DataConfigNodeExtensions
{
    static IReadOnlyList<DataContainerConfiguration>? allDataContainersCache;

    /// <summary>
    /// The internal container, then the ordinary and the generated ones. The list is made once: a patch doesn't change where the running
    /// program stores its data.
    /// </summary>
    public static IReadOnlyList<DataContainerConfiguration> GetAllDataContainers(this DataConfigNode? dataConfigNode) =>
        dataConfigNode is null ? [] : allDataContainersCache ??= [.. List(dataConfigNode).Where(HasKey)];

    static IEnumerable<DataContainerConfiguration> List(DataConfigNode dataConfigNode) =>
    [
        .. dataConfigNode.internalDataContainer is { } own ? own.Yield() : [],
        .. dataConfigNode.dataContainers,
        .. dataConfigNode.generatedDataContainers,
    ];

    static bool HasKey(DataContainerConfiguration container)
    {
        if (!string.IsNullOrEmpty(container.key))
            return true;
        Log.ErrorFormat("The section \"{0}\" lists a container without a key; it is left out", DataConfigNode.ConfigKey);
        return false;
    }

    public static DataContainerConfiguration? FindContainer(this DataConfigNode? dataConfigNode, string? key) =>
        dataConfigNode.GetAllDataContainers().FirstOrDefault(container => container.key == key);

    /// <summary>The container in which the configuration puts a property; none if it doesn't mention it.</summary>
    public static (DataContainerConfiguration? Container, PropertyDefinition? Definition) FindProperty(this DataConfigNode? dataConfigNode, string key)
    {
        foreach (var container in dataConfigNode.GetAllDataContainers())
        {
            var listed = container.propertiesDefinitions.Concat(container.generatedPropertiesDefinitions.SelectMany(group => group.propertiesDefinitions));
            if (listed.FirstOrDefault(definition => definition.key == key) is { } definition)
                return (container, definition);
        }
        return default;
    }

    /// <summary>Forgets everything, as in a new process.</summary>
    internal static void Reset() => allDataContainersCache = null;
}
