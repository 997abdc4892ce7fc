using Talvori.Config;
using Tumble.Objects;

namespace Talvori.Data.Configuration;

/// <summary>
/// The section "data": containers, profiles, and how the data service behaves. Without it there are two containers, "Local" for the player's
/// settings and "Internal" for the service's own, and one profile.
/// </summary>
[FormerlyKnownAs("Talvori.Data.Config.DataConfigNode")]
public class DataConfigNode : ConfigNode
{
    public const string ConfigKey = "data";

    /// <summary>The version of this section's form.</summary>
    public int version = 1;

    /// <summary>Whether the game may delete all data.</summary>
    public bool allowClear = true;

    /// <summary>The container of properties that are asked for without one.</summary>
    public string? defaultDataContainerKey = DataContainerConfiguration.LocalKey;

    /// <summary>The container for settings of this device.</summary>
    public string? defaultLocalDataContainerKey = DataContainerConfiguration.LocalKey;

    /// <summary>The container for what follows the player to other devices.</summary>
    public string? defaultCloudDataContainerKey;

    public List<DataContainerConfiguration> dataContainers = [DataContainerConfiguration.Local];
    public List<GeneratedDataContainerConfiguration> generatedDataContainers = [];

    /// <summary>The service's own container. Its data is the same for all profiles.</summary>
    public DataContainerConfiguration? internalDataContainer = DataContainerConfiguration.Internal;

    /// <summary>Whether another profile takes effect at once, by a restart of the framework, or at the program's next start.</summary>
    [FormerName("reinitializeCoreOnSwitchProfile")]
    public bool reinitializeCoreOnProfileSwitch = true;

    /// <summary>The players' profiles. None means the one default profile.</summary>
    public List<ProfileDefinition>? profiles;

    /// <summary>Whether unsaved changes are saved before the framework stops or restarts.</summary>
    public bool saveAllDataOnDeinitialization;

    /// <summary>Names that types had when players' data was written.</summary>
    public List<FormerTypeNameDefinition>? formerTypeNameDefinitions;

    /// <summary>The class that collects saves which can't run at once.</summary>
    public string saveRequestBatcherTypeName = "TaskSaveRequestBatcher";

    public override string Key => ConfigKey;
}

/// <summary>Stored data that names the former type means the other.</summary>
public sealed class FormerTypeNameDefinition
{
    public string typeName = "", formerTypeName = "";
}
