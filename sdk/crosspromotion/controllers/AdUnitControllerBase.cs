/*
 * Sorts the service's waterfall entries into one queue per placement, and answers from these
 * queues which ad comes next. SetWaterfallsData must run first: until then IsAvailable is false
 * and FindQueue gives null. Derived controllers make the ads themselves in GetAdForPlacement,
 * mostly by way of FindQueue.
 */
namespace Talvori.CrossPromo;

/// <summary>Keeps a queue of ads for each placement.</summary>
public abstract class AdUnitControllerBase(CrossPromoService service) : IAdUnitController
{
    protected readonly Dictionary<string, AdQueue> placementQueues = [];

    public bool IsAvailable { get; private set; }

    public abstract AdUnit SupportedAdUnit { get; }

    /// <summary>Null while the service doesn't run.</summary>
    public string? DefaultPlacement => service.GetAdUnitConfiguration(SupportedAdUnit)?.defaultPlacementIdentifier;

    public virtual void Initialize() { }
    public virtual void Deinitialize() { }

    public virtual IAd? GetAdForPlacement(string placement) => null;

    public virtual void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        placementQueues.Clear();
        foreach (var entry in entries)
        {
            // Entries for one placement share a queue and keep their order: targets A, B, A give
            // two queues, with the first and third entry in A's.
            if (!placementQueues.TryGetValue(entry.targetPlacement, out var queue))
                placementQueues[entry.targetPlacement] = queue = new AdQueue(entry.targetPlacement, service);
            queue.queue.Add(AdData.FromWaterfallEntry(entry));
        }
        // Zero when the service has no configuration for the unit. Downloads start only after all
        // entries are queued.
        int inAdvance = service.GetAdUnitConfiguration(SupportedAdUnit)?.adsDownloadedInAdvance ?? 0;
        foreach (var queue in placementQueues.Values)
            queue.StartDownloadingAssets(inAdvance);
        // Stays true from here on, even after an empty list; lookups then fail because there is no
        // queue.
        IsAvailable = true;
    }

    /// <summary>Whether there is an ad for this very placement: those of the default one don't count here.</summary>
    public bool IsAdAvailableForPlacement(string placement) =>
        IsAvailable && placementQueues.TryGetValue(placement, out var queue) && queue.IsNextAdAvailable(requireHostContent: false, requireAssetContent: true);

    /// <summary>
    /// A placement without a queue of its own is passed over silently.
    /// </summary>
    public void AdvanceQueue(string placement)
    {
        if (string.IsNullOrEmpty(placement))
            Exceptions.Throw(new ArgumentNullException(nameof(placement)));
        else
            placementQueues.GetValueOrDefault(placement)?.Advance();
    }

    /// <summary>The placement's own, else the default one's.</summary>
    protected AdQueue? FindQueue(string placement) =>
        !IsAvailable ? null
        : placementQueues.TryGetValue(placement, out var queue) ? queue
        : DefaultPlacement is { } usual ? placementQueues.GetValueOrDefault(usual)
        : null;
}
