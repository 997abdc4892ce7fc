using Talvori.UI;
using Tumble.Time;

namespace Talvori;

/// <summary>Shows a window, and lets a routine wait until it is there. Without a window there is no wait.</summary>
public sealed class WaitForWindowShow : WaitObject
{
    readonly IWindow? window;

    public WaitForWindowShow(string windowKey) : this(Core.UI?.GetWindow(windowKey)) { }

    public WaitForWindowShow(IWindow? window)
    {
        this.window = window;
        window?.Show();
    }

    public override bool KeepWaiting => window is { IsVisible: false } and ({ IsShowing: true } or { IsRegisteredInShowQueue: true });
}

/// <summary>Hides a window, and lets a routine wait until it is gone.</summary>
public sealed class WaitForWindowHide : WaitObject
{
    readonly IWindow? window;

    public WaitForWindowHide(string windowKey) : this(Core.UI?.GetWindow(windowKey)) { }

    public WaitForWindowHide(IWindow? window)
    {
        this.window = window;
        window?.Hide();
    }

    public override bool KeepWaiting => window is { IsHidden: false } and ({ IsHiding: true } or { IsRegisteredInHideQueue: true });
}
