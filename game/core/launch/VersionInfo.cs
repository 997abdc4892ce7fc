/*
 * Reads the version record from a JSON content file on first use of Instance and keeps it in a
 * static field for later reads. Without text, or with a JSON null, the defaults below stand;
 * malformed JSON throws.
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

    public static VersionInfo Instance => instance ??= Load();

    public static string VersionString => Instance.versionString;
    public static string BuildVersionString => Instance.bundleVersionCode;

    static VersionInfo Load() =>
        ContentFiles.Text("VersionInfo/VersionInfoConfig.json") is { } text && JsonSerializer.Deserialize<VersionInfo>(text) is { } info
            ? info : new VersionInfo();

    /// <summary>
    /// The next read of Instance loads the file again.
    /// </summary>
    internal static void Reset() => instance = null;
}
