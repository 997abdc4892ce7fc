using Tumble.Objects;

namespace Talvori;

/// <summary>Carries the values that an event of a scene hands to a command of the framework.</summary>
public abstract class EventParameterComponent : Component
{
    /// <summary>The object that raises the event.</summary>
    public SceneObject? eventHost;
}

/// <summary>A command that events of a scene may call.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EventMethodAttribute : Attribute;
