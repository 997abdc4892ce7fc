namespace Tumble.Storage;

public enum LogLevel { Info, Warning, Error }

/// <summary>The engine's own log: writes to the error stream, from any thread and before anything else exists.</summary>
public static class EngineLog
{
    static readonly Lock gate = new();

    /// <summary>Hears each line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Lines below this level go to listeners only.</summary>
    public static LogLevel Shown { get; set; } = LogLevel.Warning;

    public static void Info(object? message, object? about = null) => Write(LogLevel.Info, message, about);
    public static void Warning(object? message, object? about = null) => Write(LogLevel.Warning, message, about);
    public static void Error(object? message, object? about = null) => Write(LogLevel.Error, message, about);

    static void Write(LogLevel level, object? message, object? about)
    {
        string line = about is null ? $"{message}" : $"{message} ({about})";
        lock (gate)
        {
            if (level >= Shown)
                Console.Error.WriteLine(level == LogLevel.Info ? line : $"{level}: {line}");
        }
        Written?.Invoke(level, line);
    }
}
