using Talvori.Data.Configuration;
using Talvori.Utility;

namespace Talvori.Data;

/// <summary>Brings values that an older release stored into the form of this one.</summary>
static class PropertyUpgrade
{
    /// <summary>Runs the converters that the value hasn't been through. If one can't be made or fails, the value stays as it was.</summary>
    public static void Apply(PropertyData data, PropertyDefinition definition)
    {
        var value = data.Property;
        foreach (string converter in definition.converters.Skip((int)Math.Min(data.Version, int.MaxValue)))
        {
            if (Convert(value, converter) is not { } converted)
            {
                Log.ErrorFormat("Unable to create converter '{0}'. Data of property '{1}' will not be updated", converter, data.Key);
                return;
            }
            value = converted;
        }
        data.Property = value;
        data.Version = Math.Max(data.Version, (uint)definition.converters.Count);
    }

    static ISmartProperty? Convert(ISmartProperty value, string converter)
    {
        try
        {
            return (ReflectionUtility.CreateInstance(converter) as ISmartPropertyConverter)?.ConvertSmartProperty(value);
        }
        catch (Exception e)
        {
            Log.Error(e);
            return null;
        }
    }
}
