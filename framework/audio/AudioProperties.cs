using Talvori.Data;

namespace Talvori.Audio;

/// <summary>The player's sound settings. They lie where settings of this machine do.</summary>
static class AudioProperties
{
    public static SmartProperty<T> GetPersistentProperty<T>(string key, T defaultValue)
    {
        var property = Core.GetService<IDataService>() is { } data ? data.GetProperty(key, defaultValue, data.DefaultLocalContainerKey) : null;
        property ??= new SmartProperty<T>(defaultValue);
        Log.InfoFormat("Audio Properties got persistent property with a key: '{0}' and a value: '{1}'.", key, property.Value);
        return property;
    }
}
