using Tumble.Objects;

namespace Talvori;

/// <summary>Lets buttons and other events of a scene speak to the framework.</summary>
public sealed class CoreCommands : Component
{
    /// <summary>The player wants to go back.</summary>
    [EventMethod] public void RequestBack() => Core.RequestBack();
}
