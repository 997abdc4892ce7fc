using Talvori.Initialization;

namespace Talvori.CrossPromo;

/// <summary>Has ads for our other games.</summary>
[RequiredServices]
public sealed class CrossPromoService : CoreService
{
    protected override void Initialize() { }
    protected override void Deinitialize() { }

    /// <summary>Null if there is none now. Each call makes a new one.</summary>
    public IAd? GetAd(AdUnit adUnit) => adUnit == AdUnit.Rewarded && House.Next() is { } offer ? new Rewarded(offer) : null;
}
