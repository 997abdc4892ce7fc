/*
 * Checks how a Logger picks the messages to show and the outputs that receive them. Each test
 * fills a Config with category rules, hands it over through a Loader, and lets Farmer, Townsman or
 * the test itself log. What passes lands in the Notebook, while the built-in output shows up in
 * the errors of the base class. Rules are read when the logger is made, so they have to be added
 * before that or announced through Loader.Change.
 */
using System.Reflection;
using Talvori.FilteredLogger;
using Talvori.FilteredLogger.Config;
using Talvori.FilteredLogger.Output;
using Talvori.Tests.Village;
using Tumble.Objects;

namespace Talvori.Tests.Logging;

public class LoggerTests : FrameworkTest
{
    sealed class Notebook : ILoggerOutput
    {
        /// <summary>
        /// Static because the configuration names the output only by its type, so a test holds no
        /// instance to ask.
        /// </summary>
        public static readonly List<string> lines = [];
        public void Log(object? message, uint priority, Severity severity, EngineObject? context = null) => lines.Add($"{severity}: {message}");
    }

    sealed class Loader(ILoggerOutputConfig? config) : ILoggerOutputConfigLoader
    {
        public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;
        public bool AutogenerateCategories => true;
        public ILoggerOutputConfig? Load() => config;
        /// <summary>
        /// Passes the same object as old and new, so the logger must read the rules again even
        /// though the reference has not changed.
        /// </summary>
        public void Change() => LoggerOutputConfigChangedFrom?.Invoke(config, config);
    }

    sealed class Config : ILoggerOutputConfig
    {
        public List<CategoryConfig> rules = [];
        public IReadOnlyList<CategoryConfig> Categories => rules;
        public Severity TypeFilter { get; set; } = Severity.Everything;
        public Type? OutputProviderType { get; set; } = typeof(Notebook);
        /// <summary>
        /// True by default, so a test's messages reach the Notebook alone, even with the built-in
        /// output loaded beside it.
        /// </summary>
        public bool DisableBuiltInOutput { get; set; } = true;
    }

    readonly Config config = new();

    /// <summary>
    /// The test runner makes a new instance for each test, but the static list lives on and would
    /// carry lines over from the last one.
    /// </summary>
    public LoggerTests() => Notebook.lines.Clear();

    static CategoryConfig Rule(string category, Severity shown, uint minimumPriority = 0) =>
        new() { category = category, logTypeFilter = shown, minimumPriority = minimumPriority };

    /// <summary>
    /// The caller is Talvori.Tests.Village.Farmer.Say. With "Talvori,+Talvori.Tests.Village" both
    /// rules match and the deeper one shows the message. "Talvori.Tests.Village.Far" is only part
    /// of a name and "talvori" differs in case, so neither matches and the open TypeFilter lets the
    /// message through.
    /// </summary>
    [Theory]
    [InlineData("Talvori", false)]
    [InlineData("Talvori,+Talvori.Tests.Village", true)]
    [InlineData("Talvori.Tests.Village,+Talvori.Tests.Village.Farmer", true)]
    [InlineData("+Talvori.Tests,Talvori.Tests.Village.Farmer.Say", false)]
    [InlineData("Talvori.Tests.Village.Far", true)]
    [InlineData("talvori", true)]
    public void The_deepest_category_that_names_the_caller_decides(string rules, bool isShown)
    {
        // A leading '+' makes a rule that shows everything, and a rule without it shows nothing.
        foreach (string rule in rules.Split(','))
            config.rules.Add(Rule(rule.TrimStart('+'), rule[0] == '+' ? Severity.All : Severity.None));
        var logger = new Logger([new Loader(config)]);

        Farmer.Say(logger);

        Assert.Equal(isShown, Notebook.lines.Count == 1);
    }

    [Fact]
    public void Lambdas_and_async_methods_speak_for_the_method_that_holds_them()
    {
        // The compiler moves the bodies of lambdas and async methods into generated members, so
        // the logger must trace these back to the written method for the rules to match.
        config.rules.AddRange([Rule("Talvori.Tests.Village.Farmer.SayInLambda", Severity.None), Rule("Talvori.Tests.Village.Farmer.SayLater", Severity.None)]);
        var logger = new Logger([new Loader(config)]);

        Farmer.SayInLambda(logger);
        _ = Farmer.SayLater(logger);
        // Lets the part after Task.Yield run; without it the list could be empty just because
        // nothing had been logged yet.
        Frames(1);

        Assert.Empty(Notebook.lines);
    }

    [Fact]
    public void Optimised_code_still_shows_who_logs()
    {
        // Takes the public static methods of Log, without property and event accessors and the two
        // that only manage configurations. The flag on each is what the test accepts as proof of
        // [KeepsCaller].
        var speaking = typeof(Log).GetMethods().Where(m => m.IsStatic && !m.IsSpecialName && m.Name is not (nameof(Log.AddConfig) or nameof(Log.RemoveConfig)));
        Assert.All(speaking, m => Assert.True(m.Attributes.HasFlag(MethodAttributes.RequireSecObject), $"{m} may lose its caller: it lacks [KeepsCaller]"));
    }

    [Fact]
    public void A_class_without_namespace_is_a_category_by_its_name_alone_and_priority_can_lift_it()
    {
        // The deeper rule hides Say at any priority, but the one for the class lifts messages from
        // 5 upwards: 4 stays hidden, 5 is shown.
        config.rules.AddRange([Rule("Townsman.Say", Severity.None), Rule("Townsman", Severity.All, minimumPriority: 5)]);
        var logger = new Logger([new Loader(config)]);

        Townsman.Say(logger, priority: 4);
        Assert.Empty(Notebook.lines);
        Townsman.Say(logger, priority: 5);
        Assert.Single(Notebook.lines);
    }

    [Fact]
    public void What_nobody_shows_is_never_turned_into_text()
    {
        config.TypeFilter = Severity.Warning | Severity.Error;
        var logger = new Logger([new Loader(config)]);
        int built = 0;
        // Counts its own calls, so the test sees whether the text was built and not just whether
        // it was shown.
        Func<string> build = () => $"built {++built}";

        logger.Log(build, 0, Severity.Info);
        // Formatting this would throw, as three places have one argument; it passes because the
        // hidden message is dropped first.
        logger.LogFormat(new MessageArgs("{0} {1} {2}", ["too few arguments"]), 0, Severity.Info);
        Assert.Equal(0, built);
        Assert.False(logger.CanDisplayLog(0, Severity.Info));

        logger.Log(build, 0, Severity.Warning);
        logger.LogFormat(new MessageArgs("{0} of {1}", [1, 2]), 0, Severity.Error);
        // Without arguments the text is not formatted, so its braces come out as they are.
        logger.LogFormat(new MessageArgs("a {0} b", []), 0, Severity.Error);
        Assert.Equal(["Warning: built 1", "Error: 1 of 2", "Error: a {0} b"], Notebook.lines);
    }

    [Fact]
    public void The_built_in_output_speaks_only_while_no_other_replaces_it()
    {
        var logger = new Logger([new Loader(config), new BuiltInOutputConfigLoader()]);
        logger.Log("to the notebook", 0, Severity.Error);
        Assert.Empty(errors);

        // With the replacing configuration gone, the built-in output speaks again; adding it back
        // silences that output once more.
        logger.RemoveConfig(config);
        logger.Log("to the engine", 0, Severity.Error);
        ExpectError("to the engine");

        logger.AddConfig(config);
        logger.Log("to the notebook again", 0, Severity.Error);
        Assert.Equal(["Error: to the notebook", "Error: to the notebook again"], Notebook.lines);
    }

    [Fact]
    public void A_changed_configuration_is_read_again()
    {
        var loader = new Loader(config);
        var logger = new Logger([loader]);
        // Added after the logger has read its rules, so the first message is still shown and only
        // the one after Change is hidden.
        config.rules.Add(Rule("Talvori", Severity.None));
        Farmer.Say(logger);
        loader.Change();
        Farmer.Say(logger);
        Assert.Single(Notebook.lines);
    }

    [Fact]
    public void Mistakes_in_a_configuration_are_told_and_do_not_silence_the_log()
    {
        // Two rules for one category contradict each other. The later "still heard" shows that the
        // first one holds.
        config.rules.AddRange([Rule("Talvori", Severity.All), Rule("Talvori", Severity.None)]);
        var logger = new Logger([new Loader(config), new BuiltInOutputConfigLoader()]);
        logger.AddConfig(config);
        logger.Log("still heard", 0, Severity.Info);
        Assert.Equal("Warning: You are trying to load already loaded config.", Notebook.lines[0]);
        Assert.Equal("Info: still heard", Notebook.lines[1]);

        // A configuration without an output is reported as an error, and although it also asks to
        // disable the built-in output, that one still takes over once the Notebook is gone.
        var lost = new Config { OutputProviderType = null };
        logger.AddConfig(lost);
        logger.RemoveConfig(config);
        logger.Log("falls back to the engine", 0, Severity.Error);
        Assert.Contains(errors, e => e.Contains("names no output of the log"));
        ExpectError("falls back to the engine");
    }

    [Fact]
    public void Who_logs_while_the_logger_is_being_made_is_heard_too()
    {
        Log.Reset();
        // Runs inside the first Log.Warning below. The error logged here must not start a second
        // making; it goes to the engine, as no output is loaded yet.
        Log.Loaders = () =>
        {
            Log.Error("from within");
            Assert.False(Log.IsCreated);
            return [new Loader(config)];
        };
        Log.Warning(() => "the first");
        Log.WarningFormat(7, "{0}", "the second");
        ExpectError("from within");
        Assert.True(Log.IsCreated);
        Assert.Equal(["Warning: the first", "Warning: the second"], Notebook.lines);
    }
}
