/*
 * Fetches files from any address into the cache's temporary folder, loads them as textures or
 * bundles, and clears the cache at the start. Each address is turned into a cache path, which
 * serves as the key: a cached file of sufficient version is used at once, otherwise DownloadOf
 * makes a download or finds the running one of that path, and the caller joins it. Initialize
 * calls RemoveUndefined and RemoveUnused once the configuration is read, as both decide by it.
 */
using Tumble.Time;

namespace Talvori.Assets;

/// <summary>Files of any address, and what goes from the cache at the start.</summary>
public sealed partial class AssetsService
{
    const long LargestTemporaryFile = 20_000_000, LargestTemporaryDirectory = 200_000_000;

    /// <summary>
    /// Ended downloads stay in the list until the next call of DownloadOf sweeps them out.
    /// </summary>
    readonly List<AssetFileDownloadRequest> underWay = [];

    public void DownloadTemporaryResource(string url, uint version, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null)
    {
        if (string.IsNullOrEmpty(url))
        {
            Log.ErrorFormat("Invalid url `{0}`.", url);
            progress?.Invoke(1);
            failed?.Invoke(new FailedProcessingAssetFileDownloadRequest(url ?? ""));
            return;
        }
        string path = AssetsUtility.GetTemporaryCachePathForUrl(url);
        // Use does more than find the path: it renews the access time, by which RemoveUnused later
        // picks what goes.
        if (Cache.IsCachedVersionUpToDate(path, version) && Cache.Use(path) is not null)
        {
            progress?.Invoke(1);
            succeeded?.Invoke(new EndedAssetFileDownloadRequest(url, Cache.GetFile(path)!, isSuccessful: true));
            return;
        }
        Log.InfoFormat("Downloading resource \"{0}\" from remote server...", url);
        DownloadOf(url, path, version).StartOrJoin(progress, succeeded, failed);
    }

    /// <summary>
    /// A newer file will do too: version 3 in the cache satisfies a request for 2, with a warning
    /// in the log. Asking doesn't renew the access time.
    /// </summary>
    public bool IsTemporaryResourceUpToDate(string url, uint version) =>
        Cache.IsCachedVersionUpToDate(AssetsUtility.GetTemporaryCachePathForUrl(url), version);

    public void DeleteTemporaryResource(string url) => Cache.DeleteFile(AssetsUtility.GetTemporaryCachePathForUrl(url));

    public string? GetCachedTemporaryResourcePath(string url) => Cache.Use(AssetsUtility.GetTemporaryCachePathForUrl(url));

    public ITextureRequest LoadTemporaryTexture(string url, uint version, Action<ITextureRequest>? ended = null, Action<ITextureRequest>? progressUpdated = null)
    {
        var request = new TextureRequest();
        request.Finished += ended;
        request.ProgressUpdated += progressUpdated;
        LoadTemporary(request, url, version);
        return request;
    }

    public IBundleRequest LoadTemporaryBundle(string url, uint version, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null)
    {
        var request = new BundleRequest();
        request.Finished += ended;
        request.ProgressUpdated += progressUpdated;
        LoadTemporary(request, url, version);
        return request;
    }

    void LoadTemporary(AssetRequest request, string url, uint version)
    {
        string path = AssetsUtility.GetTemporaryCachePathForUrl(url);
        if (Cache.IsCachedVersionUpToDate(path, version) && Cache.Use(path) is { } file)
        {
            Log.InfoFormat("Will load resource '{0}' from local cache under path '{1}'.", url, file);
            // The cache path goes along so that a file that can't be turned into a texture or
            // bundle is deleted and fetched anew next time.
            AssetsResourcesLoader.LoadResourceFromFile(request, file, path);
            return;
        }
        Log.InfoFormat("Will download resource '{0}' from remote server.", url);
        AssetsResourcesLoader.DownloadResourceFromRemoteAndLoad(request, DownloadOf(url, path, version), path);
    }

    /// <summary>A new download, or the one of that file that is under way.</summary>
    AssetFileDownloadRequest DownloadOf(string url, string path, uint version)
    {
        underWay.RemoveAll(static download => download.IsDone);
        // One path may be listed twice, as a cancelled download and its successor, so the last one
        // counts. If that is cancelled too, the new download gets it as Before; otherwise the
        // caller joins it.
        var known = underWay.FindLast(download => download.RelativeSavePath == path);
        if (known is { IsCancelled: false })
            return known;
        var download = new AssetFileDownloadRequest(url, path, version, configNode.timeout, LargestTemporaryFile) { Before = known };
        underWay.Add(download);
        return download;
    }

    /// <summary>Files of resources that the configuration has no more.</summary>
    void RemoveUndefined()
    {
        if (Cache.GetFilesInDirectory(AssetsUtility.ResourcesDirectory) is not { Count: > 0 } files)
            return;
        var defined = new HashSet<string>();
        foreach (var resource in configNode.resources)
            foreach (var variant in resource.AllVariants)
                defined.UnionWith(PlacesOf(resource, variant));
        // The paths on both sides lack the ending that fits the content, so they can be compared
        // directly.
        foreach (string file in files.Where(file => !defined.Contains(file)))
        {
            Log.InfoFormat("Removed undefined assets resource from the cache: {0}", file);
            Cache.DeleteFile(file);
        }
    }

    /// <summary>Where its file may lie, today's place and the older one.</summary>
    static string[] PlacesOf(AssetsResource resource, AssetsResourceVariant variant)
    {
        try
        {
            // Either call throws for names that lead out of the cache; the entry is then logged
            // and skipped, so the start goes on. An empty server path would throw as well and lose
            // today's place with it, hence the test.
            string place = CachePath(resource.identifier, variant);
            return variant.serverRelativePath.Trim('/').Length == 0 ? [place] : [place, AssetsUtility.GetFilePathInCache(variant.serverRelativePath)];
        }
        catch (ArgumentException e)
        {
            Log.ErrorFormat("The configuration's resource \"{0}\" can't be had: {1}", resource.identifier, e.Message);
            return [];
        }
    }

    /// <summary>Temporary files that nobody has used for long; and if all together are too large, those that waited longest.</summary>
    void RemoveUnused()
    {
        var oldest = Clock.UtcNow.UtcDateTime - TimeSpan.FromDays(configNode.temporaryResourcesRetention);
        long total = 0;
        foreach (string file in Cache.GetFilesInDirectory(AssetsUtility.TemporaryDirectory).OrderByDescending(Cache.GetLastAccessTimeToFile))
        {
            // Files come newest first and the sum never shrinks, even for deleted ones. With 150,
            // 40 and 20 MB the sums are 150, 190 and 210: the third goes, and so does everything
            // older, however small.
            total += Cache.GetLength(file);
            if (total <= LargestTemporaryDirectory && Cache.GetLastAccessTimeToFile(file) >= oldest)
                continue;
            Log.InfoFormat("Removed unused assets temporary file from the cache: {0}", file);
            Cache.DeleteFile(file);
        }
    }
}
