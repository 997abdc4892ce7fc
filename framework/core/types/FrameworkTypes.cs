using Talvori.Assets;
using Talvori.Audio;
using Talvori.Data;
using Talvori.Engine;
using Talvori.Input;
using Talvori.Localization;
using Talvori.Logging;
using Talvori.Metadata;
using Tumble.Content;

namespace Talvori;

/// <summary>Makes the framework's types known by name to configuration, JSON and stored data.</summary>
public static class FrameworkTypes
{
    /// <summary>
    /// Twice does no harm. Services that don't depend on each other start in the order of their registration: the game registers its own before.
    /// </summary>
    public static void Register() => TypeRegistry.Add(typeof(FrameworkTypes).Assembly, ModuleOf,
        typeof(ILoggerConfiguratorService), typeof(IActivityService), typeof(IRuntimeHostService), typeof(IDataService),
        typeof(ILocalizationService), typeof(IInputService), typeof(IAudioService), typeof(IAssetsService),
        typeof(ApplicationMetadataService));

    /// <summary>The module that a type's name carries. Players' data holds these: they never change.</summary>
    static string ModuleOf(Type type) =>
        IsIn(type, "Talvori.FilteredLoggerConfigurator") ? "LoggerConfigurator"
        : IsIn(type, "Talvori.Data") ? "Data"
        : "Core";

    static bool IsIn(Type type, string space) => $"{type.Namespace}.".StartsWith(space + '.', StringComparison.Ordinal);
}
