namespace Talvori.FilteredLogger;

/// <summary>A format and its arguments, not yet turned into text.</summary>
public readonly ref struct MessageArgs(string format, ReadOnlySpan<object?> arguments)
{
    readonly ReadOnlySpan<object?> arguments = arguments;

    /// <summary>Without arguments the format stays as it is, braces and all.</summary>
    public string GetMessage() => arguments.IsEmpty ? format : string.Format(format, arguments);
}
