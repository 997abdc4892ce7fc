namespace Utils;

/// <summary>Makes one state of "paused" and "out of focus", and tells each change once.</summary>
public sealed class ApplicationPauseHelper : Component
{
    public static bool IsApplicationPaused { get; private set; }
    public static event Action<bool>? ApplicationPausedEvent;

    protected override void OnAppPaused(bool paused) => Set(paused);
    protected override void OnAppFocused(bool focused) => Set(!focused);

    static void Set(bool paused)
    {
        if (paused == IsApplicationPaused)
            return;
        IsApplicationPaused = paused;
        Events.Raise(ApplicationPausedEvent, paused);
    }

    internal static void Reset()
    {
        IsApplicationPaused = false;
        ApplicationPausedEvent = null;
    }
}
