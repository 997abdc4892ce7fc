using Talvori.Config;
using Talvori.FilteredLogger;
using Talvori.FilteredLogger.Config;
using Talvori.FilteredLogger.Output;
using Talvori.Utility;

namespace Talvori.FilteredLoggerConfigurator;

/// <summary>What the log shows, as a section of the configuration: it takes the built-in output's place.</summary>
public class LoggerConfiguratorConfigNode : JsonConfigNode, ILoggerOutputConfig
{
    /// <summary>What players' builds show: warnings and errors.</summary>
    public BuildFilterSettings releaseBuildFilterSettings = new() { typeFilter = Severity.Warning | Severity.Error };

    public BuildFilterSettings devBuildFilterSettings = new();
    public BuildFilterSettings editorFilterSettings = new();

    public CategoryGroup predefinedCategories = new() { name = "Predefined Categories" };
    public List<CategoryConfig> customCategories = [];
    public List<CategoryGroup> groupedCategories = [];

    public BuildFilterSettings CurrentBuildFilterSettings => releaseBuildFilterSettings;

    /// <summary>All rules; of several for one category the first counts.</summary>
    public IReadOnlyList<CategoryConfig> Categories =>
        [.. predefinedCategories.categories, .. customCategories, .. groupedCategories.SelectMany(group => group.categories)];

    public Severity TypeFilter => CurrentBuildFilterSettings.typeFilter;
    public Type? OutputProviderType => CurrentBuildFilterSettings.OutputProviderType;
    public bool DisableBuiltInOutput => true;
}

public sealed class BuildFilterSettings
{
    /// <summary>The full name of the output's class.</summary>
    public string outputType = typeof(EngineOutput).FullName!;

    /// <summary>The severities shown: 1 info, 2 warning, 4 error, added up.</summary>
    public Severity typeFilter = Severity.Everything;

    /// <summary>Whether rules for categories apply.</summary>
    public bool autogenerateCategories = true;

    public Type? OutputProviderType => ReflectionUtility.GetTypeIncludingFormerNames(outputType);
}

public sealed class CategoryGroup
{
    public string name = "New Group";
    public List<CategoryConfig> categories = [];
}
