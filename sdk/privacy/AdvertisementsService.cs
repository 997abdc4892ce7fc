using Talvori.Initialization;
using Talvori.Sdks;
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
    /// <summary>Asks whether ads may know this player. All who ask while an answer is awaited share it.</summary>
    Task<IAdvertisingIdentifierStatus> GetAdvertisingIdentifierStatusAsync();
}

public sealed class AdvertisementsService : CoreService, IAdvertisementsService
{
    readonly SharedQuestion<IAdvertisingIdentifierStatus> question = new();

    public Task<IAdvertisingIdentifierStatus> GetAdvertisingIdentifierStatusAsync() => question.Ask(() =>
        Outside.AdvertisingId.Fetch((_, id, error) => MainThread.Do(() => question.Answer(new AdvertisingIdentifierStatus(true, id, error)))));

    protected override void Initialize() { }
    protected override void Deinitialize() { }
}
