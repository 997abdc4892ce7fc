using Talvori.Assets;
using Talvori.Web;

namespace Talvori.CrossPromo;

/// <summary>
/// Fetches the films and pages of ads before anybody asks for them: each address once, a few at a time, the lowest priority value first. An ad
/// is ready when its files are here.
/// </summary>
public sealed class AssetsDownloadManager
{
    const uint Version = 1;

    readonly Lock requestLock = new();   // taken inside a queue's own, never the other way round
    readonly Dictionary<string, AssetRequest> requests = [];
    readonly PriorityQueue<AssetRequest, (float Value, int Order)> queue = new();
    int activeDownloads, order;

    public int MaximumActiveDownloads { get; set; } = 3;

    /// <summary>Whether it waits for its turn; what is on its way or here doesn't.</summary>
    public bool IsQueued(string assetUrl)
    {
        lock (requestLock)
            return requests.TryGetValue(assetUrl, out var request) && IsWaiting(request);
    }

    /// <summary>Asked for again by another ad, it comes earlier. What failed once isn't tried again.</summary>
    /// <param name="isContent">A film, else a page.</param>
    /// <returns>False if this ad had asked for it before.</returns>
    public bool QueueAssetDownload(string remoteUrl, bool isContent, AdData element, int priority)
    {
        lock (requestLock)
        {
            bool isNew = true;
            if (requests.TryGetValue(remoteUrl, out var request))
            {
                isNew = !request.elements.Contains(element);
                if (isNew)
                    request.elements.Add(element);
                if (request.localUrl.Length > 0)
                    request.HandOut();
                else if (queue.Remove(request, out _, out var old))
                    queue.Enqueue(request, (Math.Min(old.Value / 2, priority / 2f), order++));
            }
            else
            {
                requests[remoteUrl] = request = new AssetRequest(remoteUrl, isContent) { elements = { element } };
                queue.Enqueue(request, (priority, order++));
            }
            ProcessNextQueueElement();
            return isNew;
        }
    }

    /// <summary>Starts no more downloads; those under way still arrive.</summary>
    public void StopAllDownloads()
    {
        lock (requestLock)
            queue.Clear();
    }

    bool IsWaiting(AssetRequest request) => queue.UnorderedItems.Any(waiting => waiting.Element == request);

    void ProcessNextQueueElement()
    {
        if (activeDownloads >= MaximumActiveDownloads || Core.Assets is not { } assets || !queue.TryDequeue(out var request, out _))
            return;
        if (House.FileBehind(request.remoteUrl) is { } file)   // shown from where it lies: a copy would take the saved game's room
        {
            request.localUrl = file;
            request.HandOut();
            ProcessNextQueueElement();
            return;
        }
        activeDownloads++;
        assets.DownloadTemporaryResource(request.remoteUrl, Version, null, OnContentAssetDownloadSucceeded, OnContentAssetDownloadFailed);
    }

    void OnContentAssetDownloadSucceeded(IAssetFileDownloadRequest download)
    {
        Log.InfoFormat("[CP] Received asset {0} {1}", download.FileUrl, download.DestinationPath);
        lock (requestLock)
            if (requests.TryGetValue(download.FileUrl, out var request))
            {
                request.localUrl = download.DestinationPath;
                request.HandOut();
            }
            else
                Log.WarningFormat("[CP] Could not find matching request for url {0}", download.FileUrl);
        activeDownloads--;
        ProcessNextQueueElement();
    }

    void OnContentAssetDownloadFailed(IAssetFileDownloadRequest download)
    {
        activeDownloads--;
        if (download.StatusCode == AssetsRequestStatusCode.NoSpaceOnDisk)
        {
            ProcessNextQueueElement();   // the log knows already
            return;
        }
        string failure = $"[CP] Could not download asset {download.FileUrl} with error {download.Error} status code {download.StatusCode}";
        if (Internet.IsOffline)
            Log.Warning(failure);   // nobody's fault
        else
            Log.Error(failure);
        ProcessNextQueueElement();
    }

    /// <summary>One address, and the ads that wait for it.</summary>
    sealed class AssetRequest(string remoteUrl, bool isContent)
    {
        public readonly string remoteUrl = remoteUrl;
        public readonly bool isContent = isContent;
        public string localUrl = "";
        public List<AdData> elements = [];

        /// <summary>To the film or page of that address: an ad may have turned to another one meanwhile.</summary>
        public void HandOut()
        {
            foreach (var content in elements.SelectMany(ad => ad.contents ?? []))
                if ((isContent ? content.VideoAsset : content.HtmlAsset) is { } asset && asset.RemoteUri == remoteUrl)
                    asset.LocalUri = localUrl;
        }
    }
}
