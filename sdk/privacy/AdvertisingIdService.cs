/*
 * Asks the device for the advertising identifier and remembers the consent status that comes with
 * it. A request opens the shared question and starts the derived class's fetch;
 * OnAdvertisingIdInfoReceived then updates the cache, tells the listeners and completes the task
 * for all who wait.
 */
using Talvori.Privacy;
using Talvori.Sdks;
using Tumble.Objects;
using Tumble.Time;

namespace Talvori.AdvertisingId;

/// <summary>Keeps the last answer of the device; all who ask while one is awaited share it.</summary>
public abstract class AdvertisingIdService : CoreService, IAdvertisingIdService
{
    readonly SharedQuestion<AdvertisingIdInfo> question = new();
    /// <summary>
    /// Null before the first answer. Only its status is read, so an answer with the same status
    /// isn't stored.
    /// </summary>
    AdvertisingIdInfo? cached;

    public event Action<ConsentStatus>? ConsentStatusChanged;

    public ConsentStatus GetCachedConsentStatus() => cached?.ConsentStatus ?? ConsentStatus.Unknown;

    public Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync()
    {
        Log.InfoFormat("{0}::GetAdvertisingIdInfo", GetType().Name);
        return question.Ask(FetchAdvertisingIdInfo);
    }

    /// <summary>
    /// Must lead to OnAdvertisingIdInfoReceived, even on failure, because only that closes the
    /// question.
    /// </summary>
    protected abstract void FetchAdvertisingIdInfo();

    /// <summary>Takes the status that the system gave. The same status again changes nothing.</summary>
    protected void OnAdvertisingIdInfoReceived(AdvertisingIdInfo info)
    {
        Log.InfoFormat("{0}::OnAdvertisingIdInfoReceived AdvertisingIdInfo.ConsentStatus: {1}", GetType().Name, info.ConsentStatus);
        // Before the first answer the left side is null, which differs from every status, so even
        // Unknown raises the event.
        if (cached?.ConsentStatus != info.ConsentStatus)
        {
            // Stored first, so that a handler that asks for the cached status gets the new one.
            cached = info;
            Events.Each(ConsentStatusChanged, heard => heard(info.ConsentStatus));
        }
        question.Answer(info);
    }

    protected override void Initialize() { }
    protected override void Deinitialize() { }
}

public sealed class AndroidAdvertisingIdService : AdvertisingIdService
{
    /// <summary>
    /// The status follows from isLimited alone: true gives Denied, false gives Granted.
    /// </summary>
    protected override void FetchAdvertisingIdInfo() => Outside.AdvertisingId.Fetch((isLimited, id, error) => MainThread.Do(() =>
        OnAdvertisingIdInfoReceived(new AdvertisingIdInfo
        {
            Id = id, ErrorMessage = error, ConsentStatus = isLimited ? ConsentStatus.Denied : ConsentStatus.Granted,
        })));
}
