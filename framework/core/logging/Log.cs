/*
 * Offers static methods that log messages of three severities through one shared Logger. Each
 * logging method ends in one of two Write overloads, for objects and builders or for formats, and
 * these ask the private Logger property. It makes the Logger at first use; while that is under way
 * it gives null, and Write turns to an unfiltered EngineOutput. Configurations,
 * AutogenerateCategories and CanDisplayLog go through the same property, so they too can be the
 * call that makes the Logger.
 */
using Talvori.FilteredLogger;
using Talvori.FilteredLogger.Config;
using Talvori.FilteredLogger.Output;
using Talvori.FilteredLoggerConfigurator;
using Tumble.Objects;
using KeepsCallerAttribute = System.Security.DynamicSecurityMethodAttribute;

namespace Talvori;

/// <summary>
/// The log of the framework and the game. Every call may give a priority (more is more important) and the engine object that it is about.
/// A message builder or a format becomes text only if an output shows it.
/// </summary>
/// <remarks>
/// The first call makes the logger, which reads the configuration. What is logged meanwhile goes to the engine's log directly, so that all
/// code may log at any time and from any thread.
/// </remarks>
public static class Log
{
    /// <summary>
    /// Needs no configuration, so it can take what the loaders or Logger's constructor log while
    /// the Logger is being made.
    /// </summary>
    static readonly EngineOutput untilCreated = new();
    static readonly Lock gate = new();
    static Logger? logger;

    /// <summary>The sources of the logger's outputs, in their order.</summary>
    internal static Func<IEnumerable<ILoggerOutputConfigLoader>> Loaders { get; set; } = static () => [new BuiltInOutputConfigLoader(), new LoggerConfiguratorOutputLoader()];

    /// <summary>The log is there. False only while the logger is being made.</summary>
    public static bool IsCreated => !isConstructing;

    /// <summary>
    /// Stops recursion: the lock lets its own thread in again, so without this flag a loader that
    /// logs would start a second Logger. It is volatile because it is also read outside the lock.
    /// </summary>
    static volatile bool isConstructing;

    public static bool AutogenerateCategories
    {
        // False while the logger is being made; a value set meanwhile is dropped.
        get => Logger is { AutogenerateCategories: true };
        set => Logger?.AutogenerateCategories = value;
    }

    static Logger? Logger
    {
        get
        {
            // Skips the lock once the Logger exists. Threads that come while it is being made get
            // null here rather than wait.
            if (logger is not null || isConstructing)
                return logger;
            lock (gate)
            {
                // Tested again, as another thread may have made the Logger while this one waited
                // for the lock.
                if (logger is not null || isConstructing)
                    return logger;
                isConstructing = true;
                logger = new Logger(Loaders());
                isConstructing = false;
                return logger;
            }
        }
    }

    /// <summary>
    /// Without a priority a message gets 0, the lowest, so a rule for its category with a
    /// minimumPriority of 1 already hides it.
    /// </summary>
    [KeepsCaller] public static void Info(object? message, EngineObject? context = null) => Write(Severity.Info, 0, message, context);
    [KeepsCaller] public static void Info(object? message, uint priority, EngineObject? context = null) => Write(Severity.Info, priority, message, context);
    [KeepsCaller] public static void Info(Func<string> builder, EngineObject? context = null) => Write(Severity.Info, 0, builder, context);
    [KeepsCaller] public static void Info(Func<string> builder, uint priority, EngineObject? context = null) => Write(Severity.Info, priority, builder, context);

    [KeepsCaller] public static void Warning(object? message, EngineObject? context = null) => Write(Severity.Warning, 0, message, context);
    [KeepsCaller] public static void Warning(object? message, uint priority, EngineObject? context = null) => Write(Severity.Warning, priority, message, context);
    [KeepsCaller] public static void Warning(Func<string> builder, EngineObject? context = null) => Write(Severity.Warning, 0, builder, context);
    [KeepsCaller] public static void Warning(Func<string> builder, uint priority, EngineObject? context = null) => Write(Severity.Warning, priority, builder, context);

    [KeepsCaller] public static void Error(object? message, EngineObject? context = null) => Write(Severity.Error, 0, message, context);
    [KeepsCaller] public static void Error(object? message, uint priority, EngineObject? context = null) => Write(Severity.Error, priority, message, context);
    [KeepsCaller] public static void Error(Func<string> builder, EngineObject? context = null) => Write(Severity.Error, 0, builder, context);
    [KeepsCaller] public static void Error(Func<string> builder, uint priority, EngineObject? context = null) => Write(Severity.Error, priority, builder, context);

    /// <summary>
    /// The span lets the compiler pass the arguments without an array on the heap.
    /// </summary>
    [KeepsCaller] public static void InfoFormat(string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Info, 0, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void InfoFormat(EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Info, 0, context, new MessageArgs(format, arguments));
    [KeepsCaller] public static void InfoFormat(uint priority, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Info, priority, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void InfoFormat(uint priority, EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Info, priority, context, new MessageArgs(format, arguments));

    [KeepsCaller] public static void WarningFormat(string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Warning, 0, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void WarningFormat(EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Warning, 0, context, new MessageArgs(format, arguments));
    [KeepsCaller] public static void WarningFormat(uint priority, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Warning, priority, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void WarningFormat(uint priority, EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Warning, priority, context, new MessageArgs(format, arguments));

    [KeepsCaller] public static void ErrorFormat(string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Error, 0, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void ErrorFormat(EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Error, 0, context, new MessageArgs(format, arguments));
    [KeepsCaller] public static void ErrorFormat(uint priority, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Error, priority, null, new MessageArgs(format, arguments));
    [KeepsCaller] public static void ErrorFormat(uint priority, EngineObject? context, string format, params ReadOnlySpan<object?> arguments) =>
        Write(Severity.Error, priority, context, new MessageArgs(format, arguments));

    /// <summary>
    /// Configurations are compared by reference, so RemoveConfig needs the very object that was
    /// added. Adding one twice logs a warning and changes nothing; while the logger is being made,
    /// both calls do nothing.
    /// </summary>
    public static void AddConfig(ILoggerOutputConfig config) => Logger?.AddConfig(config);
    public static void RemoveConfig(ILoggerOutputConfig config) => Logger?.RemoveConfig(config);

    /// <summary>Whether the main output would show such a message of the caller.</summary>
    [KeepsCaller] public static bool CanDisplayLog(Severity severity) => CanDisplayLog(0, severity);
    /// <summary>
    /// True while the logger is being made, since Write then filters nothing. Otherwise the
    /// priority counts only against the first rule that matches a category of the caller: if that
    /// rule shows the severity and has minimumPriority 5, priority 4 gives false and 5 gives true.
    /// </summary>
    [KeepsCaller] public static bool CanDisplayLog(uint priority, Severity severity) => Logger?.CanDisplayLog(priority, severity) ?? true;

    [KeepsCaller] public static bool CanDisplayLog(ILoggerOutputConfig config, Severity severity) => CanDisplayLog(config, 0, severity);
    [KeepsCaller] public static bool CanDisplayLog(ILoggerOutputConfig config, uint priority, Severity severity) =>
        Logger?.CanDisplayLog(config, priority, severity) ?? true;

    /// <summary>
    /// Hands a builder on unbuilt, so it runs once for each output that shows the message: perhaps
    /// never, perhaps several times. KeepsCaller isn't needed here, as CallerCategories skips
    /// frames of Log; the mark on the public methods keeps their caller's frame.
    /// </summary>
    static void Write(Severity severity, uint priority, object? message, EngineObject? context)
    {
        if (Logger is { } made)
            made.Log(message, priority, severity, context);
        else
            untilCreated.Log(message is Func<string> build ? build() : message, priority, severity, context);
    }

    /// <summary>
    /// The fourth argument picks the overload: with a MessageArgs the third is the context, with an
    /// EngineObject it is the message. Logger calls GetMessage anew for each output that shows the
    /// message.
    /// </summary>
    static void Write(Severity severity, uint priority, EngineObject? context, in MessageArgs message)
    {
        if (Logger is { } made)
            made.LogFormat(message, priority, severity, context);
        else
            untilCreated.Log(message.GetMessage(), priority, severity, context);
    }

    /// <summary>The next call makes a new logger.</summary>
    internal static void Reset() => logger = null;
}
