using System.Text;
using Talvori.FilteredLogger.Config;
using Talvori.FilteredLogger.Output;
using Tumble.Objects;
using Tumble.Storage;
using KeepsCallerAttribute = System.Security.DynamicSecurityMethodAttribute;

namespace Talvori.FilteredLogger;

/// <summary>Hands each message to the outputs whose filters let it through. A message that nobody shows is never turned into text.</summary>
public sealed class Logger
{
    public const uint DefaultPriority = 0;

    /// <summary>An output in use, with its rules: those for the deepest categories first.</summary>
    sealed record OutputConfiguration(ILoggerOutputConfig Config, ILoggerOutput Output, IReadOnlyList<CategoryConfig> SortedCategories);

    OutputConfiguration? builtIn;
    volatile OutputConfiguration[] outputs = [];   // replaced as a whole, as any thread may log meanwhile
    OutputConfiguration? defaultOutput;

    public Logger(IEnumerable<ILoggerOutputConfigLoader> loaders)
    {
        new LoggerOutputInitializer(this, loaders).LoadOutputsConfigs();
        builtIn = Array.Find(outputs, o => o.Config is BuiltInOutputConfig);
        if (Array.Exists(outputs, o => o.Config.DisableBuiltInOutput))
            outputs = [.. outputs.Where(o => o != builtIn)];
        ChooseDefault();
    }

    /// <summary>Whether a message's categories are found out from its caller. That costs a walk up the stack, and only where rules for categories exist.</summary>
    public bool AutogenerateCategories { get; set; }

    /// <param name="message">A text, an object whose text is wanted, or a function that builds the text for each output that shows it.</param>
    [KeepsCaller]
    public void Log(object? message, uint priority, Severity severity, EngineObject? context = null)
    {
        string[]? categories = null;
        foreach (var output in outputs)
            if (Shows(output, priority, severity, ref categories))
                output.Output.Log(message is Func<string> build ? build() : message, priority, severity, context);
    }

    [KeepsCaller]
    public void LogFormat(in MessageArgs message, uint priority, Severity severity, EngineObject? context = null)
    {
        string[]? categories = null;
        foreach (var output in outputs)
            if (Shows(output, priority, severity, ref categories))
                output.Output.Log(message.GetMessage(), priority, severity, context);
    }

    /// <summary>Whether the output that counts as the main one would show such a message.</summary>
    [KeepsCaller]
    public bool CanDisplayLog(uint priority, Severity severity, string[]? categories = null) =>
        Shows(defaultOutput, priority, severity, ref categories);

    /// <summary>Whether a message would be shown by this one output; true if the output isn't registered.</summary>
    [KeepsCaller]
    public bool CanDisplayLog(ILoggerOutputConfig config, uint priority, Severity severity, string[]? categories = null) =>
        Shows(Array.Find(outputs, o => o.Config == config), priority, severity, ref categories);

    public void AddConfig(ILoggerOutputConfig config)
    {
        if (Array.Exists(outputs, o => o.Config == config))
        {
            Log("You are trying to load already loaded config.", DefaultPriority, Severity.Warning);
            return;
        }
        var added = new OutputConfiguration(config, OutputFor(config), SortCategories(config));
        outputs = [.. outputs.Where(o => o != builtIn || !config.DisableBuiltInOutput), added];
        ChooseDefault();
    }

    public void RemoveConfig(ILoggerOutputConfig config)
    {
        if (!Array.Exists(outputs, o => o.Config == config))
            return;
        var left = outputs.Where(o => o.Config != config).ToList();
        if (builtIn is not null && config.DisableBuiltInOutput && !left.Exists(o => o.Config.DisableBuiltInOutput))
            left.Add(builtIn);
        outputs = [.. left];
        ChooseDefault();
    }

    void ChooseDefault() => defaultOutput = Array.Find(outputs, o => o.Config.DisableBuiltInOutput) ?? builtIn;

    bool Shows(OutputConfiguration? output, uint priority, Severity severity, ref string[]? categories)
    {
        if (output is null)
            return true;
        if ((severity & output.Config.TypeFilter) == 0)
            return false;
        if (output.SortedCategories.Count == 0)
            return true;
        if (categories is null && AutogenerateCategories)
            categories = CallerCategories.Find();
        if (categories is null)
            return true;
        foreach (var rule in output.SortedCategories)
            if (Array.IndexOf(categories, rule.category) >= 0)
                return (severity & rule.logTypeFilter) != 0 && priority >= rule.minimumPriority;
        return true;
    }

    ILoggerOutput OutputFor(ILoggerOutputConfig config)
    {
        if (Array.Find(outputs, o => o.Config.OutputProviderType == config.OutputProviderType) is { } same)
            return same.Output;
        if (config.OutputProviderType is { } type && typeof(ILoggerOutput).IsAssignableFrom(type))
            return (ILoggerOutput)Activator.CreateInstance(type)!;
        EngineLog.Error($"{config.GetType().Name} names no output of the log ({config.OutputProviderType?.FullName ?? "unknown type"}); the engine's log is used");
        return new EngineOutput();
    }

    IReadOnlyList<CategoryConfig> SortCategories(ILoggerOutputConfig config)
    {
        if (config.Categories is not { Count: > 0 } categories)
            return [];
        var sorted = categories.OrderByDescending(c => c.category.Count(letter => letter == '.')).ToList();
        var twice = sorted.CountBy(c => c.category).Where(c => c.Value > 1).Select(c => c.Key).ToList();
        if (twice.Count == 0)
            return sorted;
        Log(() => DescribeDuplicates(config, twice), DefaultPriority, Severity.Warning);
        return [.. sorted.DistinctBy(c => c.category)];
    }

    static string DescribeDuplicates(ILoggerOutputConfig config, List<string> categories)
    {
        var text = new StringBuilder($"Output config '{config.GetType().FullName}' contains duplicate categories:\n");
        foreach (string category in categories)
            text.Append(category).Append('\n');
        return text.Append("First found category will be used and duplicates will be removed. Remove duplicates from config to get rid of this warning.").ToString();
    }
}
