/*
 * Checks how an activity works with its window, using a UI module whose one window finishes a
 * transition only when Arrive is called. Enter and Exit should report their outcome when the
 * window has arrived, not when they are called. The second test adds a StateMachine, so that state
 * and window go and come back together; the third waits for the window from a routine. Windows and
 * SlowWindow, further down, are the UI service and the window that make this timing controllable.
 */
using System.Collections;
using Talvori.Tests.StandIns;
using Talvori.UI;
using Tumble.Content;

namespace Talvori.Tests.Activity;

public class ActivityWindowTests : FrameworkTest
{
    readonly List<string> log = [];
    readonly Windows windows;

    public ActivityWindowTests()
    {
        // The registration and the configuration must both come before Core.UI is read, or the
        // type named in uiModuleType would not be the one that the cast expects.
        TypeRegistry.Add(typeof(Windows), "Tests");
        ShipConfiguration("""{"servicesFacade":{"servicesConfig":{"uiModuleType":"Talvori.Tests.Activity.Windows"}}}""");
        windows = (Windows)Core.UI!;
    }

    Action<bool> Note(string what) => success => log.Add($"{what} {success}");

    [Fact]
    public void Who_enters_waits_for_the_window_and_is_told_when_all_leave_before_it_is_there()
    {
        var activity = Core.Activity!;
        activity.Enter(Note("in"));
        Assert.Empty(log);
        // Leaving now turns the showing into a hiding: the interrupted Show fails, which gives "in
        // False", and Arrive then completes the Hide, which gives "out True".
        activity.Exit(Note("out"));
        windows.window.Arrive();
        Assert.Equal(["in False", "out True"], log);

        log.Clear();
        activity.Enter(Note("in"));
        windows.window.Arrive();
        Assert.Equal(["in True"], log);
        Assert.True(windows.window.IsVisible);
    }

    [Fact]
    public void A_window_that_goes_with_its_state_returns_with_it_and_the_entry_goes_on()
    {
        using var states = new StateMachine();
        var activity = states.MakeActivity();
        var busy = new State("activity");
        states.Start();
        activity.Enter(Note("in"));
        states.Arrive(busy);
        busy.Leave();
        Assert.Empty(log);
        states.Arrive(new State("menu"));
        states.Arrive(busy);
        Assert.Equal(["in True"], log);
        // The test never calls Arrive on the window here, so it can be visible only through
        // ShowWithoutTransition.
        Assert.True(windows.window.IsVisible);
    }

    [Fact]
    public void A_routine_can_wait_for_a_window()
    {
        Core.RuntimeHost!.StartRoutine(Steps());
        Frames(3);
        // GetWindow gives null for an unknown key, and the wait must then end by itself instead of
        // holding the routine for good.
        Assert.Equal(["no window"], log);
        windows.window.Arrive();
        Frames(2);
        Assert.Equal(["no window", "shown"], log);
        windows.window.Arrive();
        Frames(2);
        Assert.Equal(["no window", "shown", "hidden"], log);

        IEnumerator Steps()
        {
            yield return new WaitForWindowShow("no such window");
            log.Add("no window");
            yield return new WaitForWindowShow("activity");
            log.Add("shown");
            yield return new WaitForWindowHide(windows.window);
            log.Add("hidden");
        }
    }
}

/// <summary>Has one window, which takes its time until the test lets it arrive.</summary>
[RequiredServices]
public sealed class Windows : Quick, IUIService
{
    public readonly SlowWindow window = new();
    public T? GetWindow<T>() where T : class, IWindow => window as T;
    public IWindow? GetWindow(string key) => key == "activity" ? window : null;
    public IWindow? GetCurrentFocusedWindow() => null;
    public void HideCurrentFocusedWindow() { }
}

/// <summary>
/// Holds one transition at a time: Show and Hide only record it, and Arrive completes it.
/// </summary>
public sealed class SlowWindow : IActivityWindow
{
    Action? succeeded, failed;

    public bool IsVisible { get; private set; }
    public bool IsHidden => !IsVisible && !IsShowing;
    public bool IsShowing { get; private set; }
    public bool IsHiding { get; private set; }
    public bool IsRegisteredInShowQueue => false;
    public bool IsRegisteredInHideQueue => false;

    public void Show(Action? succeeded = null, Action? failed = null) => Begin(true, succeeded, failed);
    public void Hide(Action? succeeded = null, Action? failed = null) => Begin(false, succeeded, failed);

    public void ShowWithoutTransition(Action? succeeded = null, Action? failed = null)
    {
        Show(succeeded, failed);
        Arrive();
    }

    public void HideWithoutTransition(Action? succeeded = null, Action? failed = null)
    {
        Hide(succeeded, failed);
        Arrive();
    }

    public void Arrive()
    {
        // IsShowing has to be read before it is cleared: after Show it makes the window visible,
        // after Hide invisible. The callback comes last and so sees the final state.
        IsVisible = IsShowing;
        IsShowing = IsHiding = false;
        succeeded?.Invoke();
    }

    void Begin(bool shows, Action? succeeded, Action? failed)
    {
        // The old failed callback is picked out before the fields are overwritten and called
        // after, so that it already finds the new transition in place.
        var interrupted = IsShowing || IsHiding ? this.failed : null;
        (IsShowing, IsHiding, this.succeeded, this.failed) = (shows, !shows, succeeded, failed);
        interrupted?.Invoke();
    }
}
