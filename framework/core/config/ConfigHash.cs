using Tumble.Storage;

namespace Talvori.Data.Config;

/// <summary>The MD5 of the build's configuration, as the build step that joined it wrote it down.</summary>
public static class ConfigHash
{
    /// <summary>32 lower-case hexadecimal digits; empty if the build has none.</summary>
    public static string HashValue => ContentFiles.Text("Core/config.md5")?.Trim() ?? "";
}
