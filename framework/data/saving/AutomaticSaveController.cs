/*
 * Turns events of the properties and of the runtime host into save requests to DataSaveController.
 * Between AttachSaveEvents and DetachSaveEvents, a created or updated property is saved
 * immediately if its container's mode is Aggresive, and a pause or quit of the application saves
 * each container whose mode isn't ManualOnly. The tasks of these saves are dropped, so their
 * results are not looked at here.
 */
using Talvori.Engine;

namespace Talvori.Data;

/// <summary>Saves containers without being asked, each as its saving mode says. Such a save is done when the change is.</summary>
public sealed class AutomaticSaveController(Properties properties, DataContainerControllers dataContainerControllers, DataSaveController dataSaveController)
{
    /// <summary>
    /// Kept from attaching so that detaching unsubscribes from the same host, even if
    /// Core.RuntimeHost has changed meanwhile.
    /// </summary>
    IRuntimeHostService? host;

    public void AttachSaveEvents()
    {
        properties.PropertyCreated += OnPropertyCreated;
        properties.PropertyUpdated += OnPropertyUpdated;
        host = Core.RuntimeHost;
        if (host is null)
            return;
        host.ApplicationPause += OnApplicationPause;
        host.ApplicationQuit += SaveContainers;
    }

    public void DetachSaveEvents()
    {
        properties.PropertyCreated -= OnPropertyCreated;
        properties.PropertyUpdated -= OnPropertyUpdated;
        if (host is { IsInitialized: true })
        {
            host.ApplicationPause -= OnApplicationPause;
            host.ApplicationQuit -= SaveContainers;
        }
        host = null;
    }

    void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            SaveContainers();
    }

    void SaveContainers()
    {
        foreach (var controller in dataContainerControllers.Controllers.Values)
            if (controller.Configuration.savingMode != SavingMode.ManualOnly)
                _ = dataSaveController.SaveContainer(controller.Key, isImmediate: true);
    }

    void OnPropertyCreated(PropertyData data) => SaveEagerly(data, "Saving property '{0}' in container '{1}' because it was just created.");
    void OnPropertyUpdated(PropertyData data) => SaveEagerly(data, "Saving property '{0}' in container '{1}' because its value changed.");

    void SaveEagerly(PropertyData data, string reason)
    {
        // A key without a controller gives null, which differs from Aggresive too, so such a
        // property is skipped.
        if (dataContainerControllers.Get(data.CurrentDataContainerKey)?.Configuration.savingMode != SavingMode.Aggresive)
            return;
        Log.InfoFormat(reason, data.Key, data.CurrentDataContainerKey);
        _ = dataSaveController.SaveProperty(data.Key, isImmediate: true);
    }
}
