using Tumble.Content;

namespace Talvori;

/// <summary>Makes the framework's types known by name to configuration, JSON and stored data.</summary>
public static class FrameworkTypes
{
    /// <summary>The module that a type's name carries, by namespace, the first fit counting. Players' data holds these: they never change.</summary>
    static readonly (string Namespace, string Module)[] modules =
    [
        ("Talvori.FilteredLoggerConfigurator", "LoggerConfigurator"),
        ("Talvori.Data", "Data"),
        ("Talvori", "Core"),
    ];

    /// <summary>Twice does no harm.</summary>
    public static void Register() => TypeRegistry.Add(typeof(FrameworkTypes).Assembly, ModuleOf);

    static string ModuleOf(Type type) => modules.First(m => IsIn(type.Namespace, m.Namespace)).Module;

    static bool IsIn(string? inner, string outer) =>
        inner == outer || inner is not null && inner.StartsWith(outer) && inner[outer.Length] == '.';
}
