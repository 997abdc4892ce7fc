/*
 * Sends the versions of the SDK, its ads and its attribution part to the attribution service once,
 * as this service is initialized.
 */
using Talvori;
using Talvori.Attribution;
using Talvori.Initialization;

namespace Quillfen.HyperCasual;

/// <summary>Tells the attribution service which versions of the SDK and its ads it works with.</summary>
[RequiredServices(typeof(IAttributionService))]
public sealed class PomkitService : CoreService
{
    protected override void Initialize() => SendAdditionalData();
    protected override void Deinitialize() { }

    static void SendAdditionalData()
    {
        Log.Info("PomkitService :: SendAdditionalData");
        // Whatever fails in here is only logged, so Initialize still ends normally.
        try
        {
            Core.GetService<IAttributionService>()!.SetAdditionalData(new Dictionary<string, string>
            {
                ["pomkit"] = $"{POMKIT.Version} {IronSourceProvider.Tag}",
                ["ads"] = PomkCoreModules.VersionOf("advertisements"),
                ["af"] = PomkCoreModules.VersionOf("appsflyer_sdk"),
            });
        }
        catch (Exception e)
        {
            Log.Error("PomkitService :: SendAdditionalData Problem with ");
            Log.ErrorFormat("Error while sending AppsFlyer Additional Metadata.\n{0}\n{1}", e.Message, e.StackTrace);
        }
    }
}
