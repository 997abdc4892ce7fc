/*
 * Turns container definitions from the configuration into working containers: a provider, which
 * reaches the store, and a formatter, whose type decides which kind of container is built around
 * it. Both are created by type name, so a wrong name shows up at run time as a logged error and a
 * null. The overload that takes a configuration picks the current definition and falls back to the
 * default one, while LoadOlder tries earlier definitions for data left behind in their form.
 */
using Talvori.Data.Configuration;
using Talvori.Utility;

namespace Talvori.Data;

public static class DataContainerUtility
{
    /// <summary>The container as it is stored now. Where the build can't use its store, the preferences stand in.</summary>
    public static DataContainer CreateDataContainer(DataContainerConfiguration configuration, string? profileIdentifier, out bool isFallback)
    {
        var definition = configuration.CurrentDataContainerDefinition;
        var container = definition is null ? null : CreateDataContainer(definition, configuration.uniqueDataIdentifier, profileIdentifier);
        // True for a missing definition, for a container that couldn't be made and for a provider
        // that isn't available, since the pattern fails on null as well.
        isFallback = container is not { Provider.IsAvailable: true };
        if (isFallback)
        {
            Log.ErrorFormat("Data provider '{0}' is unavailable. Data dataContainerKey '{1}' will use default data dataContainerKey", definition?.providerTypeName, configuration.key);
            container = CreateDataContainer(DataContainerDefinition.Default, configuration.uniqueDataIdentifier, profileIdentifier);
        }
        container!.SerializeOnThread = configuration.serializeOnThread;
        return container;
    }

    /// <summary>The newest data that an older release stored in another way; null if there is none.</summary>
    public static async Task<OrderedDictionary<string, PropertyData>?> LoadOlder(DataContainerConfiguration configuration, string? profileIdentifier)
    {
        // Leaves out the last definition and goes backwards through the rest: a history of A, B, C
        // is tried as B, then A. A definition that can't be made, doesn't initialize or holds no
        // entries passes the turn to the one before it. The stores are opened read-only, as they
        // are just looked at here.
        foreach (var definition in configuration.dataContainerDefinitionHistory.SkipLast(1).Reverse())
        {
            var container = CreateDataContainer(definition, configuration.uniqueDataIdentifier, profileIdentifier);
            if (container is not null && await container.Provider.Initialize(readOnly: true) && container.LoadAll().Entries is { Count: > 0 } entries)
                return entries;
        }
        return null;
    }

    /// <summary>A container as a definition describes it. Null, with an error, if the build can't make it.</summary>
    /// <param name="profileIdentifier">Counts if the definition parts the profiles.</param>
    public static DataContainer? CreateDataContainer(DataContainerDefinition definition, string dataIdentifier, string? profileIdentifier)
    {
        if (ReflectionUtility.CreateInstance(definition.providerTypeName) is not IDataProvider provider)
        {
            Log.ErrorFormat("Could not load provider type '{0}'. Check configuration of Data Containers in Data Config to fix the issue.", definition.providerTypeName);
            return null;
        }
        object? formatter = ReflectionUtility.CreateInstance(definition.formatterTypeName);
        // A formatter that couldn't be created is null and ends in the last case too, as does one
        // of an unsupported type.
        DataContainer? container = formatter switch
        {
            StringContainerToDictionaryProviderFormatter text => new StringSerializedDataContainer(provider, text),
            DictionaryContainerFormatter dictionary => new DictionaryDataContainer(provider, dictionary),
            _ => null,
        };
        if (container is null)
        {
            Log.ErrorFormat("Invalid Formatter type '{0}'. Possible invalid config manipulation.", definition.formatterTypeName);
            return null;
        }
        provider.DataIdentifier = dataIdentifier;
        // With profile support off, identifier "p1" becomes an empty text, as does a null
        // identifier with support on, so the provider is not handed a null.
        provider.ProfileIdentifier = definition.enableProfileSupport ? profileIdentifier ?? "" : "";
        provider.SerializationFormat = definition.serializationFormat;
        // Has to be the same object that the container got above: the provider and the container
        // exchange the stored texts through it.
        provider.FormatterObject = formatter;
        return container;
    }
}
