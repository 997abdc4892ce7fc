using Tumble.Objects;
using Tumble.Storage;

namespace Talvori;

/// <summary>
/// The log of the framework and the game. Every call may give a priority and the engine object that it is about; a message builder or a
/// format is turned into text only if somebody shows it. Works from any thread, and from the process's first moment on.
/// </summary>
public static class Log
{
    public static void Info(object? message, EngineObject? context = null) => EngineLog.Info(message, context);
    public static void Info(Func<string> message, EngineObject? context = null) => EngineLog.Info(message(), context);
    public static void Warning(object? message, EngineObject? context = null) => EngineLog.Warning(message, context);
    public static void Warning(Func<string> message, EngineObject? context = null) => EngineLog.Warning(message(), context);
    public static void Error(object? message, EngineObject? context = null) => EngineLog.Error(message, context);
    public static void Error(Func<string> message, EngineObject? context = null) => EngineLog.Error(message(), context);

    public static void InfoFormat(string format, params ReadOnlySpan<object?> arguments) => EngineLog.Info(string.Format(format, arguments));
    public static void WarningFormat(string format, params ReadOnlySpan<object?> arguments) => EngineLog.Warning(string.Format(format, arguments));
    public static void ErrorFormat(string format, params ReadOnlySpan<object?> arguments) => EngineLog.Error(string.Format(format, arguments));
}
