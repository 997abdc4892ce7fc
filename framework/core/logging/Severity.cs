namespace Talvori.FilteredLogger;

/// <summary>How bad a message is. One message has exactly one; a filter is a set of them.</summary>
[Flags]
public enum Severity
{
    None = 0,
    Info = 1,
    Warning = 2,
    Error = 4,
    All = 7,

    /// <summary>The filter that lets through whatever there may be one day.</summary>
    Everything = int.MaxValue,
}
