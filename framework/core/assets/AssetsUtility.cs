using Talvori.Web;
using Tumble.Maths;
using Application = Talvori.Engine.Application;

namespace Talvori.Assets;

/// <summary>Where files lie, on the server and in the cache.</summary>
public static class AssetsUtility
{
    public const string ResourcesDirectory = "AssetBundles";
    public const string TemporaryDirectory = "Temp";

    public static string CombineUri(string baseUrl, string relative) =>
        baseUrl.Length == 0 ? throw new ArgumentException("Server url cannot be empty.") : $"{baseUrl.TrimEnd('/')}/{relative.TrimStart('/')}";

    /// <summary>Relative to the player's files, and without the ending that fits the content.</summary>
    /// <exception cref="ArgumentException">The names lead out of the cache.</exception>
    public static string GetVariantCachePath(string resource, string variant) =>
        variant.Length == 0 ? GetFilePathInCache(resource) : GetFilePathInCache(Path.Combine(resource, variant));

    /// <inheritdoc cref="GetVariantCachePath"/>
    public static string GetFilePathInCache(string relative)
    {
        string folder = Path.GetFullPath(Path.Combine(Application.PersistentDataPath, ResourcesDirectory)) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(Path.Combine(folder, relative.TrimStart('/', '\\')));
        return file.StartsWith(folder, StringComparison.Ordinal) && file.Length > folder.Length
            ? Path.Combine(ResourcesDirectory, file[folder.Length..])
            : throw new ArgumentException($"\"{relative}\" lies outside of the cache.");
    }

    /// <summary>The path at which the file of an address is kept. It is the same at every start.</summary>
    public static string GetTemporaryCachePathForUrl(string url)
    {
        int hash = TextHash.Of(url);
        return Path.Combine(TemporaryDirectory, $"{Path.GetFileNameWithoutExtension(WebNames.FileNameOf(url))}_{(hash < 0 ? unchecked(-hash) : hash)}");
    }
}
