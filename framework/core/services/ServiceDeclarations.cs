using Talvori.Utility;

namespace Talvori;

/// <summary>Lets the configuration choose the class behind a service's interface.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface, Inherited = false)]
public sealed class ServiceTypeKeyAttribute : Attribute
{
    /// <summary>The path in the configuration that may name the class.</summary>
    public string TypeKey { get; set; } = "";

    /// <summary>The class if the configuration names none. The build may lack it: then there is no such service.</summary>
    public string DefaultType { get; set; } = "";
}

/// <summary>The services that must exist, once each, and that start before this one.</summary>
/// <remarks>
/// An empty list isn't the same as none: a class that declares neither list starts after all services whose class the configuration chooses.
/// </remarks>
public class RequiredServicesAttribute : ServiceListAttribute
{
    public RequiredServicesAttribute() { }
    public RequiredServicesAttribute(params Type[] types) : base(types) { }
    public RequiredServicesAttribute(params string[] typeNames) : base(typeNames) { }

    public IReadOnlyList<string> RequiredServicesTypeNames => TypeNames;
}

/// <summary>The services that start before this one if the build has them.</summary>
public class InitializeAfterServicesAttribute : ServiceListAttribute
{
    public InitializeAfterServicesAttribute() { }
    public InitializeAfterServicesAttribute(params Type[] types) : base(types) { }
    public InitializeAfterServicesAttribute(params string[] typeNames) : base(typeNames) { }

    public IReadOnlyList<string> ServicesTypeNames => TypeNames;
}

/// <summary>A list of services, by type, or by name for those that the assembly can't see: the full one, or one that it had before.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public abstract class ServiceListAttribute : Attribute
{
    readonly Type[] types = [];

    protected ServiceListAttribute() { }

    protected ServiceListAttribute(Type[] types)
    {
        this.types = types;
        TypeNames = [.. types.Select(type => type.FullName!)];
    }

    protected ServiceListAttribute(string[] typeNames) => TypeNames = typeNames;

    protected IReadOnlyList<string> TypeNames { get; } = [];

    internal IReadOnlyList<ServiceReference> Resolve() =>
        [.. TypeNames.Select((name, i) => new ServiceReference(name, i < types.Length ? types[i] : ReflectionUtility.GetTypeIncludingFormerNames(name)))];
}

/// <param name="Type">Null if the program knows no type of that name.</param>
sealed record ServiceReference(string Name, Type? Type);
