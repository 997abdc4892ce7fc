using Talvori.Initialization;

namespace Talvori.Config;

/// <summary>How the services start.</summary>
public sealed class ServicesFacadeConfigNode : ConfigNode
{
    public const string ConfigKey = "servicesFacade";

    /// <summary>Whether the services start by themselves, at the first use of <see cref="Core"/>.</summary>
    public bool initializeCoreAutomatically = true;

    /// <summary>The class that brings remote patches.</summary>
    public string remoteConfigHandlerTypeName = typeof(PluginsRemoteConfigHandler).FullName!;

    /// <summary>Whether no service starts before the first remote patch is there.</summary>
    public bool waitForRemoteConfig;

    /// <summary>Chooses other classes for services.</summary>
    public ServicesConfig servicesConfig = new();

    /// <summary>Full names of service classes that may fail without ending the start.</summary>
    public List<string> ignoredInitializationFailureTypes = [];

    public override string Key => ConfigKey;
}

/// <summary>Full class names by service; an empty one means the default.</summary>
public sealed class ServicesConfig
{
    public string assetsServiceType = "";
    public string advertsServiceType = "";
    public string audioServiceType = "";
    public string dataServiceType = "";
    public string localizationServiceType = "";
    public string loggerConfiguratorServiceType = "";
    public string pluginsServiceType = "";
    public string stateServiceType = "";
    public string dateTimeServiceType = "";
}

/// <summary>What happens to programming errors; <see cref="Exceptions"/> follows the value.</summary>
public sealed class DiagnosticsConfig : ConfigNode
{
    public const string ConfigKey = "diagnostics";

    /// <summary>Programming errors are raised; without this, they are only logged.</summary>
    public bool throwExceptions = true;

    public override string Key => ConfigKey;
}
