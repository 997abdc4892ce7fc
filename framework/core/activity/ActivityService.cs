/*
 * Keeps the application busy for as long as the count in entered is above 0. The first Enter shows
 * the window, directly or, with a state machine, once the activity state is active; the Exit that
 * brings the count to 0 hides it and then leaves the state. What can't go on at once is noted in
 * awaited, and the state machine's events resume it. Callbacks gather in entry and leavers until
 * the outcome is known, so each Enter needs its own Exit.
 */
using Talvori.Logging;
using Talvori.States;
using Talvori.UI;

namespace Talvori;

/// <summary>
/// Counts who keeps the application busy. The first shows a window that covers the screen, in a state of its own if there is a state
/// machine; the last hides it.
/// </summary>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService), typeof(IStateService), typeof(IUIService))]
public sealed partial class ActivityService : AsyncCoreService, IActivityService
{
    readonly ActivityWindow window = new();
    Semaphore entered = new();
    ActivityConfig config = new();
    bool enterWithTransition, exitWithTransition;

    /// <summary>The first entry, until it is known how it went: whom to tell then. Null while none is in progress.</summary>
    Action<bool>? entry;

    /// <summary>Who has left, and hears once the last one is out.</summary>
    Action<bool>? leavers;

    public bool IsEntered => entered.IsLocked;

    public void Enter(Action<bool>? callback = null) => Enter(true, callback);
    public void Exit(Action<bool>? callback = null) => Exit(true, callback);

    public void Enter(bool withTransition, Action<bool>? callback = null)
    {
        Log.Info("Activity Enter");
        enterWithTransition = withTransition;
        entered.Raise();
        // The last holder had left while the state was still on its way, so the count is 1 again.
        // The switch goes on and OnActivityStateActive will show the window; those in leavers hear
        // false, since the mode didn't end.
        if (awaited == Awaited.ActivityStateToLeave)
        {
            awaited = Awaited.Nothing;   // who enters now takes over from those who are about to leave
            FinishExit(false);
            callback?.Invoke(true);
            return;
        }
        if (entered.Value > 1)
        {
            Log.InfoFormat("Activity was already entered. Raising entered state to '{0}'", entered.Value);
            // A later holder shares the first one's outcome while that is open; afterwards it
            // hears true at once.
            if (entry is not null)
                entry += callback;
            else
                callback?.Invoke(true);
            return;
        }
        // The empty delegate keeps entry from being null when no callback is given, because null
        // means that no entry is in progress.
        entry = static _ => { };
        entry += callback;
        if (Core.States is { } states)
            EnterStateWhenPossible(states);
        else
            window.Show(enterWithTransition, () => FinishEntering(true), OnShowCancelled);
    }

    public void Exit(bool withTransition, Action<bool>? callback = null)
    {
        Log.Info("Activity Exit");
        // Added before the release, so that a failed release answers this caller too. After two
        // entries, the first Exit lowers the count from 2 to 1 and its callback waits; the second
        // reaches 0, and both are called.
        leavers += callback;
        try
        {
            entered.Release();
        }
        catch (InvalidOperationException e)
        {
            FinishExit(false);
            Log.ErrorFormat("Trying to exit Activity when it was not entered.\n {0}", e.Message);
            return;
        }
        if (entered.IsLocked)
        {
            Log.InfoFormat("Activity entered state released. Current entered state is '{0}'", entered.Value);
            return;
        }
        exitWithTransition = withTransition;
        // In these three cases the window isn't up and no state is held, so there is nothing to
        // hide. Clearing awaited keeps a later state event from entering the state for nobody.
        if (awaited is Awaited.StateMachine or Awaited.StateSwitch or Awaited.Return)
        {
            Log.Info(awaited == Awaited.StateMachine ? "Exit Activity during state during state machine startup wait" : "Exit Activity during state transition wait");
            awaited = Awaited.Nothing;
            if (entry is not null)
                FinishEntering(false);
            FinishExit(true);
        }
        else if (activityState is null && Core.States is { IsSwitchingState: true })
            awaited = Awaited.ActivityStateToLeave;
        else
            HideAndExit();
    }

    protected override void Initialize(Action<bool> finished)
    {
        config = Core.Config.GetDeserializedPropertyTree<ActivityConfig>(ActivityConfig.ConfigKey);
        if (Core.States is { } states)
        {
            // These two handlers take up again what awaited holds; without them an entry that has
            // to wait for the state machine would never go on.
            states.ActiveStateChanged += OnActiveStateChanged;
            states.StartSucceeded += OnStateMachineStarted;
        }
        if (Core.Plugins is { } plugins)
        {
            plugins.System.DisableAllTouches += EnterForPlugins;
            plugins.System.EnableAllTouches += ExitForPlugins;
        }
        finished(true);
    }

    protected override void Deinitialize(Action finished)
    {
        if (Core.Plugins is { } plugins)
        {
            plugins.System.DisableAllTouches -= EnterForPlugins;
            plugins.System.EnableAllTouches -= ExitForPlugins;
        }
        if (Core.States is { } states)
        {
            states.ActiveStateChanged -= OnActiveStateChanged;
            states.StartSucceeded -= OnStateMachineStarted;
        }
        // Drops the holds that are left without calling anybody back.
        entered = new();
        finished();
    }

    /// <summary>
    /// Plugins count as holders like others: each disabling of touches needs an enabling. Enter
    /// itself can't be the handler, as its optional parameter still counts when a method becomes a
    /// delegate.
    /// </summary>
    void EnterForPlugins() => Enter();
    void ExitForPlugins() => Exit();

    /// <summary>
    /// With the count at 0, an exit has overtaken the show, and HideAndExit has already answered
    /// the entry.
    /// </summary>
    void OnShowCancelled()
    {
        if (entered.IsUnlocked)
            return;
        Log.Error("Something is interfering with ActivityWindow while Activity is using it. This should never happen!");
        FinishEntering(false);
    }

    void FinishEntering(bool result)
    {
        Log.InfoFormat("Activity finish entering with result '{0}'", result);
        CallBack(ref entry, result);
    }

    void HideAndExit()
    {
        // An entry still in progress hears false before those who leave hear anything.
        if (entry is not null)
            FinishEntering(false);
        // Taking the state first also unsubscribes from its Exited event, so that leaving it below
        // isn't treated as others leaving it.
        var state = TakeState();
        window.Hide(exitWithTransition, () =>
        {
            Log.InfoFormat("Hide Activity Window Success. Leaving ActivityState '{0}'", state);
            if (state is not null)
                Core.States?.ExitState(state);
            FinishExit(true);
        }, () =>
        {
            Log.Info("Hide Activity Window Fail.");
            // Whoever entered during the hide keeps the mode on, so the state is left only if the
            // count is still 0.
            if (entered.IsUnlocked && state is not null)
            {
                Log.Info("Leaving ActivityState on exit cancel");
                Core.States?.ExitState(state);
            }
            FinishExit(false);
        });
    }

    void FinishExit(bool result)
    {
        Log.InfoFormat("Activity call exit callback with result '{0}'", result);
        CallBack(ref leavers, result);
    }

    /// <summary>
    /// Emptying the field before the call also keeps a callback that is added meanwhile: it waits
    /// for the next outcome instead of being wiped.
    /// </summary>
    static void CallBack(ref Action<bool>? callbacks, bool result)
    {
        var called = callbacks;
        callbacks = null;   // who is called may enter or exit again
        called?.Invoke(result);
    }
}
