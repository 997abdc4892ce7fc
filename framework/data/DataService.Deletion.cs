/*
 * Removes stored properties, either from memory alone or together with a save of the containers
 * that held them. The public methods with a save lead to the two Delete methods that look keys up,
 * and these to the last one, which marks the entries, saves container by container and takes the
 * marks back on failure. Clearing goes to the container controllers instead, if the configuration
 * allows it.
 */
using Talvori.Data.Configuration;

namespace Talvori.Data;

// Deleting properties, whole containers, and what profiles left.
public sealed partial class DataService
{
    public Task<bool> DeletePropertyAndSave(string key) => Delete(key, isImmediate: false);
    public Task<bool> DeletePropertyAndSaveImmediately(string key) => Delete(key, isImmediate: true);
    public Task<bool> DeletePropertiesAndSave(IReadOnlyCollection<string> keys) => Delete(keys, isImmediate: false);
    public Task<bool> DeletePropertiesAndSaveImmediately(IReadOnlyCollection<string> keys) => Delete(keys, isImmediate: true);
    /// <summary>
    /// Drops the property from memory only; no container is saved here, and readiness isn't
    /// checked.
    /// </summary>
    public bool DeletePropertyWithoutSave(string key) => properties.RemoveProperty(key);

    public void DeletePropertiesWithoutSave(IEnumerable<string> keys)
    {
        foreach (string key in keys)
            properties.RemoveProperty(key);
    }

    /// <summary>
    /// A refusal by MayClear returns false before a controller is asked.
    /// </summary>
    public async Task<bool> ClearAll() => MayClear() && await dataContainerControllers.ClearAll();
    public async Task<bool> Clear(string containerKey) => MayClear() && await dataContainerControllers.Clear(containerKey);

    async Task<bool> Delete(string key, bool isImmediate)
    {
        if (!IsReady("Cannot delete property '{0}' until '{1}' is initialized.", key, nameof(DataService)))
            return false;
        // Shares the path of many keys, with a list of one.
        if (properties.GetPropertyData(key) is { } data)
            return await Delete([data], isImmediate);
        Log.WarningFormat("Unable to remove property '{0}'.Properties does not exist.", key);
        return false;
    }

    async Task<bool> Delete(IReadOnlyCollection<string> keys, bool isImmediate)
    {
        if (!IsReady("Cannot delete properties until '{0}' is initialized.", nameof(DataService)))
            return false;
        // All or nothing: three keys of which two are known give two entries, and nothing is
        // deleted. A key named twice counts twice but is found once, so it is refused too.
        var entries = properties.PropertyData.Values.Where(data => keys.Contains(data.Key)).ToList();
        if (entries.Count == keys.Count)
            return await Delete(entries, isImmediate);
        Log.Warning("Unable to remove all properties. Trying to remove properties that do not exist.");
        return false;
    }

    /// <summary>Saves the containers without them. If one can't be saved, those that are still stored stay.</summary>
    async Task<bool> Delete(List<PropertyData> entries, bool isImmediate)
    {
        if (dataContainerControllers.ContainersOf(entries) is not { } containers)
            return false;
        // Each container gets only its own entries, and all are marked before the first is saved.
        foreach (var container in containers)
            container.SetPropertiesToDelete(entries.Where(data => data.CurrentDataContainerKey == container.Key));
        foreach (var container in containers)
        {
            if (await dataSaveController.SaveContainer(container.Key, isImmediate))
                continue;
            // Takes the marks back in all containers, also in those not reached yet. The first
            // failure ends the loop, so later containers aren't saved.
            foreach (var waiting in containers)
                waiting.ResetPropertiesToDelete(entries);
            return false;
        }
        return true;
    }

    bool MayClear()
    {
        // Only an explicit false forbids it; without a configuration, clearing is allowed.
        if (dataConfigNode is not { allowClear: false })
            return true;
        Log.WarningFormat("'{0}' clearing properties is disabled in '{1}'. Check remote config to change this.", nameof(DataService), nameof(DataConfigNode));
        return false;
    }
}
