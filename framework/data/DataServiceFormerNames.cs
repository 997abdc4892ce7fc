/*
 * Forwards calls made under older method names to IDataService, so that callers still compile,
 * with a warning that names the replacement. The deleting and availability calls go straight on.
 * The clearing ones wait for the deletion, then restart the framework through DataService, and
 * hand back the deletion's result.
 */
namespace Talvori.Data;

/// <summary>Operations under the names that they had, for callers that still use them.</summary>
public static class DataServiceFormerNames
{
    [Obsolete($"Use {nameof(IDataService.DeletePropertyWithoutSave)}")]
    public static bool RemoveProperty(this IDataService service, string key) => service.DeletePropertyWithoutSave(key);

    [Obsolete($"Use {nameof(IDataService.DeletePropertyAndSave)}")]
    public static Task<bool> DeleteProperty(this IDataService service, string key) => service.DeletePropertyAndSave(key);

    [Obsolete($"Use {nameof(IDataService.DeletePropertiesAndSave)}")]
    public static Task<bool> DeleteProperties(this IDataService service, IReadOnlyCollection<string> keys) => service.DeletePropertiesAndSave(keys);

    /// <summary>
    /// The argument goes on unchanged as a container key.
    /// </summary>
    [Obsolete($"Use {nameof(IDataService.IsContainerAvailable)}")]
    public static bool IsPersistanceSupported(this IDataService service, string persistence) => service.IsContainerAvailable(persistence);

    /// <summary>Clears, and restarts the framework whether that succeeded or not. The program doesn't end.</summary>
    [Obsolete($"Use {nameof(IDataService.ClearAll)}")]
    public static async Task<bool> ClearAllAndReinitialize(this IDataService service)
    {
        // An exception from ClearAll leaves the method here, before the restart.
        bool isCleared = await service.ClearAll();
        await DataService.RestartFramework();
        return isCleared;
    }

    [Obsolete($"Use {nameof(IDataService.Clear)}")]
    public static async Task<bool> ClearAndReinitialize(this IDataService service, string containerKey)
    {
        bool isCleared = await service.Clear(containerKey);
        await DataService.RestartFramework();
        return isCleared;
    }

    /// <summary>
    /// Takes the path of ClearAllAndReinitialize, so it restarts and doesn't quit. The plain Task
    /// lets a caller await the end, but hides whether the clearing succeeded.
    /// </summary>
    [Obsolete($"Use {nameof(IDataService.ClearAll)}")]
    public static Task ClearAllAndQuit(this IDataService service) => service.ClearAllAndReinitialize();

    [Obsolete($"Use {nameof(IDataService.Clear)}")]
    public static Task ClearAndQuit(this IDataService service, string containerKey) => service.ClearAndReinitialize(containerKey);
}
