using Talvori.Utility;
using Tumble.Objects;

namespace Talvori.Engine;

/// <summary>Hears the engine's callbacks for the runtime host's subscribers, and gives queued work its turn on the main thread.</summary>
public sealed class HostBehaviour : Component
{
    public event Action? FrameUpdate, LateFrameUpdate, ApplicationQuit, Disable;
    public event Action<bool>? ApplicationPause, ApplicationFocus;

    protected override void OnFrame()
    {
        Events.Raise(FrameUpdate);
        ThreadUtility.InvokeAwaitingCallbacks();
    }

    protected override void OnLateFrame() => Events.Raise(LateFrameUpdate);
    protected override void OnAppPaused(bool paused) => Events.Raise(ApplicationPause, paused);
    protected override void OnAppFocused(bool focused) => Events.Raise(ApplicationFocus, focused);
    protected override void OnAppQuit() => Events.Raise(ApplicationQuit);
    protected override void OnDisabled() => Events.Raise(Disable);
}
