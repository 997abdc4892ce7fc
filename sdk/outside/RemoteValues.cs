/*
 * Serves as the remote config plugin while no publisher's own holds the slot, reading texts by key
 * from the build's files and, if an address is set, from a server. Fetch either reads the files at
 * once or shares one request among its callers; Ask sends it and ends in server.Answer, which
 * gives the waiting ones their outcome. The result lies in values, which GetConfigEntries hands
 * out.
 */
using System.Text.Json;
using Talvori.Web;
using Tumble.Storage;
using Tumble.Time;

namespace Talvori.Sdks;

/// <summary>
/// The values in "RemoteConfig.json", the build's own over the common ones, key by key; and over both what a server sends, if the
/// configuration names one.
/// </summary>
sealed class RemoteValues : IRemoteConfigPlugin, IStandIn
{
    const string File = "RemoteConfig.json";

    static readonly JsonDocumentOptions forgiving = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly SharedQuestion<bool> server = new();
    Dictionary<string, string> values = [];
    TimeSpan kept;
    /// <summary>
    /// Starts in the year 1, so the first fetch asks. With 3600 seconds kept and a good answer at
    /// 12:00, fetches before 13:00 succeed without a request; a failure doesn't move it.
    /// </summary>
    DateTimeOffset askAgain;

    public void Initialize(long minimumFetchInterval, Action succeeded)
    {
        kept = TimeSpan.FromSeconds(minimumFetchInterval);
        succeeded();
    }

    public async void Fetch(Action succeeded, Action failed)
    {
        var configuration = Core.Config.GetDeserializedPropertyTree<OutsideConfigNode>(OutsideConfigNode.ConfigKey);
        bool isThere;
        if (configuration.remoteValuesUrl.Length == 0 || Internet.IsClosed)
            isThere = TryReadShipped(out values);
        else
            isThere = Clock.UtcNow < askAgain || await server.Ask(() => Ask(configuration));   // several ask while the game starts
        (isThere ? succeeded : failed)();
    }

    /// <summary>
    /// A reload puts a new dictionary in place, so one taken earlier keeps its old values.
    /// </summary>
    public IReadOnlyDictionary<string, string> GetConfigEntries() => values;

    void Ask(OutsideConfigNode configuration)
    {
        Internet.Configure(configuration.remoteValuesUrl);
        var request = new WebRequest(configuration.remoteValuesUrl) { Timeout = configuration.remoteValuesTimeout, DispatchEventsInMainThread = true };
        request.Send(answer =>
        {
            bool isThere = false;
            if (!answer.IsSuccessful)
                Log.WarningFormat("The server of the remote values doesn't help: {0}", answer.Message);
            else if (TryReadShipped(out var read) && TryRead(configuration.remoteValuesUrl, answer.Text, read))
            {
                isThere = true;
                values = read;
                askAgain = Clock.UtcNow + kept;
            }
            // When the server fails, values from before stay and the fetch counts as failed; only
            // if there are none are the shipped ones read, and they decide the outcome.
            server.Answer(isThere || values.Count == 0 && TryReadShipped(out values));   // a new player may be offline
        });
    }

    internal static bool TryReadShipped(out Dictionary<string, string> read)
    {
        read = [];
        // Goes backwards, so that the first of the versions is laid on last and wins.
        foreach (string path in ContentFiles.Versions(File).Reverse())
            if (!TryRead(path, System.IO.File.ReadAllText(path), read))
                return false;
        return read.Count > 0;
    }

    /// <summary>Adds a text's values to others, all or none.</summary>
    static bool TryRead(string source, string text, Dictionary<string, string> into)
    {
        try
        {
            using var document = JsonDocument.Parse(text, forgiving);
            // The list is finished before anything is added: with {"a":"1","b":2} the number
            // throws, and "a" isn't added either.
            List<(string Key, string Value)> read = [.. document.RootElement.EnumerateObject().Select(value => (value.Name, value.Value.GetString()
                ?? throw new InvalidOperationException($"\"{value.Name}\" is null")))];
            foreach (var (key, value) in read)
                into[key] = value;
            return true;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.ErrorFormat("{0} should hold a text for each key: {1}", source, e.Message);
            return false;
        }
    }
}
