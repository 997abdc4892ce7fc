using Talvori.Data.Configuration;
using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Data;

/// <summary>
/// All persistent properties by key. A property stays the same object from the first request on: what its container loads later arrives as a
/// change of its value. The configuration decides in which container a property lies, else the request.
/// </summary>
public sealed class Properties
{
    readonly OrderedDictionary<string, PropertyData> propertyData = [];

    public event Action<PropertyData>? PropertyCreated;
    public event Action<PropertyData>? PropertyRemoved;

    /// <summary>The value of any property changed.</summary>
    public event Action<PropertyData>? PropertyUpdated;

    public IReadOnlyDictionary<string, PropertyData> PropertyData => propertyData;

    /// <summary>Properties that belong into another container now, which doesn't store them yet.</summary>
    public IEnumerable<PropertyData> MovedProperties => propertyData.Values.Where(data => data.IsMoved);

    /// <summary>None before the service starts: a property asked for until then gets its container when it is loaded or asked for again.</summary>
    public DataConfigNode? Configuration { get; set; }

    public SmartProperty<T>? GetProperty<T>(string key, T defaultValue = default!) => GetProperty(key, defaultValue, Configuration?.defaultDataContainerKey);

    /// <summary>Null, with an error, if the key stands for a property of another type.</summary>
    public SmartProperty<T>? GetProperty<T>(string key, T defaultValue, string? dataContainerKey)
    {
        if (propertyData.TryGetValue(key, out var data))
            Claim(data, dataContainerKey);
        else
            data = Create(key, new SmartProperty<T>(defaultValue), dataContainerKey);
        return Typed<T>(data);
    }

    /// <summary>For a type that is known only at run time.</summary>
    public ISmartProperty? GetProperty(string key, Type propertyType, object? defaultValue, string? dataContainerKey)
    {
        if (propertyData.TryGetValue(key, out var data))
        {
            Claim(data, dataContainerKey);
            return data.Property;
        }
        return MakeProperty(propertyType, defaultValue) is { } property ? Create(key, property, dataContainerKey).Property : null;
    }

    /// <summary>A property that is never saved, unless somebody asks for it from a container later.</summary>
    public SmartProperty<T>? GetTemporaryProperty<T>(string key, T defaultValue = default!) =>
        Typed<T>(propertyData.GetValueOrDefault(key) ?? Add(key, new SmartProperty<T>(defaultValue), null, 0));

    public Dictionary<string, ISmartProperty> GetProperties(string dataContainerKey) =>
        propertyData.Values.Where(data => data.CurrentDataContainerKey == dataContainerKey).ToDictionary(data => data.Key, data => data.Property);

    public PropertyData? GetPropertyData(string key) => propertyData.GetValueOrDefault(key);
    public bool ContainsPropertyKey(string key) => propertyData.ContainsKey(key);

    public Type? GetPropertyType(string key) => GetPropertyData(key)?.Property.GetType();
    public Type? GetPropertyValueType(string key) => GetPropertyType(key)?.GetGenericArguments()[0];

    public bool RemoveProperty(string key)
    {
        if (!propertyData.Remove(key, out var removed))
            return false;
        removed.PropertyUpdated -= OnUpdated;
        Events.Raise(PropertyRemoved, removed);
        return true;
    }

    /// <summary>Takes in what a container loaded. Nobody hears of a new property this way.</summary>
    public void SetPropertyData(PropertyData loaded)
    {
        if (!propertyData.TryGetValue(loaded.Key, out var known))
        {
            Keep(loaded);
            return;
        }
        known.LoadingDataContainerKey = loaded.LoadingDataContainerKey;
        if (known.Property.GetType() != loaded.Property.GetType())
        {
            Log.ErrorFormat("Property with Key '{0}' was already created with different type '{1}'.", loaded.Key, known.Property.GetType());
            return;
        }
        known.Version = loaded.Version;
        known.Property.Value = loaded.Property.Value;
    }

    public void MoveProperties(string sourceDataContainerKey, string destinationDataContainerKey)
    {
        foreach (var data in propertyData.Values.Where(data => data.CurrentDataContainerKey == sourceDataContainerKey))
            data.RequestDataContainerKey = destinationDataContainerKey;
    }

    public bool WasPropertyMovedToOrFromContainer(string dataContainerKey) =>
        MovedProperties.Any(data => data.CurrentDataContainerKey == dataContainerKey || data.LoadingDataContainerKey == dataContainerKey);

    PropertyData Create(string key, ISmartProperty property, string? requestedContainerKey)
    {
        var (dataContainerKey, version) = Place(key, requestedContainerKey);
        return Add(key, property, dataContainerKey, version);
    }

    PropertyData Add(string key, ISmartProperty property, string? dataContainerKey, uint version)
    {
        Log.InfoFormat("Create Property data '{0}' with default value '{1}', Data Container '{2}', version '{3}'", key, property.Value, dataContainerKey, version);
        var data = new PropertyData
        {
            Key = key,
            Property = property,
            Version = version,
            RequestDataContainerKey = dataContainerKey,
            LoadingDataContainerKey = dataContainerKey,
        };
        Keep(data);
        Events.Raise(PropertyCreated, data);
        return data;
    }

    void Keep(PropertyData data)
    {
        propertyData[data.Key] = data;
        data.PropertyUpdated += OnUpdated;
    }

    void OnUpdated(PropertyData data) => Events.Raise(PropertyUpdated, data);

    /// <summary>The first request with a container decides where the property lies.</summary>
    void Claim(PropertyData data, string? dataContainerKey)
    {
        if (!string.IsNullOrEmpty(data.RequestDataContainerKey))
        {
            if (data.CurrentDataContainerKey != dataContainerKey)
                Log.ErrorFormat("You are trying to access property '{0}' from two different data containers: '{1}' and '{2}'. This is not supported. " +
                    "Call either GetProperty or GetTemporaryProperty for one property key.", data.Key, data.CurrentDataContainerKey, dataContainerKey);
            return;
        }
        if (string.IsNullOrEmpty(dataContainerKey) || Place(data.Key, dataContainerKey) is not ({ } place, var version))
            return;
        data.RequestDataContainerKey = place;
        if (string.IsNullOrEmpty(data.LoadingDataContainerKey))
        {
            data.LoadingDataContainerKey = place;
            data.Version = version;   // its value is of this release
        }
        else if (data.IsMoved)
        {
            Log.InfoFormat("Changing container for property '{0}' from '{1}' to '{2}' based on request change.", data.Key, data.LoadingDataContainerKey, place);
        }
    }

    /// <summary>
    /// The container that the configuration names, else the requested one, with the version of a new value. None, with an error, if there is no
    /// such container.
    /// </summary>
    (string? DataContainerKey, uint Version) Place(string key, string? requested)
    {
        var (configured, definition) = Configuration.FindProperty(key);
        if (configured is not null)
        {
            if (requested is not null && requested != configured.key)
                Log.WarningFormat("Trying to get property '{0}' from container '{1}', but it is configured in Data Config with container '{2}'. " +
                    "Container '{2}' will be used for this property.", key, requested, configured.key);
            return (configured.key, (uint)definition!.converters.Count);
        }
        if (Configuration.FindContainer(requested) is not null)
            return (requested, 0);
        Log.ErrorFormat("Attempting to GetProperty '{0}' from data container '{1}', but '{1}' is not valid data container. Property will not be saved.", key, requested);
        return default;
    }

    static SmartProperty<T>? Typed<T>(PropertyData data)
    {
        if (data.Property is SmartProperty<T> property)
            return property;
        Log.ErrorFormat("Property with Key '{0}' was already created with different type '{1}'.", data.Key, data.Property.GetType());
        return null;
    }

    static ISmartProperty? MakeProperty(Type valueType, object? defaultValue)
    {
        var type = typeof(SmartProperty<>).MakeGenericType(valueType);
        if (defaultValue is not null && defaultValue.GetType() != valueType)
        {
            Exceptions.Throw(new ArgumentException($"Cannot assign value '{defaultValue}' of type '{defaultValue.GetType()}' to SmartProperty of type '{type}'"));
            return null;
        }
        if (ReflectionUtility.CreateInstance(type) is ISmartProperty property)
        {
            if (defaultValue is not null)
                property.Value = defaultValue;
            return property;
        }
        Exceptions.Throw(new InvalidOperationException($"Failed to create SmartProperty of type '{valueType}'"));
        return null;
    }
}
