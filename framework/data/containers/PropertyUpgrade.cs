using Talvori.Data.Configuration;
using Talvori.Utility;

namespace Talvori.Data;

/// <summary>Brings values that an older release stored into the form of this one.</summary>
static class PropertyUpgrade
{
    /// <summary>Runs the converters that the value hasn't been through. If one can't be made, the value stays as it was.</summary>
    public static void Apply(PropertyData data, PropertyDefinition definition)
    {
        var value = data.Property;
        for (int i = (int)data.Version; i < definition.converters.Count; i++)
        {
            if (ReflectionUtility.CreateInstance(definition.converters[i]) is not ISmartPropertyConverter converter)
            {
                Log.ErrorFormat("Unable to create converter '{0}'. Data of property '{1}' will not be updated", definition.converters[i], data.Key);
                return;
            }
            value = converter.ConvertSmartProperty(value);
        }
        data.Property = value;
        data.Version = Math.Max(data.Version, (uint)definition.converters.Count);
    }
}
