using Talvori.Config;
using Talvori.FilteredLogger;
using Talvori.FilteredLogger.Config;

namespace Talvori.FilteredLoggerConfigurator;

/// <summary>Brings the configuration's section to the logger, and again whenever a patch changes it.</summary>
public sealed class LoggerConfiguratorOutputLoader : ILoggerOutputConfigLoader
{
    static LoggerConfiguratorConfigNode? configNode;
    static LoggerConfiguratorOutputLoader? current;

    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    /// <summary>The section in use; it exists once anything was logged.</summary>
    public static ILoggerOutputConfig? LoggerOutputConfig => configNode;

    public bool AutogenerateCategories => configNode is { CurrentBuildFilterSettings.autogenerateCategories: true };

    public ILoggerOutputConfig? Load()
    {
        current = this;
        configNode?.UpdatedExternally -= Announce;
        configNode = ConfigTools.LoadConfig().GetConfigNode<LoggerConfiguratorConfigNode>();
        configNode?.UpdatedExternally += Announce;
        return configNode;
    }

    /// <summary>The log outlives a restart of the framework, which reads its sections anew: patches would miss the log's own.</summary>
    internal static void FollowRestart()
    {
        var before = configNode;
        if (current?.Load() != before)
            current?.LoggerOutputConfigChangedFrom?.Invoke(configNode, before);
    }

    void Announce() => LoggerOutputConfigChangedFrom?.Invoke(configNode, configNode);
}
