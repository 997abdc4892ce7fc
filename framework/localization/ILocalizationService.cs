using Talvori.Initialization;

namespace Talvori.Localization;

/// <summary>Every text in the player's language.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(TypeKey = "servicesFacade/servicesConfig/localizationServiceType", DefaultType = "Talvori.Localization.LocalizationService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface ILocalizationService : IAsyncCoreService;
