/*
 * Hands a message with its context object to the EngineLog method for its severity and drops the
 * priority; a combination of severities matches no branch and writes nothing.
 */
using Tumble.Objects;
using Tumble.Storage;

namespace Talvori.FilteredLogger.Output;

/// <summary>Writes to the engine's log.</summary>
public sealed class EngineOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, EngineObject? context = null)
    {
        if (severity == Severity.Error)
            EngineLog.Error(message, context);
        else if (severity == Severity.Warning)
            EngineLog.Warning(message, context);
        else if (severity == Severity.Info)
            EngineLog.Info(message, context);
    }
}
