namespace Quillfen.HyperCasual;

/// <summary>The SDK's settings: a file of the build, over which remote values lie.</summary>
public sealed partial class POMKIT
{
    public const string Version = "1.60.0";

    /// <summary>The path of the build's own settings.</summary>
    const string ConfigurationPath = "Android/AndroidConfiguration";

    /// <summary>Null until the SDK has looked; empty if it found nothing that can be read.</summary>
    IReadOnlyDictionary<string, string>? configuration;

    /// <summary>The value that came with the build; empty if there is none.</summary>
    public static string GetLocalParameter(string key) => instance?.configuration?.GetValueOrDefault(key) ?? "";

    /// <summary>Empty until remote values have come.</summary>
    public static string GetRemoteParameter(string key) =>
        instance is not null && RemoteConfig is { IsRemoteConfigLoaded: true } remote ? remote.RemoteConfig.GetValueOrDefault(key) ?? "" : "";

    /// <summary>The remote value, unless it is empty; else the local one.</summary>
    public static string GetParameter(string key) => GetRemoteParameter(key) is { Length: > 0 } remote ? remote : GetLocalParameter(key);

    /// <summary>Whether a value is "TRUE", in letters of any size.</summary>
    internal static bool IsTrue(string value) => value.ToUpperInvariant() == "TRUE";

    /// <summary>Which game this is; empty if the build doesn't say.</summary>
    /// <exception cref="InvalidOperationException">The SDK hasn't started yet: whoever took this for an answer would keep it for good.</exception>
    public static string GetAppId() =>
        instance?.configuration is null ? throw new InvalidOperationException("The publisher's SDK has no configuration yet") : GetLocalParameter("appId");
}
