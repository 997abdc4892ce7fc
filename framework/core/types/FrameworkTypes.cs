using Tumble.Content;

namespace Talvori;

/// <summary>Makes the framework's types known by name to configuration, JSON and stored data.</summary>
public static class FrameworkTypes
{
    /// <summary>Twice does no harm.</summary>
    public static void Register() => TypeRegistry.Add(typeof(FrameworkTypes).Assembly, ModuleOf);

    /// <summary>The module that a type's name carries. Players' data holds these: they never change.</summary>
    static string ModuleOf(Type type) =>
        IsIn(type, "Talvori.FilteredLoggerConfigurator") ? "LoggerConfigurator"
        : IsIn(type, "Talvori.Data") ? "Data"
        : "Core";

    static bool IsIn(Type type, string space) => $"{type.Namespace}.".StartsWith(space + '.', StringComparison.Ordinal);
}
