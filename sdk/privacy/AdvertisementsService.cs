using Talvori.Initialization;
using Tumble.Time;

namespace Talvori.Advertisements;

public interface IAdvertisingIdentifierStatus
{
    bool IsSupported { get; }
    string AdvertisingIdentifier { get; }
    string ErrorMessage { get; }
}

public sealed record AdvertisingIdentifierStatus(bool IsSupported, string AdvertisingIdentifier, string ErrorMessage) : IAdvertisingIdentifierStatus;

/// <summary>An older way to the advertising identifier, for those who don't ask for consent.</summary>
[ServiceIdentifyingType]
public interface IAdvertisementsService : ICoreService
{
    /// <summary>All who ask while an answer is awaited share it.</summary>
    Task<IAdvertisingIdentifierStatus> GetAdvertisingIdentifierStatusAsync();
}

public sealed class AdvertisementsService : CoreService, IAdvertisementsService
{
    TaskCompletionSource<IAdvertisingIdentifierStatus>? pending;

    public Task<IAdvertisingIdentifierStatus> GetAdvertisingIdentifierStatusAsync()
    {
        if (pending is not null)
            return pending.Task;
        var asked = pending = new TaskCompletionSource<IAdvertisingIdentifierStatus>();
        try
        {
            Outside.AdvertisingId.Fetch((_, id, error) => MainThread.Do(() => Complete(new AdvertisingIdentifierStatus(true, id, error))));
        }
        catch
        {
            pending = null;
            throw;
        }
        return asked.Task;
    }

    void Complete(IAdvertisingIdentifierStatus status)
    {
        var asked = pending;
        pending = null;
        asked?.TrySetResult(status);
    }

    protected override void Initialize() { }
    protected override void Deinitialize() { }
}
