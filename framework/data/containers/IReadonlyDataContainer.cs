namespace Talvori.Data;

/// <summary>The stored values of a container, to look at.</summary>
public interface IReadonlyDataContainer
{
    bool IsInitialized { get; }
    Task<bool> Initialize();

    /// <summary>The default, with an error, if there is no such property.</summary>
    T? GetPropertyValue<T>(string key, T? defaultValue = default);
}
