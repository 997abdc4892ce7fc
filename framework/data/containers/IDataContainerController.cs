namespace Talvori.Data;

/// <summary>A container as its provider sees it.</summary>
public interface IDataContainerController
{
    /// <summary>Null if there is one of another type under the key.</summary>
    SmartProperty<T>? GetProperty<T>(string key);

    /// <summary>Saves a property at once.</summary>
    Task<bool> SaveProperty(string propertyKey);
}

/// <summary>For providers that want a look at the loaded properties before anybody else.</summary>
public interface IDataContainerControllerPropertiesLoadedCallback
{
    /// <returns>False refuses the container's start.</returns>
    Task<bool> OnPropertiesLoaded(IDataContainerController dataContainerController);
}
