namespace Tumble.Objects;

/// <summary>Marks a non-public field, or a property, that is authored, stored and cloned like a public field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute;

/// <summary>Leaves a public field out: it is neither authored, stored nor cloned.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;

/// <summary>A name that the type or member had in older files.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface | AttributeTargets.Field | AttributeTargets.Property, AllowMultiple = true, Inherited = false)]
public class FormerNameAttribute(string name) : Attribute
{
    public string Name => name;
}
