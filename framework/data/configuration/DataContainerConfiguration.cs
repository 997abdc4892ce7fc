using Tumble.Objects;

namespace Talvori.Data.Configuration;

/// <summary>A named set of properties, and how and when it is stored.</summary>
public class DataContainerConfiguration
{
    public const string LocalKey = "Local";

    /// <summary>The name that the game uses.</summary>
    public string key = "";

    /// <summary>Whether its data is loaded when the service starts, or on request.</summary>
    public bool initializeAutomatically = true;

    /// <summary>The name that the store knows. Players' data is lost to the game if it changes.</summary>
    public string uniqueDataIdentifier = "";

    public SavingMode savingMode = SavingMode.Minimal;

    /// <summary>Whether saves wait a moment for others to join them.</summary>
    public bool enableSaveBatching;

    /// <summary>How long they wait, in seconds.</summary>
    public float saveBatchingDuration = 0.0333f;

    /// <summary>Whether a save that nobody waits for may leave a part of its work to another thread.</summary>
    public bool serializeOnThread = true;

    /// <summary>Whether differing copies of the data are opened before the game is asked to choose one.</summary>
    public bool initializeConflictingContainers;

    /// <summary>Properties that lie here whichever container they are asked for from.</summary>
    [FormerName("propertiesConfigs")]
    public List<PropertyDefinition> propertiesDefinitions = [];

    [FormerName("generatedPropertiesConfigs")]
    public List<GeneratedPropertiesDefinition> generatedPropertiesDefinitions = [];

    /// <summary>The ways in which the data was ever stored, the one in use last. Data in an older one is found and stored anew.</summary>
    [FormerName("storingConfigHistory")]
    public List<DataContainerDefinition> dataContainerDefinitionHistory = [];

    public DataContainerDefinition? CurrentDataContainerDefinition => ExtensionMethods.Last(dataContainerDefinitionHistory);

    /// <summary>The player's settings: stored together, in each profile its own, when the game pauses or ends.</summary>
    public static DataContainerConfiguration Local => new()
    {
        key = LocalKey,
        uniqueDataIdentifier = Utility.SimpleGuid.FirstGuid(1),
        dataContainerDefinitionHistory = [DataContainerDefinition.Default],
    };

    /// <summary>The service's own: each property an entry, the same for all profiles, stored when the service says so.</summary>
    public static DataContainerConfiguration Internal => new()
    {
        key = "Internal",
        uniqueDataIdentifier = "-1",
        savingMode = SavingMode.ManualOnly,
        serializeOnThread = false,
        dataContainerDefinitionHistory =
        [
            new()
            {
                providerTypeName = typeof(StoredDataProvider).FullName!,
                formatterTypeName = typeof(DictionaryContainerFormatter).FullName!,
                serializationFormat = SerializationFormat.Json,
                enableProfileSupport = false,
            },
        ],
    };
}

public sealed class GeneratedDataContainerConfiguration : DataContainerConfiguration
{
    [Serialization.Json.DontSerializeToJson] public string generatorId = "";
}
