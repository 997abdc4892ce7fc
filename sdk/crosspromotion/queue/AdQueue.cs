namespace Talvori.CrossPromo;

/// <summary>
/// The ads of one placement, which take turns: an impression moves on to the next one. Those whose files aren't here yet are passed over, and
/// shown first once they are.
/// </summary>
public sealed class AdQueue(string placementId, CrossPromoService service)
{
    const int DownloadPriority = 2;

    public readonly string placementId = placementId;
    public readonly List<AdData> queue = [];

    readonly Lock queueLock = new();

    /// <summary>Places of ads that were passed over.</summary>
    readonly List<int> notReadyElements = [];

    int currentAdIndex;
    bool isAnyAdReady;

    public void StartDownloadingAssets(int count)
    {
        Log.InfoFormat("[CP] Starting assets prewarm for placement {0}", placementId);
        for (int i = Math.Min(count, queue.Count); i > 0; i--)
            QueueNextAdForDownload();
    }

    /// <summary>Goes on to the next ad, after an impression.</summary>
    public void Advance()
    {
        if (queue.Count == 0)
            return;
        if (currentAdIndex >= queue.Count)
            currentAdIndex = 0;
        queue[currentAdIndex++].RotateContent();
        QueueNextAdForDownload();
    }

    /// <summary>The next ad that is ready. It stays the same one until an impression, unless one arrives that was passed over before.</summary>
    /// <param name="requireHostContent">It must have a page.</param>
    /// <param name="requireAssetContent">It must have a film.</param>
    public AdData? GetNextReadyQueueElement(bool requireHostContent, bool requireAssetContent)
    {
        lock (queueLock)
        {
            isAnyAdReady = isAnyAdReady || Enumerable.Range(0, queue.Count).Any(IsReady);
            if (!isAnyAdReady)
                return null;
            if (currentAdIndex >= queue.Count)
                currentAdIndex = 0;
            int late = notReadyElements.FindIndex(IsReady);
            if (late >= 0)
            {
                var ad = queue[notReadyElements[late]];
                notReadyElements.RemoveAt(late);
                return ad;
            }
            for (int i = 0; i < queue.Count; i++, currentAdIndex = (currentAdIndex + 1) % queue.Count)
                if (!notReadyElements.Contains(currentAdIndex) && IsReadyOrNoted(currentAdIndex))
                    return queue[currentAdIndex];
            return null;
        }

        bool IsReady(int index) => MayShow(queue[index], requireHostContent, requireAssetContent) && HasFiles(queue[index]);

        bool IsReadyOrNoted(int index)
        {
            if (!MayShow(queue[index], requireHostContent, requireAssetContent))
                return false;
            if (HasFiles(queue[index]))
                return true;
            notReadyElements.Add(index);
            return false;
        }
    }

    public bool IsNextAdAvailable(bool requireHostContent, bool requireAssetContent) =>
        GetNextReadyQueueElement(requireHostContent, requireAssetContent) is not null;

    /// <summary>Asks for the files of the first ad that lacks some, and doesn't wait for them already. Another ad may have asked for the same.</summary>
    public void QueueNextAdForDownload()
    {
        lock (queueLock)
            foreach (var ad in queue)
                if (!HasFiles(ad) && !IsInstalled(ad) && (Ask(ad, ad.CurrentContent?.VideoAsset, isContent: true) | Ask(ad, ad.CurrentContent?.HtmlAsset, isContent: false)))
                    return;
    }

    /// <returns>Whether it is on its way only now.</returns>
    bool Ask(AdData ad, Asset? asset, bool isContent) =>
        asset is { IsReady: false } && service.AssetsDownloadManager.QueueAssetDownload(asset.RemoteUri!, isContent, ad, DownloadPriority);

    bool MayShow(AdData ad, bool needsPage, bool needsFilm) =>
        ad.CurrentContent is { } content
        && (!needsPage || !string.IsNullOrEmpty(content.HtmlAsset?.RemoteUri))
        && (!needsFilm || !string.IsNullOrEmpty(content.VideoAsset?.RemoteUri))
        && !IsInstalled(ad);

    bool IsInstalled(AdData ad) => !service.CanShowAd(new AdFilterArgs(ad.internalIdentifier ?? "", ad.internalIdentifier ?? "", name: ad.name ?? ""));

    static bool HasFiles(AdData ad) => ad.ContentAssetReady && ad.HostAssetReady;
}
