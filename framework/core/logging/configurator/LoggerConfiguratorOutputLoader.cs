using Talvori.Config;
using Talvori.FilteredLogger;
using Talvori.FilteredLogger.Config;

namespace Talvori.FilteredLoggerConfigurator;

/// <summary>Brings the configuration's section to the logger, and again whenever a patch changes it.</summary>
public sealed class LoggerConfiguratorOutputLoader : ILoggerOutputConfigLoader
{
    static LoggerConfiguratorConfigNode? configNode;

    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    /// <summary>The section in use; it exists once anything was logged.</summary>
    public static ILoggerOutputConfig? LoggerOutputConfig => configNode;

    public bool AutogenerateCategories => configNode is { CurrentBuildFilterSettings.autogenerateCategories: true };

    public ILoggerOutputConfig? Load()
    {
        configNode?.UpdatedExternally -= Announce;
        configNode = ConfigTools.LoadConfig().GetConfigNode<LoggerConfiguratorConfigNode>();
        configNode?.UpdatedExternally += Announce;
        return configNode;
    }

    void Announce() => LoggerOutputConfigChangedFrom?.Invoke(configNode, configNode);
}
