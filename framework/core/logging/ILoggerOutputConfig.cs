namespace Talvori.FilteredLogger.Config;

/// <summary>One output and what it shows.</summary>
public interface ILoggerOutputConfig
{
    /// <summary>Rules for single categories; none shows all of them.</summary>
    IReadOnlyList<CategoryConfig>? Categories { get; }

    Severity TypeFilter { get; }

    /// <summary>An <see cref="Output.ILoggerOutput"/>; outputs of the same type are one object.</summary>
    Type? OutputProviderType { get; }

    /// <summary>Takes the built-in output out for as long as this one is registered.</summary>
    bool DisableBuiltInOutput { get; }
}
