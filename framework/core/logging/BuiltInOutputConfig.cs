/*
 * Supplies the configuration that Logger knows by its type as the built-in output, to be taken out
 * when another configuration asks for it.
 */
using Talvori.FilteredLogger.Output;

namespace Talvori.FilteredLogger.Config;

/// <summary>Everything to the engine's log: what holds when nothing else is configured.</summary>
public sealed class BuiltInOutputConfig : ILoggerOutputConfig
{
    /// <summary>
    /// Without rules, Logger doesn't walk the stack for this output.
    /// </summary>
    public IReadOnlyList<CategoryConfig>? Categories => null;
    public Severity TypeFilter => Severity.Everything;
    public Type OutputProviderType => typeof(EngineOutput);
    /// <summary>
    /// With true here, Logger's constructor would take this very output out.
    /// </summary>
    public bool DisableBuiltInOutput => false;
}

public sealed class BuiltInOutputConfigLoader : ILoggerOutputConfigLoader
{
    readonly BuiltInOutputConfig config = new();

    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom { add { } remove { } }   // it never changes

    public bool AutogenerateCategories => false;
    public ILoggerOutputConfig Load() => config;
}
