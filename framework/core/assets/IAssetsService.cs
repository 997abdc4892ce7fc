using Talvori.Initialization;

namespace Talvori.Assets;

/// <summary>Brings files that aren't shipped with the game, and keeps them.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/assetsServiceType", DefaultType = "Talvori.Assets.AssetsService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAssetsService : ICoreService;
