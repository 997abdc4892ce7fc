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
        values.Clear();
        foreach (var (key, value) in read)
            values[key] = value;
        RemoteConfigLoadingSucceeded?.Invoke(values);
    }

    static Dictionary<string, string>? Read()
    {
        if (ContentFiles.Text(File) is not { } text)
            return null;
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(text, new JsonSerializerOptions
            {
                ReadCommentHandling = JsonCommentHandling.Skip,
                AllowTrailingCommas = true,
            });
        }
        catch (JsonException e)
        {
            Log.Error($"{File} should hold a text for each key: {e.Message}");
            return null;
        }
    }
}
