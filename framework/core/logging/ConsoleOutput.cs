/*
 * Prints a message if its severity is exactly one of the three, not a combination; priority and
 * context are dropped.
 */
using Tumble.Objects;

namespace Talvori.FilteredLogger.Output;

/// <summary>Writes lines to the process's standard output.</summary>
public sealed class ConsoleOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, EngineObject? context = null)
    {
        if (severity is Severity.Info or Severity.Warning or Severity.Error)
            Console.WriteLine(message);
    }
}
