using System.Text.Json;
using Talvori.Web;
using Tumble.Storage;

namespace Talvori.Sdks;

/// <summary>
/// The values in "RemoteConfig.json", the build's own over the common ones, key by key; and over both what a server sends, if the
/// configuration names one.
/// </summary>
sealed class RemoteValues : IRemoteConfigPlugin, IStandIn
{
    const string File = "RemoteConfig.json";

    static readonly JsonDocumentOptions forgiving = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    Dictionary<string, string> values = [];

    public void Initialize(long minimumFetchInterval, Action succeeded) => succeeded();

    public void Fetch(Action succeeded, Action failed)
    {
        var configuration = Core.Config.GetDeserializedPropertyTree<OutsideConfigNode>(OutsideConfigNode.ConfigKey);
        if (!TryReadShipped(out var shipped))
            failed();
        else if (configuration.remoteValuesUrl.Length == 0 || Internet.IsClosed)
        {
            values = shipped;
            succeeded();
        }
        else
            Ask(configuration, shipped, succeeded, failed);
    }

    public IReadOnlyDictionary<string, string> GetConfigEntries() => values;

    void Ask(OutsideConfigNode configuration, Dictionary<string, string> shipped, Action succeeded, Action failed)
    {
        Internet.Configure(configuration.remoteValuesUrl);
        var request = new WebRequest(configuration.remoteValuesUrl) { Timeout = configuration.remoteValuesTimeout, DispatchEventsInMainThread = true };
        request.Send(answer =>
        {
            if (!answer.IsSuccessful)
                Log.WarningFormat("The server of the remote values doesn't help: {0}", answer.Message);
            if (!answer.IsSuccessful || !TryRead(configuration.remoteValuesUrl, answer.Text, shipped))
            {
                failed();
                return;
            }
            values = shipped;
            succeeded();
        });
    }

    internal static bool TryReadShipped(out Dictionary<string, string> read)
    {
        read = [];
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
