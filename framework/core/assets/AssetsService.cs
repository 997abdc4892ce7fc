/*
 * Serves the resources named in the configuration: finds the variant, takes its file from what is
 * shipped with the game, from the cache or from the server, and reports by callbacks or request
 * events. Find picks the variant, while CachePath and AddressOf tell where its file lies here and
 * afar. A variant carries its running download in DownloadRequest, set before the start and
 * cleared at the end, so that it isn't fetched twice at a time. Initialize must have read the
 * configuration first; until then Find throws for any name.
 */
using Talvori.Engine;
using Talvori.Utility;
using Talvori.Web;
using Tumble.Content;
using Tumble.Time;

namespace Talvori.Assets;

[RequiredServices(typeof(IRuntimeHostService))]
public sealed partial class AssetsService : CoreService, IAssetsService
{
    const long LargestResource = 200_000_000;

    readonly List<string> defaultVariants = [];
    AssetsConfigNode configNode = new();

    public void AddDefaultVariant(string variantIdentifier) => defaultVariants.Add(variantIdentifier);
    public IReadOnlyList<string> GetDefaultVariants() => defaultVariants;

    public bool IsDownloadingResource(string resource, string? variant = null) => Find(resource, variant).DownloadRequest is not null;
    public IAssetRequest? GetCurrentDownloadRequest(string resource, string? variant = null) => Find(resource, variant).DownloadRequest;

    public void CancelDownload(string resource, string? variant = null)
    {
        if (Find(resource, variant).DownloadRequest is { } request)
            request.CancelDownload();
        else if (variant is null)
            Log.WarningFormat("There is no asset download request being active for the resource: {0}.", resource);
        else
            Log.WarningFormat("There is no asset download request being active for the resource: {0} with variant {1}.", resource, variant);
    }

    public bool IsResourceUpToDate(string resource, string? variant = null)
    {
        var found = Find(resource, variant);
        return IsShippedUpToDate(found) || Cache.IsCachedVersionUpToDate(CachePath(resource, found), found.requiredVersion);
    }

    /// <summary>
    /// Gives a path even when nothing is cached; it then lacks the ending, as only the file's
    /// description tells that.
    /// </summary>
    public string GetCachedResourcePath(string resource, string? variant = null)
    {
        string path = CachePath(resource, Find(resource, variant));
        return FileUtility.GetGlobalPathToFile(Cache.GetFile(path) ?? path, TargetDirectory.PersistentDataPath);
    }

    public void DeleteCachedResource(string resource, string? variant = null) => Cache.DeleteFile(CachePath(resource, Find(resource, variant)));

    public void DownloadResource(string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null)
    {
        // Unknown names, an empty server address or names that lead out of the cache throw
        // ArgumentException here, before a callback has been called.
        var found = Find(resource, variant);
        string url = AddressOf(found), path = CachePath(resource, found);
        if (IsResourceUpToDate(resource, variant) || MoveFromOlderPlace(resource, found))
        {
            progress?.Invoke(1);
            succeeded?.Invoke(new EndedAssetFileDownloadRequest(url, Cache.GetFile(path) ?? path, isSuccessful: true));
            return;
        }
        // A second download of a variant doesn't join the first, as temporary ones do, but fails
        // at once with AlreadyDownloading, 402.
        if (found.DownloadRequest is not null)
        {
            progress?.Invoke(1);
            failed?.Invoke(new EndedAssetFileDownloadRequest(url, path, isSuccessful: false) { StatusCode = AssetsRequestStatusCode.AlreadyDownloading });
            return;
        }
        var download = new AssetFileDownloadRequest(url, path, found.requiredVersion, configNode.timeout, LargestResource);
        // Stored on the variant before the start, so that CancelDownload and a second call find it
        // from the first moment.
        var request = found.DownloadRequest = new AssetRequest { State = AssetRequestState.Downloading, FileDownloadRequest = download };
        Log.InfoFormat("Downloading resource \"{0}\"{1} from remote server...", resource, Named(found));
        download.StartDownload(
            value =>
            {
                request.Progress = value;
                progress?.Invoke(value);
            },
            done =>
            {
                // Cleared before the callbacks run: a listener that asks for the same variant
                // again would otherwise be told that it is still downloading.
                found.DownloadRequest = null;
                request.Succeed();
                succeeded?.Invoke(done);
            },
            done =>
            {
                found.DownloadRequest = null;
                request.Fail(done.Error, done.StatusCode);
                failed?.Invoke(done);
            });
    }

    public ITextureRequest LoadTexture(string resource, string? variant = null, Action<ITextureRequest>? ended = null, Action<ITextureRequest>? progressUpdated = null)
    {
        var request = new TextureRequest();
        // Listeners are added first, since Load may end the request before it returns, as when the
        // variant is already being downloaded.
        request.Finished += ended;
        request.ProgressUpdated += progressUpdated;
        Load(request, resource, Find(resource, variant));
        return request;
    }

    public IBundleRequest LoadBundle(string resource, string? variant = null, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null)
    {
        var request = new BundleRequest();
        request.Finished += ended;
        request.ProgressUpdated += progressUpdated;
        var found = Find(resource, variant);
        // A bundle that is open already is handed out as it is, not opened again. The request then
        // ends inside this call, so the listener runs before the caller has the return value.
        if (found.resourceName.Length > 0 && AssetBundle.FindOpen(found.resourceName) is { } known)
        {
            Log.InfoFormat("Loading asset bundle \"{0}\" from memory...", found.resourceName);
            request.Bundle = known;
            request.Succeed();
        }
        else
            Load(request, resource, found);
        return request;
    }

    public bool IsBundleUpToDate(string resource, string? variant = null) => IsResourceUpToDate(resource, variant);
    public void DeleteCachedBundle(string resource, string? variant = null) => DeleteCachedResource(resource, variant);
    public void DownloadBundle(string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null) =>
        DownloadResource(resource, variant, progress, succeeded, failed);

    protected override void Initialize()
    {
        configNode = Core.Config.GetDeserializedPropertyTree<AssetsConfigNode>(AssetsConfigNode.ConfigKey);
        Internet.Configure(configNode.serverConfig.url);
        foreach (var variant in configNode.resources.SelectMany(resource => resource.AllVariants))
            Internet.Configure(variant.customServerConfig.url);
        // Both need the configuration read above: with the empty one, RemoveUndefined would take
        // every cached resource for undefined and delete it.
        RemoveUndefined();
        RemoveUnused();
    }

    protected override void Deinitialize()
    {
        defaultVariants.Clear();
        // The requests hang on the variants, so they are cancelled before the configuration is let
        // go.
        foreach (var variant in configNode.resources.SelectMany(resource => resource.AllVariants))
            variant.DownloadRequest?.CancelDownload();
        configNode = new();
    }

    /// <summary>
    /// Tries the sources from nearest to farthest: shipped copy, cache, server. If another request
    /// is fetching the variant, this one fails rather than waits.
    /// </summary>
    void Load(AssetRequest request, string resource, AssetsResourceVariant variant)
    {
        string path = CachePath(resource, variant);
        if (IsShippedUpToDate(variant))
        {
            if (variant.versionInStreamingAssets > variant.requiredVersion)
                Log.WarningFormat("Resource \"{0}\"{1} version in streaming assets is higher than required. It can cause unexpected error in future updates.",
                    resource, Named(variant));
            Log.InfoFormat("Loading resource \"{0}\"{1} from streaming assets...", resource, Named(variant));
            AssetsResourcesLoader.LoadResourceFromFile(request, FileUtility.GetGlobalPathToFile(variant.streamingAssetsPath, TargetDirectory.StreamingAssets));
        }
        else if (Cache.IsCachedVersionUpToDate(path, variant.requiredVersion) || MoveFromOlderPlace(resource, variant))
        {
            Log.InfoFormat("Loading resource \"{0}\"{1} from local cache...", resource, Named(variant));
            // The condition has just found the file, hence the "!". Unlike for a shipped copy, the
            // cache path goes along, so that a file that can't be loaded is removed.
            AssetsResourcesLoader.LoadResourceFromFile(request, Cache.Use(path)!, path);
        }
        else if (variant.DownloadRequest is not null)
            request.Fail("Another request is already downloading the resource variant. Check if any request is downloading the variant before starting the download. ",
                AssetsRequestStatusCode.AlreadyDownloading);
        else
        {
            var download = new AssetFileDownloadRequest(AddressOf(variant), path, variant.requiredVersion, configNode.timeout, LargestResource);
            Log.InfoFormat("Downloading resource \"{0}\"{1} from remote server...", resource, Named(variant));
            // The ended callback clears this when the download is over, before the file is loaded,
            // so a request that is only loading doesn't block others.
            variant.DownloadRequest = request;
            AssetsResourcesLoader.DownloadResourceFromRemoteAndLoad(request, download, path, ended: () => variant.DownloadRequest = null);
        }
    }

    /// <summary>
    /// Without a variant name, a resource that has variants yields the first in the configuration's
    /// order that is among the defaults: with variants en, de and defaults added as de, en it is
    /// en. A resource without variants yields defaultVariant, but only if no name is given; any
    /// name then throws.
    /// </summary>
    AssetsResourceVariant Find(string resource, string? variant)
    {
        var found = configNode.resources.Find(r => r.identifier == resource)
            ?? throw new ArgumentException($"Could not find resource named \"{resource}\" in Assets config.");
        if (variant is not null)
            return found.variants.Find(v => v.identifier == variant)
                ?? throw new ArgumentException($"Variant with identifier \"{variant}\" does not exist in \"{resource}\" resource.");
        return found.variants.Count == 0 ? found.defaultVariant
            : found.variants.Find(v => defaultVariants.Contains(v.identifier)) ?? throw new ArgumentException($"Resource with identifier \"{resource}\" " +
                "contains at least one variant. None from default variants were found. Use GetVariant with variantName instead.");
    }

    /// <summary>
    /// A variant's own server wins over the common one. Slashes at the seam are reduced to one:
    /// "base/" and "/a.png" give "base/a.png".
    /// </summary>
    string AddressOf(AssetsResourceVariant variant) => AssetsUtility.CombineUri(
        variant.customServerConfig.url.Length > 0 ? variant.customServerConfig.url : configNode.serverConfig.url, variant.serverRelativePath);

    /// <summary>Former versions of the game kept files under their path on the server.</summary>
    static bool MoveFromOlderPlace(string resource, AssetsResourceVariant variant)
    {
        // GetFilePathInCache throws for an empty path, so such a variant is turned away first.
        if (variant.serverRelativePath.Trim('/').Length == 0)
            return false;
        string older = AssetsUtility.GetFilePathInCache(variant.serverRelativePath), path = CachePath(resource, variant);
        // With equal paths a move would destroy the file, since Cache.MoveFile first deletes what
        // lies at the target.
        if (older == path || !Cache.IsCachedVersionUpToDate(older, variant.requiredVersion))
            return false;
        Log.InfoFormat("Moving resource \"{0}\"{1} to the new path...", resource, Named(variant));
        Cache.MoveFile(older, path);
        // MoveFile gives no result, so the cache is asked anew; file and description must both
        // have arrived.
        return Cache.ContainsFile(path);
    }

    static bool IsShippedUpToDate(AssetsResourceVariant variant) =>
        variant.streamingAssetsPath.Length > 0 && variant.versionInStreamingAssets >= variant.requiredVersion
        && FileUtility.FileExists(variant.streamingAssetsPath, TargetDirectory.StreamingAssets);

    static string CachePath(string resource, AssetsResourceVariant variant) => AssetsUtility.GetVariantCachePath(resource, variant.identifier);

    static string Named(AssetsResourceVariant variant) => variant.identifier.Length == 0 ? "" : $" variant \"{variant.identifier}\"";
}
