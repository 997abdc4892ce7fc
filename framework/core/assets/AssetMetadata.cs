namespace Talvori.Assets;

/// <summary>What is known of a file in the cache: it stands beside it, in a file of the same name with ".meta" behind.</summary>
public sealed class AssetMetadata
{
    public uint fileVersion;

    /// <summary>The file's type, as the server said it.</summary>
    public string mimeType = "";

    /// <summary>What the file's name got behind it; empty for none.</summary>
    public string fileExtension = "";

    /// <summary>Empty for types that the game doesn't know; so are those with parameters.</summary>
    public static string ExtensionFor(string mimeType) => mimeType switch
    {
        "video/mp4" => ".mp4",
        "text/html" => ".html",
        "image/png" => ".png",
        "image/gif" => ".gif",
        "image/jpg" or "image/jpeg" => ".jpg",
        _ => "",
    };
}
