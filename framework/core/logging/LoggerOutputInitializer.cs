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
            try
            {
                if (loader.Load() is not { } config)
                    continue;
                logger.AddConfig(config);
                logger.AutogenerateCategories |= loader.AutogenerateCategories;
            }
            catch (Exception e)
            {
                EngineLog.Error($"{loader.GetType().Name} gives the log no configuration: {e}");   // the others still make a log
            }
        }
    }

    void OutputLoaderOnLoggerOutputConfigChangedFrom(ILoggerOutputConfig? newOutput, ILoggerOutputConfig? oldOutput)
    {
        if (oldOutput is not null)
            logger.RemoveConfig(oldOutput);
        if (newOutput is not null)
            logger.AddConfig(newOutput);
        logger.AutogenerateCategories = loaders.Exists(l => l.AutogenerateCategories);
    }
}
