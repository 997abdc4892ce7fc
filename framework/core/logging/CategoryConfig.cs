namespace Talvori.FilteredLogger.Config;

/// <summary>What an output shows of one category: a namespace, a class or a method, by its dotted name.</summary>
public sealed class CategoryConfig
{
    /// <summary>What the rule is for, such as "Talvori.Audio" or "Talvori.Audio.AudioService.Play"; letter case counts.</summary>
    public string category = "";

    /// <summary>The severities shown.</summary>
    public Severity logTypeFilter = Severity.Everything;

    /// <summary>The lowest priority of messages that are shown.</summary>
    public uint minimumPriority;

    /// <summary>A hint for those who edit the configuration.</summary>
    public bool readOnlyCategory;

    public static Severity EvaluateSeverityFilter(bool logInfo, bool logWarning, bool logError) =>
        (logInfo ? Severity.Info : 0) | (logWarning ? Severity.Warning : 0) | (logError ? Severity.Error : 0);
}
