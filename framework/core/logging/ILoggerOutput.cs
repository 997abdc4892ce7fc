using Tumble.Objects;

namespace Talvori.FilteredLogger.Output;

/// <summary>Where messages go. Made by the logger without arguments; called on whichever thread logs.</summary>
public interface ILoggerOutput
{
    /// <param name="message">A text, or anything whose text is wanted.</param>
    /// <param name="context">The engine object that the message is about.</param>
    void Log(object? message, uint priority, Severity severity, EngineObject? context = null);
}
