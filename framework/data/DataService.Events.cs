/*
 * Gives listeners one place for the events of properties, containers, saving and conflicts. Most
 * events only pass their listeners on to the controller that raises them, so the service keeps no
 * list for these. Property events are its own: the handlers at the end turn a PropertyData into
 * its key and raise them. The controllers exist from the constructor on, so listeners may
 * subscribe before the service is initialized.
 */
using Tumble.Objects;

namespace Talvori.Data;

// The parts raise the events; whoever listens knows only the service.
public sealed partial class DataService
{
    public event Action<string>? PropertyCreated, PropertyRemoved, PropertyDeleted;

    /// <summary>
    /// Subscribing early matters here: Initialize already sets up the configured containers, and a
    /// listener added afterwards misses what was raised then.
    /// </summary>
    public event Action<string>? WillInitializeContainer
    {
        add => dataContainerControllers.WillInitializeContainer += value;
        remove => dataContainerControllers.WillInitializeContainer -= value;
    }

    public event Action<string>? ContainerInitializationSucceeded
    {
        add => dataContainerControllers.ContainerInitializationSucceeded += value;
        remove => dataContainerControllers.ContainerInitializationSucceeded -= value;
    }

    public event Action<string>? ContainerInitializationFailed
    {
        add => dataContainerControllers.ContainerInitializationFailed += value;
        remove => dataContainerControllers.ContainerInitializationFailed -= value;
    }

    public event Action<string>? DataFormatError
    {
        add => dataContainerControllers.DataFormatError += value;
        remove => dataContainerControllers.DataFormatError -= value;
    }

    /// <summary>
    /// From here on the save controller is the source, for containers and for single properties.
    /// </summary>
    public event Action<string>? WillSaveContainer
    {
        add => dataSaveController.WillSaveContainer += value;
        remove => dataSaveController.WillSaveContainer -= value;
    }

    public event Action<string>? SavingContainerSucceeded
    {
        add => dataSaveController.SavingContainerSucceeded += value;
        remove => dataSaveController.SavingContainerSucceeded -= value;
    }

    public event Action<string>? SavingContainerFailed
    {
        add => dataSaveController.SavingContainerFailed += value;
        remove => dataSaveController.SavingContainerFailed -= value;
    }

    /// <summary>
    /// Concerns one property, where WillSaveContainer concerns a container; each is a separate
    /// event of the save controller.
    /// </summary>
    public event Action<string>? WillSaveProperty
    {
        add => dataSaveController.WillSaveProperty += value;
        remove => dataSaveController.WillSaveProperty -= value;
    }

    public event Action<string>? SavingPropertySucceeded
    {
        add => dataSaveController.SavingPropertySucceeded += value;
        remove => dataSaveController.SavingPropertySucceeded -= value;
    }

    public event Action<string>? SavingPropertyFailed
    {
        add => dataSaveController.SavingPropertyFailed += value;
        remove => dataSaveController.SavingPropertyFailed -= value;
    }

    public event Action<string>? DataSaveError
    {
        add => dataSaveController.DataSaveError += value;
        remove => dataSaveController.DataSaveError -= value;
    }

    /// <summary>
    /// Conflict events carry an object instead of a key, and come from the controller that also
    /// answers IsResolvingConflict.
    /// </summary>
    public event Action<IDataConflict>? DataConflict
    {
        add => dataConflictController.DataConflict += value;
        remove => dataConflictController.DataConflict -= value;
    }

    public event Action<IDataConflictResolutionStatus>? DataConflictResolutionFinished
    {
        add => dataConflictController.DataConflictResolutionFinished += value;
        remove => dataConflictController.DataConflictResolutionFinished -= value;
    }

    /// <summary>
    /// Attached in Initialize and detached as the first step of Deinitialize, so changes during the
    /// last save raise nothing here.
    /// </summary>
    void OnPropertyCreated(PropertyData data) => Events.Raise(PropertyCreated, data.Key);

    void OnPropertyRemoved(PropertyData data)
    {
        // One removal raises both events with the same key, PropertyRemoved first; a listener to
        // both hears of it twice.
        Events.Raise(PropertyRemoved, data.Key);
        Events.Raise(PropertyDeleted, data.Key);
    }
}
