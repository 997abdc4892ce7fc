/*
 * Reads the build's version texts from a JSON content file on first use and keeps the result in a
 * static field until Reset. A missing file yields the defaults without a word, and one of the
 * wrong form yields them with an error in the log.
 */
using System.Text.Json;

namespace Hurtle;

/// <summary>Which version this build is, from "VersionInfo/VersionInfoConfig.json".</summary>
public sealed class VersionInfo
{
    static VersionInfo? instance;

    public string versionString { get; init; } = "0.0";
    public string buildNumberString { get; init; } = "0";
    public string bundleVersionCode { get; init; } = "0";

    /// <summary>
    /// Loads once: defaults from a failed read are kept as well, so the error isn't logged again at
    /// each access.
    /// </summary>
    public static VersionInfo Instance => instance ??= Load();

    public static string VersionString => Instance.versionString;
    public static string BuildVersionString => Instance.bundleVersionCode;

    static VersionInfo Load()
    {
        if (ContentFiles.Text("VersionInfo/VersionInfoConfig.json") is not { } text)
            return new VersionInfo();
        try
        {
            using var document = JsonDocument.Parse(text);   // a serializer would cost the start more than the rest of this class
            var asset = document.RootElement;
            return new VersionInfo
            {
                versionString = Read(asset, nameof(versionString), "0.0"),
                buildNumberString = Read(asset, nameof(buildNumberString), "0"),
                bundleVersionCode = Read(asset, nameof(bundleVersionCode), "0"),
            };
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            EngineLog.Error($"VersionInfo/VersionInfoConfig.json: expected texts such as {{ \"{nameof(versionString)}\": \"1.0\" }}: {e.Message}");
            return new VersionInfo();
        }
    }

    /// <summary>
    /// An absent property or a JSON null gives the default for that text alone. A number such as 12
    /// makes GetString throw InvalidOperationException, and Load then drops the other texts too.
    /// </summary>
    static string Read(JsonElement asset, string name, string missing) => asset.TryGetProperty(name, out var value) ? value.GetString() ?? missing : missing;

    internal static void Reset() => instance = null;
}
