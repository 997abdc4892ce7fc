namespace Talvori.Data.Configuration;

/// <summary>One way of storing a container.</summary>
public sealed class DataContainerDefinition
{
    /// <summary>The class that reads and writes the store.</summary>
    public string providerTypeName = "";

    /// <summary>The class that cuts the container into entries; it also decides whether all is written together or each property alone.</summary>
    public string formatterTypeName = "";

    public SerializationFormat serializationFormat = SerializationFormat.Binary;

    /// <summary>Whether each profile has data of its own.</summary>
    public bool enableProfileSupport = true;

    /// <summary>Everything in one text among the preferences.</summary>
    public static DataContainerDefinition Default => new()
    {
        providerTypeName = typeof(StoredDataProvider).FullName!,
        formatterTypeName = typeof(StringContainerToDictionaryProviderFormatter).FullName!,
    };
}
