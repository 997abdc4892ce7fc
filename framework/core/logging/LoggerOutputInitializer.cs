using Talvori.FilteredLogger.Config;
using Tumble.Storage;

namespace Talvori.FilteredLogger;

/// <summary>Brings the loaders' configurations to a logger, at its start and whenever one changes.</summary>
sealed class LoggerOutputInitializer(Logger logger, IEnumerable<ILoggerOutputConfigLoader> loaders)
{
    readonly List<ILoggerOutputConfigLoader> loaders = [.. loaders];

    public void LoadOutputsConfigs()
    {
        foreach (var loader in loaders)
        {
            loader.LoggerOutputConfigChangedFrom += OutputLoaderOnLoggerOutputConfigChangedFrom;
            if (TryAdd(loader.Load))
                logger.AutogenerateCategories |= loader.AutogenerateCategories;
        }
    }

    void OutputLoaderOnLoggerOutputConfigChangedFrom(ILoggerOutputConfig? newOutput, ILoggerOutputConfig? oldOutput)
    {
        if (oldOutput is not null)
            logger.RemoveConfig(oldOutput);
        TryAdd(() => newOutput);
        logger.AutogenerateCategories = loaders.Exists(l => l.AutogenerateCategories);
    }

    /// <summary>Data made the configuration, and may have made it badly: the other outputs still make a log.</summary>
    bool TryAdd(Func<ILoggerOutputConfig?> load)
    {
        try
        {
            if (load() is not { } config)
                return false;
            logger.AddConfig(config);
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Error($"An output of the log has no sound configuration and is left out: {e}");
            return false;
        }
    }
}
