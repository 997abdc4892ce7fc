using Tumble.Objects;

namespace Talvori.FilteredLogger;

/// <summary>Lets events of a scene write to the log.</summary>
public sealed class LogEvents : Component
{
    [EventMethod] public void Info(string text) => Log.Info(text, Object);
    [EventMethod] public void Warning(string text) => Log.Warning(text, Object);
    [EventMethod] public void Error(string text) => Log.Error(text, Object);
}
