using Tumble.Objects;

namespace Talvori;

/// <summary>
/// A full name that the type had before, with ", Module" behind it if stored data wrote one. Configuration and players' data that use
/// the old name still find the type.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum | AttributeTargets.Interface, AllowMultiple = true, Inherited = false)]
public sealed class FormerlyKnownAsAttribute(string previousName) : FormerNameAttribute(previousName)
{
    public string PreviousName => Name;
}
