using Talvori.FilteredLogger.Config;

namespace Talvori.FilteredLogger;

/// <summary>Gives the logger one output's configuration, and tells when it changed.</summary>
public interface ILoggerOutputConfigLoader
{
    /// <summary>Sends the new configuration and the old one; both are the same object when its values changed.</summary>
    event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    /// <summary>Whether its rules need to know who logs.</summary>
    bool AutogenerateCategories { get; }

    /// <summary>Null if there is none.</summary>
    ILoggerOutputConfig? Load();
}
