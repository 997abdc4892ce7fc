/*
 * Gets a setting from the data service's default local container or, if there is no service or it
 * returns null, makes a property from the default value, so callers always have one to work with.
 */
using Talvori.Data;

namespace Talvori.Audio;

/// <summary>The player's sound settings. They lie where settings of this machine do.</summary>
static class AudioProperties
{
    public static SmartProperty<T> GetPersistentProperty<T>(string key, T defaultValue)
    {
        var property = Core.GetService<IDataService>() is { } data ? data.GetProperty(key, defaultValue, data.DefaultLocalContainerKey) : null;
        property ??= new SmartProperty<T>(defaultValue);
        // Serves the log line only.
        string type = defaultValue switch { float => "float", int => "int", _ => "bool" };
        Log.InfoFormat("Audio Properties got persistent {0} property with a key: '{1}' and a value: '{2}'.", type, key, property.Value);
        return property;
    }
}
