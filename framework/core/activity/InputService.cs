/*
 * Creates the UI's event system on a persistent object of its own when the configuration asks for
 * it, and destroys that object when the service ends.
 */
using Talvori.Config;
using Talvori.Logging;
using Tumble.Objects;
using Tumble.UI;

namespace Talvori.Input;

public sealed class InputConfig : ConfigNode
{
    public const string ConfigKey = "inputConfig";

    /// <summary>Makes an event system. Off only where a scene brings its own.</summary>
    public bool createEventSystem = true;

    public override string Key => ConfigKey;
}

[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
public sealed class InputService : CoreService, IInputService
{
    public EventSystem? EventSystem { get; private set; }

    protected override void Initialize()
    {
        // Leaving here keeps EventSystem null, so Deinitialize has nothing to destroy and a
        // scene's own event system stays untouched.
        if (!Core.Config.GetDeserializedPropertyTree<InputConfig>(InputConfig.ConfigKey).createEventSystem)
            return;
        var holder = new SceneObject("Event System");
        holder.Persist();
        EventSystem = holder.Add<EventSystem>();
    }

    protected override void Deinitialize()
    {
        // Destroys the object that holds the event system, not just the component, so that no
        // empty holder stays behind.
        if (EventSystem.OrNull() is { } system)
            EngineObject.Destroy(system.Object);
    }
}
