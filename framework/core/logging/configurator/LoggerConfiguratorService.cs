/*
 * Ties the log's configuration to the start of the services. The service keeps no state: it passes
 * on the section that LoggerConfiguratorOutputLoader holds in a static field, and at each start
 * has the loader read that section anew.
 */
using Talvori.FilteredLogger.Config;
using Talvori.Initialization;

namespace Talvori.Logging
{
    /// <summary>Marks the point of the start after which the log is configured, and shows how.</summary>
    [ServiceIdentifyingType]
    [ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/loggerConfiguratorServiceType",
        DefaultType = "Talvori.FilteredLoggerConfigurator.LoggerConfiguratorService")]
    [ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
    public interface ILoggerConfiguratorService : IAsyncCoreService
    {
        ILoggerOutputConfig? LoggerOutputConfig { get; }
    }
}

namespace Talvori.FilteredLoggerConfigurator
{
    [RequiredServices]
    public sealed class LoggerConfiguratorService : AsyncCoreService, Logging.ILoggerConfiguratorService
    {
        public ILoggerOutputConfig? LoggerOutputConfig => LoggerConfiguratorOutputLoader.LoggerOutputConfig;

        protected override void Initialize(Action<bool> finished)
        {
            // Comes before finished, so that whoever waits for this start finds the section
            // already renewed. If no loader has loaded yet, it changes nothing.
            LoggerConfiguratorOutputLoader.FollowRestart();
            finished(true);
        }

        protected override void Deinitialize(Action finished) => finished();
    }
}
