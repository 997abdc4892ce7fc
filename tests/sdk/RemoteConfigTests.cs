/*
 * Checks where remote values come from and how the patch among them, under the key
 * CORE_CONFIG_DIFF, changes the configuration. A test publishes RemoteConfig.json files in the
 * content folder, or sets up a local server or a plugin, and then calls Start, which ships a
 * configuration and starts the services. Wind shows the outcome: it is 3 as shipped and 7 once the
 * patch is in. A server's answer arrives over frames, so tests that wait for one run some before
 * they look.
 */
using System.Text;
using System.Text.Json;
using Talvori.Config;
using Talvori.Firebase;
using Talvori.Sdks;
using Talvori.Tests.Web;
using Talvori.Web;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Tests.Sdk;

public class RemoteConfigTests : SdkTest
{
    const string Sections = """ "consent":{}, "diagnostics":{"throwExceptions":true}, "weather":{"wind":"3"} """;
    /// <summary>
    /// The patch is JSON inside a JSON string, hence the escaped quotes.
    /// </summary>
    const string Patch = """ "CORE_CONFIG_DIFF":"{\"weather\":{\"wind\":\"7\"}}" """;

    static IFirebaseRemoteConfigService Values => Service<IFirebaseRemoteConfigService>();
    static string Wind => Core.Config.GetProperty("weather/wind")!.Value;

    static void Publish(string layer, string json)
    {
        string file = Path.Combine(Folders.Content, layer, "RemoteConfig.json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, json);
    }

    /// <summary>
    /// The facade text is put behind a property that is already there, so it must begin with a
    /// comma; the outside text is the whole body of its section and must not.
    /// </summary>
    static void Start(string facade = "", string outside = "")
    {
        ShipConfiguration($$"""
            { {{AdsFromHouse}} {{Sections}}, "servicesFacade":{"remoteConfigHandlerTypeName":"Talvori.Firebase.FirebaseRemoteConfigHandler" {{facade}} }, "outside":{ {{outside}} } }
            """);
        Restart();
        // Services start at their next use, and reading this is that use; without it the start
        // would not have begun when Start returns.
        _ = Core.IsInitialized;
    }

    [Fact]
    public void The_builds_own_values_lie_over_the_common_ones_and_a_patch_reaches_the_configuration()
    {
        Folders.Build = "Test";
        Publish("common", $$"""{ "a":"1", "b":"1", {{Patch}} }""");
        Publish("builds/Test", """{ "b":"2" }""");
        Start();
        Folders.Build = "";
        // Only the common file has a, so it stays 1; b is in both, and the build's 2 wins.
        Assert.Equal(("1", "2", "7"), (Values.RemoteConfig["a"], Values.RemoteConfig["b"], Wind));
    }

    [Fact]
    public void A_server_is_asked_while_the_game_starts_and_has_the_last_word()
    {
        using var server = new TestServer(TestServer.Answer($$"""{ "a":"3", {{Patch}} }"""));
        Publish("common", """{ "a":"1", "b":"1" }""");
        Start(outside: $"\"remoteValuesUrl\":\"{server.Address}\"");
        Assert.True(Core.IsInitialized);
        Assert.False(Values.IsRemoteConfigLoaded);
        Frames(3);
        // The server's 3 replaces the shipped a, while b, which it does not send, keeps its 1.
        Assert.Equal(("3", "1", "7"), (Values.RemoteConfig["a"], Values.RemoteConfig["b"], Wind));
        Assert.False(Outside.IsSilent);

        Values.FetchRemoteConfig();
        Assert.Single(server.Requests);   // for an hour
        ((FrameTime)Clock.Provider).Advance(byFrames: 60 * 3600);
        Internet.IsOffline = true;
        bool hasFailed = false;
        Values.RemoteConfigLoadingFailed += () => hasFailed = true;
        var map = Values.RemoteConfig;
        Values.FetchRemoteConfig();
        Frames(3);
        Assert.True(hasFailed);
        Assert.Equal("3", map["a"]);   // better than none
    }

    /// <summary>
    /// Holds back the callback of Initialize until the test calls Started, though a fetch succeeds
    /// at once.
    /// </summary>
    sealed class LateStarter : IRemoteConfigPlugin
    {
        public Action Started { get; private set; } = static () => { };
        public void Initialize(long minimumFetchInterval, Action succeeded) => Started = succeeded;
        public void Fetch(Action succeeded, Action failed) => succeeded();
        public IReadOnlyDictionary<string, string> GetConfigEntries() => new Dictionary<string, string> { ["CORE_CONFIG_DIFF"] = """{"weather":{"wind":"7"}}""" };
    }

    [Fact]
    public void A_plugin_that_starts_later_than_the_services_still_brings_the_patch()
    {
        var plugin = new LateStarter();
        Outside.RemoteConfig = plugin;
        Start();
        Assert.Equal("3", Wind);
        plugin.Started();
        Assert.Equal("7", Wind);
    }

    /// <summary>
    /// Each patch meddles with something that later patches depend on, such as the handler's type,
    /// the key of the patch or the server's address.
    /// </summary>
    [Theory]
    [InlineData("""{"servicesFacade":{"initializeCoreAutomatically":false}}""")]
    [InlineData("""{"servicesFacade":{"remoteConfigHandlerTypeName":"Talvori.Initialization.PluginsRemoteConfigHandler"}}""")]
    [InlineData("""{"servicesFacade":null}""")]
    [InlineData("""{"servicesFacade":{"core_InstanceType":"Talvori.Config.DiagnosticsConfig"}}""")]
    [InlineData("""{"servicesFacade/remoteConfigHandlerTypeName":"None"}""")]
    [InlineData("""{"core_firebaseRemoteConfig":{"coreDiffKey":"elsewhere"}}""")]
    [InlineData("""{"outside":{"remoteValuesUrl":"","remoteValuesTimeout":0}}""")]
    public void No_patch_can_keep_the_next_one_away(string patch)
    {
        // The server's lambda reads this variable at each request, so a new text here changes the
        // next answer.
        string said = patch;
        using var server = new TestServer((_, stream, token) =>
            stream.WriteAsync(Encoding.UTF8.GetBytes(TestServer.Answer(JsonSerializer.Serialize(new Dictionary<string, string> { ["CORE_CONFIG_DIFF"] = said }))), token).AsTask());
        Publish("common", """{ "a":"1" }""");
        string address = $"\"remoteValuesUrl\":\"{server.Address}\"";
        Start(outside: address);
        Frames(3);

        said = """{"weather":{"wind":"7"}}""";
        SdkReset.Run();   // a new process
        ConfigTools.ResetConfigCache();
        Start(outside: address);
        Frames(3);
        Assert.Equal("7", Wind);
    }

    [Fact]
    public void Who_starts_for_the_first_time_without_a_network_has_the_shipped_values_whoever_asks()
    {
        bool hasFailed = false;
        Internet.IsOffline = true;
        Publish("common", """{ "a":"1" }""");
        Start(outside: "\"remoteValuesUrl\":\"https://values.example\"");
        Values.RemoteConfigLoadingFailed += () => hasFailed = true;
        Values.FetchRemoteConfig();   // the first answer is still to come
        Frames(3);
        Assert.Equal(("1", false), (Values.RemoteConfig["a"], hasFailed));
    }

    [Fact]
    public void The_services_can_wait_for_the_patch_but_not_for_ever()
    {
        // Never answers; only a cancelled token ends the wait.
        using var server = new TestServer((_, _, token) => Task.Delay(-1, token));
        Publish("common", """{ "a":"1" }""");
        Start(facade: ""","waitForRemoteConfig":true""", outside: $"\"remoteValuesUrl\":\"{server.Address}\",\"remoteValuesTimeout\":200");
        // The start is still held up by the wait; the timeout of 200 must end it within the frames
        // below.
        Assert.Null(Core.Data);
        Frames(5);
        Assert.True(Core.IsInitialized);
        Assert.Equal("1", Values.RemoteConfig["a"]);
    }

    [Theory]
    [InlineData("""{ "a":"1" }""", "No Core Config diff with key: CORE_CONFIG_DIFF")]
    [InlineData("""{ "a":1 }""", "should hold a text for each key")]
    [InlineData("{", "should hold a text for each key")]
    public void Values_that_make_no_sense_do_not_stop_the_start(string json, string problem)
    {
        Publish("common", json);
        // With the wait on, the start depends on these values, so bad ones must end the wait too.
        Start(facade: ""","waitForRemoteConfig":true""");
        Assert.True(Core.IsInitialized);
        Assert.Contains(lines, line => line.Contains(problem));
        errors.Clear();
    }
}
