namespace Talvori.Initialization;

/// <summary>Marks the interface by which a service is found and named in other services' lists.</summary>
[AttributeUsage(AttributeTargets.Interface, Inherited = false)]
public sealed class ServiceIdentifyingTypeAttribute : Attribute;

/// <summary>Says what a service's failure means for the others.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface, Inherited = false)]
public sealed class ServiceInitializationConfigurationAttribute : Attribute
{
    /// <summary>Whether nothing runs without it: its failure then ends the whole start.</summary>
    public bool FailCoreInitializationOnServiceInitializationFail { get; set; }
}
