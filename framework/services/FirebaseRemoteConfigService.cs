/*
 * Serves config values from a JSON file in the content. Initializing loads none of them;
 * FetchRemoteConfig does, and raises one of its two events before it returns, so listeners must be
 * attached before the call. Read is static and leaves the held values alone, which lets the build
 * rule check the file without a service.
 */
using System.Text.Json;
using Tumble.Storage;

namespace Talvori.Firebase;

/// <summary>On a desktop the values come with the build, in "RemoteConfig.json".</summary>
public sealed class FirebaseRemoteConfigService : CoreService, IFirebaseRemoteConfigService
{
    const string File = "RemoteConfig.json";

    readonly Dictionary<string, string> values = [];

    public event Action? FirebaseRemoteConfigInitializedSuccessful;
    public event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded;
    public event Action? RemoteConfigLoadingFailed;

    public bool IsRemoteConfigInitialized { get; private set; }
    /// <summary>
    /// Stays false after a successful fetch of an empty object.
    /// </summary>
    public bool IsRemoteConfigLoaded => values.Count > 0;
    public IReadOnlyDictionary<string, string> RemoteConfig => values;

    protected override void Initialize()
    {
        IsRemoteConfigInitialized = true;
        FirebaseRemoteConfigInitializedSuccessful?.Invoke();
    }

    protected override void Deinitialize() => IsRemoteConfigInitialized = false;

    public void FetchRemoteConfig()
    {
        if (Read() is not { } read)
        {
            RemoteConfigLoadingFailed?.Invoke();
            return;
        }
        // Cleared only once the file has been read, so a failed fetch keeps the values of the last
        // good one.
        values.Clear();
        foreach (var (key, value) in read)
            values[key] = value;
        RemoteConfigLoadingSucceeded?.Invoke(values);
    }

    /// <summary>Null without the file, or if it can't be read; the log says why.</summary>
    internal static Dictionary<string, string>? Read()
    {
        if (ContentFiles.Text(File) is not { } text)
            return null;
        try
        {
            using var document = JsonDocument.Parse(text, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
            var read = new Dictionary<string, string>();
            // A root that is no object, or a value such as 5 instead of "5", throws
            // InvalidOperationException, and the whole file is refused. Of two equal keys the
            // later one counts.
            foreach (var value in document.RootElement.EnumerateObject())
                read[value.Name] = value.Value.GetString()!;
            return read;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            Log.Error($"{File} should hold a text for each key: {e.Message}");
            return null;
        }
    }
}
