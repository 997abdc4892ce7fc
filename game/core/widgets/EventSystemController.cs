using Tumble.UI;

namespace Hurtle;

/// <summary>Takes all buttons from the player's reach, and gives them back.</summary>
public sealed class EventSystemController : Component
{
    static EventSystemController? instance;

    public AuthoredEvent<bool> EventSystemStateChanged = new();

    /// <summary>The one controller, on the event system's object: it is made there at its first use. Null without an event system.</summary>
    public static EventSystemController? Instance
    {
        get
        {
            if (Alive(instance))
                return instance;
            var home = Find.First<EventSystem>()?.Object;
            return instance = home?.Get<EventSystemController>() ?? home?.Add<EventSystemController>();
        }
    }

    public EventSystem? eventSystem => Get<EventSystem>();
    public bool IsPointerOverSceneObject => eventSystem is { IsPointerOverUi: true };

    protected override void OnCreated() => ApplicationPauseHelper.ApplicationPausedEvent += OnPaused;
    protected override void OnDestroyed() => ApplicationPauseHelper.ApplicationPausedEvent -= OnPaused;

    // Whoever switched them off may have lost his moment to switch them on.
    void OnPaused(bool paused)
    {
        if (!paused)
            SetEventSystem(true);
    }

    public void SetEventSystem(bool state)
    {
        if (eventSystem is not { } system || system.Enabled == state)
            return;
        system.Enabled = state;
        EventSystemStateChanged.Invoke(state);
    }
}
